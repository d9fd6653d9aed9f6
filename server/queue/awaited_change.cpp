#include "server/queue/awaited_change.h"

#include "ui/screen/input_block.h"
#include "ui/screen/open_popup.h"

namespace {

bool isOwnerBusy()
{
    return UIDisabledManager::Enable() || OpenPopup::topmost();
}

class Watch : public Service<Watch> {
public:
    void begin()
    {
        if (!m_wait.isRunning())
            m_wait = run(untilTold());
    }
    bool isOn() const { return m_wait.isRunning(); }

private:
    static Task<> untilTold()
    {
        constexpr double longest = 60, stepToStep = 0.3;
        const double end = world().clock().real() + longest;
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
