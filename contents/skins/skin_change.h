#pragma once

#include "contents/skins/skin.h"

// The steps by which the current robot gets another skin. False means that the owner has been told why not.
namespace SkinChange {

constexpr double CONST_INSTALL_TIME_OUT = 30;

bool IsInstallContent(const QString &skinId, const SkinKind &kind);
Task<bool> BehaviorDetail_btn_Remember_Proc(eyesDetails::Skin skin);
// Writes the setting and waits for the robot's next one, which the cache then holds.
Task<bool> use(QString skinId, QString appId, SkinKind kind);

} // namespace SkinChange
