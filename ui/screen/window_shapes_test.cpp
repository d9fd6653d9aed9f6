/*
 * Opens popups, a page and a drop-down in windows of several shapes, and checks that what can be
 * pressed or focused lies within the margins the phone reserves. Each shape is set once; then each
 * look gets a fresh screen, is opened, photographed and measured.
 */
#include "engine/scene/stage.h"
#include "ui/edit_page/edit_page.h"
#include "ui/editors/editor_popup.h"
#include "ui/errors/error_popup.h"
#include "ui/popups/slide_popup.h"
#include "ui/testing/ui_fixture.h"
#include "ui/web/web_view_popup.h"

#include <QTest>

using WindowShapes = UiTest;

TEST_F(WindowShapes, EveryControlStaysInsideTheSafeArea)
{
    const struct {
        QString name;
        QSize size;
        // In the order left, top, right, bottom.
        QMargins notch;
    } shapes[] = {
        {"wide", {1100, 560}, {60, 0, 0, 20}}, {"tall", {340, 1000}, {}}, {"notch", {390, 844}, {0, 48, 0, 34}}};
    const struct {
        // What the screen holds, and how to open it. The error popup needs nothing in the screen,
        // as its manager shows it.
        QString name, content;
        std::function<void()> open;
    } looks[] = {
        {"error", "", [] { Util::Utility::GetErrorPopupManager()->ShowPopup(ErrorPopup_Manager::eRetry); }},
        {"date", "BirthdayEditPopup { objectName: 'It' }", [this] { component<EditorPopup>("It").Show(); }},
        {"name", "NameEditPopup { objectName: 'It'; title: 'Password'; hasPassword: true }",
         [this] { component<EditorPopup>("It").Show(); }},
        {"edit", "TextEditPage { objectName: 'It' }", [this] { component<quor_edit_page>("It").Show(); }},
        {"slide", "SlidePopup { objectName: 'It'; SafePanel { ScreenHeader { title: 'Panel' } } }",
         [this] { component<SlidePopup_Manager>("It").Show(); }},
        {"web", "WebviewPopup_Canvas { objectName: 'It' }",
         [this] { component<WebviewPopup_Manager>("It").Show({}, "Page", true); }},
        {"list", "SafePanel { DropDown { objectName: 'It'; y: parent.height - height; options: ['A', 'B', 'C'] } }",
         [this] { tap("It"); }},
    };
    for (const auto &[shape, size, notch] : shapes) {
        fakePhone.state.safeAreaMargins = notch;
        window.resize(size);
        // The resize may reach the stage only through the event loop, and anything measured before
        // that would belong to the last shape.
        ASSERT_TRUE(QTest::qWaitFor([size = size] { return world().stage().screenSize() == size; }));
        for (const auto &[look, content, open] : looks) {
            loadScreen(content);
            open();
            finishAnimation();
            shot(QString("shape_%1_%2").arg(shape, look));
            // Pending layouts could otherwise leave controls at old places.
            SceneTree::layOut(window.contentItem());
            for (QQuickItem *control : SceneTree::all<QQuickItem>(&world().stage())) {
                // Buttons count even if Tab passes them by.
                if (control->isVisible()
                    && (control->activeFocusOnTab() || control->inherits("QQuickAbstractButton"))) {
                    const QRect place = control->mapRectToScene(control->boundingRect()).toRect();
                    // For the notch, 844 less 48 above and 34 below leaves y from 48 up to 810.
                    EXPECT_TRUE((QRect({}, size) - notch).contains(place)) << shape << ' ' << look;
                }
            }
        }
    }
}
