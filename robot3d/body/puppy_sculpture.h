#pragma once

#include <QVector2D>
#include <QVector3D>
#include <vector>

// The puppy's shape and markings, in the skeleton's rest pose.
namespace PuppySculpture {

inline constexpr QVector3D skullCentre(0, 22.7f, 8.6f);

// Each marking is the distance from its edge, negative inside: between vertices that gives a clean line, however
// coarse the mesh.
struct Paint {
    float patch = 1;      // ears, saddle, one eye
    float light = 1;      // muzzle, bib, socks, tip of the tail
    float accent = 1;     // collar and joints
    float dark = 1;       // nose and mouth
    float pink = 1;       // tongue and pads
    float exposure = 1;   // 0 deep in a crease
    QVector2D line{1, 0}; // how far above a drawn line, and half of that line's width
};

struct Binding {
    int bone = 0;
    int otherBone = 0;
    float otherShare = 0;
};

struct Vertex {
    QVector3D position;
    QVector3D normal;
    Binding binding;
    Paint paint;
    QVector2D place; // on an eye or a shadow, -1 to 1
};

struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<int> triangles; // clockwise from outside
};

Mesh head();
Mesh body();
Mesh bodyWithoutCollar();
Mesh earsAndTail();
Mesh leftEye();
Mesh rightEye();
// A soft spot for each part that comes near the floor; its `position` is the middle, its `normal.x` the radius.
Mesh shadow();

} // namespace PuppySculpture
