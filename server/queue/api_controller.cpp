/*
 * Queues requests and takes each through waiting, sending, polling and retrying in a coroutine of
 * its own. Request() files an entry, update() starts entries as room allows, and RequestCore()
 * runs one to its end; RequestImm() goes straight to the last step. CancelAll() empties the lists
 * and raises m_draining, at which the running coroutines end themselves, and update() starts
 * nothing until their count is back at 0. The functions at the end queue a request and wait for
 * it.
 */
#include "server/queue/api_controller.h"

#include "engine/support/log.h"
#include "server/tokens/token_manager.h"

#include <QScopeGuard>

namespace {

// Only GraphQL queries are cached, and these fail inside a 200.
bool isWorthRepeating(const quorAPIProc &proc)
{
    // An unreadable answer becomes null, has no fields and so isn't reused. Among several fields,
    // one SUCCESS is enough.
    const Json::Value answer = proc.read<Json::Value>().value_or(Json::Value());
    const Json::Object &fields = answer["data"].toObject();
    return answer["errors"].isNull() && std::ranges::any_of(fields, [](const Json::Object::Entry &field) {
               return field.second["response"]["result"].toString() == "SUCCESS";
           });
}

} // namespace

ApiProc quorAPIController::Request(AnyRequest request, PRIORITY priority, bool checkUpdateToken, bool checkRequestCount,
                                   const quorAPIContext &context)
{
    const IquorAPIRequest &wish = *request;
    if (const ApiProc cached = cachedAnswerTo(wish)) {
        Log::debug("[quorAPI] " + wish.summary() + " answered from the cache");
        return cached;
    }
    const auto proc = std::make_shared<quorAPIProc>(request, context);
    (checkRequestCount ? m_lists[HIGH - priority] : m_forceList).push_back({proc, checkUpdateToken});
    // Kept before it is answered, and only one for each class: asking for A, B and A again sends
    // three requests, as B has taken A's place.
    if (wish.IsUseCacheIfPossible())
        m_latestOfClass[typeid(wish)] = proc;
    return proc;
}

// Passes over the cache, the lists and the limit on parallel requests, but still counts towards
// that limit and still heeds m_draining.
ApiProc quorAPIController::RequestImm(AnyRequest request, PRIORITY, bool checkUpdateToken, bool,
                                      const quorAPIContext &context)
{
    const auto proc = std::make_shared<quorAPIProc>(request, context);
    run(RequestCore({proc, checkUpdateToken}));
    return proc;
}

void quorAPIController::CancelAll()
{
    // The list is emptied before its entries are cancelled, so a request that is queued in
    // response doesn't disturb the loop.
    const auto drop = [](std::deque<Entry> &list) {
        for (const Entry &entry : std::exchange(list, {}))
            entry.proc->CancelFromSystem();
    };
    drop(m_forceList);
    std::ranges::for_each(m_lists, drop);
    m_latestOfClass.clear();
    // Those already running are in no list; this flag is what reaches them.
    m_draining = true;
    ++m_timesCancelled;
}

void quorAPIController::awake()
{
    quorAPITokenManager::Instance(); // It also answers the usage events' wish for a token, unasked.
}

void quorAPIController::update()
{
    if (m_draining && m_requestCount > 0)
        return;
    m_draining = false;

    // Forced requests all start at once, whatever the limit, and the other lists wait for a later
    // update.
    if (!m_forceList.empty()) {
        while (!m_forceList.empty())
            startHeadOf(m_forceList);
    } else if (m_requestCount < quorAPIConst::QUOR_API_PARALLEL_MAX) {
        // Request() files HIGH at index 0, so it is found first. One request starts per update:
        // with 15 running a 16th may start, and then the lists wait.
        const auto list = std::ranges::find_if(m_lists, [](const auto &entries) { return !entries.empty(); });
        if (list != m_lists.end())
            startHeadOf(*list);
    }
}

ApiProc quorAPIController::cachedAnswerTo(const IquorAPIRequest &request) const
{
    const auto latest = m_latestOfClass.find(typeid(request));
    if (latest == m_latestOfClass.end())
        return {};
    const ApiProc &proc = latest->second;
    // Hands out the earlier request's own proc, not a copy.
    return proc->IAPI().GetRequest().isSameAs(request) && isWorthRepeating(*proc) ? proc : nullptr;
}

