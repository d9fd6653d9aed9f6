/*
 * A kind is an index into the list of its side. Choosing one shows that button and makes it the
 * side's current button, to which setButton() then ties an action. The clicks of all buttons reach
 * one slot, which finds the action by the sender.
 */
#include "ui/widgets/robot_setting_header.h"

#include "core/state/global_params.h"
#include "ui/widgets/look_switchers.h"

using Header = Hontai_setting_menu_header_Canvas;

void Header::getLeftButton(E_LEFT_BUTTON_KIND kind)
{
    m_eLeftButtonKind = kind;
    activateOnly(m_LeftButtons, int(kind));
    // None is 2: in a list of two buttons it matches nothing, so both are hidden and the earlier
    // pointer stays.
    m_ButtonLeft = m_LeftButtons.value(int(kind), m_ButtonLeft);
}

void Header::getRightButton(E_RIGHT_BUTTON_KIND kind)
{
    m_eRightButtonKind = kind;
    activateOnly(m_RightButtons, int(kind));
    m_ButtonRight = m_RightButtons.value(int(kind), m_ButtonRight);
}

void Header::setHomeButton(E_LEFT_BUTTON_KIND kind, OnClick onclick)
{
    getLeftButton(kind);
    // Must follow getLeftButton(), which decides which button m_ButtonLeft is.
    setButton(m_ButtonLeft, std::move(onclick));
}

void Header::setCloseButton(E_RIGHT_BUTTON_KIND kind, OnClick onclick)
{
    getRightButton(kind);
    setButton(m_ButtonRight, std::move(onclick));
}

void Header::setButton(QObject *btn, OnClick onclick)
{
    if (!btn)
        return;
    if (!onclick)
        return SceneObject::setActive(btn, false);
    m_actions[btn] = std::move(onclick);
    // A button given a second action isn't connected again, so a click runs the action once.
    connect(btn, SIGNAL(clicked()), this, SLOT(buttonClicked()), Qt::UniqueConnection);
}

void Header::SetActiveButtons(const QObjectList &buttons, bool active)
{
    for (QObject *button : buttons)
        SceneObject::setActive(button, active);
}

bool Header::IsEnableCloseButton() const
{
    return SceneObject::isActive(m_ButtonRight) && m_ButtonRight->property("enabled").toBool();
}

void Header::awake()
{
    getLeftButton(m_eLeftButtonKind);
    getRightButton(m_eRightButtonKind);
    if (GlobalParams::HasInstance())
        textMivoName = app().GetCurrentRobotInfo().name;
}

void Header::buttonClicked()
{
    m_actions.value(sender())(); // A copy: the action may replace itself.
}

#include "moc_robot_setting_header.cpp"
