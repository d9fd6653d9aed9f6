#include "core/names/pronunciation.h"

#include "core/names/string_validate.h"
#include "core/state/global_constants.h"

namespace Util::Utility {
namespace {

bool isDigit(QChar character)
{
    return character >= u'0' && character <= u'9';
}

} // namespace

QString RobotNameToRobotPronunciation(const QString &robotLanguage, QString name)
{
    const bool japanese = robotLanguage == GlobalConstants::BCP47_JAPAN;
    const auto filter = japanese ? StringValidate::ValidateNamePronunciationInputField_JP
                                 : StringValidate::ValidateNamePronunciationInputField_EN;
    name.removeIf([=](QChar character) { return !isDigit(character) && filter({}, 0, character).isNull(); });
    return ConvertRobotNameToRobotPronunciation(name).left(japanese ? GlobalConstants::NAMEPRONUNCIATION_MAX_LENGTH_JP
                                                                    : GlobalConstants::NAMEPRONUNCIATION_MAX_LENGTH_EN);
}

QString ConvertRobotNameToRobotPronunciation(const QString &characters)
{
    constexpr const char *digitWords[] = {"zero", "one", "two",   "three", "four",
                                          "five", "six", "seven", "eight", "nine"};
    QString spelled;
    for (const QChar character : characters)
        spelled += isDigit(character) ? QString(" %1 ").arg(digitWords[character.digitValue()]) : character;
    return spelled.split(' ', Qt::SkipEmptyParts).join(' ');
}

bool ShouldCopyRobotNameToRobotPronunciation(const QString &robotLanguage)
{
    return robotLanguage != GlobalConstants::BCP47_JAPAN;
}

} // namespace Util::Utility
