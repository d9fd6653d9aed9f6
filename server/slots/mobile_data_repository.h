/*
 * Keeps slot records in memory and exchanges them with the gateway. Store() marks a record as
 * unsent, Push() sends it, and Fetch() replaces it with the gateway's copy. Both take in their
 * answers through the same function, which clears the mark only once the answer has been decoded
 * and read. Since callers can store while a request is under way, Push() compares store counts
 * before it accepts its answer. MobileDataPointer ties one id to a shared repository and forwards
 * to it.
 */
#pragma once

#include "engine/support/log.h"
#include "server/queue/api_controller.h"
#include "server/slots/mobile_data.h"

// The slots of one kind, by the id of their user or robot, with the records that were read or are still to be written.
// The three tasks show nothing and try nothing again; how they went is in the handles.
template <class Record> class MobileDataRepository {
public:
    using RecordPtr = std::shared_ptr<Record>;

    struct DataState {
        RecordPtr Value;
        bool IsDirty = false;
        // Grows with each Store() and is not reset by an answer, so an unchanged count means that
        // nothing was stored in between.
        int timesStored = 0;
    };

    explicit MobileDataRepository(const MobileDataConfig &config) : m_config(config) {}

    // The cache's own object: change it, then Store() it. A fetch or a push puts another in its place.
    RecordPtr Find(const QString &id) const { return FindState(id) ? FindState(id)->Value : nullptr; }
    // The cache owns the state, so don't keep this pointer across a Delete().
    const DataState *FindState(const QString &id) const { return m_states.value(id).get(); }
    void Store(const QString &id, RecordPtr record);

    Task<> Fetch(QString id);
    Task<> Push(QString id);
    Task<> Delete(QString id);

    // These belong to the whole repository, so a request for another id replaces them too.
    ApiProc LastFetchedProc, LastPushedProc, LastDeletedProc;

private:
    static bool isId(const QString &id);
    static Task<ApiProc> exchange(MobileDataRequest request, ApiProc *handle);
    DataState &stateOf(const QString &id);
    void takeAnswer(const QString &id, const quorAPIProc &proc);

    MobileDataConfig m_config;
    QHash<QString, std::shared_ptr<DataState>> m_states;
};

// One slot. An invalid pointer logs an error and does nothing.
template <class Record> class MobileDataPointer {
public:
    using Slots = MobileDataRepository<Record>;

    MobileDataPointer(std::shared_ptr<Slots> repository = {}, const QString &id = {}) : Repository(repository), Id(id)
    {}
    bool IsValid() const { return Repository && !Id.isEmpty(); }

    std::shared_ptr<Record> Find() const { return check() ? Repository->Find(Id) : nullptr; }
    const typename Slots::DataState *FindState() const { return check() ? Repository->FindState(Id) : nullptr; }
    void Store(std::shared_ptr<Record> record) const
    {
        if (check())
            Repository->Store(Id, std::move(record));
    }

    Task<> Fetch() const { return perform(*this, &Slots::Fetch); }
    Task<> Push() const { return perform(*this, &Slots::Push); }
    Task<> Delete() const { return perform(*this, &Slots::Delete); }
    ApiProc LastFetchedProc() const { return Repository ? Repository->LastFetchedProc : nullptr; }
    ApiProc LastPushedProc() const { return Repository ? Repository->LastPushedProc : nullptr; }

    std::shared_ptr<Slots> Repository;
    QString Id;

private:
    bool check() const
    {
        if (!IsValid())
            Log::error("invalid pointer");
        return IsValid();
    }

    // Static, with its own copy of the pointer, so that the repository lives on while the task
    // waits, even if the caller's pointer is gone.
    static Task<> perform(MobileDataPointer self, Task<> (Slots::*operation)(QString))
    {
        if (self.check())
            co_await std::invoke(operation, *self.Repository, self.Id);
    }
};

template <class Record> void MobileDataRepository<Record>::Store(const QString &id, RecordPtr record)
{
    if (!record)
        return Log::error("value should not be null");
    DataState &state = stateOf(id);
    state = {std::move(record), true, state.timesStored + 1};
}

template <class Record> Task<> MobileDataRepository<Record>::Fetch(QString id)
{
    if (!isId(id))
        co_return;
    const ApiProc proc = co_await exchange({quorAPIConst::GET, m_config, id}, &LastFetchedProc);
    takeAnswer(id, *proc);
}

template <class Record> Task<> MobileDataRepository<Record>::Push(QString id)
{
    if (!isId(id))
        co_return;
    if (!Find(id))
        co_return Log::error("no data exists");

    // Holding the state keeps its address from being used again. A Delete() followed by a Store()
    // makes a new state, and the comparison of pointers at the end then refuses the answer.
    const auto state = m_states[id];
    const auto storesSent = std::make_shared<int>(state->timesStored);
    MobileDataRequest::Content content = [state, storesSent, record = state->Value] {
        // Only the same object brings later changes into this body. If Store() put another record
        // in its place, the count stays behind, say 1 sent against 2 stored, and the answer isn't
        // taken.
        if (state->Value == record)
            *storesSent = state->timesStored;
        return Json::write(MobileDataContent<Record>{record});
    };
    // For this encoding the JSON is made once, now, so each send has the same body and later
    // changes wait for the next Push().
    if (m_config.encoding == MobileDataConfig::Encoding::WithHeader)
        content = [json = content()] { return json; };
    const ApiProc proc = co_await exchange({quorAPIConst::PUT, m_config, id, content}, &LastPushedProc);

    // What was stored after the body was read is not in the answer, and has yet to be sent.
    if (FindState(id) == state.get() && state->timesStored == *storesSent)
        takeAnswer(id, *proc);
}

template <class Record> Task<> MobileDataRepository<Record>::Delete(QString id)
{
    if (!isId(id))
        co_return;
    const ApiProc proc = co_await exchange({quorAPIConst::DELETE, m_config, id}, &LastDeletedProc);
    // After a failure the record stays, as the slot may still exist.
    if (proc->IsSuccess())
        m_states.remove(id);
}

template <class Record> bool MobileDataRepository<Record>::isId(const QString &id)
{
    if (id.isEmpty())
        Log::error("id should not be null");
    return !id.isEmpty();
}

template <class Record> Task<ApiProc> MobileDataRepository<Record>::exchange(MobileDataRequest request, ApiProc *handle)
{
    // The handle is set before the wait, so others can watch the running request. The local copy
    // is returned because another request may have replaced the handle meanwhile.
    const ApiProc proc = *handle = quorAPIController::Instance().Request(std::move(request));
    co_await proc->WaitUntilDone();
    co_return proc;
}

template <class Record> auto MobileDataRepository<Record>::stateOf(const QString &id) -> DataState &
{
    auto &state = m_states[id];
    if (!state)
        state = std::make_shared<DataState>();
    return *state;
}

template <class Record> void MobileDataRepository<Record>::takeAnswer(const QString &id, const quorAPIProc &proc)
{
    const auto answer = proc.read<MobileDataResponse>();
    // An answer that can't be read or decoded leaves the cached record and its mark as they were.
    const auto json = answer ? m_config.DecodeFromMobileDataText(answer->mobileData) : std::nullopt;
    if (!json)
        return;
    QString error;
    const auto content = Json::read<MobileDataContent<Record>>(*json, &error);
    if (!content)
        return Log::error("The MobileData can't be read: " + error);
    DataState &state = stateOf(id);
    state.Value = content->data;
    state.IsDirty = false;
}
