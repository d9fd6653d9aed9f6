/*
 * Drives the app by what can be seen: controls are found by name among the visible items, scrolled
 * into view and tapped. The await methods hand a condition to waitFor, which looks, steps the app
 * a few frames and looks again until the condition holds. When time runs out it throws, with a
 * picture and a list of what could be reached and read, so a story stops where it got stuck.
 */
#include "app/testing/whole_app_fixture.h"

#include "ui/navigation/scene_table.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"
#include "ui/screen/input_gate.h"

#include <QQmlContext>
#include <QQmlProperty>

namespace {

// Seconds of the test's clock, not real ones. A look every 3 frames of 0.1 s makes about 400 looks
// in 120 s.
constexpr double frameSeconds = 0.1, patienceSeconds = 120;
constexpr int framesBetweenLooks = 3; // Looking through the whole scene costs more than a frame.

// Back to front.
void collectVisible(QQuickItem *item, QList<QQuickItem *> &found)
{
    // A hidden or wholly transparent item takes its children with it, so the walk ends here.
    if (!item->isVisible() || item->opacity() == 0)
        return;
    found.append(item);
    QList<QQuickItem *> children = item->childItems();
    // The sort must be stable: items with the same z are painted in the order of the children, and
    // the search for the one in front relies on that.
    std::ranges::stable_sort(children, {}, &QQuickItem::z);
    for (QQuickItem *child : children)
        collectVisible(child, found);
}

QList<QQuickItem *> visibleIn(QQuickItem *root)
{
    QList<QQuickItem *> found;
    collectVisible(root, found);
    return found;
}

QList<QQuickItem *> controlsInReach()
{
    SceneTree::layOut(world().root());
    QList<QQuickItem *> controls = visibleIn(world().root());
    // A button can be visible and still be shut off from input. Leaving it out keeps choose from
    // tapping what the owner couldn't.
    controls.removeIf(
        [](QQuickItem *item) { return !item->inherits("QQuickAbstractButton") || !InputGate().isOpenTo(item); });
    return controls;
}

QStringList namesOf(QQuickItem *control)
{
    QStringList names{control->objectName(),
                      QQmlProperty::read(control, "Accessible.name", qmlContext(control)).toString()};
    // simplified turns line breaks and runs of spaces into single spaces, so a caption broken over
    // two lines is still found by its plain words.
    for (const QQuickItem *item : visibleIn(control))
        names.append(item->property("text").toString().simplified());
    names.removeAll({});
    names.removeDuplicates();
    return names;
}

// Of several, the one in front.
QQuickItem *controlNamed(const QString &name)
{
    const QList<QQuickItem *> controls = controlsInReach();
    // Searches from the end, as the list runs from back to front. A whole name must match, so
    // "Next" doesn't find "Next page".
    const auto found = std::find_if(controls.rbegin(), controls.rend(),
                                    [&](QQuickItem *control) { return namesOf(control).contains(name); });
    return found == controls.rend() ? nullptr : *found;
}

void scrollTo(const QQuickItem *control)
{
    for (QQuickItem *view = control->parentItem(); view; view = view->parentItem()) {
        const QPointF centre = control->mapToItem(view, control->boundingRect().center());
        // Moves the view so that the control's centre lands in its middle: at contentY 0 and
        // height 600, a centre at 900 gives 0 + 900 - 300 = 600. The position is mapped anew for
        // each ancestor, so nested views take the inner scroll into account.
        if (view->inherits("QQuickFlickable") && (centre.y() < 0 || centre.y() > view->height()))
            view->setProperty("contentY", view->property("contentY").toReal() + centre.y() - view->height() / 2);
    }
}

} // namespace

void WholeAppTest::choose(const QString &name)
{
    awaitControl(name);
    awaitRest();
    // The control may vanish or be replaced while the screen comes to rest, so it is awaited
    // again. No frame runs between this wait and the look-up below, which therefore finds it.
    awaitControl(name);
    QQuickItem *control = controlNamed(name);
    scrollTo(control);
    tapAt(centreOf(control));
}

bool WholeAppTest::canChoose(const QString &name)
{
    return controlNamed(name);
}

void WholeAppTest::chooseInTurn(const QStringList &names)
{
    for (const QString &name : names)
        choose(name);
}

void WholeAppTest::enter(const QString &text)
{
    awaitRest();
    press(Qt::Key_A, Qt::ControlModifier);
    type(text);
    press(Qt::Key_Return);
}

void WholeAppTest::fillIn(const QString &row, const QString &text)
{
    choose(row);
    enter(text);
}

void WholeAppTest::goBack(int times)
{
    for (int i = 0; i < times; ++i) {
        awaitRest();
        pressBack();
    }
}

QStringList WholeAppTest::wordsInFront()
{
    QStringList words;
    for (QQuickItem *item : visibleIn(world().root())) {
        if (item->inherits("QQuickText") && !AccessibleUIGroupRoot::covers(item))
            words.append(item->property("text").toString().simplified());
    }
    return words;
}

void WholeAppTest::wait(double seconds)
{
    advance(seconds, frameSeconds);
}

void WholeAppTest::awaitControl(const QString &name)
{
    waitFor("the control " + name, [&] { return controlNamed(name); });
}

void WholeAppTest::awaitWords(const QString &words)
{
    waitFor("the words " + words, [&] { return isOnScreen(words); });
}

void WholeAppTest::awaitScreen(int screen)
{
    // The screen must have a route, for the result is used without a check.
    const QString scene = SceneRoute::of(screen)->scene;
    waitFor("the scene " + scene, [&] { return world().sceneName() == scene; });
    awaitRest();
}

void WholeAppTest::awaitRest()
{
    int calmLooks = 0;
    waitFor("a screen at rest", [&] {
        const QQuickItem *fade = world().find<QQuickItem>("FadePlane");
        const bool isBusy = UIDisabledManager::Instance().swallowsInput() || (fade && fade->isVisible());
        // Needs three calm looks in a row, as a single one may fall between two transitions. A
        // busy look starts the count again.
        return (calmLooks = isBusy ? 0 : calmLooks + 1) > 2;
    });
}

void WholeAppTest::acknowledge(const QString &words)
{
    awaitWords(words);
    choose("YesButton");
}

void WholeAppTest::waitFor(const QString &what, const std::function<bool()> &condition)
{
    // The condition is tried before the first step, so a wait for something already there takes no
    // time.
    for (const double end = clock.now() + patienceSeconds; !condition(); step(framesBetweenLooks, frameSeconds)) {
        if (clock.now() < end)
            continue;
        QStringList lines{"The owner waited in vain for " + what + ". In " + world().sceneName() + " she can reach:"};
        for (QQuickItem *control : controlsInReach())
            lines.append(namesOf(control).join(" | "));
        lines.append("and read: " + wordsInFront().join(" | "));
        shot("waited_in_vain");
        // An exception leaves all the calling helpers at once, where a failed ASSERT would leave
        // just this function.
        throw std::runtime_error(lines.join("\n  ").toStdString());
    }
}
