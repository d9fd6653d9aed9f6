#pragma once

#include "engine/scene/world.h"
#include "server/queue/api_proc.h"
#include "ui/errors/error_popup.h"

#include <array>
#include <deque>

// The queue through which every request goes. Most flows only need send(), below.
class quorAPIController : public Service<quorAPIController> {
public:
    enum PRIORITY { LOW, MIDDLE, HIGH };

    // `checkUpdateToken`: wait for a running token refresh before each send.
    // `checkRequestCount`: wait for a turn; otherwise the request starts in the next frame, however many run.
    ApiProc Request(AnyRequest request, PRIORITY priority = MIDDLE, bool checkUpdateToken = true,
                    bool checkRequestCount = true, const quorAPIContext &context = {});
    // Starts before it returns, past the queue and the cache.
    ApiProc RequestImm(AnyRequest request, PRIORITY priority = MIDDLE, bool checkUpdateToken = true,
                       bool checkRequestCount = true, const quorAPIContext &context = {});
    // Ends all requests as cancelled and forgets the cached answers. New ones wait until the running ones have gone.
    void CancelAll();

    int RequestCount() const { return m_requestCount; }
    // Tells a flow of several requests that CancelAll() came between two of them.
    int timesCancelled() const { return m_timesCancelled; }

    // Shows the popup that goes with a failed request, if one does, and ends when the owner has closed it.
    // An answer that read() couldn't make sense of is a failure too. A flow tries again only after Ending::Ok.
    using Action = std::function<void()>;
    using Ending = ErrorPopup_Manager::Ending;
    static Task<Ending> ProcGeneralErrorDialog(ApiProc proc, Action retry = {}, Action timeOut = {});
    // For flows that poll: when no request failed, the awaited value never came.
    static Task<Ending> ProcGeneralErrorDialogForPolling(ApiProc proc, Action retry = {}, Action timeOut = {});
    // For screens that show the popup themselves. Nothing when none is due.
    static std::optional<ErrorPopup_Manager::ErrorState> GetErrorState(const ApiProc &proc);

protected:
    void awake() override;
    void update() override;

private:
    struct Entry {
        ApiProc proc;
        bool checkUpdateToken;
    };

    ApiProc cachedAnswerTo(const IquorAPIRequest &request) const;
    void startHeadOf(std::deque<Entry> &list);
    Task<> RequestCore(Entry entry);
    bool endsAsCancelled(quorAPIProc &proc, const char *step) const;

    std::array<std::deque<Entry>, 3> m_lists; // The most urgent first.
    std::deque<Entry> m_forceList;
    std::unordered_map<std::type_index, ApiProc> m_latestOfClass;
    int m_requestCount = 0;
    int m_timesCancelled = 0;
    bool m_draining = false;
};

// Queues the request in the usual way and waits for its end, whatever that is:
//
//     const ApiProc proc = co_await send(quorAPIRequest_GetRobotsBrain(cdid));
//     if (const auto brain = proc->read<get_robots_brain_Data_response>()) ...
Task<ApiProc> send(AnyRequest request, quorAPIController::PRIORITY priority = quorAPIController::MIDDLE);
// The same behind the loading icon, with input blocked.
Task<ApiProc> sendWithLoadingIcon(AnyRequest request);
// For deletions: after a lost answer it is sent once more, and may find nothing left to delete.
struct Deletion {
    ApiProc proc;
    bool isDone;
};
Task<Deletion> deleteWithLoadingIcon(AnyRequest request);
// Its failure is told only if it is the first of its kind.
Task<ApiProc> sendCovered(AnyRequest request, ErrorsToldOnce errors);
