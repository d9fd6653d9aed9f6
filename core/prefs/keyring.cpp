/*
 * Keeps secrets through QtKeychain, with a job object for each read, write or removal. The keyring
 * is the parent of its jobs and the context of their connections, so no answer arrives after its
 * destruction.
 */
#include "core/prefs/keyring.h"

#include <qt6keychain/keychain.h>

namespace {

class DesktopKeyring final : public Keyring, QObject {
public:
    explicit DesktopKeyring(QString service) : m_service(std::move(service)) {}

    void read(const QString &key, std::function<void(std::optional<Secret>)> answer) override
    {
        auto *job = newJob<QKeychain::ReadPasswordJob>(key);
        connect(job, &QKeychain::Job::finished, this, [job, answer] {
            // A missing entry is an answer as well and gives an empty secret. Other errors, such
            // as a denied access, give none, so the caller can tell "nothing there" from "not
            // known".
            const bool isTold = job->error() == QKeychain::NoError || job->error() == QKeychain::EntryNotFound;
            answer(isTold ? std::optional(Secret(job->textData())) : std::nullopt);
        });
        job->start();
    }

    void write(const QString &key, const Secret &value, std::function<void(bool)> done) override
    {
        auto *job = newJob<QKeychain::WritePasswordJob>(key);
        job->setTextData(value.reveal());
        connect(job, &QKeychain::Job::finished, this, [job, done] { done(job->error() == QKeychain::NoError); });
        job->start();
    }

    // Nothing listens to this job, so a failed removal goes unreported.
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
    // The entries are filed under this name. With another folder or wording, secrets stored
    // earlier are no longer found.
    return std::make_unique<DesktopKeyring>(QString("Mivo (%1)").arg(dataFolder));
}
