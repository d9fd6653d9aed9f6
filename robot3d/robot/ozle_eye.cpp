/*
 * Plays eye animations and picks an eye pattern by shifting the main texture of both eyes over a
 * grid of pictures. SetEye turns a name's place in the list into a cell, and SetOffset turns the
 * cell into an offset.
 */
#include "robot3d/robot/ozle_eye.h"

#include "engine/animation/animator.h"
#include "engine/scene/scene_tree.h"
#include "engine/support/log.h"
#include "robot3d/robot/ozle_appearance.h"

namespace quor_06_play {

void OZLEEye::PlayEye(const QString &name)
{
    SceneTree::get<Animator>(object())->play(name, 0);
}

void OZLEEye::SetEye(const QString &name)
{
    const int index = int(names.indexOf(name));
    if (index < 0)
        return Log::error("Not found eye: " + name);
    // In a grid 4 wide and 2 high, index 5 is column 1, row 1, which gives the offset (0.25, 0).
    SetOffset(index % gridX, index / gridX);
}

void OZLEEye::SetOffset(int xIndex, int yIndex)
{
    // Cells count from the top, a texture from its bottom.
    const QVector2D offset(float(xIndex) / float(gridX), float(gridY - 1 - yIndex) / float(gridY));
    for (const auto eye : {OZLEAppearance::leftEyeName, OZLEAppearance::rightEyeName})
        OZLEAppearance::materialOf(object(), eye).setTextureOffset(Material3D::mainTexture, offset);
}

void OZLEEye::start()
{
    if (gridX * gridY < names.size())
        Log::error("Too long name list length");
}

} // namespace quor_06_play

#include "moc_ozle_eye.cpp"
