/*
 * Fills the current robot's and a person's name into texts and shows them in the popups of the
 * request queue, each awaited until it has closed.
 */
#include "security/service/patrol_dialogs.h"

#include "core/state/global_params.h"
#include "server/polling/robot_reads.h"
#include "server/queue/api_popup_manager.h"

namespace Security {

QString currentRobot()
{
    return app().GetCurrentRobotInfo().cdid;
}

QString text(eStringID id)
{
    return textOf(id).replace("[MIVO_NAME]", app().GetCurrentRobotInfo().name);
}

QString markFor(const QString &personName)
{
    const bool isTitled = std::ranges::any_of(QStringList{"さん", "ちゃん", "くん", "さま"},
                                              [&](const QString &title) { return personName.endsWith(title); });
    // In Japanese the mark takes the さん of the text with it: "[PERSON_NAME]さん" becomes "はなちゃん",
    // not "はなちゃんさん".
    return isTitled && quor00_TextManager::IsSystemLaungageToJp() ? "[PERSON_NAME]さん" : "[PERSON_NAME]";
}

QString textAbout(eStringID id, const QString &personName)
{
    // The robot's name goes in first, so a person's name is never searched for "[MIVO_NAME]".
    return text(id).replace(markFor(personName), personName);
}

Task<> showError(ErrorPopup_Manager::ErrorState state)
{
    co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(state);
}

Task<> showError(eStringID message)
{
    return showError(text(message));
}

Task<> showError(QString message)
{
    co_await quorAPIPopupManager::Instance().ShowErrorPopupCoroutine(ErrorPopup_Manager::eGeneric, {}, {}, message);
}

Task<> showNotice(eStringID title)
{
    auto *popup = quorAPIPopupManager::Instance().GetErrorPopupCtrl();
    // Without a popup the task ends at once, and the caller goes on as if the notice had been
    // closed.
    if (!popup)
        co_return;
    popup->Setup(text(title), {}, true, false);
    co_await popup->showUntilClosed();
}

Task<bool> robotAnswers()
{
    using namespace Util::APIUtility;
    // Any phase but SUCCESS counts as no answer.
    co_return co_await DeviceShadow(currentRobot(), true) == PutAndPolling::ERROR_PHASE::SUCCESS;
}

} // namespace Security
