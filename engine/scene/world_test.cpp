/*
 * Plays small QML scenes through frames and checks the order of hooks, the switches, look-ups,
 * spawning, geometry, input and scrolling. Probe and Keeper write the hooks they get into one
 * list, events, and takeEvents() returns it as a line and empties it, so each check sees only what
 * came since the last. The list outlives a single test, so the fixture clears it at the start.
 */
#include "engine/scene/char_filter.h"
#include "engine/scene/input.h"
#include "engine/scene/scroll.h"
#include "engine/scene/stage.h"
#include "engine/testing/scene_fixture.h"

#include <QClipboard>
#include <QScopeGuard>
#include <QTest>

namespace {

QStringList events;

class Probe : public Component {
    Q_OBJECT
    VIEW_STATE(int, updates, 0)

    void note(const QString &hook) { events << objectName() + '.' + hook; }
    void awake() override
    {
        note("awake");
        // The task waits far longer than the tests run, so taskEnded is noted when the task is cut
        // off. The guard reads objectName() then, which needs a component that is still whole.
        run([this]() -> Task<> {
            const auto guard = qScopeGuard([this] { note("taskEnded"); });
            co_await seconds(1000);
        });
    }
    void start() override { note("start"); }
    void update() override { updates = updates + 1; }
    void removed() override { note("removed"); }
};

class Needy : public Probe {
    Q_OBJECT
    SCENE_REF(QQuickItem, m_target)
};

// Outlives scenes, and so notes the hooks that tell of a scene's end, of the background and of
// quitting.
class Keeper : public Service<Keeper> {
    void sceneEnded() override { events << "Keeper.sceneEnded"; }
    void suspended(bool on) override { events << (on ? "Keeper.background" : "Keeper.back"); }
    void quitting() override { events << "Keeper.quitting"; }
};

class Scenes : public SceneTest {
public:
    Scenes()
    {
        events.clear();
        qmlRegisterType<Probe>("Probes", 1, 0, "Probe");
        qmlRegisterType<Needy>("Probes", 1, 0, "Needy");
    }
    static QString takeEvents() { return std::exchange(events, {}).join(' '); }
};

} // namespace

TEST_F(Scenes, OneSceneEndsBeforeTheNextWakes)
{
    EXPECT_EQ(Keeper::existing(), nullptr);
    Keeper::Instance();
    defineQml("next", R"(import Probes; Item { Probe { objectName: "c" } })");
    // b is written first but lies one level deeper, and a still wakes before it.
    loadQml(R"(import Probes; Item { Item { Probe { objectName: "b" } } Probe { objectName: "a" } })");
    EXPECT_EQ(takeEvents(), "a.awake b.awake a.start b.start");

    load("next");
    // remove() stops all tasks of the scene before it retires the first component, hence both
    // taskEnded before any removed. c.start takes a further frame, as scenes change after the
    // round of start().
    EXPECT_EQ(takeEvents(), "a.taskEnded b.taskEnded a.removed b.removed Keeper.sceneEnded c.awake c.start");
    EXPECT_EQ(world().find<Keeper>("Keeper"), Keeper::existing());

    world().setInBackground(true);
    world().setInBackground(false);
    restartApp();
    // quitting() runs while the scene still stands, so it comes before c's end. There is no
    // sceneEnded, as only changeScene() calls it.
    EXPECT_EQ(takeEvents(), "Keeper.background Keeper.back Keeper.quitting c.taskEnded c.removed");
}

TEST_F(Scenes, ActiveShownAndEnabledAreThreeThings)
{
    loadQml(R"(import Probes; Item { Item { objectName: "Box"; SceneObject.active: false
        Text { objectName: "Count"; text: probe.updates; Probe { id: probe; objectName: "p" } } } })");
    EXPECT_EQ(takeEvents(), "");
    EXPECT_EQ(world().find("Count"), nullptr);

    // The plain look-up passes over inactive objects, so it has to be told to include them.
    QObject *box = SceneTree::find(world().root(), "Box", SceneTree::Inactive::Included);
    SceneObject::setActive(box, true);
    SceneObject::setShown(box, false);
    step(3);
    EXPECT_FALSE(item("Count")->isVisible());
    // start() and the first update() fall into the same frame, so three frames make three updates,
    // although the box is hidden.
    EXPECT_EQ(item("Count")->property("text"), "3");

    component<Probe>("p").setEnabled(false);
    step(3);
    EXPECT_EQ(item("Count")->property("text"), "3");
    // Disabling stopped the updates but not the task: there is no taskEnded until the box turns
    // inactive below. That in turn brings no removed, as the component still exists.
    EXPECT_EQ(takeEvents(), "p.awake p.start");

    SceneObject::setActive(box, false);
    EXPECT_EQ(takeEvents(), "p.taskEnded");
}

