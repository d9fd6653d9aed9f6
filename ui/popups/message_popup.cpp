/*
 * Fills message popups and times their hiding. The controllers store text and look, the app-wide
 * manager makes its popup on demand, and two coroutines run show, wait and hide.
 */
#include "ui/popups/message_popup.h"

#include "ui/navigation/back_key_manager.h"

#include <QScopeGuard>

void SimplePopupMessageController::Setup(const QString &message)
{
    text = message;
    // Empty callbacks replace those of an earlier use, so a tap runs nothing.
    m_PopupManager->Setup({}, {});
}

void MessagePopupController::Setup(const QString &message, bool isBlack)
{
    SimplePopupMessageController::Setup(message);
    // The controller is reused, so the last notice's mark must go. TellDone() therefore sets it
    // after Setup().
    isDone = false;
    color = isBlack ? QColor(50, 50, 50) : QColor(227, 48, 77);
}

MessagePopupController *MessagePopupManager::Setup(const QString &text, bool isBlack)
{
    if (m_controller.make())
        m_controller->Setup(text, isBlack);
    return m_controller;
}

void MessagePopupManager::TellDone(const QString &text)
{
    if (MessagePopupController *notice = Setup(text, true))
        notice->isDone = true;
    ShowHide();
}

Task<> MessagePopupManager::ShowHideCoroutine(double shownSeconds)
{
    Show();
    co_await seconds(shownSeconds);
    Hide();
}

Task<> Util::Utility::ShowMessagePopupCoroutine(QPointer<SimplePopup_Manager> popup)
{
    constexpr double shownSeconds = 3;
    // Also runs when the popup goes early, so the back key can't stay off.
    const auto restoreBackKey = qScopeGuard([] { BackKeyManager::SetEnable(true); });
    co_await popup->Show(); // Its input block has the back key off, and switches it on at the end.
    if (popup)
        BackKeyManager::SetEnable(false);
    co_await until([&] { return !popup; }, shownSeconds);
    if (popup)
        co_await popup->Hide();
}

#include "moc_message_popup.cpp"
