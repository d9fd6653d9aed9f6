#include "ui/pages/returning_place.h"

#include "engine/scene/world.h"
#include "ui/navigation/transition_manager.h"

namespace {

// The pages that the owner has gone through since home, and how far he had read each.
struct Way {
    QList<std::pair<QString, qreal>> places;
};

} // namespace

void ReturningPlace::start()
{
    m_scene = world().sceneName();
    auto &places = shared<Way>().places;
    if (transitionManager::preScene_number() == Screens::Home)
        places.clear();
    for (qsizetype i = places.size() - 1; i >= 0 && view->isVisible(); --i) {
        if (places[i].first != m_scene)
            continue;
        m_wanted = places[i].second;
        places.resize(i);
    }
    update();
}

// What the page shows may come a little later, or not at all. The owner needn't wait for it: keys move the view too.
void ReturningPlace::update()
{
    const qreal room = view->property("contentHeight").toReal() - view->height();
    const bool hasMoved = m_shown && view->property("contentY").toReal() != *m_shown;
    const bool isOver = m_wanted == 0 || hasMoved || view->property("moving").toBool();
    if (!isOver && room > 0) {
        m_shown = std::min(m_wanted, room);
        view->setProperty("contentY", *m_shown);
    }
    if (isOver || m_wanted <= room)
        setEnabled(false);
}

void ReturningPlace::removed()
{
    if (view && view->isVisible() && !m_scene.isEmpty())
        shared<Way>().places.append({m_scene, view->property("contentY").toReal()});
}

#include "moc_returning_place.cpp"
