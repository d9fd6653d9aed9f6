#pragma once

// The resolution with which the phone's camera opens. An augmented-reality view raises it while it is open.
namespace Util::CameraUtility {

enum class ResolutionMode { HD = 1, FullHD = 2, Highest = 4, Medium = 8, Lowest = 16, Custom = 32 };

ResolutionMode cameraInitResolutionMode();
void BackupAndSetupCameraInitResolutionMode(ResolutionMode resolutionMode);
void RestoreCameraInitResolutionMode();

} // namespace Util::CameraUtility
