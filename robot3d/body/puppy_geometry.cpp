/*
 * Turns sculpted meshes into vertex and index buffers for Qt Quick 3D, and a frame's pose into a
 * one-row float texture. A part is sculpted at the first scene update that needs it and kept in a
 * shared table, from which later geometries of that part take their bytes. Vertices are written as
 * raw structs, so DrawnVertex, the attributes declared in the constructor and the values filled in
 * by sculpt() must change together. The texture is rebuilt by each show(), eyes first and then
 * bones in index order.
 */
#include "robot3d/body/puppy_geometry.h"

#include "engine/scene/world.h"
#include "engine3d/space/axes.h"
#include "robot3d/body/puppy_rig.h"
#include "robot3d/body/puppy_sculpture.h"

#include <QVector4D>

namespace {

using Attribute = QQuick3DGeometry::Attribute;

// As puppy.vert reads it.
struct DrawnVertex {
    QVector3D position;
    QVector3D normal;
    // Bone, other bone and the other bone's share, as floats. It travels in the tangent slot.
    QVector3D binding;
    QVector4D markings;
    QVector2D pinkAndExposure;
    // The eyes and the shadow keep their place on the disc here, the other parts the line of the
    // smile.
    QVector2D placeOrLine;
};

struct DrawnMesh {
    QByteArray vertices;
    QByteArray triangles;
};

struct DrawnMeshes : QHash<int, DrawnMesh> {};

// Two texels for each half of the face come first, then two for each bone.
constexpr int texelCount = 2 * 2 + 2 * PuppySkeleton::BoneCount;

// Normals pass through here too and shrink a hundredfold. The shadow keeps its radius in the
// normal, so that is scaled like a position.
QVector3D drawn(QVector3D centimetres)
{
    return Axes::toQt(centimetres / 100);
}

template <class T> void put(QByteArray &bytes, const T &value)
{
    bytes.append(reinterpret_cast<const char *>(&value), sizeof value);
}

// Indices are narrowed to 16 bits, so a part can't have more than 65,536 vertices.
DrawnMesh sculpt(PuppyGeometry::Part part)
{
    using namespace PuppySculpture;
    // Indexed by Part, so the order must be that of the enum.
    static constexpr std::array sculptors{head, body, bodyWithoutCollar, earsAndTail, leftEye, rightEye, shadow};
    const Mesh mesh = sculptors[part]();

    // Relies on the eyes and the shadow being the last parts in the enum.
    const bool isDisc = part >= PuppyGeometry::LeftEye;

    DrawnMesh result;
    for (const auto &[position, normal, binding, paint, place] : mesh.vertices) {
        put(result.vertices, DrawnVertex{drawn(position),
                                         drawn(normal),
                                         QVector3D(binding.bone, binding.otherBone, binding.otherShare),
                                         {paint.patch, paint.light, paint.accent, paint.dark},
                                         {paint.pink, paint.exposure},
                                         isDisc ? place : paint.line});
    }
    // Mirrored axes turn the triangles inside out.
    for (auto corner = mesh.triangles.rbegin(); corner != mesh.triangles.rend(); ++corner)
        put(result.triangles, quint16(*corner));
    return result;
}

} // namespace

PuppyGeometry::PuppyGeometry(QQuick3DObject *parent) : QQuick3DGeometry(parent)
{
    setStride(sizeof(DrawnVertex));
    addAttribute(Attribute::PositionSemantic, offsetof(DrawnVertex, position), Attribute::F32Type);
    addAttribute(Attribute::NormalSemantic, offsetof(DrawnVertex, normal), Attribute::F32Type);
    addAttribute(Attribute::TangentSemantic, offsetof(DrawnVertex, binding), Attribute::F32Type);
    addAttribute(Attribute::ColorSemantic, offsetof(DrawnVertex, markings), Attribute::F32Type);
    addAttribute(Attribute::TexCoord0Semantic, offsetof(DrawnVertex, pinkAndExposure), Attribute::F32Type);
    addAttribute(Attribute::TexCoord1Semantic, offsetof(DrawnVertex, placeOrLine), Attribute::F32Type);
    addAttribute(Attribute::IndexSemantic, 0, Attribute::U16Type);
    // The depth runs from 19 down to -13 because the change of axes reverses it, which makes the
    // first corner the lower one.
    setBounds(drawn({-10, 0, 19}), drawn({10, 30, -13})); // of the whole standing puppy
}

QSSGRenderGraphObject *PuppyGeometry::updateSpatialNode(QSSGRenderGraphObject *node)
{
    // The part is a property that is set after construction, so the constructor can't sculpt yet.
    // Empty vertex data marks the first update.
    if (vertexData().isEmpty()) {
        DrawnMesh &mesh = shared<DrawnMeshes>()[m_part];
        if (mesh.vertices.isEmpty())
            mesh = sculpt(m_part);
        setVertexData(mesh.vertices);
        setIndexData(mesh.triangles);
    }
    return QQuick3DGeometry::updateSpatialNode(node);
}

PuppyPoseTexture::PuppyPoseTexture(QQuick3DObject *parent) : QQuick3DTextureData(parent)
{
    setFormat(RGBA32F);
    setSize({texelCount, 1});
    // A standing pose fills the texture before the first frame is shown.
    PuppyRig standing;
    standing.follow({}, {}, 0);
    show(standing);
}

void PuppyPoseTexture::show(const PuppyRig &rig)
{
    using P = PuppyPose;
    const PuppyPose &pose = rig.pose();
    // A shut mouth with a level brow gives 1. Opening the mouth to 0.2 leaves 0.5, and at 0.4
    // nothing is left.
    const float grin = std::clamp(1 - 2.5f * pose[P::Mouth] - 1.5f * std::abs(pose[P::Frown]), 0.f, 1.f);
    QByteArray texels;
    // The loops below must add exactly texelCount texels, the width that the constructor set.
    texels.reserve(texelCount * sizeof(QVector4D));
    for (Side side : bothSides) {
        put(texels, QVector4D(pose[P::Lids + int(side)], pose[P::Smile], pose[P::Frown], pose[P::Stare]));
        put(texels, QVector4D(pose[P::Look], pose[P::Look + 1], outward(side), grin));
    }
    for (int index = 0; index < PuppySkeleton::BoneCount; ++index) {
        const auto bone = PuppySkeleton::Bone(index);
        put(texels, Axes::toQt(rig.skeleton()[bone].rotation).toVector4D());
        // Where the bone takes the origin: a vertex is turned by the rotation above and then
        // shifted by this.
        put(texels, QVector4D(drawn(rig.skeleton().carried(bone, {}))));
    }
    setTextureData(texels);
}

#include "moc_puppy_geometry.cpp"
