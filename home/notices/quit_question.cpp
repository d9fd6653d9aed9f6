/*
 * Makes the back key at home open a question before the app quits, and close that question while
 * it is open.
 */
#include "home/notices/quit_question.h"

#include "engine/phone/phone.h"
#include "ui/navigation/app_scene_manager.h"

void QuitQuestion::AppliQuitCheckSet()
{
    m_asks.emplace(Screens::Home, [this] { Open_AppQuitCheckPopup(); });
}

void QuitQuestion::Open_AppQuitCheckPopup()
{
    m_AppQuitCheckPopup->Show();
    // Comes on top of the home entry until it is reset, so the next press closes the question.
    m_takesBack.emplace(SCENEID_APP_QUIT_POPUP, [this] { Close_AppQuitCheckPopup(); });
}

void QuitQuestion::Close_AppQuitCheckPopup()
{
    m_AppQuitCheckPopup->Hide();
    m_takesBack.reset();
}

void QuitQuestion::OnClick_CancelAppQuitCheckPopup()
{
    Close_AppQuitCheckPopup();
}

void QuitQuestion::OnClick_AppQuit()
{
    phone().quit();
}

#include "moc_quit_question.cpp"
