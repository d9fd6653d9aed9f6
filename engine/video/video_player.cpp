/*
 * Makes players, real or double, and lists each until it is destroyed.
 */
#include "engine/video/video_player.h"

#include "engine/video/threaded_video_player.h"

std::unique_ptr<VideoPlayer> VideoPlayers::open(const QUrl &address)
{
    std::unique_ptr<VideoPlayer> player =
        m_maker ? m_maker(address) : std::make_unique<ThreadedVideoPlayer>(address, m_threads);
    m_open.append(player.get());
    // The pointer is only compared, never followed: its object is already half destroyed.
    QObject::connect(player.get(), &QObject::destroyed, &m_threads,
                     [this, gone = player.get()] { m_open.removeOne(gone); });
    return player;
}

#include "moc_video_player.cpp"
