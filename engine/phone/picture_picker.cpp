#include "engine/phone/picture_picker.h"

#include "engine/phone/phone.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

#include <QAccessible>
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQuickItem>
#include <QQuickWindow>

namespace {

// In a window of its own, as the app's is scaled and takes the keys for itself. Made from text, so that only an owner
// who picks a picture loads the dialogs.
constexpr auto dialogWindow = R"qml(
    import QtQuick
    import QtQuick.Dialogs
    Window {
        id: window
        property url folder
        property url chosen
        property bool holdsDialog
        width: holdsDialog ? 640 : 1; height: holdsDialog ? 440 : 1
        flags: holdsDialog ? Qt.Dialog : Qt.ToolTip
        modality: holdsDialog ? Qt.ApplicationModal : Qt.NonModal
        visible: true
        palette.highlightedText: "black" // Qt's own dialog marks its row in pale blue.
        Component.onCompleted: dialog.open()
        FileDialog {
            id: dialog
            parentWindow: window.holdsDialog ? window : window.transientParent
            title: window.title
            currentFolder: window.folder
            nameFilters: ["(*.jpg *.jpeg *.png *.JPG *.JPEG *.PNG)"]
            onAccepted: { window.chosen = selectedFile; window.close() }
            onRejected: window.close()
        }
    })qml";

// Qt's dialog tells a screen reader of parts that it has destroyed already, which would crash.
void destroy(const QPointer<QQuickWindow> &window)
{
    const auto handler = QAccessible::installUpdateHandler([](QAccessibleEvent *) {});
    delete window;
    QAccessible::installUpdateHandler(handler);
}

} // namespace

void PicturePicker::askWithFileDialog(const QString &title, Answer answer)
{
    QQmlComponent component(&world().qml());
    component.setData(dialogWindow, QUrl("qrc:/PicturePicker"));
    if (!component.isReady()) {
        Log::error("There is no file dialog: " + component.errorString());
        return answer({});
    }
    // Since Qt 6.8 the dialog has a window of its own, over the app's. Ours is then a dot that only tells of its end.
    constexpr bool holdsDialog = QT_VERSION < QT_VERSION_CHECK(6, 8, 0);
    auto *window = qobject_cast<QQuickWindow *>(
        component.createWithInitialProperties({{"transientParent", QVariant::fromValue(world().root()->window())},
                                               {"holdsDialog", holdsDialog},
                                               {"title", title},
                                               {"folder", QUrl::fromLocalFile(phone().picturesFolder())}}));
    window->QObject::setParent(&world().qml());
    QObject::connect(window, &QWindow::visibleChanged, window, [=] {
        answer(window->property("chosen").toUrl().toLocalFile());
        QMetaObject::invokeMethod(
            qApp, [window = QPointer(window)] { destroy(window); }, Qt::QueuedConnection);
    });
}
