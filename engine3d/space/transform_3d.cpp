/*
 * Gives a node its pose in the app's axes and units. Each transform holds its own copy of the
 * local values and works out world values by climbing through m_outer. A setter stores the value
 * first and then mirrors it to the Qt node; a change made on the Qt side comes back through the
 * take slots. An object that is no 3D node just keeps the values given to it.
 */
#include "engine3d/space/transform_3d.h"

#include "engine/scene/world.h"
#include "engine3d/space/axes.h"

#include <QQuick3DObject>
#include <QScopedValueRollback>

namespace {

// Qt keeps the node's class private, so its properties are reached by index: a lookup by name costs ten times as much.
struct NodeProperties {
    int position, rotation, scale;
};

// Looked up once, on the first node asked about. The indices hold for all nodes, since a derived
// class keeps those of its base. The climb ends only at QQuick3DNode, so callers must pass a node.
const NodeProperties &nodeProperties(const QObject *node)
{
    static const NodeProperties properties = [node] {
        const QMetaObject *type = node->metaObject();
        while (qstrcmp(type->className(), "QQuick3DNode") != 0)
            type = type->superClass();
        return NodeProperties{type->indexOfProperty("position"), type->indexOfProperty("rotation"),
                              type->indexOfProperty("scale")};
    }();
    return properties;
}

// A node scaled to nothing has no inside to map into.
QVector3D divided(QVector3D value, QVector3D by)
{
    for (int axis = 0; axis < 3; ++axis)
        value[axis] = by[axis] == 0 ? 0 : value[axis] / by[axis];
    return value;
}

} // namespace

// Creates the transform on first use; null gives null.
Transform3D *Transform3D::of(const QObject *node)
{
    return node ? static_cast<Transform3D *>(qmlAttachedPropertiesObject<Transform3D>(node)) : nullptr;
}

Transform3D::Transform3D(QObject *node) : QObject(node), m_isNode(node->inherits("QQuick3DNode"))
{
    if (!m_isNode)
        return;
    takePosition();
    takeRotation();
    takeScale();
    // Asks for the parent's transform, which asks for its own parent's, so the first use of a node
    // sets up the whole chain above it.
    takeParent();
    connect(node, SIGNAL(positionChanged()), this, SLOT(takePosition()));
    connect(node, SIGNAL(rotationChanged()), this, SLOT(takeRotation()));
    connect(node, SIGNAL(scaleChanged()), this, SLOT(takeScale()));
    connect(static_cast<QQuick3DObject *>(node), &QQuick3DObject::parentChanged, this, &Transform3D::takeParent);
}

// Nothing is converted on the way, so T must be exactly the property's type.
template <class T> T Transform3D::read(int property) const
{
    T value;
    void *arguments[] = {&value, nullptr};
    QMetaObject::metacall(object(), QMetaObject::ReadProperty, property, arguments);
    return value;
}

template <class T> void Transform3D::mirror(int property, T value)
{
    // The node signals its change during the write. The flag keeps the take slots from reading
    // back a value that has been through the conversion, which would replace the exact one.
    const QScopedValueRollback mirroring(m_isMirroring, true);
    int status = -1;
    int flags = 0;
    void *arguments[] = {&value, nullptr, &status, &flags};
    QMetaObject::metacall(object(), QMetaObject::WriteProperty, property, arguments);
}

void Transform3D::takePosition()
{
    if (!m_isMirroring)
        m_position = Axes::fromQt(read<QVector3D>(nodeProperties(object()).position));
    // Also sent while mirroring, so listeners hear of changes from both sides.
    emit changed();
}

void Transform3D::takeRotation()
{
    if (!m_isMirroring)
        m_rotation = Axes::fromQt(read<QQuaternion>(nodeProperties(object()).rotation));
    emit changed();
}

void Transform3D::takeScale()
{
    // Needs no guard against mirroring: scale is passed on unconverted and reads back the same.
    m_scale = read<QVector3D>(nodeProperties(object()).scale);
}

void Transform3D::takeParent()
{
    // Without a parent this is null, and local values are world values.
    m_outer = of(static_cast<QQuick3DObject *>(object())->parentItem());
}

void Transform3D::setLocalPosition(QVector3D position)
{
    // Stored before mirroring, since changed() goes out during the write and its listeners should
    // find the new position.
    m_position = position;
    if (m_isNode)
        mirror(nodeProperties(object()).position, Axes::toQt(position));
}

void Transform3D::setLocalRotation(const QQuaternion &rotation)
{
    m_rotation = rotation;
    if (m_isNode)
        mirror(nodeProperties(object()).rotation, Axes::toQt(rotation));
}

void Transform3D::setLocalScale(QVector3D scale)
{
    m_scale = scale;
    if (m_isNode)
        mirror(nodeProperties(object()).scale, scale);
}

QQuaternion Transform3D::rotation() const
{
    return m_outer ? m_outer->rotation() * m_rotation : m_rotation;
}

QVector3D Transform3D::worldScale() const
{
    // Measures what becomes of each axis, as scales above a turned node can't simply be
    // multiplied. Lengths have no sign, so a mirrored axis counts as positive.
    return {transformVector(Space::right).length(), transformVector(Space::up).length(),
            transformVector(Space::forward).length()};
}

void Transform3D::setPosition(QVector3D position)
{
    setLocalPosition(m_outer ? m_outer->inverseTransformPoint(position) : position);
}

void Transform3D::setRotation(const QQuaternion &rotation)
{
    // Normalizing keeps small errors from building up, and the conjugate is an inverse only at
    // length 1.
    setLocalRotation((m_outer ? m_outer->rotation().conjugated() * rotation : rotation).normalized());
}

void Transform3D::setPose(const Pose &pose)
{
    setPosition(pose.position);
    setRotation(pose.rotation);
}

void Transform3D::setWorldScale(QVector3D scale)
{
    // With its own scale at 1, worldScale() tells what the nodes above contribute along this
    // node's axes. Dividing by that gives the local scale. The node itself never sees the 1.
    m_scale = Space::one;
    setLocalScale(divided(scale, worldScale()));
}

void Transform3D::lookAt(QVector3D point, QVector3D upwards)
{
    const QVector3D direction = Space::normalized(point - position());
    // A point at its own position gives no direction, and the rotation stays.
    if (!direction.isNull())
        setRotation(Space::lookRotation(direction, upwards));
}

QVector3D Transform3D::transformPoint(QVector3D point) const
{
    // Scale, then turn, then move; inverseTransformPoint() has to undo them in the opposite order.
    point = m_position + m_rotation * (m_scale * point);
    return m_outer ? m_outer->transformPoint(point) : point;
}

QVector3D Transform3D::inverseTransformPoint(QVector3D point) const
{
    // The outermost node is undone first, down to this one. An axis scaled to 0 gives 0.
    if (m_outer)
        point = m_outer->inverseTransformPoint(point);
    return divided(m_rotation.conjugated() * (point - m_position), m_scale);
}

QVector3D Transform3D::transformVector(QVector3D vector) const
{
    // As for a point but without the moves, so scale still changes the length.
    vector = m_rotation * (m_scale * vector);
    return m_outer ? m_outer->transformVector(vector) : vector;
}

Transform3D *Transform3D::addChild(const QString &name)
{
    return of(world().spawn("EmptyNode", object(), {{"objectName", name}}));
}

#include "moc_transform_3d.cpp"
