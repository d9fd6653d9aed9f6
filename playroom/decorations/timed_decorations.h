#pragma once

#include "engine3d/effects/audio_source.h"
#include "engine3d/space/component_3d.h"

#include <QDateTime>

// Things of a room that come and go by the phone's clock. Each makes its plan when it starts, and goes by its lists in
// their order: a time listed after a later one is passed over.
namespace quor_06_play {

// Switches its object off after a while.
class AutoDeactivate : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(double, delay, 0)

protected:
    void start() override;
};

// One line of an AutoArrengementByTime. It stands in that one's object, or below it.
class ArrangementTime : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QString, timeSpanStr, {}) // "HH:mm:ss"
    // Empty for the arranger's own object.
    SCENE_FIELD(QString, parentNodeName, {})
    // See RoomResources::thing; or else an asset of that seasonal package.
    SCENE_FIELD(QString, prefab, {})
    SCENE_FIELD(QString, assetBundleName, {})
};

// Places things at their times of today, unless those have passed already. They go when it goes.
class AutoArrengementByTime : public Component {
    Q_OBJECT
    QML_ELEMENT

protected:
    void start() override { run(arrange()); }
    void removed() override;

private:
    Task<> arrange();

    QList<QPointer<QObject>> m_arranged;
};

// One line of a MaterialTextureChangeByTime. It stands in that one's object, or below it.
class DispScreenData : public Component {
    Q_OBJECT
    QML_ELEMENT
    // A date and time, or a time of today.
    SCENE_FIELD(QString, startTime, {})
    SCENE_FIELD(double, dispSec, 0)
    // A picture of the app; or else of that seasonal package.
    SCENE_FIELD(QString, texture, {})
    SCENE_FIELD(QString, assetBundleName, {})
    SCENE_OPTIONAL_REF(AudioSource, clip)
};

// Shows pictures on the model that it stands in, each in its time, and sounds when one begins.
class MaterialTextureChangeByTime : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, isShowing, false)

protected:
    void start() override;
    void update() override;

private:
    struct Slot {
        QDateTime begin;
        QPointer<DispScreenData> data;
    };

    void SetDispScreenData(const DispScreenData *data, bool isSE);
    void chooseNext(const QDateTime &now);

    QList<Slot> m_slots;
    std::optional<Slot> m_next;
    double m_timeLeft = 0;
};

} // namespace quor_06_play
