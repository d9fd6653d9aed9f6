/*
 * Runs a guidance notice from its opening to one of two ends. The go-to button hands over the
 * return scene, calls the caller's callback and changes the scene; the later button and the back
 * key hide the notice and then call the other callback. Either end drops the back key entry made
 * on opening.
 */
#include "ui/guidance/guidance_popups.h"

#include "ui/navigation/screen_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

void GuidancePopup::Show(int backSceneId, Callback onHide, Callback onGoTo)
{
    m_backEntry.emplace(CONST_BACK_KEY_SCENE_ID, [this] { Hide(); });
    m_OnHide = std::move(onHide);
    m_OnGoTo = std::move(onGoTo);
    // A refused id keeps the one an earlier Show stored.
    if (replacesBackScene(backSceneId))
        m_backSceneId = backSceneId;
    m_PopupManager->Show();
}

Task<> GuidancePopup::HideCoroutine()
{
    m_backEntry.reset();
    co_await m_PopupManager->Hide();
    // Called through a copy, so a callback that calls Show again doesn't replace the function it
    // is running in.
    if (const Callback onHide = m_OnHide)
        onHide();
}

// The popup isn't hidden: it leaves with its screen.
void GuidancePopup::OnClickGoToButton()
{
    m_backEntry.reset();
    Util::Utility::Play_SE(SE::Yes);
    // With nothing stored, the target screen's request keeps the value it had.
    if (m_backSceneId != CONST_NOT_SELECT_BACK_SCENE_ID)
        handOverBackScene(m_backSceneId);
    if (const Callback onGoTo = m_OnGoTo)
        onGoTo();
    Util::Utility::GoToScene(m_targetScreen);
}

void GuidancePopup::OnClickLaterButton()
{
    Util::Utility::Play_SE(SE::No);
    Hide();
}

void GuidanceSysemUpdatePopup::handOverBackScene(int backSceneId) const
{
    shared<ScreenRequests>().systemUpdateBackSceneId = backSceneId;
}

void GuidancePhotoEnablePopup::handOverBackScene(int backSceneId) const
{
    shared<ScreenRequests>().photoSettingBackSceneId = backSceneId;
}

bool GuidanceSystemUpdateManager::Show(int backSceneId, GuidancePopup::Callback onHide,
                                       GuidancePopup::Callback onGoToUpdate)
{
    if (m_popup.make())
        m_popup->Show(backSceneId, std::move(onHide), std::move(onGoToUpdate));
    return true;
}

#include "moc_guidance_popups.cpp"
