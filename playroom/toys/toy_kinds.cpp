/*
 * Decides for bones and dice when the robot can play with them, from which spot and with which
 * animation, and how a dice hangs in its mouth or comes to rest on another. OnUpdate keeps the
 * horizontal locator level while the toy tumbles, and the start area nearest to the robot is
 * picked from below it. BoneEdge records contact with the floor, and from that Bone tells whether
 * it stands, which changes its animation, start area and readiness. For a dice, attaching builds a
 * hinge that releasing takes down again, so the two calls belong in pairs.
 */
#include "playroom/toys/toy_kinds.h"

#include "engine3d/physics/collider.h"
#include "engine3d/templates/template_component.h"
#include "robot3d/helpers/transform_helper.h"
#include "robot3d/robot/random_lot_box.h"

namespace quor_06_play::Item {
namespace {

using enum OZLEAnimationMode;

const QStringList ofToys{"itemType", "attachSound", "releaseSound"};
const TemplateComponent<Ball> ball("Ball", ofToys);
const TemplateComponent<Bone> bone("Bone", ofToys + QStringList{"horizontalLocatorBase", "standingTrigger"});
const TemplateComponent<Dice> dice("Dice", ofToys
                                               + QStringList{"horizontalLocatorBase", "anchorsParentObj",
                                                             "cubeColliderObj", "edgeColliderObj", "number_one"});
const TemplateComponent<BoneEdge> boneEdge("BoneEdge");
const TemplateComponent<AnimationStartArea> startArea("AnimationStartArea", {"range"});

// Higher than this, they lie on something.
constexpr float boneOnFloor = 0.04f;
// Lying flat, a dice has its middle at 0.025, and on top of another at 0.075, so this limit parts
// the two.
constexpr float diceOnFloor = 0.06f;

} // namespace

AnimationStartArea *SidedItem::GetAnimationStartArea(const Transform3D *ozle) const
{
    return TransformHelper::nearest(SceneTree::all<AnimationStartArea>(horizontalLocatorBase), ozle->position());
}

void SidedItem::KeepHorizontalLocator(QVector3D facing) const
{
    if (horizontalLocatorBase)
        Transform3D::of(horizontalLocatorBase)->setRotation(Space::lookRotation(facing));
}

void BoneEdge::awake()
{
    const auto *trigger = SceneTree::get<Collider>(object());
    if (!trigger)
        return;
    // Makes the handler for entering or for leaving. Colliders other than the object named "Floor"
    // leave IsGrounded as it was.
    const auto touch = [this](bool isIn) {
        return [this, isIn](const Collider *other) {
            if (other && other->object()->objectName() == "Floor")
                IsGrounded = isIn;
        };
    };
    connect(trigger, &Collider::triggerEntered, this, touch(true));
    connect(trigger, &Collider::triggerLeft, this, touch(false));
}

bool Bone::IsStanding() const
{
    // One end on the floor is enough.
    return std::ranges::any_of(SceneTree::all<BoneEdge>(object()), &BoneEdge::IsGrounded);
}

OZLEAnimationMode Bone::GetAnimationMode() const
{
    const QList notStanding{Item_Bone_Stand, Item_Bone_Hold, Item_Bone_Push_F, Item_Bone_Push_L, Item_Bone_Push_R};
    return IsStanding() ? Item_Bone_Kick : *RandomUtility::anyOf(notStanding);
}

AnimationStartArea *Bone::GetAnimationStartArea(const Transform3D *ozle) const
{
    return IsStanding() ? standingTrigger.data() : SidedItem::GetAnimationStartArea(ozle);
}

bool Bone::CanPlayItem() const
{
    // The height limit is waived for a standing bone, whose middle is higher than that of a lying
    // one.
    return !IsMoving() && (IsStanding() || transform()->position().y() < boneOnFloor);
}

void Bone::OnUpdate()
{
    // The cross product is level and square to the bone, however it has rolled: a right of (1, 0,
    // 0) gives (0, 0, 1). On a standing bone, right is close to vertical and the product close to
    // zero, so the locator keeps its last direction.
    if (!IsStanding())
        KeepHorizontalLocator(QVector3D::crossProduct(transform()->right(), Space::up));
}

OZLEAnimationMode Dice::GetAnimationMode(int diceExistNum)
{
    QList modes{Item_Dice_Hold_Drop, Item_Dice_Hold_Throw, Item_Dice_Kick, Item_Dice_Roll_Left,
                Item_Dice_PullRoll_Left};
    // Stacking needs a second dice. The place in the list matters to the scripted draw in
    // toys_test.cpp, which counts on the stack being third of six.
    if (diceExistNum > 1)
        modes.insert(2, Item_Dice_Hold_Stack);
    return *RandomUtility::anyOf(modes);
}

int Dice::GetNumber() const
{
    using namespace Space;
    // Entry i turns the face of the one onto the face of i + 1, and the face that points highest
    // wins. The first entry is no turn, for 1, and the last a half turn, for 6. This needs the one
    // to lie on the local z axis, as turns about up and right reach all six faces only from there.
    const QQuaternion numberArray[] = {
        {}, angleAxis(90, -up), angleAxis(90, right), angleAxis(90, -right), angleAxis(90, up), angleAxis(180, right)};
    const QVector3D faceOne = number_one ? Transform3D::of(number_one)->localPosition() : forward;
    const QVector3D upwards = transform()->inverseTransformDirection(up);
    const auto height = [&](const QQuaternion &turn) { return QVector3D::dotProduct(upwards, turn * faceOne); };
    return 1 + int(std::ranges::max_element(numberArray, {}, height) - numberArray);
}

bool Dice::CanPlayItem() const
{
    return !IsMoving() && transform()->position().y() < diceOnFloor;
}

void Dice::OnUpdate()
{
    // The yaw of a dice that lies on its front or back is no guide to its sides, but its other axes are.
    const QVector3D forward = transform()->forward();
    // With a forward.y of 0.8, right.y is at most 0.6, so its level part is at least 0.8 long and
    // gives a clear direction.
    KeepHorizontalLocator(Space::flat(std::abs(forward.y()) < 0.7f ? forward : transform()->right()));
}

void Dice::ExProcAfterMivoAttach(QObject *parent, QObject *)
{
    constexpr float hingeJointLimit = 40;
    PlaySE(SEEventType::Attach);
    const Transform3D *jaws = Transform3D::of(parent);
    // Kept for the release, which puts the jaws back to this pose.
    m_beforeAttachParentPose = {jaws->localPosition(), jaws->localRotation()};

    auto *holder = SceneTree::get<RigidBody>(parent);
    if (!holder) {
        holder = world().add<RigidBody>(parent);
        holder->useGravity = false;
        holder->freeze();
    }
    // The dice must obey forces again, or it couldn't swing from the hinge.
    PhysicsBody()->setKinematic(false);

    QList<Transform3D *> anchors;
    for (QObject *node : SceneTree::subtree(anchorsParentObj))
        anchors.append(Transform3D::of(node));
    // The point nearest to the jaws, measured in world space. Without any points, the hinge goes
    // through the dice's own origin.
    const auto bitten = std::ranges::min_element(
        anchors, {}, [&](const Transform3D *anchor) { return anchor->position().distanceToPoint(jaws->position()); });

    if (!m_hinge)
        m_hinge = world().add<HingeJoint>(object());
    HingeJoint *hinge = m_hinge;
    hinge->connectedBody = holder;
    hinge->anchor = bitten == anchors.end() ? QVector3D() : transform()->inverseTransformPoint((*bitten)->position());
    // Square to both the bitten point and the upward direction, all in the dice's own space, so
    // the axis is level and the dice swings like a pendulum.
    hinge->axis =
        Space::normalized(QVector3D::crossProduct(hinge->anchor, transform()->inverseTransformDirection(Space::up)));
    hinge->setLimits(-hingeJointLimit, hingeJointLimit);
}

void Dice::ExProcBeforeMivoRelease()
{
    PlaySE(SEEventType::Release);
    // Emptied first, so hasHinge() is false from here on, and a call without a hinge does no more
    // than play the sound.
    HingeJoint *hinge = std::exchange(m_hinge, nullptr);
    if (!hinge)
        return;
    // Off before the jaws move back, so that they don't pull the dice along.
    hinge->setEnabled(false);
    if (RigidBody *holder = hinge->connectedBody) {
        holder->transform()->setLocalPosition(m_beforeAttachParentPose.position);
        holder->transform()->setLocalRotation(m_beforeAttachParentPose.rotation);
        world().destroy(holder);
    }
    world().destroy(hinge);
}

Task<> Dice::settleOn(QVector3D other)
{
    constexpr double duration = 0.15;
    Transform3D *place = transform();
    const Pose from = place->pose();
    // With the other's middle at 0.025, this one must be no lower than that and at most 0.025
    // aside. Otherwise it is left to fall as it will.
    if (from.position.y() < other.y() || Space::flat(from.position - other).length() > other.y())
        co_return;

    const QVector3D sides[] = {place->right(), -place->right(),  place->up(),
                               -place->up(),   place->forward(), -place->forward()};
    // The side that already points most upwards stays on top, so the dice tips by the smallest
    // angle.
    const QVector3D top = *std::ranges::max_element(sides, {}, &QVector3D::y);
    const QQuaternion level = QQuaternion::rotationTo(top, Space::up) * from.rotation;
    // With a middle at 0.025, that is 0.025 + 0.05 = 0.075. It holds for two dice of one size, the
    // lower one on the floor.
    const QVector3D onTop = other + Space::up * 2 * other.y(); // The other's middle is half its height above the floor.
    // Stays on after the slide, so no leftover swing can push the dice off.
    PhysicsBody()->setKinematic(true);
    // The share is cut to 1 on the last step, so the dice ends exactly on the spot whatever the
    // frame length.
    for (float share = 0; share < 1; co_await nextFrame()) {
        share = std::min(share + float(world().clock().delta() / duration), 1.0f);
        place->setPose({Space::lerp(from.position, onTop, share), QQuaternion::slerp(from.rotation, level, share)});
    }
}

void Dice::useCubeCollider(bool on)
{
    SceneObject::setActive(cubeColliderObj, on);
    SceneObject::setActive(edgeColliderObj, !on);
}

} // namespace quor_06_play::Item

#include "moc_toy_kinds.cpp"
