#include "engine/phone/picture_picker.h"

#include "engine/phone/phone.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

#include <QAccessible>
#include <QQmlComponent>
#include <QQuickItem>
#include <QQuickStyle>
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
        property bool isOver
        property bool holdsDialog
        width: 640; height: 440; flags: Qt.Dialog; modality: Qt.ApplicationModal
        visible: !isOver && contentItem.children.length > 0 // Not beside a dialog of the desktop's own.
        palette.highlightedText: "black" // Qt's own dialog marks its row in pale blue.
        onClosing: isOver = true
        Component.onCompleted: dialog.open()
        FileDialog {
            id: dialog
            parentWindow: window.holdsDialog ? window : window.transientParent
            title: window.title
            currentFolder: window.folder
            nameFilters: ["(*.jpg *.jpeg *.png *.JPG *.JPEG *.PNG)"]
            onAccepted: { window.chosen = selectedFile; window.isOver = true }
            onRejected: window.isOver = true
        }
    })qml";

// Qt's dialog tells a screen reader of parts that it has destroyed already, which would crash.
void destroy(QQuickWindow *window)
{
    const auto handler = QAccessible::installUpdateHandler([](QAccessibleEvent *) {});
    delete window;
    QAccessible::installUpdateHandler(handler);
}

Task<QString> askWithFileDialog(QString title)
{
    QQmlComponent component(&world().qml());
    component.setData(dialogWindow, QUrl("qrc:/PicturePicker"));
    if (!component.isReady()) {
        Log::error("There is no file dialog: " + component.errorString());
        co_return QString();
    }
    // Since Qt 6.8 the dialog has a window of its own, over the app's, and ours stays unseen.
    constexpr bool holdsDialog = QT_VERSION < QT_VERSION_CHECK(6, 8, 0);
    const std::unique_ptr<QQuickWindow, decltype(&destroy)> window(
        qobject_cast<QQuickWindow *>(
            component.createWithInitialProperties({{"transientParent", QVariant::fromValue(world().root()->window())},
                                                   {"holdsDialog", holdsDialog},
                                                   {"title", title},
                                                   {"folder", QUrl::fromLocalFile(phone().picturesFolder())}})),
        &destroy);
    co_await until([&] { return window->property("isOver").toBool(); });
    co_return window->property("chosen").toUrl().toLocalFile();
}

} // namespace

void PicturePicker::useFileDialog()
{
    QQuickStyle::setStyle("Basic"); // Plasma has set its own, in which some of the dialog's names can't be read.
    shared<PicturePicker>().pick = askWithFileDialog;
}
