#pragma once

#include "engine/scene/component.h"

#include <QDateTime>

namespace quor_06_play {

// Where the things of one room tell each other what has happened.
class EventBroker : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    // The scene's own, made when it has none.
    static EventBroker *Find();

signals:
    void OnTimerOnTime(const QDateTime &time);
};

} // namespace quor_06_play
