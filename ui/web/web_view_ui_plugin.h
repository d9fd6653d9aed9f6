#pragma once

#include "engine/scene/component.h"

// While a web page or the keyboard has the screen reader, the app's buttons are offered to it as stand-ins that lie
// over everything. Qt's accessibility follows the system's reader by itself, so the app has no layer to switch.
namespace WebViewUIPlugin {

// Rectangles are window pixels from the top left. A press calls OnButtonTap on the object of that name.
void AddButton(const QString &name, const QString &title, const QRectF &rect);
void SetRect(const QString &name, const QRectF &rect);
void Destroy(const QString &name);

// The stand-ins are offered in a web-view scene, unless hidden.
void SetHidden(bool hidden);
void SetIsWebViewScene(bool flag);
bool IsWebViewScene();

// For a screen that shows a web page or the keyboard. Both do nothing unless the screen reader runs.
void nativeViewOpened();
void nativeViewClosed();

bool IsTalkBackRunning();
bool IsTalkBackTouchRunning();
int GetDisplayHeight();
constexpr int GetScreenScale()
{
    return 1;
}

} // namespace WebViewUIPlugin

// Stands in a button, and gives it such a stand-in while it is visible and the screen reader runs.
class WebViewUIButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    // What has the title as its `text`: the button itself, if not given.
    SCENE_OPTIONAL_REF(QObject, m_text)

public:
    Q_INVOKABLE void OnButtonTap(const QString &result);

protected:
    void start() override;
    void lateUpdate() override { mirror(item()->isVisible()); }
    void switched(bool on) override;

private:
    void mirror(bool needed);

    bool _hasNative = false;
    QRectF _lastRect;
};
