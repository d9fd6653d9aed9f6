#pragma once

#include "core/permissions/runtime_permission.h"
#include "engine/tasks/task.h"

#include <QList>

namespace Util::PermissionUtility {

bool IsCameraPermission();
void RequestCameraPermission();

// What saving and reading pictures takes on this version of the system.
QList<AndroidPermission> storagePermissions();
bool IsWritePermissionAndroid();

// These ask for what is missing, wait for the owner's answer, and say whether all is granted.
Task<bool> RuntimePermitAndroid(AndroidPermission permit);
Task<bool> RuntimePermitAndroidForWrite();
Task<bool> CheckCameraPermission();

} // namespace Util::PermissionUtility

namespace RiRode::MediaPermission {

// Only the other mobile platform guards its media library separately.
constexpr bool IsAuthorized()
{
    return true;
}

} // namespace RiRode::MediaPermission
