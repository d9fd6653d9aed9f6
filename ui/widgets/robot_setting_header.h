#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_list.h"

// The header of the robot's setting screens: a button of one kind on each side, and the robot's name.
// See RobotSettingHeader.qml.
class Hontai_setting_menu_header_Canvas : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(HontaiSettingMenuHeaderCanvas)
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")

public:
    enum class E_LEFT_BUTTON_KIND { Home, Back, None };
    enum class E_RIGHT_BUTTON_KIND { Close, Back, None };
    Q_ENUM(E_LEFT_BUTTON_KIND)
    Q_ENUM(E_RIGHT_BUTTON_KIND)
    using OnClick = std::function<void()>;

    SCENE_FIELD(E_LEFT_BUTTON_KIND, m_eLeftButtonKind, E_LEFT_BUTTON_KIND::Home)
    SCENE_FIELD(E_RIGHT_BUTTON_KIND, m_eRightButtonKind, E_RIGHT_BUTTON_KIND::None)
    // In the order of the kinds.
    SCENE_LIST(QObject, m_LeftButtons)
    SCENE_LIST(QObject, m_RightButtons)
    VIEW_STATE(QString, textMivoName, {})

public:
    // Each shows only the button of that kind on its side.
    void getLeftButton(E_LEFT_BUTTON_KIND kind);
    void getRightButton(E_RIGHT_BUTTON_KIND kind);
    QObject *ButtonHome() const { return m_ButtonLeft; }
    QObject *ButtonRight() const { return m_ButtonRight; }

    // The action replaces the button's earlier one. Without an action the button is hidden.
    void setHomeButton(OnClick onclick) { setHomeButton(m_eLeftButtonKind, std::move(onclick)); }
    void setHomeButton(E_LEFT_BUTTON_KIND kind, OnClick onclick);
    void setCloseButton(OnClick onclick) { setCloseButton(m_eRightButtonKind, std::move(onclick)); }
    void setCloseButton(E_RIGHT_BUTTON_KIND kind, OnClick onclick);
    void setButton(QObject *btn, OnClick onclick);

    void DisableLeftButton() { SetActiveButtons(m_LeftButtons, false); }
    void DisableRightButton() { SetActiveButtons(m_RightButtons, false); }
    static void SetActiveButtons(const QObjectList &buttons, bool active);
    bool IsEnableCloseButton() const;

protected:
    // Before any screen's start(), so that what the screen sets there stays.
    void awake() override;

private slots:
    void buttonClicked();

private:
    QObject *m_ButtonLeft = nullptr;
    QObject *m_ButtonRight = nullptr;
    QHash<QObject *, OnClick> m_actions;
};
