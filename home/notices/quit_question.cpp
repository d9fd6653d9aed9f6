#include "home/notices/quit_question.h"

#include "engine/phone/phone.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/back_key_manager.h"

void QuitQuestion::AppliQuitCheckSet()
{
    BackKeyManager::BackKeySetAction(Screens::Home, [this] { Open_AppQuitCheckPopup(); });
}

void QuitQuestion::Open_AppQuitCheckPopup()
{
    m_AppQuitCheckPopup->Show();
    BackKeyManager::BackKeySetAction(SCENEID_APP_QUIT_POPUP, [this] { Close_AppQuitCheckPopup(); });
}

void QuitQuestion::Close_AppQuitCheckPopup()
{
    m_AppQuitCheckPopup->Hide();
    AppliQuitCheckSet();
}

void QuitQuestion::OnClick_CancelAppQuitCheckPopup()
{
    BackKeyManager::PopBackMethod();
    Close_AppQuitCheckPopup();
}

void QuitQuestion::OnClick_AppQuit()
{
    phone().quit();
}

#include "moc_quit_question.cpp"
