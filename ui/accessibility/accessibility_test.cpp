#include "engine/testing/scene_fixture.h"

#include <QAccessible>

using SpokenControls = SceneTest;

TEST_F(SpokenControls, SayTheirNameAndValueAndPressTheRightButton)
{
    loadQml(R"(import Mivo.Ui; Item {
        Item {
            id: pair
            property bool on
            Label { text: 'Hint' }
            Label { objectName: 'Label'; text: 'Patrol' }
            Button { id: onButton; visible: pair.on; onClicked: pair.on = false }
            Button { id: offButton; visible: !pair.on; onClicked: pair.on = true }
            AccessibleToggleButton { objectName: 'Switch'; m_ToggleOnButton: onButton; m_ToggleOffButton: offButton }
        }
        Pressable {
            onClicked: c.text = 'June'
            Item { Label { text: 'Birthday' } }
            Label { id: a; text: '5' } Label { id: b } Label { id: c; text: 'May' }
            AccessibleDropdownButton { objectName: 'List'; additionalNameLabels: [a, b, c] }
        } })");
    const auto beforeAndAfterAPress = [&](const QString &path) {
        QAccessibleInterface *element = QAccessible::queryAccessibleInterface(object(path));
        const QString before = element->text(QAccessible::Name) + ": " + element->text(QAccessible::Description);
        element->actionInterface()->doAction(QAccessibleActionInterface::pressAction());
        return before + ", " + element->text(QAccessible::Description);
    };
    EXPECT_EQ(beforeAndAfterAPress("Switch"), "Patrol: Off, On");
    EXPECT_EQ(beforeAndAfterAPress("Switch"), "Patrol: On, Off");
    EXPECT_EQ(beforeAndAfterAPress("List"), "Birthday: 5 May, 5 June");
}
