#pragma once

// How a session begins, restarts and ends.
namespace Util::Utility {

// The first real screen after start-up or sign-in.
void GoToHomeOrGuidanceScene();
bool IsNeedFirstHontaiAddGuidance();
bool IsNeedFirstSetupGuidance();
int GetFirstSetupCompletedRobotCount();

// Drops all traffic and starts over at the boot logo, which signs in again from the stored token.
void Reboot();
// Since the owner last came to the app. A start that ends in the same failure again would go round in a circle,
// so it leads home instead, without another word.
bool HasRebooted();
// Changes no screen. With the refresh token kept, the next start tries the silent sign-in again.
void SignOut(bool clearRefreshToken);

} // namespace Util::Utility
