#pragma once

#include "engine/scene/component.h"

class quor_WebView;

// A web page over a screen, with a title and the page's domain. See WebviewPopup_Canvas.qml.
// It has no back-key entry: whoever shows it pushes one.
class WebviewPopup_Manager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, m_WebviewRange)
    SCENE_FIELD(QString, m_WebviewManagerName, "webView_Manager")
    VIEW_STATE(QString, title, {})
    VIEW_STATE(bool, showsDomain, false)
    VIEW_STATE(QString, domain, {})
    VIEW_STATE(bool, isSecure, false)
    VIEW_STATE(bool, canGoBack, false)
    VIEW_STATE(bool, isReadable, false)

public:
    // Ignored while it is open. `onClose` runs after the close button, not after Hide().
    void Show(const QString &url, const QString &title, bool targetisNet, std::function<void()> onClose = {});
    void Hide();
    bool IsOpne() const { return m_isOpen; }

    Q_INVOKABLE void OnClickCloseButton();
    Q_INVOKABLE void OnClickBackButton();

protected:
    void update() override;

private:
    void setOpen(bool open);

    QPointer<quor_WebView> m_WebviewManager;
    std::function<void()> m_OnClose;
    bool m_isOpen = false;
};
