#include "core/prefs/keyring.h"

#include <QEventLoop>
#include <QTimer>

#include <qt6keychain/keychain.h>

namespace {

// Long enough for the owner to unlock the keyring when the desktop asks for its password.
constexpr std::chrono::seconds patience{60};

class DesktopKeyring final : public Keyring, QObject {
public:
    explicit DesktopKeyring(QString service) : m_service(std::move(service)) {}

    std::optional<Secret> read(const QString &key) override
    {
        std::optional<Secret> value;
        QEventLoop waiting;
        auto *job = newJob<QKeychain::ReadPasswordJob>(key);
        connect(job, &QKeychain::Job::finished, &waiting, [&] {
            if (job->error() == QKeychain::NoError)
                value = Secret(job->textData());
            waiting.quit();
        });
        QTimer::singleShot(patience, &waiting, &QEventLoop::quit);
        job->start();
        waiting.exec();
        return value;
    }

    void write(const QString &key, const Secret &value, std::function<void(bool)> done) override
    {
        auto *job = newJob<QKeychain::WritePasswordJob>(key);
        job->setTextData(value.reveal());
        connect(job, &QKeychain::Job::finished, this, [job, done] { done(job->error() == QKeychain::NoError); });
        job->start();
    }

    void remove(const QString &key) override { newJob<QKeychain::DeletePasswordJob>(key)->start(); }

private:
    // A job deletes itself when it has finished.
    template <class Job> Job *newJob(const QString &key)
    {
        auto *job = new Job(m_service, this);
        job->setKey(key);
        return job;
    }

    const QString m_service;
};

} // namespace

std::unique_ptr<Keyring> desktopKeyring(const QString &dataFolder)
{
    return std::make_unique<DesktopKeyring>(QString("Mivo (%1)").arg(dataFolder));
}
