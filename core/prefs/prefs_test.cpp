/*
 * Drives the settings through PlayerPref_Manager and compares the results with the files on disk
 * and with a keyring made for the tests. Where a restart stands between writing and reading, the
 * value has to come from storage and not from memory. The fake keyring queues its jobs until
 * Vault::work runs them, so a test decides whether it answers, refuses or stays silent. The last
 * test covers FlashManager.
 */
#include "core/prefs/flash_manager.h"
#include "core/prefs/player_pref_manager.h"
#include "core/prefs/settings_store.h"
#include "engine/testing/scene_fixture.h"

#include <csignal>
#include <sys/resource.h>

namespace {

using Prefs = PlayerPref_Manager;

enum class Trick { Sit, Paw };

struct Progress {
    QString nickname;
    int level = 0;
    JSON_RECORD(nickname, level)
};

// What a desktop's keyring holds, and the jobs it hasn't got round to.
struct Vault {
    QMap<QString, Secret> secrets;
    QList<std::function<void()>> jobs;
    bool refuses = false;
    int refusals = 0; // Each is a question that the owner has answered with no.

    void work()
    {
        // A callback may queue further jobs; they are run in the same call.
        while (!jobs.isEmpty())
            jobs.takeFirst()();
    }
};

class FakeKeyring : public Keyring {
public:
    explicit FakeKeyring(Vault &vault) : m_vault(vault) {}
    // Drops the waiting jobs, as a destroyed keyring must not answer. They also hold `this`, which
    // would dangle.
    ~FakeKeyring() override { m_vault.jobs.clear(); }

    void read(const QString &key, std::function<void(std::optional<Secret>)> answer) override
    {
        // Whether the vault refuses is looked up when the job runs, not when it is queued, so a
        // test can change its mind in between.
        m_vault.jobs.append(
            [=, this] { answer(m_vault.refuses ? std::nullopt : std::optional(m_vault.secrets.value(key))); });
    }

    void write(const QString &key, const Secret &value, std::function<void(bool)> done) override
    {
        m_vault.jobs.append([=, this] {
            if (m_vault.refuses)
                ++m_vault.refusals;
            else
                m_vault.secrets[key] = value;
            done(!m_vault.refuses);
        });
    }

    void remove(const QString &key) override
    {
        m_vault.jobs.append([=, this] { m_vault.secrets.remove(key); });
    }

private:
    Vault &m_vault;
};

// While it lives, a file takes one byte, and not the next.
class FullDisk {
public:
    FullDisk()
    {
        // Without this the signal for exceeding the file size limit would end the process.
        // Ignored, it leaves the write to fail with an error, as on a full disk.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &m_before);
        // The hard limit stays as it was, since an ordinary process couldn't raise it again
        // afterwards.
        const rlimit full{1, m_before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &m_before); }

private:
    rlimit m_before;
};

class Settings : public SceneTest {
protected:
    ~Settings() override { restartApp(); } // While the vault still exists.

    void restartWithKeyring()
    {
        restartApp();
        // This queues the reads and writes of a start, but none is done before vault.work().
        SettingsStore::Instance().useKeyring(std::make_unique<FakeKeyring>(vault));
    }

    void signIn(const QString &token)
    {
        Prefs::SetString("SIGNIN", token);
        Prefs::Save();
    }

    QString path(const QString &name) const { return fakePhone.dataFolder() + '/' + name; }

    QByteArray contents(const QString &name) const
    {
        QFile file(path(name));
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }

    void put(const QString &name, const QByteArray &bytes) const
    {
        QFile file(path(name));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(bytes);
    }

    bool isOnDisk(const QByteArray &text) const
    {
        // Looks in both files, so a secret that merely moved from one to the other still counts as
        // on disk.
        return contents("settings.json").contains(text) || contents("credentials.json").contains(text);
    }

