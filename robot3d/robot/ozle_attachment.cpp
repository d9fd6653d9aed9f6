/*
 * Hangs accessories on attach points below the model's bones and decides which group of them
 * shows. Attaching files an accessory under its group and makes it active only if that group is
 * the one on display; DispAccessoryByGroup later switches the whole robot to another group.
 * DispAccessoryRandom picks the group by a weighted draw that depends on the robot's mode, its
 * birthday and what it has to wear. Changes to the lists or the shown group end in arrangeCollars,
 * which keeps the model's own collar in step.
 */
#include "robot3d/robot/ozle_attachment.h"

#include "core/analytics/action_log_controller.h"
#include "core/state/global_params.h"
#include "core/time/limited_time_event_utility.h"
#include "core/util/enum_name.h"
#include "robot3d/helpers/transform_helper.h"
#include "robot3d/robot/random_lot_box.h"

namespace quor_06_play {
namespace {

using AccGroup = OZLEAttachment::AccGroup;
namespace Events = LimitedTimeEvent::LimitedTimeEventUtility;

constexpr std::array ItemAttachNodeNames{"Back_Point001", "Back_Point002",     "Barb_Point001", "nose_Point001",
                                         "Tail_Point001", "headgear_Point001", "neck_Point001", "neck_Point002"};

QObject *makeAttachPoint(QObject *bone)
{
    if (!bone)
        return nullptr;
    Transform3D *point = Transform3D::of(bone)->addChild("Item_Attach_Dummy");
    point->setLocalEulerAngles({0, 90, 0});
    // Set in world terms, so that the bone's scale doesn't carry over to what is attached.
    point->setWorldScale(Space::one);
    return point->object();
}

AccGroup groupOfCurrentMode()
{
    // The first match wins: a patrolling robot counts as Patrol even when another mode is on too.
    const RobotInfo robot = app().GetCurrentRobotInfo();
    if (robot.patrolling)
        return AccGroup::Patrol;
    if (robot.brovanMode())
        return AccGroup::Brovan;
    if (robot.primMode())
        return AccGroup::Prim;
    return robot.developmentMode() ? AccGroup::Develop : AccGroup::None;
}

// Each screen shows each birthday once for certain. True, and noted, when that is now.
bool takeForcedBirthday(int age)
{
    const QString cdid = app().GetCurrentRobotInfo().cdid;
    const QString screen = ActionLogController::Instance().LogScreenView_Prev();
    const bool isForced = Events::IsMivoBirthdayForce(cdid, screen, age);
    if (isForced)
        Events::SaveMivoBirthdayForce(cdid, screen, age);
    return isForced;
}

void logDraw(const QString &step = {})
{
    Log::debug("OZLEAttachment.CalcDispAccessory" + step);
}

} // namespace

QObject *OZLEAttachment::GetItemAttachNode(const QString &name)
{
    if (!NameToAttachNode().contains(name))
        Log::error("Invalid ItemAttachNodeName: " + name);
    return NameToAttachNode().value(name);
}

const QHash<QString, QPointer<QObject>> &OZLEAttachment::NameToAttachNode()
{
    // Filled once, on first use. A bone the model lacks still gets an entry, with a null node,
    // which is how GetItemAttachNode tells it from an unknown name.
    if (m_nameToAttachNode.isEmpty()) {
        for (const QString name : ItemAttachNodeNames)
            m_nameToAttachNode.insert(name, makeAttachPoint(TransformHelper::FindRecursive(object(), name)));
    }
    return m_nameToAttachNode;
}

void OZLEAttachment::AttachAccessory(const QString &nodeName, QObject *accessory, AccGroup group)
{
    // Nothing is ever filed under None, so showing that group hides every accessory.
    if (group == AccGroup::None || !accessory)
        return;
    QObject *point = GetItemAttachNode(nodeName);
    SceneObject::setActive(accessory, group == NowDispGroup);
    // Without an attach point the accessory goes to the nearest QQuickItem above the robot, where
    // RemoveAccessory won't find it.
    SceneTree::reparent(accessory, point ? point : SceneTree::above<QQuickItem>(object()));
    m_attachAccGroupList[group].append(accessory);
    arrangeCollars();
}

void OZLEAttachment::ReleaseAccessory(QObject *accessory)
{
    // The caller doesn't say which group it is in, so all are searched.
    for (auto &[group, accessories] : m_attachAccGroupList)
        accessories.removeAll(accessory);
    arrangeCollars();
}

void OZLEAttachment::RemoveAccessory(const QString &nodeName)
{
    for (QObject *accessory : SceneTree::children(GetItemAttachNode(nodeName))) {
        // Has to leave its list before it is destroyed: a QPointer would turn null but stay in the
        // list, and holdsAny would still count it.
        ReleaseAccessory(accessory);
        world().destroy(accessory);
    }
}

void OZLEAttachment::RemoveAccessoryByGroup(AccGroup group)
{
    for (QObject *accessory : std::exchange(m_attachAccGroupList[group], {}))
        world().destroy(accessory);
    arrangeCollars();
}

void OZLEAttachment::DispAccessoryByGroup(AccGroup group)
{
    for (const auto &[ownGroup, accessories] : m_attachAccGroupList) {
        for (QObject *accessory : accessories)
            SceneObject::setActive(accessory, ownGroup == group);
    }
    // Must be set before arrangeCollars, which looks at the accessories of NowDispGroup.
    NowDispGroup = group;
    arrangeCollars();
}

OZLEAttachment::AccGroup OZLEAttachment::DispAccessoryRandom()
{
    switch (CalcDispAccessory()) {
    case AccType::None: DispAccessoryByGroup(AccGroup::None); break;
    case AccType::Mode: DispAccessoryByGroup(groupOfCurrentMode()); break;
    case AccType::BirthdaySeasonality: DispAccessoryByGroup(AccGroup::Seasonality); break;
    case AccType::Fashion: DispAccessoryByGroup(AccGroup::Fashion); break;
    }
    return NowDispGroup;
}

void OZLEAttachment::awake()
{
    const std::tuple<QString, QString, AccGroup> modeAccessories[]{
        {patrollingObjPrefab, "headgear_Point001", AccGroup::Patrol},
        {brovanObjPrefab, "headgear_Point001", AccGroup::Brovan},
        {primObjPrefab, "neck_Point001", AccGroup::Prim},
        {developmentObjPrefab, "headgear_Point001", AccGroup::Develop},
    };
    // Fills the map up front, because arrangeCollars reads it directly and would take an empty one
    // for a model without a neck.
    NameToAttachNode();
    for (const auto &[prefab, nodeName, group] : modeAccessories) {
        // NowDispGroup is still None at first, so these start hidden until their group is
        // displayed.
        if (World::hasScene(prefab))
            AttachAccessory(nodeName, world().spawn(prefab, object()), group);
    }
}

// The model's own collar makes way for another.
void OZLEAttachment::arrangeCollars()
{
    const QObject *neck = m_nameToAttachNode.value("neck_Point001");
    const auto isCollar = [neck](const QObject *thing) { return thing && SceneTree::parent(thing) == neck; };
    // For example, the Prim accessory hangs at neck_Point001 and hides the own collar while shown,
    // whereas the Patrol one sits on the head and leaves it. Things at neck_Point002 don't count.
    object()->setProperty("hasOwnCollar", !neck || std::ranges::none_of(m_attachAccGroupList[NowDispGroup], isCollar));
}

OZLEAttachment::AccType OZLEAttachment::CalcDispAccessory()
{
    logDraw();
    const std::optional<int> age = Events::IsMivoBirthday();
    QList<RandomLotCandidate<AccType>> candidates;
    if (groupOfCurrentMode() != AccGroup::None) {
        logDraw(" isAnyMode");
        // In a mode, a birthday makes it an even draw, 50 to 50; on other days Mode is the sole
        // candidate.
        candidates.emplaceBack(50, AccType::Mode);
        if (age) {
            logDraw(" isAnyMode isMivoBirthday");
            if (takeForcedBirthday(*age))
                return AccType::BirthdaySeasonality;
            candidates.emplaceBack(50, AccType::BirthdaySeasonality);
        }
    } else {
        logDraw(" isAnyMode off");
        if (holdsAny(AccGroup::Fashion))
            candidates.emplaceBack(1, AccType::Fashion);
        if (holdsAny(AccGroup::Seasonality)) {
            logDraw(age ? " isAnyMode off IsMivoBirthday" : " isAnyMode off IsSeasonality");
            // Asked only once there is something seasonal to show, since a yes is noted at once
            // and uses up this screen's turn.
            if (age && takeForcedBirthday(*age))
                return AccType::BirthdaySeasonality;
            // Against Fashion's 1, a birthday wins three draws in four and a plain season one in
            // two.
            candidates.emplaceBack(age ? 3.0f : 1.0f, AccType::BirthdaySeasonality);
        }
    }
    const AccType kind = candidates.isEmpty() ? AccType::None : RandomLotBox(candidates).Lot();
    logDraw(" result = " + enumName(kind));
    return kind;
}

} // namespace quor_06_play

#include "moc_ozle_attachment.cpp"
