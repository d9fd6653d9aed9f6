/*
 * Changes the language of a robot, which takes a new name along. A choice starts a task that asks
 * for name and pronunciation, writes them together with the language, adopts what the robot
 * reports and then has the owner try the name out. cognitiveLanguage follows the choice at once,
 * while PrevCognitiveLanguage takes its value from the robot's settings, so the task can fall back
 * to it.
 */
#include "settings/robot/system/language_setting.h"

#include "core/names/string_validate.h"
#include "core/state/global_params.h"

using LanguageSetting = quor_16_hontai_langsetting_SM;

void LanguageSetting::show(Setting setting)
{
    cognitiveLanguage = PrevCognitiveLanguage = branch(setting.general).cognitiveLanguage;
}

void LanguageSetting::OnChangedCognitiveLangaugeToggle(const QString &language)
{
    if (language != *cognitiveLanguage)
        begin(changeLanguage(language));
}

Task<> LanguageSetting::changeLanguage(QString language)
{
    cognitiveLanguage = language;
    std::optional entry = SpokenName::byDefault(language);
    // A cancelled popup gives an empty entry and ends the loop before anything more is written.
    // When both call popups are declined, the form opens again with the last entry as its
    // proposal.
    while ((entry = co_await askForName(*entry)) && co_await write(*entry)) {
        // The owner calls the robot. If it doesn't respond, there is advice, and then another try.
        if (co_await ask(callPopup, true) || co_await ask(callHelpPopup, true))
            break;
    }
    cognitiveLanguage = PrevCognitiveLanguage;
}

Task<std::optional<SpokenName>> LanguageSetting::askForName(SpokenName proposal)
{
    nameForm->fill(proposal);
    if (!co_await ask(nameForm->GetSimplePopup_Manager()))
        co_return std::nullopt;
    SpokenName entry = nameForm->entered();
    displayName = entry.name;
    namePronunciation = entry.pronunciation;
    if (!co_await ask(languagePopup))
        co_return std::nullopt;
    // Converted only after the summary is confirmed: コムギ is written as こむぎ.
    namePronunciation = entry.pronunciation = StringValidate::ConvertKatakanaToHiragana(entry.pronunciation);
    co_return entry;
}

Task<bool> LanguageSetting::write(SpokenName entry)
{
    auto reported = co_await ApplySetting_Process([entry](Setting &setting) {
        auto &general = branch(setting.general);
        general.cognitiveLanguage = entry.language;
        general.name = entry.name;
        general.namePronunciation = entry.pronunciation;
    });
    if (!reported)
        co_return false;

    const auto &general = branch(reported->general);
    PrevCognitiveLanguage = general.cognitiveLanguage;
    // An empty name in the report keeps the one held so far.
    robotName = general.name.isEmpty() ? *robotName : general.name;
    const RobotInfo robot = app().GetCurrentRobotInfo();
    app().SetRobotInfo(cdid, robotName, robot.gender, robot.birthDay, robot.userSetupCompleted, robot.modelNumber,
                       robot.bodyColor, robot.firmwareVersion, robot.personality);
    // A robot that reports another language or name ends the loop without the call popups.
    const bool isTaken = general.cognitiveLanguage == entry.language && general.name == entry.name;
    co_return isTaken;
}

#include "moc_language_setting.cpp"
