/*
 * Checks clips and the player against small WAV files that are written to a temporary folder. No
 * speaker is connected, so the output's notes show what would have been heard. Time moves only by
 * advance(), which lets the tests place themselves just before and after a sound's end.
 */
#include "engine/sound/sound_player.h"
#include "engine/testing/scene_fixture.h"

#include <QDataStream>
#include <QTemporaryDir>

namespace {

class Sound : public SceneTest {
protected:
    SoundClip fileWith(const QString &name, const QByteArray &bytes)
    {
        QFile file(folder.filePath(name + ".wav"));
        file.open(QIODevice::WriteOnly);
        file.write(bytes);
        file.close();
        return SoundClip::fromFile(file.fileName());
    }

    // Silence at 1000 bytes a second, with a chunk of odd length before the samples.
    static QByteArray wav(int milliseconds)
    {
        QByteArray bytes;
        QDataStream out(&bytes, QIODevice::WriteOnly);
        out.setByteOrder(QDataStream::LittleEndian);
        out.writeRawData("RIFF\0\0\0\0WAVEfmt ", 16);
        // The type of each number sets its width in the file: a plain int writes four bytes, a
        // qint16 two. The first is the chunk's size, 16, which the fields after it add up to.
        out << 16 << qint16(1) << qint16(1) << 500 << 1000 << qint16(2) << qint16(16);
        out.writeRawData("LIST\3\0\0\0abc\0data", 16);
        out << milliseconds;
        return bytes + QByteArray(milliseconds, 0);
    }

    QTemporaryDir folder;
    SoundPlayer player;
};

} // namespace

TEST_F(Sound, AClipKnowsItsLengthAndABrokenFileIsNone)
{
    EXPECT_EQ(fileWith("bark", wav(1500)).length(), 1.5);
    EXPECT_EQ(fileWith("cut", wav(1500).chopped(500)).length(), 1);
    // 30 bytes end inside the format chunk, 10 bytes into its body, so no byte rate is found.
    EXPECT_FALSE(fileWith("header", wav(1500).left(30)));
    EXPECT_FALSE(fileWith("text", "no sound at all"));
    EXPECT_FALSE(SoundClip::fromResource("Sound/missing"));
}

TEST_F(Sound, OneShotsOverlapAndEndByTheAppsClock)
{
    player.setVolume(0.5f);
    player.playOneShot(fileWith("long", wav(2000)));
    player.setMuted(true);
    player.playOneShot(fileWith("short", wav(100)));
    advance(1.9);
    EXPECT_TRUE(player.isPlaying());
    // 2.1 seconds in all: past the long sound's end at 2, while the short one ended at 0.1.
    advance(0.2);
    EXPECT_FALSE(player.isPlaying());

    const auto &played = shared<SoundOutput>().played();
    ASSERT_EQ(played.size(), 2);
    EXPECT_EQ(played[0].name, "long");
    EXPECT_EQ(played[0].volume, 0.5f);
    // The note holds the volume at the start: muting came after the first sound and before the
    // second.
    EXPECT_EQ(played[1].volume, 0);
}

TEST_F(Sound, ALoopPlaysUntilItIsStopped)
{
    player.setClip(fileWith("music", wav(100)));
    player.setLoop(true);
    player.play();
    advance(3);
    EXPECT_TRUE(player.isPlaying());
    player.stop();
    EXPECT_FALSE(player.isPlaying());
}
