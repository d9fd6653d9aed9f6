#pragma once

#include "engine/scene/component.h"
#include "robot3d/robot/playable_item.h"

#include <map>

namespace quor_06_play {

// What a robot wears and holds. Every accessory belongs to a group, and one group is shown at a time.
class OZLEAttachment : public Component {
    Q_OBJECT
    QML_ELEMENT
    // The templates of what the robot wears in its modes.
    SCENE_FIELD(QString, patrollingObjPrefab, "prefab/1006_play/3D/accessory/policecap")
    SCENE_FIELD(QString, brovanObjPrefab, "prefab/1006_play/3D/accessory/policecap")
    SCENE_FIELD(QString, primObjPrefab, "prefab/1006_play/3D/accessory/lead")
    SCENE_FIELD(QString, developmentObjPrefab, "prefab/1006_play/3D/accessory/parabola")

public:
    enum class AccGroup { None, Seasonality, Fashion, Hospitalized, Patrol, Brovan, Prim, Develop, Debug };
    enum class AccType { None, Mode, BirthdaySeasonality, Fashion };

    AccGroup NowDispGroup = AccGroup::None;
    // The toy that the robot handles now.
    QPointer<quor_06_play::Item::PlayableItem> Item;

    // None for a bone that the model lacks, and, with an error, for a name that is no attach bone.
    QObject *GetItemAttachNode(const QString &name);
    const QHash<QString, QPointer<QObject>> &NameToAttachNode();

    // The accessory's own pose then counts from the attach point.
    void AttachAccessory(const QString &nodeName, QObject *accessory, AccGroup group);
    // It is no accessory any more, and lives on.
    void ReleaseAccessory(QObject *accessory);
    void RemoveAccessory(const QString &nodeName);
    void RemoveAccessoryByGroup(AccGroup group);

    void DispAccessoryByGroup(AccGroup group);
    // Draws between what the current robot's mode, the season and its owner would have it wear.
    AccGroup DispAccessoryRandom();

protected:
    void awake() override;

private:
    void arrangeCollars();
    AccType CalcDispAccessory();
    bool holdsAny(AccGroup group) { return !m_attachAccGroupList[group].isEmpty(); }

    QHash<QString, QPointer<QObject>> m_nameToAttachNode;
    std::map<AccGroup, QList<QPointer<QObject>>> m_attachAccGroupList;
};

} // namespace quor_06_play
