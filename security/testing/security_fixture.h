/*
 * Sets up an owner with patrol data and gives the security tests steps that act as the owner
 * would: opening a scene, tapping, typing, going back and answering popups. Each of these steps
 * ends in settle(), so the next one meets a screen that takes input again. loseNextStops() and
 * expectRobotFree() make a pair: the first lets the next requests that free the robot fail, and
 * the second checks the fake robot's state to see that it was freed all the same.
 */
#pragma once

#include "engine/scene/stage.h"
#include "owner/session/testing/session_fixture.h"
#include "security/map/map_view.h"
#include "ui/screen/input_block.h"
#include "ui/screen/input_gate.h"
#include "ui/testing/empty_screens.h"

// An owner whose robot has a map, three people to visit, a daily patrol and some weeks of reports.
class SecurityTest : public OwnerTest {
public:
    using enum eStringID;
    // In the map's own coordinates. onMap() turns them into the place to tap.
    static constexpr QPointF kitchen{6, 0.75}, freeFloor{1, 2.5}, otherFreeFloor{3, 3.5}, wall{4, 0.5};

    SecurityTest()
    {
        cloud.load({"patrol"});
        Prefs::SetBool("SecurityMapMessageOnce", true);
        emptyScreens(*this, {Screens::Home, Screens::RobotPage});
    }

    standin::Data patrol(const QString &path) { return cloud.robot().data("patrol/" + path); }
    // At least one request must match, since the last one is taken without a check.
    QJsonValue lastVariables(const QString &operation) { return cloud.requests(operation).last().json["variables"]; }
    qsizetype sent(const QString &pattern) { return cloud.requests(pattern).size(); }
    bool shows(eStringID id) { return isOnScreen(textOf(id)); }

    // In long frames, until the owner can act again: the screen is at rest, or a popup waits for an answer.
    void settle()
    {
        constexpr double frame = 0.25, longest = 200;
        int framesAtRest = 0;
        // Four frames at rest in a row make one second. A frame that swallows input starts the
        // count again, so a short gap between two transitions doesn't pass for the end. After 200
        // seconds it gives up without failing the test, and the next step has to notice.
        for (double waited = 0; framesAtRest < 4 && waited < longest; waited += frame) {
            step(1, frame);
            framesAtRest = UIDisabledManager::Instance().swallowsInput() ? 0 : framesAtRest + 1;
        }
    }
    void wait(double seconds) { advance(seconds, 0.25); }
    // The next request of each kind that ends a state of the robot.
    void loseNextStops()
    {
        cloud.switches.fail("DELETE /stream", 500, 1);
        cloud.switches.fail("patrol_on_demand/execute", 503, 1);
        cloud.switches.drop("map_lock", 1);
    }
    void expectRobotFree()
    {
        // Leaves time for the lost stops to be repeated.
        wait(4);
        EXPECT_FALSE(patrol("isMapLocked").flag());
        EXPECT_FALSE(patrol("isRemoteControlled").flag());
        // A robot that has never streamed has no such record, which is as good as a stopped
        // stream.
        EXPECT_TRUE(!cloud.robot().data("stream").exists() || cloud.robot().data("stream/isStopped").flag());
    }
    void open(const QString &scene)
    {
        load(scene);
        settle();
    }
    void use(const QString &path)
    {
        tap(path);
        settle();
    }
    void choose(eStringID caption)
    {
        tapText(textOf(caption));
        settle();
    }
    void back()
    {
        pressBack();
        settle();
    }
    // False if the words aren't on the screen or no Yes button can be pressed. The words are
    // looked for on the whole screen, not just in the popup that owns the button.
    [[nodiscard]] bool accept(const QString &words)
    {
        const bool isThere = isOnScreen(words);
        for (QQuickItem *button : SceneTree::all<QQuickItem>(world().root())) {
            // Several popups may have a button of this name. Only one that is visible and not shut
            // off by the input gate could be pressed by the owner.
            if (isThere && button->objectName() == "YesButton" && button->isVisible() && InputGate().isOpenTo(button)) {
                tapAt(centreOf(button));
                settle();
                // Must leave the loop here, because the tap may have changed the tree that is
                // being walked.
                return true;
            }
        }
        return false;
    }
    [[nodiscard]] bool accept(eStringID message) { return accept(textOf(message)); }
    void enterName(const QString &name)
    {
        // Selects the old text, so that typing replaces it. The field must have the focus already.
        press(Qt::Key_A, Qt::ControlModifier);
        type(name);
        press(Qt::Key_Return);
        settle();
    }

    static SecurityMap &map() { return *world().findByType<SecurityMap>(); }
    static QPoint onMap(QPointF position) { return world().stage().flipped(map().screenPointOf(position)).toPoint(); }
    void tapMap(QPointF position)
    {
        tapAt(onMap(position));
        settle();
    }
};
