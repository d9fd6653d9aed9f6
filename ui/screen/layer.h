#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

// What is drawn over what: the `z` of a scene's direct children, from back to front.
namespace Layer {
Q_NAMESPACE
QML_ELEMENT

enum Order {
    Backdrop = -100,
    BehindMenus = -10, // What the home screen's menus slide over.
    MenuDimming = -8,  // Under the home screen's menus.
    Menu = -7,
    Screen = 0,
    SlidePanel = 100,
    WebPage = 200,
    Popup = 300,
    SharedPopup = 400, // Those of the managers, which may be asked from within a screen's own popup.
    TutorialCursor = 450,
    Notice = 500,
    LoadingDimming = 600,
    LoadingIcon = 610,
    Progress = 700,
    Error = 800, // Plus the caller's sort order.
    Transition = 900,
    InputBlock = 1000,
};
Q_ENUM_NS(Order)

} // namespace Layer
