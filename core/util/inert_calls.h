#pragma once

class QObject;
class QString;

// Calls that mark a moment at which another platform or build has something to do, and this one hasn't.

namespace Util::ShaderUtility {
inline void UpdateShaderWithFind(QObject *) {}
} // namespace Util::ShaderUtility

namespace Util::IOSUtil {
inline void SetStatusBarEnabled(bool) {}
inline void SetStatusBarStyleLightContent() {}
} // namespace Util::IOSUtil

namespace RiRode::Home::Home {
inline void Log(const QString &) {}
inline void LogWarning(const QString &) {}
inline void LogError(const QString &) {}
} // namespace RiRode::Home::Home