void quorAPIController::startHeadOf(std::deque<Entry> &list)
{
    const Entry head = std::move(list.front());
    list.pop_front();
    if (!head.proc->IsCancel())
        run(RequestCore(head));
}

// Takes the entry by value, so the coroutine keeps the proc alive even if its caller lets go of
// it.
Task<> quorAPIController::RequestCore(Entry entry)
{
    quorAPIProc &proc = *entry.proc;
    const auto isCancelled = [&] { return proc.IsCancel() || m_draining; };
    proc.m_started = true;
    ++m_requestCount;
    // Runs on every way out. Were the count not lowered, a place would be lost for good and a
    // drain would never end.
    const auto leave = qScopeGuard([&] {
        proc.CancelFromSystem(); // Only matters when the app ends meanwhile.
        --m_requestCount;
    });

    // Each turn is one attempt. A retry leaves the inner loop with the proc not done, and the
    // pause, the network and the token are looked at afresh.
    do {
        // The wait gives true only if a cancel cut it short; when the pause has simply passed, the
        // attempt goes on.
        if (const double pause = proc.pauseBeforeRetry(); pause > 0 && co_await until(isCancelled, pause)) {
            endsAsCancelled(proc, "pause");
            co_return;
        }
        if (phone().network() == Phone::Network::None) {
            proc.SetNetworkError();
            co_return;
        }
        // Sending during a token update would use the old token. A cancel ends this wait too, and
        // the check below then acts on it.
        if (entry.checkUpdateToken)
            co_await until([&] { return isCancelled() || !quorAPITokenManager::Instance().isTokenUpdating(); });
        if (endsAsCancelled(proc, "begin"))
            co_return;

        proc.send();
        while (!proc.IsDone()) {
            // Before the answer is looked at: a 401 must not start a refresh for an owner who has just signed out.
            if (endsAsCancelled(proc, "poll"))
                co_return;
            proc.Ctrl();
            if (proc.IsRetry())
                break;
            co_await nextFrame();
        }
    } while (!proc.IsDone());
}

bool quorAPIController::endsAsCancelled(quorAPIProc &proc, const char *step) const
{
    if (!proc.IsCancel() && !m_draining)
        return false;
    // When draining, the proc itself may not have been cancelled yet; this marks it for whoever
    // waits for it.
    proc.CancelFromSystem();
    Log::debug("[quorAPI] " + proc.IAPI().GetRequest().summary() + " cancelled at " + step);
    return true;
}

Task<ApiProc> send(AnyRequest request, quorAPIController::PRIORITY priority)
{
    const ApiProc proc = quorAPIController::Instance().Request(std::move(request), priority);
    co_await proc->WaitUntilDone();
    co_return proc;
}

Task<ApiProc> sendCovered(AnyRequest request, ErrorsToldOnce errors)
{
    ApiProc proc;
    {
        // Lasts only while the request is made. Held across the wait, it would also cover what
        // others send meanwhile.
        const ErrorsToldOnce::Cover cover(errors);
        proc = quorAPIController::Instance().Request(std::move(request));
    }
    co_await proc->WaitUntilDone();
    co_return proc;
}

Task<ApiProc> sendWithLoadingIcon(AnyRequest request)
{
    const ApiProc proc = quorAPIController::Instance().Request(std::move(request));
    co_await proc->WaitUntilDoneWithLoadingIcon();
    co_return proc;
}

Task<Deletion> deleteWithLoadingIcon(AnyRequest request)
{
    ApiProc proc = co_await sendWithLoadingIcon(request);
    // If the answer was lost, the first attempt may have worked, so a 404 to the second counts as
    // deleted. A 404 to the first is a plain failure and isn't repeated.
    const bool mayBeGone = proc->hasLostAnswer();
    if (mayBeGone)
        proc = co_await sendWithLoadingIcon(request);
    co_return {proc, proc->IsSuccess() || (mayBeGone && proc->status() == 404)};
}
