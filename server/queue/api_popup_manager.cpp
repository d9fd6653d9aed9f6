/*
 * Creates a scene's error popups once and shows failures in one of them. A caller either shows the
 * popup and goes on, or awaits its ending; both ways lead through ShowErrorPopup, which finds out
 * whether the popup still exists.
 */
#include "server/queue/api_popup_manager.h"

quorAPIPopupManager &quorAPIPopupManager::Instance()
{
    // The shared QPointer becomes null when the component is deleted with its scene, so the next
    // call builds a new one.
    auto &instance = shared<QPointer<quorAPIPopupManager>>();
    if (!instance)
        instance = world().add<quorAPIPopupManager>(world().newObject("quorAPIPopupManager"));
    return *instance;
}

void quorAPIPopupManager::awake()
{
    m_commonPopup = world().spawn<quorAPICommonErrorPopupController>("prefab/00_common/ui/quorAPICommonErrorCanvas");
    m_errorPopup = world().spawn<ErrorPopup_Manager>("prefab/00_common/ui/Processor_Error_Canvas");
}

bool quorAPIPopupManager::ShowErrorPopup(ErrorPopup_Manager::ErrorState state, Action retry, Action timeOut,
                                         const QString &generic_text, int sortOrder)
{
    if (!m_errorPopup)
        return false;
    m_errorPopup->SetParam(std::move(retry));
    m_errorPopup->SetTimeOutCallback(std::move(timeOut));
    m_errorPopup->ShowPopup(state, generic_text, true, sortOrder);
    return true;
}

Task<ErrorPopup_Manager::Ending> quorAPIPopupManager::ShowErrorPopupCoroutine(ErrorPopup_Manager::ErrorState state,
                                                                              Action retry, Action timeOut,
                                                                              QString generic_text, int sortOrder)
{
    // Must come first: when it returns false, m_errorPopup is null and has no ending to wait for.
    if (!ShowErrorPopup(state, retry, timeOut, generic_text, sortOrder))
        co_return ErrorPopup_Manager::Ending::NothingShown;
    co_return co_await m_errorPopup->ending();
}

#include "moc_api_popup_manager.cpp"
