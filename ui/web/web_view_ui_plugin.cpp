#include "ui/web/web_view_ui_plugin.h"

#include "core/state/global_params.h"
#include "engine/scene/stage.h"
#include "engine/support/log.h"
#include "ui/web/web_view.h"

#include <QQmlProperty>
#include <QUuid>

namespace {

// Reads the app's own flag, whereas the exported IsTalkBackRunning() asks the phone. Without
// GlobalParams the answer is false.
bool isTalkBackRunning()
{
    return GlobalParams::HasInstance() && app().isTalkBackRunning;
}

void trace(const QString &operation)
{
    Log::debug("WebViewUIPlugin: " + operation);
}

struct StandIns {
    QHash<QString, QPointer<QQuickItem>> buttons;
    bool isWebViewScene = false;
    bool isHidden = false;

    void show() const
    {
        for (QQuickItem *button : buttons)
            SceneObject::setShown(button, isWebViewScene && !isHidden);
    }

    void place(const QString &name, const QRectF &pixels) const
    {
        // An unknown name or a deleted button is passed over. Pixels become the parent's units:
        // under a parent scaled by 2, a width of 200 becomes 100.
        if (QQuickItem *button = buttons.value(name)) {
            const QRectF units = button->parentItem()->mapRectFromScene(pixels);
            button->setPosition(units.topLeft());
            button->setSize(units.size());
        }
    }
};

} // namespace

namespace WebViewUIPlugin {

void AddButton(const QString &name, const QString &title, const QRectF &rect)
{
    trace("AddButton");
    QObject *button =
        world().spawn("StandInButton", world().persistentRoot(),
                      {{"title", title}, {"target", QVariant::fromValue(world().find<WebViewUIButton>(name))}});
    shared<StandIns>().buttons[name] = qobject_cast<QQuickItem *>(button);
    shared<StandIns>().place(name, rect);
    shared<StandIns>().show();
}

void SetRect(const QString &name, const QRectF &rect)
{
    trace("SetRect");
    shared<StandIns>().place(name, rect);
}

void Destroy(const QString &name)
{
    trace("Destroy");
    if (QQuickItem *button = shared<StandIns>().buttons.take(name))
        world().destroy(button);
}

void SetHidden(bool hidden)
{
    trace("SetHidden");
    shared<StandIns>().isHidden = hidden;
    shared<StandIns>().show();
}

void SetIsWebViewScene(bool flag)
{
    // An unchanged flag ends here, so repeated calls neither log nor touch the buttons.
    if (std::exchange(shared<StandIns>().isWebViewScene, flag) == flag)
        return;
    trace("SetIsWebViewScene");
    shared<StandIns>().show();
}

bool IsWebViewScene()
{
    return shared<StandIns>().isWebViewScene;
}

void nativeViewOpened()
{
    if (!isTalkBackRunning())
        return;
    SetIsWebViewScene(true);
    SetHidden(false);
}

void nativeViewClosed()
{
    if (isTalkBackRunning())
        SetIsWebViewScene(false);
}

bool IsTalkBackRunning()
{
    return phone().isScreenReaderRunning();
}

bool IsTalkBackTouchRunning()
{
    return phone().isScreenReaderRunning() && phone().isTouchExplorationOn();
}

int GetDisplayHeight()
{
    return qRound(world().stage().screenSize().height());
}

} // namespace WebViewUIPlugin

void WebViewUIButton::OnButtonTap(const QString &)
{
    Log::debug("WebViewUI: button is tapped.");
    QMetaObject::invokeMethod(object(), "activate");
}

void WebViewUIButton::start()
{
    // Buttons may share a name, and the second would then take over the first one's entry in the
    // table. The random part keeps them apart.
    if (isTalkBackRunning())
        setObjectName(object()->objectName() + QUuid::createUuid().toString(QUuid::WithoutBraces));
}

void WebViewUIButton::switched(bool on)
{
    if (!on && _hasNative)
        mirror(false);
}

void WebViewUIButton::mirror(bool needed)
{
    if (!isTalkBackRunning() || objectName().isEmpty())
        return;
    if (!needed) {
        // Only the first call after the button vanished destroys anything; later ones find the
        // flag already cleared.
        if (std::exchange(_hasNative, false))
            WebViewUIPlugin::Destroy(objectName());
        return;
    }

    // The reader is to meet the button once: as itself or as its stand-in.
    QQmlProperty::write(object(), "Accessible.ignored", WebViewUIPlugin::IsWebViewScene(), qmlContext(object()));
    const QRectF rect = quor_WebView::GetWebViewRect(item());
    if (!std::exchange(_hasNative, true))
        WebViewUIPlugin::AddButton(objectName(), (m_text ? m_text.data() : object())->property("text").toString(),
                                   rect);
    else if (rect != _lastRect)
        WebViewUIPlugin::SetRect(objectName(), rect);
    _lastRect = rect;
}

#include "moc_web_view_ui_plugin.cpp"
