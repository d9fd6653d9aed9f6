#pragma once

#include "engine/scene/component.h"

#include <QDateTime>

namespace quor_06_play {

// Raises the broker's OnTimerOnTime at registered local times. It waits for them in the order of registering, so a
// time that comes before one registered earlier is passed over.
class EventTimer : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    // The scene's own, made when it has none.
    static EventTimer *Find();

    void RegisterOnTime(const QDateTime &time);
    void ClearAllConfig();

protected:
    void update() override;

private:
    void chooseNext();

    QList<QDateTime> m_onTimeConfigs;
    std::optional<QDateTime> m_onTimeNext;
};

} // namespace quor_06_play
