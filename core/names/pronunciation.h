#pragma once

#include <QString>

// A robot's language is a tag: "ja-JP" is Japanese, and anything else counts as English.
namespace Util::Utility {

// What is proposed for the pronunciation field: "R2D2" gives "R two D two".
QString RobotNameToRobotPronunciation(const QString &robotLanguage, QString name);
QString ConvertRobotNameToRobotPronunciation(const QString &characters);
// Whether the pronunciation field follows the name while that is typed.
bool ShouldCopyRobotNameToRobotPronunciation(const QString &robotLanguage);

} // namespace Util::Utility
