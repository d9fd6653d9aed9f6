#include "ui/guidance/confirm_open_url.h"

#include "core/files/text_encoding.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "ui/popups/message_popup.h"
#include "ui/popups/scene_popup.h"
#include "ui/web/web_view_ui_plugin.h"

void openWebPage(const QString &url)
{
    const QUrl address(url);
    if (address.isValid() && !address.host().isEmpty() && (address.scheme() == "http" || address.scheme() == "https"))
        phone().openInBrowser(address) ? void() : copyForOwner(url);
    else
        Log::warning("Refused to open an address that is no web page; its scheme is " + address.scheme());
}

void copyForOwner(const QString &address)
{
    Util::Utility::CopyToClipboard(address);
    MessagePopupManager::Instance().TellDone(address + "\n\n" + textOf(eStringID::QUOR_STR_GUD_ACT_SHARE_COPY));
}

void ConfirmOpenURL::OpenURL(const QString &url)
{
    if (!app().isTalkBackRunning || WebViewUIPlugin::IsTalkBackTouchRunning())
        openWebPage(url);
    else if (auto *notice = world().spawn<ConfirmOpenURL>("prefab/00_common/ui/ConfirmOpenURL_Canvas"))
        notice->Show(url);
}

void ConfirmOpenURL::Show(const QString &url)
{
    m_url = url;
    m_simplePopupManager->Setup([this] { Close(); }, [this] { Close(); });
    m_simplePopupManager->Show();
    run([this]() -> Task<> {
        co_await untilClosed(m_simplePopupManager.data());
        world().destroy(object());
    });
}

void ConfirmOpenURL::Close()
{
    m_url.clear();
    m_simplePopupManager->Hide();
}

void ConfirmOpenURL::update()
{
    if (m_url.isEmpty() || !WebViewUIPlugin::IsTalkBackTouchRunning())
        return;
    openWebPage(m_url);
    Close();
}

#include "moc_confirm_open_url.cpp"
