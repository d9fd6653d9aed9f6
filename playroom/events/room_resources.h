#pragma once

#include "engine3d/templates/prefab.h"

#include <QImage>

namespace quor_06_play::RoomResources {

// One of the app's own things for the room, by the path that downloaded files know it by. Any other path gives none.
Prefab thing(const QString &path);
// The same, or the asset of a seasonal package where one is named.
Prefab thing(const QString &name, const QString &assetBundleName);
QImage picture(const QString &name, const QString &assetBundleName = {});

// What stands in the room of this scene, be it home or the play room, stands under this node.
QObject *root();
// An active node by its name or path; nothing of the screen's flat side.
QObject *find(const QString &path);
// A copy under that node, or else in the room. None for what is no 3D thing.
QObject *place(const Prefab &thing, QObject *parent = nullptr);
// In the room, for as long as the season lasts.
QObject *placeForSeason(const Prefab &thing);

} // namespace quor_06_play::RoomResources
