/*
 * Chooses the permissions that a feature needs on this system and asks for the missing ones. The
 * tasks start a request, wait until none is pending, and then read the phone's state again instead
 * of relying on callbacks. Requests share one slot, so they have to follow one another.
 */
#include "core/permissions/permission_utility.h"

#include "core/util/os_info_function.h"

namespace Util::PermissionUtility {

using enum AndroidPermission;

bool IsCameraPermission()
{
    return RuntimePermission::IsPermitted(CAMERA);
}

void RequestCameraPermission()
{
    RuntimePermission::RequestPremission(CAMERA);
}

QList<AndroidPermission> storagePermissions()
{
    constexpr int lastWithOneStoragePermission = 12;
    // An unknown version is treated like one after 12.
    if (const auto major = OSInfoFunction::getOSMajorVersion(); major && *major <= lastWithOneStoragePermission)
        return {WRITE_EXTERNAL_STORAGE};
    return {READ_MEDIA_IMAGES, READ_MEDIA_VIDEO};
}

bool IsWritePermissionAndroid()
{
    return std::ranges::all_of(storagePermissions(), RuntimePermission::IsPermitted);
}

Task<bool> RuntimePermitAndroid(AndroidPermission permit)
{
    if (RuntimePermission::IsPermitted(permit))
        co_return true;
    RuntimePermission::RequestPremission(permit);
    co_await until([] { return !RuntimePermission::isRequestPending(); });
    co_return RuntimePermission::IsPermitted(permit);
}

Task<bool> RuntimePermitAndroidForWrite()
{
    bool granted = true;
    // A refusal doesn't end the loop: `&=` still awaits the next request, so the owner is asked
    // about both media permissions.
    for (const AndroidPermission permission : storagePermissions())
        granted &= co_await RuntimePermitAndroid(permission);
    co_return granted;
}

Task<bool> CheckCameraPermission()
{
    return RuntimePermitAndroid(CAMERA);
}

} // namespace Util::PermissionUtility