TEST_F(Scenes, WhatARepeaterMakesAndDeletesGetsItsHooks)
{
    loadQml(
        R"(import Probes; Item { Repeater { objectName: "Rows"; model: 0; Item { Probe { objectName: "row" } } } })");
    // The row is made by the Repeater and not by instantiate(), so it wakes in the next step(),
    // from the list of new components.
    object("Rows")->setProperty("model", 1);
    step();
    // The Repeater deletes the row by itself, without World::destroy(), and the task still ends
    // before removed.
    object("Rows")->setProperty("model", 0);
    step();
    EXPECT_EQ(takeEvents(), "row.awake row.start row.taskEnded row.removed");
}

TEST_F(Scenes, AMissingOrEmptyReferenceIsNamedAtLoad)
{
    // When the reference is left out, QML itself refuses the object. When it is bound to null, the
    // object gets built and the check before waking finds it. Neither probe reaches awake().
    expectWarning("Required property m_target was not initialized");
    loadQml("import Probes; Item { Needy {} }");
    expectWarning("m_target is not set");
    loadQml("import Probes; Item { property Item nothing; Needy { m_target: nothing } }");
    EXPECT_EQ(takeEvents(), "");
}

TEST_F(Scenes, LookUpsCrossUnnamedLevelsAnd3dViews)
{
    // The first Panel has no Row, so the search must go on to the second, where it skips the
    // unnamed Column. Deep lies below Named, and a level with a name can't be left out of the
    // path.
    loadQml(R"(import Probes; import QtQuick3D; Item {
        Item { objectName: "Panel"; Item { objectName: "Named"; Item { objectName: "Deep" } } }
        Item { objectName: "Panel"; Column { Item { objectName: "Row" } } }
        View3D { objectName: "View"; Node { objectName: "Dog"; Probe { objectName: "brain" } } } })");
    EXPECT_EQ(world().find("Panel/Row"), object("Row"));
    EXPECT_EQ(world().find("Panel/Deep"), nullptr);
    EXPECT_EQ(world().find<Probe>("View/Dog"), world().findByType<Probe>());

    SceneObject::setActive(object("View"), false);
    EXPECT_EQ(takeEvents(), "brain.awake brain.start brain.taskEnded");
}

TEST_F(Scenes, WhatIsSpawnedBelongsToTheLoadedScene)
{
    defineQml("over", "Item {}");
    defineQml("Thing", "Item { property int size; width: parent.width / size }");
    loadQml("Item {}");
    // This scene comes later and lies over the loaded one, yet what is spawned without a parent
    // goes to the loaded one.
    world().addScene("over");
    const QPointer<QObject> thing = world().spawn("prefab/00_common/Thing", nullptr, {{"size", 2}});
    EXPECT_EQ(SceneTree::parent(thing), world().sceneRoot());
    // The parent and the size are both in place when the binding first runs: 810 / 2 = 405.
    EXPECT_EQ(thing->property("width"), 405);
    loadQml("Item {}");
    EXPECT_TRUE(thing.isNull());
}

