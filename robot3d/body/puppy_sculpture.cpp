/*
 * Sculpts the puppy's meshes in its standing pose, in centimetres. A part begins as a function
 * that is negative inside the shape and positive outside; a net is wrapped around it, sometimes
 * bent afterwards, and add() then gives each point its normal, bones and paint. Paint works the
 * same way, as a colour covers the points where its value is below zero, so -1 covers all. The
 * functions for face and trunk also shade the parts near them, so changing either alters more than
 * its own mesh.
 */
#include "robot3d/body/puppy_sculpture.h"

#include "robot3d/body/puppy_skeleton.h"
#include "robot3d/body/sculpting.h"
#include "robot3d/body/smooth_step.h"

#include <QtMath>
#include <algorithm>

namespace PuppySculpture {
namespace {

using namespace Sculpting;
using S = PuppySkeleton;
using Painter = std::function<Paint(QVector3D point, QVector3D normal)>;
using Binder = std::function<Binding(QVector3D point)>;

constexpr float lipWidth = 0.12f;

// Both halves are sculpted as the right one.
QVector3D folded(QVector3D point)
{
    return {std::abs(point.x()), point.y(), point.z()};
}

// How much light reaches a point that lies this far from another part.
float exposureAt(float distance, float range)
{
    // With a range of 2, light is gone 1.6 inside the other part and full 2 outside it.
    return smoothStep(distance, -0.8f * range, range);
}

// For a part that follows one bone. The bone is named twice so that both indices are valid.
Binder rigid(S::Bone bone)
{
    return [bone](QVector3D) { return Binding{bone, bone, 0}; };
}

void append(Mesh &mesh, const std::vector<Vertex> &vertices, const std::vector<int> &triangles)
{
    // Corners count from the start of their own part, so they are shifted by the vertices already
    // there. This has to happen before the new vertices are added.
    for (int corner : triangles)
        mesh.triangles.push_back(int(mesh.vertices.size()) + corner);
    mesh.vertices.insert(mesh.vertices.end(), vertices.begin(), vertices.end());
}

// Normals, bones and paint are all taken from the net as it is now, so any bending must be done
// before this call.
void add(Mesh &mesh, const Net &net, const Binder &bind, const Painter &paint)
{
    const std::vector<QVector3D> normals = net.normals();
    std::vector<Vertex> vertices;
    for (size_t i = 0; i < net.points.size(); ++i)
        vertices.push_back({net.points[i], normals[i], bind(net.points[i]), paint(net.points[i], normals[i]), {}});
    append(mesh, vertices, net.triangles());
}

// Melting rounds off the seams between the shapes. Only the lips need the folded point, as the
// others lie across the middle.
float face(QVector3D point)
{
    const QVector3D p = folded(point);
    const float skull = ellipsoid(point, skullCentre, {6.9f, 6.3f, 6.3f});
    const float cheeks = ellipsoid(point, {0, 20.4f, 9.3f}, {7.1f, 4.1f, 5.3f});
    const float bridge = limb(point, {0, 21, 12.5f}, 2.4f, {0, 20.5f, 15.9f}, 1.65f);
    const float lips = ellipsoid(p, {1.3f, 19.55f, 15.2f}, {2.05f, 1.75f, 2.5f});
    return melt(melt(skull, cheeks, 2.5f), melt(bridge, lips, 1.4f), 2.6f);
}

// A separate mesh on its own bone. The head's paint also uses this shape to find where the two
// touch.
float jaw(QVector3D point)
{
    return ellipsoid(point, {0, 18.25f, 13.2f}, {2.95f, 1.6f, 3.7f});
}

// The line of the mouth ends at its corners instead of running on under the chin.
float belowLips(QVector3D point)
{
    // Positive below a curve that climbs from 17.45 in the middle to 18.44 at 3 cm to the side.
    return 17.45f + 0.11f * point.x() * point.x() - point.y();
}

float nose(QVector3D point)
{
    return melt(ellipsoid(point, {0, 21.3f, 17.45f}, {1.35f, 0.72f, 0.85f}),
                ellipsoid(point, {0, 20.8f, 17.6f}, {0.6f, 0.65f, 0.6f}), 1.1f);
}

float trunk(QVector3D point)
{
    // Stretching the coordinate slims the shape: a half-width of 5.4 becomes about 5.1.
    const QVector3D slimmed(point.x() * 1.06f, point.y(), point.z());
    return melt(ellipsoid(slimmed, {0, 11.9f, 2.9f}, {5.4f, 5.4f, 5.6f}),
                limb(slimmed, {0, 11.9f, 1}, 4.7f, {0, 12.1f, -5}, 4.6f), 2.5f);
}

// Carries the line of the lips on, up into the cheeks.
QVector2D smileAt(QVector3D point)
{
    const float out = std::abs(point.x()) - 1.5f;
    // Dividing by the curve's steepness turns a height into roughly the distance across the line,
    // which keeps the line equally thick where it climbs. At 1 cm out the curve lies at 18.17 and
    // the divisor is 1.14.
    const float above = (point.y() - 17.9f - 0.27f * out * out) / std::hypot(1.f, 0.54f * out);
    // The second number is the line's width. It fades to nothing towards the middle, at the outer
    // end and behind the muzzle.
    return {above,
            0.11f * smoothStep(out, -0.4f, 0.3f) * smoothStep(out, 2.0f, 1.4f) * smoothStep(point.z(), 11.5f, 12.5f)};
}

// It is dark where head and jaw touch: a line while the mouth is shut, its inside when it opens.
Paint paintFace(QVector3D point, QVector3D)
{
    const QVector3D p = folded(point);
    const float muzzle = ellipsoid(p, {0, 17.4f, 13.5f}, {5.6f, 3.7f, 7});
    const float blaze = ellipsoid(p, {0, 23.5f, 14}, {0.85f, 6.5f, 7});
    // Takes the point unfolded, as does the shape behind the ear, so that the patch lies on the
    // right half only.
    const float roundEye = ellipsoid(point, {4.4f, 24.1f, 11.6f}, {3.8f, 4.4f, 5.4f});
    const float behindEar = ellipsoid(point, {4, 25, 4.5f}, {5, 4.5f, 4.5f});
    const float underEar = ellipsoid(p, {8.3f, 23.5f, 7.8f}, {1, 4.5f, 2.6f});
    // Dark needs a point within lipWidth of the jaw that is also above the line of the mouth or
    // more than 0.45 deep in the jaw.
    return {.patch = melt(roundEye, behindEar, 3),
            .light = melt(muzzle, blaze, 2.2f),
            .dark = std::max(jaw(point) - lipWidth, std::min(belowLips(point), jaw(point) + 0.45f)),
            .exposure = exposureAt(underEar, 1.6f) * exposureAt(trunk(point), 2.5f),
            .line = smileAt(point)};
}

void addMouth(Mesh &mesh)
{
    // The jaw is dark only on top, above 18.2, and where it lies in the head or within 0.1 of it.
    // That part shows once the mouth opens.
    add(mesh, wrap(jaw, {0, 18.25f, 12.5f}, {0, 18.25f, 14.5f}, 18, 28, {1, 0.6f, 1}), rigid(S::Jaw),
        [](QVector3D p, QVector3D) {
            return Paint{
                .light = -1, .dark = std::max(face(p) - 0.1f, 18.2f - p.y()), .exposure = smoothStep(p.y(), 20, 18.2f)};
        });

    const Shape tongue = [](QVector3D p) { return ellipsoid(p, {0, 19.5f, 14}, {1.45f, 0.45f, 2.4f}); };
    Net net = wrap(tongue, {0, 19.5f, 13.5f}, {0, 19.5f, 14.5f}, 10, 12, {1, 0.35f, 1.3f});
    // Lets the tongue droop ahead of 14, ever more steeply: at 16 it hangs 0.52 lower.
    for (QVector3D &p : net.points)
        p.setY(p.y() - 0.13f * std::pow(std::max(p.z() - 14, 0.f), 2.f));
    add(mesh, net, rigid(S::Tongue),
        [](QVector3D p, QVector3D) { return Paint{.pink = -1, .exposure = smoothStep(p.z(), 11, 15.5f)}; });
}

void addButton(Mesh &mesh, S::Bone bone, QVector3D middle, const QQuaternion &facing, float radius)
{
    // Made flat around the origin, facing forward, and then turned and moved into place. Turning
    // keeps distances, so the paint can still measure from the middle.
    const Shape disc = [=](QVector3D p) { return ellipsoid(p, {}, {radius, radius, 0.45f}); };
    Net net = wrap(disc, {}, {0, 0, 0.01f}, 8, 16, {1, 1, 0.5f});
    for (QVector3D &p : net.points)
        p = middle + facing * p;
    // The accent covers the rim, from 0.58 of the radius outwards, and leaves a light centre.
    add(mesh, net, rigid(bone),
        [=](QVector3D p, QVector3D) { return Paint{.light = -1, .accent = 0.58f * radius - (p - middle).length()}; });
}

void addNeck(Mesh &mesh)
{
    const QVector3D base = S::restPosition(S::Neck);
    const QVector3D top = S::restPosition(S::Head);
    const Shape neck = [=](QVector3D p) { return limb(p, base, 3.7f, top, 3.1f); };
    // Light in front of 6, and shaded where the neck runs up into the head.
    add(mesh, wrap(neck, base, top, 8, 16), rigid(S::Neck),
        [](QVector3D p, QVector3D) { return Paint{.light = 6 - p.z(), .exposure = exposureAt(face(p), 2)}; });
}

void addCollar(Mesh &mesh)
{
    const QVector3D base = S::restPosition(S::Neck);
    const QVector3D along = (S::restPosition(S::Head) - base).normalized();
    constexpr int rings = 8;
    constexpr int segments = 24;
    const QVector3D middle = base + along * 2.0f;
    // At right angles to the neck, pointing forward and a little down.
    const QVector3D front = QVector3D::crossProduct({1, 0, 0}, along);
    // A ring needs no wrapping, so its points are laid out directly, row by row as the net expects
    // them.
    Net collar{rings, segments, {}};
    for (int ring = 0; ring < rings; ++ring) {
        // Runs from -135 to 135 degrees, so the tube is left open on the side towards the neck.
        const float latitude = float(M_PI) * (1.5f * ring / (rings - 1) - 0.75f);
        for (int segment = 0; segment < segments; ++segment) {
            const float longitude = 2 * float(M_PI) * segment / segments;
            // The sign of the sine sets the direction of the segments and with it the side that
            // the triangles face.
            const QVector3D around = QVector3D(std::cos(longitude), 0, 0) - front * std::sin(longitude);
            collar.points.push_back(middle + around * (3.75f + 0.55f * std::cos(latitude))
                                    + along * 0.7f * std::sin(latitude));
        }
    }
    add(mesh, collar, rigid(S::Neck), [](QVector3D, QVector3D) { return Paint{.accent = -1}; });

    // The tag hangs from the outermost edge of the collar: 3.75 + 0.55 = 4.3.
    addButton(mesh, S::Neck, middle + front * 4.3f + QVector3D(0, -1.05f, 0.35f), {}, 1.05f);
}

void addPaw(Mesh &mesh, Leg leg)
{
    const QVector3D ankle = S::restPosition(S::leg(leg, S::Paw));
    const Shape paw = [=](QVector3D point) {
        // Folded about the paw's own middle, so the second toe below appears on both sides and
        // makes three in all.
        const QVector3D p = folded(point - ankle);
        const float toes = std::min(ellipsoid(p, {0, -1.2f, 2.05f}, {0.85f, 0.95f, 1.05f}),
                                    ellipsoid(p, {1.15f, -1.25f, 1.55f}, {0.85f, 0.9f, 1.05f}));
        const float pad = melt(ellipsoid(p, {0, -1.05f, 0.45f}, {1.95f, 1.25f, 2.1f}), p.length() - 1.76f, 1.2f);
        // Negating before and after melting cuts instead of joining: what lies more than 2.2 below
        // the ankle is taken off, with a soft edge, for a flat sole.
        return -melt(-melt(pad, toes, 0.7f), p.y() + 2.2f, 0.6f);
    };
    const auto paint = [=](QVector3D point, QVector3D) {
        const QVector3D p = point - ankle;
        return Paint{.light = -1,
                     .pink = ellipsoid(p, {0, -2.3f, 0.5f}, {1.15f, 0.7f, 1.15f}),
                     .exposure = smoothStep(p.y(), -3.6f, -1.2f)};
    };
    add(mesh, wrap(paw, ankle + QVector3D(0, -0.7f, 0), ankle + QVector3D(0, -1.15f, 1.2f), 14, 18),
        rigid(S::leg(leg, S::Paw)), paint);
}

void addLeg(Mesh &mesh, Leg leg)
{
    const auto joint = [leg](S::LegPart part) { return S::restPosition(S::leg(leg, part)); };
    const QVector3D root = joint(S::Upper);
    const float out = outward(sideOf(leg));
    const float girth = isHind(leg) ? 3.35f : 2.75f;
    // Divided by this, either girth comes to 2.3, so front and hind legs are equally thick at the
    // top when seen from the front.
    const float slimming = girth / 2.3f;

    const Shape upper = [=](QVector3D p) {
        // The flattening fades out towards the lower joint, where the next mesh has to meet a
        // round leg.
        const float flatten = std::lerp(1.f, slimming, smoothStep(p.y(), joint(S::Lower).y(), root.y()));
        p.setX(root.x() + (p.x() - root.x()) * flatten);
        return limb(p, root, girth, joint(S::Lower), 1.95f);
    };
    add(mesh, wrap(upper, root, joint(S::Lower), 14, 18), rigid(S::leg(leg, S::Upper)),
        [=](QVector3D p, QVector3D) { return Paint{.exposure = exposureAt(trunk(p) + 0.5f, 1.1f)}; });
    // Just under the surface, which is 2.3 out here, so that the button sits in the leg without a
    // gap.
    const QVector3D axle = root + QVector3D(2.05f * out, 0, 0);
    addButton(mesh, S::leg(leg, S::Upper), axle, QQuaternion::fromEulerAngles(0, 90 * out, 0), 1.2f);

    // The edge of the sock is painted: where two meshes meet, it would be ragged.
    const float sockTop = isHind(leg) ? joint(S::Pastern).y() + 0.8f : joint(S::Paw).y() + 1.9f;
    const auto addShank = [&](S::LegPart part, float from, float to) {
        const QVector3D top = joint(part);
        // The next part in the enum is taken as the far end, so the parts must be listed from top
        // to bottom.
        const QVector3D bottom = joint(S::LegPart(part + 1));
        const Shape shank = [=](QVector3D p) { return limb(p, top, from, bottom, to); };
        add(mesh, wrap(shank, top, bottom, 10, 14), rigid(S::leg(leg, part)), [=](QVector3D p, QVector3D) {
            // A pastern lies wholly within the sock. Any other shank is light only below the
            // sock's edge.
            return Paint{.light = part == S::Pastern ? -1 : p.y() - sockTop,
                         .exposure = exposureAt(upper(p) + 0.5f, 0.8f)};
        });
    };
    addShank(S::Lower, 1.72f, isHind(leg) ? 1.66f : 1.56f);
    if (isHind(leg))
        addShank(S::Pastern, 1.52f, 1.52f);
    addPaw(mesh, leg);
}

// Sculpted flat and hanging straight, then laid over the side of the head.
void addEar(Mesh &mesh, Side side)
{
    const Shape leaf = [](QVector3D p) {
        const float thickness = 3.3f;
        // Stretching x makes the leaf 3.3 times thinner than it is wide: at the end it is 3.05 to
        // each side but only 0.92 thick from its middle.
        return limb({p.x() * thickness, p.y(), p.z()}, {0, 0, 0}, 1.9f, {0, -7.2f, 0.3f}, 3.05f);
    };
    Net net = wrap(leaf, {0, 0, 0}, {0, -7.2f, 0.3f}, 26, 16, {0.35f, 1, 1});
    // The right ear's root serves both sides, as the finished point is mirrored at the end.
    const QVector3D root = S::restPosition(S::ear(Right));
    for (QVector3D &p : net.points) {
        const float run = -p.y();
        // Grows from 0 at the upper edge towards 1, so the ear bends mostly near its root. The
        // slope is about 50 degrees at the root and 6 at the end of the leaf.
        const float bend = 1 - std::exp(-(run + 1.9f) / 2.6f);
        const float slope = (1 - bend) * 1.7f + 0.05f;
        const QVector3D middle =
            root + QVector3D(5.0f * bend - 2.5f + 0.06f * run, 2.9f * bend - 1.5f - 0.92f * run, 0);
        // The side is applied here and once more below. The two reflections cancel out for the
        // leaf itself, so its triangles keep facing outwards on the left ear. The last term curls
        // the front and back edges towards the head.
        const float across = p.x() * outward(side) - 0.06f * p.z() * p.z();
        p = middle + QVector3D(std::cos(slope) * across, std::sin(slope) * across, p.z());
        p.setX(p.x() * outward(side));
    }
    add(
        mesh, net,
        [=](QVector3D p) {
            // The tip bone takes over gradually: nothing above 26.5, half at 24 and all below
            // 21.5.
            return Binding{S::ear(side), S::earTip(side), smoothStep(p.y(), 26.5f, 21.5f)};
        },
        [](QVector3D p, QVector3D n) { return Paint{.patch = -1, .exposure = exposureAt(face(p + n * 0.6f), 1)}; });
}

void addTail(Mesh &mesh)
{
    const QVector3D root = S::restPosition(S::Tail);
    // Made straight up from the origin, since a curled shape would be harder to wrap. The loop
    // below lays it along an arc.
    const Shape straight = [](QVector3D p) {
        return melt(limb(p, {0, 0, 0}, 1.05f, {0, 7.2f, 0}, 0.8f), ellipsoid(p, {0, 4.7f, 0}, {1.35f, 2.9f, 1.35f}),
                    1.2f);
    };
    Net net = wrap(straight, {0, 0, 0}, {0, 7, 0}, 20, 12);
    for (QVector3D &p : net.points) {
        constexpr float curlRadius = 7;
        constexpr float startAngle = 1.0f;
        // Height becomes an angle on the circle: the tail leaves the root slanting backwards,
        // stands upright 7 cm along and curls forward from there.
        const float angle = startAngle - p.y() / curlRadius;
        const QVector3D centre = root + QVector3D(0, std::sin(startAngle), std::cos(startAngle)) * curlRadius;
        // Depth changes the distance from the circle's centre, which keeps the tail's thickness
        // across the bend.
        p = centre + QVector3D(p.x(), 0, 0) - QVector3D(0, std::sin(angle), std::cos(angle)) * (curlRadius - p.z());
    }
    add(
        mesh, net,
        [](QVector3D p) {
            return Binding{S::Tail, S::TailTip, smoothStep(p.y(), 15, 19.5f)};
        },
        [](QVector3D p, QVector3D) {
            // Only the end above 19 is light. The foot of the tail is shaded by the trunk.
            return Paint{.patch = -1, .light = 19 - p.y(), .exposure = exposureAt(trunk(p), 1)};
        });
}

// A screen that lies on the face like a decal; the picture on it is the shader's.
Mesh eye(Side side)
{
    constexpr int rings = 6;
    constexpr int segments = 20;
    const QQuaternion facing = QQuaternion::fromEulerAngles(-3.5f, 31 * outward(side), 0);
    Net net{rings, segments, {}};
    std::vector<Vertex> vertices;
    // From the rim inwards. The order of the rings decides which way the triangles face.
    for (int ring = rings - 1; ring >= 0; --ring) {
        for (int segment = 0; segment < segments; ++segment) {
            const float longitude = 2 * float(M_PI) * segment / segments;
            // A place on the unit disc, 0 in the middle and 1 at the rim. The innermost ring is a
            // single point repeated for each segment.
            const QVector2D place = QVector2D(std::cos(longitude), std::sin(longitude)) * ring / (rings - 1);
            const QVector3D ray = facing * QVector3D(0.32f * place.x(), 0.345f * place.y(), 1).normalized();
            // Casts from inside the skull onto the face, so the eye follows any change to the
            // face's shape.
            const QVector3D point = surfacePoint(face, skullCentre, ray);
            const QVector3D normal = surfaceNormal(face, point);
            // Lifted by 0.03 at the rim and 0.15 in the middle, so that the face doesn't poke
            // through.
            net.points.push_back(point + normal * (0.03f + 0.12f * (1 - place.lengthSquared())));
            // Painted as the face beneath it, so the coat's markings carry on across the eye.
            vertices.push_back({net.points.back(), normal, {S::Head, S::Head, 0}, paintFace(point, normal), place});
        }
    }
    return {vertices, net.triangles()};
}

} // namespace

Mesh head()
{
    Mesh mesh;
    add(mesh, wrap(face, skullCentre, {0, 20.2f, 14.2f}, 46, 48), rigid(S::Head), paintFace);
    // A mesh of its own, dark all over, which gives it a clean edge against the muzzle.
    add(mesh, wrap(nose, {0, 21.1f, 17.4f}, {0, 21.1f, 17.6f}, 10, 16), rigid(S::Head),
        [](QVector3D, QVector3D) { return Paint{.dark = -1}; });
    addMouth(mesh);
    return mesh;
}

Mesh bodyWithoutCollar()
{
    Mesh mesh;
    // The trunk bends between two bones: all chest from 3 forward, all hips from -4.5 back, and
    // half of each at -0.75.
    const auto bind = [](QVector3D p) { return Binding{S::Chest, S::Hips, smoothStep(p.z(), 3, -4.5f)}; };
    const auto paint = [](QVector3D p, QVector3D) {
        const float bib = ellipsoid(p, {0, 11, 8}, {3.1f, 5.5f, 4});
        const float belly = ellipsoid(p, {0, 6.5f, 0}, {3.6f, 2.8f, 9});
        // The patch lies on the back, while bib and belly join into one light area underneath.
        return Paint{.patch = ellipsoid(p, {0, 16.8f, -3.4f}, {5.2f, 3.9f, 4.4f}),
                     .light = melt(bib, belly, 2),
                     .exposure = exposureAt(face(p), 3.5f)};
    };
    add(mesh, wrap(trunk, {0, 12, -4.5f}, {0, 12, 3}, 24, 32), bind, paint);
    addNeck(mesh);
    for (Leg leg : allLegs)
        addLeg(mesh, leg);
    return mesh;
}

Mesh body()
{
    Mesh mesh = bodyWithoutCollar();
    addCollar(mesh);
    return mesh;
}

Mesh earsAndTail()
{
    Mesh mesh;
    for (Side side : bothSides)
        addEar(mesh, side);
    addTail(mesh);
    return mesh;
}

Mesh leftEye()
{
    return eye(Left);
}

Mesh rightEye()
{
    return eye(Right);
}

Mesh shadow()
{
    Mesh mesh;
    // All four corners share one position, and only their place tells them apart. The radius is
    // kept in the normal, so the square has no size until it is spread out when drawn.
    const auto addSpot = [&mesh](S::Bone bone, QVector3D middle, float radius) {
        std::vector<Vertex> corners;
        for (QVector2D place : {QVector2D(-1, -1), QVector2D(-1, 1), QVector2D(1, 1), QVector2D(1, -1)})
            corners.push_back({middle, {radius, 0, 0}, {bone, bone, 0}, {}, place});
        append(mesh, corners, {0, 1, 2, 0, 2, 3});
    };
    addSpot(S::Chest, {0, 12, 3}, 11);
    addSpot(S::Hips, {0, 12, -5}, 11);
    addSpot(S::Head, skullCentre, 12);
    // Centred a little below and ahead of the ankle, under the paw itself.
    for (Leg leg : allLegs)
        addSpot(S::leg(leg, S::Paw), S::restPosition(S::leg(leg, S::Paw)) + QVector3D(0, -1, 0.6f), 4);
    return mesh;
}

} // namespace PuppySculpture
