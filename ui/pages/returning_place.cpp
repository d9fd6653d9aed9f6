#include "ui/pages/returning_place.h"

#include "engine/scene/world.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/navigation/transition_manager.h"
#include "ui/screen/focus_group.h"

#include <QQuickWindow>

namespace {

// The pages that the owner has gone through since home, how far he had read each, and what led him on.
struct Way : Service<Way> {
    struct Place {
        QString scene;
        QPointer<const ReturningPlace> page; // Until its scene goes.
        qreal read;
        QString control;
    };
    QList<Place> places;
    QPointer<const ReturningPlace> returnedTo; // Until he goes on.

protected:
    void sceneEnded() override // Whatever he has opened or closed over home meanwhile.
    {
        if (world().sceneName() == transitionManager::Scene_Name_Home)
            places.removeIf([](const Place &place) { return !place.page; });
    }
};

QString nameOf(const QQuickItem *control)
{
    return control->objectName() + control->property("text").toString();
}

} // namespace

void ReturningPlace::awake()
{
    const QQuickWindow *window = world().root()->window();
    connect(window, &QQuickWindow::activeFocusItemChanged, this, [=, this] {
        if (const QQuickItem *focused = window->activeFocusItem(); focused && item()->isAncestorOf(focused))
            m_control = nameOf(focused);
    });
    connect(item(), &QQuickItem::visibleChanged, this, [this] {
        m_isArriving = item()->isVisible(); // In the next frame, as the page before may not have left yet.
        const auto *popup = SceneTree::above<AccessibleUIGroupRoot>(item());
        if (m_isArriving)
            setEnabled(true);
        else if (!popup || popup->item()->isVisible()) // Another page has taken its place. A popup only closes.
            leave();
    });
}

void ReturningPlace::start()
{
    m_scene = world().sceneName();
}

void ReturningPlace::update()
{
    if (item()->isVisible() && std::exchange(m_isArriving, false))
        arrive();
    const bool isRead = hasReadAsFar(), isFocused = hasFocusBack();
    setEnabled(!isRead || !isFocused);
}

void ReturningPlace::arrive()
{
    constexpr double patience = 10; // What the page shows may have to be loaded first.
    m_patienceEnd = world().clock().now() + patience;
    m_shown.reset();
    Way &way = Way::Instance();
    const auto here = std::ranges::find_if(way.places, [this](const Way::Place &place) {
        return place.page ? place.page == this : place.scene == m_scene;
    });
    const bool isReturn = here != way.places.end();
    way.returnedTo = isReturn ? this : nullptr;
    m_wanted = isReturn ? here->read : 0;
    m_control = isReturn ? here->control : QString();
    way.places.erase(here, way.places.end());
}

// What the page shows may come a little later, or not at all. The owner needn't wait for it: keys move the view too.
bool ReturningPlace::hasReadAsFar()
{
    const qreal room = view->property("contentHeight").toReal() - view->height();
    const bool hasMoved = m_shown && view->property("contentY").toReal() != *m_shown;
    const bool isOver = m_wanted == 0 || hasMoved || view->property("moving").toBool();
    if (!isOver && room > 0) {
        m_shown = std::min(m_wanted, room);
        view->setProperty("contentY", *m_shown);
    }
    return isOver || m_wanted <= room;
}

bool ReturningPlace::hasFocusBack()
{
    const QQuickWindow *window = item()->window();
    const QQuickItem *focused = window->activeFocusItem();
    const bool hasNone = !focused || focused == window->contentItem() || !focused->isVisible();
    if (m_control.isEmpty() || world().clock().now() > m_patienceEnd)
        return true;
    if (!hasNone && item()->isAncestorOf(focused)) { // Hidden, it has kept the focus: only a screen reader was away.
        if (!SpokenPlace::isAt(focused))
            SpokenPlace::comeBackTo(window->activeFocusItem());
        return true;
    }
    if (!hasNone) // The page before is still on its way out.
        return false;
    const QList<QQuickItem *> stops = tabStops(item());
    const auto control = std::ranges::find(stops, m_control, nameOf);
    if (control != stops.end())
        (*control)->forceActiveFocus(Qt::TabFocusReason);
    return control != stops.end();
}

void ReturningPlace::leave()
{
    if (!view || m_scene.isEmpty())
        return;
    Way &way = Way::Instance();
    const bool hasGoneBack = way.returnedTo && way.returnedTo != this && way.returnedTo->item()->isVisible();
    if (!hasGoneBack)
        way.places.append({m_scene, this, view->property("contentY").toReal(), m_control});
}

void ReturningPlace::removed()
{
    if (view && view->isVisible())
        leave();
    m_scene.clear();
}

#include "moc_returning_place.cpp"