TEST_F(Scenes, ReparentingCanKeepTheWorldPose)
{
    loadQml(R"(import QtQuick3D; Item {
        Item { objectName: "Frame"; x: 100; y: 50; width: 40; height: 40; rotation: 30; scale: 2 }
        Item { objectName: "Photo"; x: 300; y: 200; width: 80; height: 20; rotation: 10 }
        View3D { Node { objectName: "Mouth"; x: 10; eulerRotation.y: 90; scale: Qt.vector3d(2, 2, 2) }
                 Node { objectName: "Ball"; z: 30 } } })");
    // The corner farthest from the item's origin, so that a wrong angle or scale shows as well as
    // a wrong position.
    const QPointF corner = item("Photo")->mapToScene({80, 20});
    SceneTree::reparent(item("Photo"), item("Frame"), SceneTree::Keep::WorldPose);
    EXPECT_LT(QLineF(corner, item("Frame/Photo")->mapToScene({80, 20})).length(), 1e-3);

    // Mouth is shifted, turned and doubled in size, so the ball needs a new local position to stay
    // at (0, 0, 30) in the scene.
    SceneTree::reparent(object("Ball"), object("Mouth"), SceneTree::Keep::WorldPose);
    EXPECT_LT(object("Mouth/Ball")->property("scenePosition").value<QVector3D>().distanceToPoint({0, 0, 30}), 1e-3);
}

TEST_F(Scenes, TheSafeAreaAlwaysHoldsTheDesignSize)
{
    // The 405 by 720 window keeps 640 of its height, and 640 / 1440 = 4/9 is the smaller factor.
    // So 80 pixels make 180 units, and the width grows to 911.25.
    fakePhone.state.safeAreaMargins = {0, 80, 0, 0};
    loadQml("Item {}");
    const QRectF safe = world().stage().safeArea();
    EXPECT_DOUBLE_EQ(safe.height(), 1440);
    EXPECT_DOUBLE_EQ(safe.top(), 180);
    EXPECT_GT(safe.width(), 810);
    // The margin is at the top, so with y up the area still starts at 0.
    EXPECT_EQ(world().stage().screenSafeArea(), QRectF(0, 0, 405, 640));
}

TEST_F(Scenes, AClickBetweenTwoFramesIsSeenBeginningAndEnding)
{
    const Input &input = world().input();
    QTest::mouseClick(&window, Qt::LeftButton, {}, {100, 20});
    QTest::keyClick(&window, Qt::Key_Escape);
    step();
    EXPECT_TRUE(input.pointerWentDown() && input.backWentUp());
    // The window is 720 high and y is counted from below: 720 - 20 = 700.
    EXPECT_EQ(input.pointerPosition(), QPointF(100, 700));
    step();
    // The touch is over one frame after it began, though both came between the same two frames,
    // and it is gone in the third. The back key shows for one frame only.
    EXPECT_TRUE(input.touches().value(0).isOver() && !input.backWentUp());
    step();
    EXPECT_TRUE(input.touches().isEmpty());
}

TEST_F(Scenes, TwoFingersAreTrackedApart)
{
    const std::unique_ptr<QPointingDevice> screen(QTest::createTouchDevice());
    QTest::touchEvent(&window, screen.get()).press(0, {100, 100}).press(1, {200, 100});
    step();
    QTest::touchEvent(&window, screen.get()).stationary(0).move(1, {230, 90});
    step();
    const auto touches = world().input().touches();
    ASSERT_EQ(touches.size(), 2);
    EXPECT_EQ(touches[0].phase, Input::Touch::Phase::Stationary);
    // The finger went from y = 100 to 90 in the window, which is 10 upwards and thus positive.
    EXPECT_EQ(touches[1].delta, QPointF(30, 10));
    QTest::touchEvent(&window, screen.get()).release(0, {100, 100}).release(1, {230, 90});
}

// While a screen reader runs, Qt keeps each key back until that has seen it, and then sends a copy without its time.
struct KeptBackKeys : QObject {
    bool eventFilter(QObject *window, QEvent *event) override
    {
        const auto *key = dynamic_cast<QKeyEvent *>(event);
        // The copy posted below has a timestamp of 0. Letting it pass is what keeps the filter
        // from posting copies of copies without end.
        if (!key || key->timestamp() == 0)
            return false;
        QCoreApplication::postEvent(window, new QKeyEvent(key->type(), key->key(), {}));
        return true;
    }
};