    Vault vault;
};

TEST_F(Settings, SurviveARestartEachAsItsOwnKind)
{
    Prefs::SetString("name", "もち");
    Prefs::SetString("empty", {});
    Prefs::SetBool("flag", true);
    Prefs::SetInt("two", 2);
    Prefs::SetFloat("volume", 0.3f);
    // A number without a name in Trick: enums are stored as ints and come back unchecked.
    Prefs::SetEnum("trick", Trick(7));
    Prefs::SetObjectAsJson("progress", Progress{"Mochi", 3});
    Prefs::SetInt("changed", 1);
    Prefs::SetString("changed", "text");
    Prefs::SetInt("gone", 1);
    Prefs::DeleteKey("gone");
    restartApp();

    EXPECT_EQ(Prefs::GetString("name"), "もち");
    EXPECT_EQ(Prefs::GetString("empty", "default"), "");
    EXPECT_TRUE(Prefs::GetBool("flag"));
    // The key holds 2, which is neither absent nor 1, so the default of true isn't used.
    EXPECT_FALSE(Prefs::GetBool("two", true));
    EXPECT_EQ(Prefs::GetFloat("volume"), 0.3f);
    EXPECT_EQ(Prefs::GetEnum("trick", Trick::Paw), Trick(7));
    EXPECT_EQ(Prefs::GetObjectAsJson<Progress>("progress").level, 3);

    // The text has replaced the int under the same key, so asking for an int gives the default.
    EXPECT_EQ(Prefs::GetInt("changed", -1), -1);
    EXPECT_EQ(Prefs::GetFloat("two", -1), -1);
    // "もち" isn't JSON, so the default object comes back.
    EXPECT_EQ(Prefs::GetObjectAsJson("name", Progress{.level = 9}).level, 9);
    EXPECT_TRUE(Prefs::GetBool("gone", true));
    EXPECT_FALSE(Prefs::HasKey("gone"));
}

TEST_F(Settings, AWriteThatIsCutOffLosesNothing)
{
    Prefs::SetInt("level", 1);
    Prefs::Save();
    // Held open across the second save. If the save replaces the file instead of writing into it,
    // this handle still reads the old contents.
    QFile before(path("settings.json"));
    ASSERT_TRUE(before.open(QIODevice::ReadOnly));
    Prefs::SetInt("level", 2);
    Prefs::Save();
    EXPECT_TRUE(before.readAll().contains(R"("level":1)")) << "the old file was written into";

    // A remnant such as an interrupted save leaves beside the real file; the restart must not load
    // it.
    put("settings.json.AbCdEf", contents("settings.json").left(12));
    restartApp();
    EXPECT_EQ(Prefs::GetInt("level"), 2);
}

TEST_F(Settings, ADamagedFileIsKeptAside)
{
    put("settings.json", R"({"ints":{"lev)");
    EXPECT_FALSE(Prefs::HasKey("level"));
    Prefs::SetInt("level", 1);
    // There is no call of Save here: going to the background has to write the settings.
    world().setInBackground(true);
    EXPECT_TRUE(isOnDisk(R"("level":1)"));
    EXPECT_EQ(contents("settings.json.damaged"), R"({"ints":{"lev)");
}

TEST_F(Settings, AFullDiskLosesNothingAndTakesTheRestLater)
{
    Prefs::SetInt("level", 1);
    signIn("old");
    {
        const FullDisk disk;
        Prefs::SetInt("level", 2);
        // Saves both files while neither can be written, so the old contents checked below must
        // have stayed whole.
        signIn("renewed");
    }
    EXPECT_TRUE(isOnDisk(R"("level":1)"));
    EXPECT_TRUE(isOnDisk("old"));
    // The newer values are still in memory, and closing the app writes them now that the limit is
    // gone.
    restartApp();
    EXPECT_EQ(Prefs::GetInt("level"), 2);
    EXPECT_EQ(Prefs::GetString("SIGNIN"), "renewed");
}

TEST_F(Settings, LogsNeitherCredentialsNorObjects)
{
    signIn("private-token");
    EXPECT_EQ(Prefs::GetString("SIGNIN"), "private-token");
    Prefs::SetObjectAsJson("progress", Progress{.nickname = "private-name"});
    Prefs::GetObjectAsJson<Progress>("progress");
    Prefs::SetEnum("trick", Trick::Paw);

    // Both secret texts begin with this word, so one search covers the token and the nickname.
    EXPECT_FALSE(hasLogged("private"));
    EXPECT_TRUE(hasLogged("PlayerPref_Manager.GetString : key=SIGNIN"));
    EXPECT_TRUE(hasLogged("PlayerPref_Manager.SetEnum : key=trick, value=Paw"));
}

TEST_F(Settings, PlainCredentialsMoveToAPrivateFileAndFromThereToTheKeyring)
{
    put("settings.json", R"({"texts":{"SIGNIN":"old-token","name":"Mochi"}})");
    EXPECT_EQ(Prefs::GetString("SIGNIN"), "old-token");
    EXPECT_FALSE(contents("settings.json").contains("old-token"));
    EXPECT_TRUE(contents("credentials.json").contains("old-token"));
    EXPECT_FALSE(QFile::permissions(path("credentials.json")) & (QFile::ReadGroup | QFile::ReadOther));

    restartWithKeyring();
    vault.work();
    EXPECT_FALSE(isOnDisk("old-token"));
    restartWithKeyring();
    vault.work();
    // No file holds the token any more, so it can have come only from the keyring's answer.
    EXPECT_EQ(Prefs::GetString("SIGNIN"), "old-token");
    EXPECT_EQ(Prefs::GetString("name"), "Mochi");
}

TEST_F(Settings, TheNewestTokenSurvivesWhateverTheKeyringDoes)
{
    restartWithKeyring();
    signIn("first");
    EXPECT_FALSE(isOnDisk("first"));
    vault.work();

    signIn("unanswered");
    // The write is still queued, and the restart destroys the keyring with it. The store has to
    // put the token into the file on its way out, which is why the next line finds it without any
    // work by the vault.
    restartWithKeyring();
    EXPECT_EQ(Prefs::GetString("SIGNIN"), "unanswered");

    // The job queued at the restart still carries "unanswered". When it is refused, the store
    // files its current value, which by then is "refused".
    vault.refuses = true;
    signIn("refused");
    vault.work();
    restartWithKeyring();
    EXPECT_EQ(Prefs::GetString("SIGNIN"), "refused");
}

TEST_F(Settings, AKeyringThatIsSilentOrLockedCostsTheTokenOnlyThisTime)
{
    restartWithKeyring();
    signIn("token");
    vault.work();
    const auto tokenAfterWaiting = [&] {
        await(SettingsStore::Instance().credentialsRead());
        // Saving while the token is unknown must not wipe it from the keyring; the later reads
        // would show that.
        Prefs::Save();
        return Prefs::GetString("SIGNIN");
    };

    restartWithKeyring();
    const double began = clock.now();
    EXPECT_EQ(tokenAfterWaiting(), "");
    // The wait for a silent keyring has to give up by itself, within 25 on the test's clock.
    EXPECT_LT(clock.now() - began, 25);
    // The answer comes after the wait has ended and is still taken over in the same run.
    vault.work();
    EXPECT_EQ(tokenAfterWaiting(), "token");

    // Locked first, then open: the failed read must leave the note that the keyring holds the
    // token, or the second start wouldn't ask for it.
    for (const bool isLocked : {true, false}) {
        vault.refuses = isLocked;
        restartWithKeyring();
        vault.work();
        EXPECT_EQ(tokenAfterWaiting(), isLocked ? "" : "token");
    }
}

TEST_F(Settings, AnOwnerWhoWantsNoKeyringIsAskedOnceInAStart)
{
    restartWithKeyring();
    vault.refuses = true;
    Prefs::SetString("SIGNIN_SSID", "session");
    signIn("token");
    vault.work();
    signIn("renewed");
    vault.work();
    // Two secrets were on their way, but the first refusal sends both to the file, and "renewed"
    // goes there without asking.
    EXPECT_EQ(vault.refusals, 1);
    EXPECT_TRUE(isOnDisk("session") && isOnDisk("renewed"));

    vault.refuses = false;
    // A refusal lasts for one run, so this start offers the filed secrets to the keyring again.
    restartWithKeyring();
    vault.work();
    EXPECT_EQ(vault.secrets.value("SIGNIN"), Secret("renewed"));
    EXPECT_FALSE(isOnDisk("session") || isOnDisk("renewed"));
}

TEST_F(Settings, SigningOutEmptiesTheKeyringEvenOfATokenOnItsWay)
{
    restartWithKeyring();
    signIn("token");
    // The write of "token" is already queued, so the removal is queued behind it. Run in that
    // order, they leave the vault empty.
    signIn("");
    vault.work();
    EXPECT_TRUE(vault.secrets.isEmpty());
    restartWithKeyring();
    // Signing out stores an empty token rather than deleting the key, so the default isn't used.
    EXPECT_EQ(Prefs::GetString("SIGNIN", "default"), "");
}

TEST_F(Settings, AFlashValueReachesExactlyTheNextScreen)
{
    FlashManager &flash = FlashManager::Instance();
    const auto photo = [&] { return flash.Get<QString>(FlashManager::Key::PhotoListCpid, "none"); };
    flash.Set(FlashManager::Key::PhotoListCpid, "first");
    flash.Set(FlashManager::Key::PhotoListCpid, "second");
    EXPECT_EQ(photo(), "none");
    flash.Rotate();
    EXPECT_EQ(photo(), "second");
    // Reading doesn't use the value up; the next Rotate does away with it.
    EXPECT_EQ(photo(), "second");
    flash.Rotate();
    EXPECT_EQ(photo(), "none");
}

} // namespace
