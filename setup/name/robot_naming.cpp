/*
 * Keeps an editable copy of the naming part of a robot's general settings. take() fills it, edit()
 * and chooseGender() change it once the owner has confirmed, and putInto() writes it back. isIn()
 * then tells whether a report from the robot matches. The language comes along with the rest
 * because it decides the rules for typing and for deriving a reading.
 */
#include "setup/name/robot_naming.h"

#include "core/names/pronunciation.h"
#include "core/names/string_validate.h"
#include "core/state/robot_messages.h"
#include "setup/common/setup_steps.h"

using enum eStringID;

void RobotNaming::take(const SystemSettingGroups::General &general)
{
    cognitiveLanguage = general.cognitiveLanguage;
    gender = general.gender;
    displayName = general.name;
    namePronunciation = general.namePronunciation;
}

void RobotNaming::putInto(SystemSettingGroups::General &general) const
{
    // Just these four fields are overwritten, so whatever else `general` holds, such as the
    // volume, survives.
    general.cognitiveLanguage = cognitiveLanguage;
    general.gender = gender;
    general.name = displayName;
    general.namePronunciation = namePronunciation;
}

bool RobotNaming::isIn(const SystemSettingGroups::General &general) const
{
    // A null on either side counts as agreement, but an empty string that isn't null is compared:
    // a null report agrees with "Rex", an empty one doesn't.
    const auto agrees = [](const QString &reported, const QString &own) {
        return reported.isNull() || own.isNull() || reported == own;
    };
    return agrees(general.cognitiveLanguage, cognitiveLanguage) && agrees(general.gender.toLower(), gender->toLower())
           && agrees(general.name, displayName) && agrees(general.namePronunciation, namePronunciation);
}

Task<bool> RobotNaming::edit(Field field, int backKeyId, bool hideWhenFinish)
{
    const bool isName = field == Name;
    const eStringID title = isName ? QUOR_STR_LBL_RENAME_NAME : Util::Utility::GetHowToReadStringId(cognitiveLanguage);
    const eStringID guide = isJapanese() ? QUOR_STR_GUD_RENAME_INPUT_HIRAGANA : QUOR_STR_GUD_RENAME_INPUT_SYLLABLE;
    // The callbacks stay empty because Ask() takes their place. A name gets no guide; a reading
    // gets the one for its script.
    nameEditPage->Setup(isName ? displayName : namePronunciation, {}, {}, textOf(title), {},
                        isName ? "" : textOf(guide), isJapanese(), isName, hideWhenFinish);
    const std::optional<QString> text = co_await nameEditPage->Ask(backKeyId);
    if (!text)
        co_return false;

    if (!isName) {
        namePronunciation = *text;
        co_return true;
    }
    // Must compare before `displayName` is overwritten. Confirming an unchanged name keeps a
    // reading that was edited by hand, while a new name replaces it: "Rex2" brings "Rex two".
    if (*text != *displayName && Util::Utility::ShouldCopyRobotNameToRobotPronunciation(cognitiveLanguage))
        namePronunciation = Util::Utility::RobotNameToRobotPronunciation(cognitiveLanguage, *text);
    displayName = *text;
    co_return true;
}

Task<bool> RobotNaming::chooseGender(QString value)
{
    // Neutral and the gender already held are taken without a question. `value` is a copy because
    // the caller's string may be gone by the time the owner answers.
    if (!GlobalParams::IsGenderNeutral(value) && !GlobalParams::IsGenderEquals(value, gender)) {
        const QString note = GlobalParams::GetGenderString(value) + "\n\n" + textOf(QUOR_STR_GUD_RENAME_SEX_CONF_NOTE);
        if (!co_await Setup::ask({textOf(QUOR_STR_GUD_RENAME_SEX_CONF), note}))
            co_return false;
    }
    gender = value;
    co_return true;
}

void RobotNaming::prepareForRobot()
{
    // Changes the copy itself, so the screen shows the converted reading too: モチ becomes もち.
    namePronunciation = StringValidate::ConvertKatakanaToHiragana(namePronunciation);
}

#include "moc_robot_naming.cpp"
