/*
 * Knows whether the owner still waits for the outcome of a change. Orders sent while input is
 * blocked start a timed watch, and others are counted through Hold; isPending() is true while
 * either lasts.
 */
#include "server/queue/awaited_change.h"

#include "ui/screen/input_block.h"
#include "ui/screen/open_popup.h"

namespace {

class Watch : public Service<Watch> {
public:
    void begin()
    {
        // An order sent during a running watch doesn't restart it, so the longest time counts from
        // the first.
        if (!m_wait.isRunning())
            m_wait = run(untilTold());
    }
    bool isOn() const { return m_wait.isRunning() || holds > 0; }

    int holds = 0;

private:
    static Task<> untilTold()
    {
        constexpr double longest = 120, stepToStep = 1.2; // Some orders are repeated after a second.
        const double end = world().clock().real() + longest;
        // The sheet in which she made the change may stay open.
        const auto isOwnerBusy = [turn = UIDisabledManager::Instance().nextTurn()] {
            return UIDisabledManager::Enable()
                   || std::ranges::any_of(OpenPopup::all(), [=](const auto *popup) { return popup->turn() > turn; });
        };
        // Waits for a quiet moment, then watches 1.2 s longer. If the screen is blocked again
        // after 1 s, the loop goes on; after 1.2 quiet seconds, or 120 in all, it ends.
        do
            co_await until([=] { return !isOwnerBusy() || world().clock().real() > end; });
        while (world().clock().real() < end && co_await until(isOwnerBusy, stepToStep));
    }

    TaskHandle m_wait;
};

} // namespace

void AwaitedChange::noteSent(const IquorAPIRequest &request)
{
    if (UIDisabledManager::Enable() && request.Type() != quorAPIConst::QUOR_API_TYPE::GET
        && !request.BodyString().startsWith(R"({"query":"query)"))
        Watch::Instance().begin();
}

bool AwaitedChange::isPending()
{
    return Watch::existing() && Watch::existing()->isOn();
}

AwaitedChange::Hold::Hold()
{
    ++Watch::Instance().holds;
}

AwaitedChange::Hold::~Hold()
{
    // Doesn't create the service anew just to count down when it has already gone.
    if (Watch *watch = Watch::existing())
        --watch->holds;
}