TEST_F(Scenes, TheBackKeyCountsOnlyWhereItWasPressed)
{
    loadQml("Item {}");
    quint64 time = 0;
    const auto goesBackAfter = [&](std::initializer_list<QEvent::Type> events) {
        ++time;
        for (const QEvent::Type type : events) {
            // Time moves on before each call and at each release, but not at a press. A press
            // right after a release therefore bears the same time, as in the repeat of a held key.
            time += type == QEvent::KeyRelease;
            QKeyEvent key(type, Qt::Key_Escape, {});
            key.setTimestamp(time);
            QFocusEvent focus(type);
            QCoreApplication::sendEvent(&window, type == QEvent::FocusOut ? static_cast<QEvent *>(&focus) : &key);
            // Delivers the copy that the filter may have posted before the next event is sent, so
            // the order stays as listed.
            QCoreApplication::sendPostedEvents(&window);
        }
        step();
        return world().input().backWentUp();
    };
    KeptBackKeys reader;
    for (const bool isHeard : {false, true}) {
        SCOPED_TRACE(isHeard ? "with a screen reader" : "without a screen reader");
        if (isHeard)
            qApp->installEventFilter(&reader);
        step();
        EXPECT_TRUE(goesBackAfter({QEvent::KeyPress, QEvent::KeyRelease}));
        EXPECT_FALSE(goesBackAfter({QEvent::KeyRelease})) << "an input method had the press";
        EXPECT_FALSE(goesBackAfter({QEvent::KeyPress, QEvent::FocusOut, QEvent::KeyRelease}));
        // A held key is repeated as a release and a press at once.
        EXPECT_FALSE(goesBackAfter({QEvent::KeyRelease, QEvent::KeyPress, QEvent::KeyRelease})) << "it closed a dialog";
        // The first repeat already releases the key that was pressed here, and that counts. The
        // real release in the next line must not count again.
        EXPECT_TRUE(goesBackAfter({QEvent::KeyPress, QEvent::KeyRelease, QEvent::KeyPress}));
        EXPECT_FALSE(goesBackAfter({QEvent::KeyRelease})) << "once is enough";
        EXPECT_TRUE(goesBackAfter({QEvent::KeyPress, QEvent::KeyRelease}));
    }
    QWindow list;
    list.setFlag(Qt::WindowDoesNotAcceptFocus);
    list.show();
    // While another window is open, even one that takes no focus, a whole press and release
    // doesn't count.
    EXPECT_FALSE(goesBackAfter({QEvent::KeyPress, QEvent::KeyRelease}));
}

TEST_F(Scenes, ACharacterFilterHoldsForTypedPastedAndInputMethodText)
{
    loadQml(R"(Item { TextInput { objectName: "Name"; width: 400; height: 90; validator: CharFilter {} } })");
    QQuickItem *field = item("Name");
    // The rule sees the text as it has grown so far. Typing leaves "ab" and pasting makes it
    // "ab12み", five characters. At the front, 犬 and 小 bring it to seven, ・ is no letter, and 屋
    // finds no room. The cursor stands after the two that got in.
    field->findChild<CharFilter *>()->setRule([](const QString &text, int, QChar added) {
        return added.isLetterOrNumber() && text.size() < 7 ? added : QChar();
    });
    tap("Name");
    type("a-b");
    QGuiApplication::clipboard()->setText("1 2!み");
    press(Qt::Key_V, Qt::ControlModifier);
    press(Qt::Key_Home);
    QInputMethodEvent commit;
    commit.setCommitString("犬・小屋");
    QCoreApplication::sendEvent(field, &commit);
    EXPECT_EQ(field->property("text"), "犬小ab12み");
    EXPECT_EQ(field->property("cursorPosition"), 2);
}

TEST_F(Scenes, ScrollPositionOneIsTheTop)
{
    loadQml(R"(Item { Flickable { objectName: "List"; height: 100; contentHeight: rows.height
        Column { id: rows; Repeater { model: 5; Item { width: 1; height: 100 } } } } })");
    EXPECT_EQ(Scroll::verticalPosition(item("List")), 1);
    Scroll::setVerticalPosition(item("List"), 0.25);
    // Five rows of 100 in a view of 100 leave 400 to scroll, and a quarter from the bottom is (1 -
    // 0.25) * 400 = 300.
    EXPECT_EQ(item("List")->property("contentY"), 300);
}

#include "world_test.moc"
