/*
 * Shows a web page over a screen by opening the scene's web view inside its own range. Show()
 * opens the page, update() copies the page's domain and flags into the view state, and Hide()
 * destroys the page.
 */
#include "ui/web/web_view_popup.h"

#include "engine/scene/world.h"
#include "ui/screen/focus_group.h"
#include "ui/sound/sound_manager.h"
#include "ui/web/web_view.h"

void WebviewPopup_Manager::Show(const QString &url, const QString &title, bool targetisNet,
                                std::function<void()> onClose)
{
    if (m_isOpen)
        return;
    this->title = title;
    showsDomain = targetisNet;
    m_OnClose = std::move(onClose);
    // Also looks the web view up by name, so it has to run before m_WebviewManager is used.
    setOpen(true);
    if (!m_WebviewManager)
        return;
    m_WebviewManager->CreateWebView();
    m_WebviewManager->Open(url, m_WebviewRange);
    update();
}

void WebviewPopup_Manager::Hide()
{
    if (!m_isOpen)
        return;
    setOpen(false);
    if (m_WebviewManager)
        m_WebviewManager->DestroyWebView();
}

void WebviewPopup_Manager::OnClickCloseButton()
{
    Util::Utility::Play_SE(SE::Yes);
    Hide();
    // The callback is taken out before it runs, so it runs once and may itself call Show() with a
    // new one.
    if (const auto onClose = std::exchange(m_OnClose, {}))
        onClose();
}

void WebviewPopup_Manager::OnClickBackButton()
{
    Util::Utility::Play_SE(SE::No);
    if (m_WebviewManager)
        m_WebviewManager->GoBack();
}

void WebviewPopup_Manager::update()
{
    if (!m_isOpen)
        return;
    domain = m_WebviewManager ? m_WebviewManager->GetTargetWebsiteDomain() : QString();
    isSecure = domain->startsWith("https://");
    canGoBack = m_WebviewManager && m_WebviewManager->CanGoBack();
    isReadable = m_WebviewManager && m_WebviewManager->IsReadable();
}

void WebviewPopup_Manager::setOpen(bool open)
{
    m_isOpen = open;
    m_WebviewManager = world().find<quor_WebView>(m_WebviewManagerName);
    SceneObject::setShown(object(), open);
    Util::Utility::SetAccessibleUIGroupRoot(object(), open);
}

#include "moc_web_view_popup.cpp"
