/*
 * Holds the camera's opening resolution and one earlier value in a single shared object. The
 * backup is one level deep: a second setup before a restore replaces it with the first setup's
 * mode.
 */
#include "core/util/camera_utility.h"

#include "engine/scene/world.h"

namespace Util::CameraUtility {

namespace {

struct Modes {
    ResolutionMode current = ResolutionMode::Medium;
    ResolutionMode backup = ResolutionMode::Medium;
};

} // namespace

ResolutionMode cameraInitResolutionMode()
{
    return shared<Modes>().current;
}

void BackupAndSetupCameraInitResolutionMode(ResolutionMode resolutionMode)
{
    shared<Modes>() = {.current = resolutionMode, .backup = cameraInitResolutionMode()};
}

void RestoreCameraInitResolutionMode()
{
    shared<Modes>().current = shared<Modes>().backup;
}

} // namespace Util::CameraUtility
