/*
 * Fills the page in two stages. On waking it copies what the app already holds about the robot
 * into the view state. On starting it tells the owner of a special state, and only once that popup
 * is closed does it ask for the personality and the vitals, which share one record of the errors
 * already told.
 */
#include "settings/robot/page/robot_page.h"

#include "core/names/text_utility.h"
#include "core/state/robot_messages.h"
#include "core/texts/text_manager.h"
#include "core/time/date_utility.h"
#include "owner/robots/robot_mind.h"
#include "owner/robots/status_pollers.h"
#include "ui/state_icons/ozle_state_icon_container.h"

void quor_1010_hontaiscreen_SM::awake()
{
    StatusPollers::ApplyAndStartPollingIfNeeds();
    app().ApplyRobotInfoNameTmp();
    RobotScreen::awake();

    const RobotInfo robot = app().GetCurrentRobotInfo();
    isSignedIn = GlobalParams::IsSignIn();
    isSetUp = isSignedIn && robot.userSetupCompleted;
    isHospitalized = robot.hospitalized;
    genderText = GlobalParams::GetGenderString(robot.gender);
    const auto birthDay = robot.GetBirthDay();
    birthDayText = birthDay ? Util::DateUtility::ToYYYYMMDD(*birthDay) : QString();
    const auto icon = OzleStateIconContainer::GetStateIcon(robot);
    stateIcon = icon ? icon->m_normalIcon : QString();
    stateEmblem = icon ? icon->emblem : QString();
    stateNotice = Util::Utility::GetGudOzleScrnMessage(robot).value_or("");
    const QRegularExpression sentenceEnd("(?<=[.。])\n");
    // The section ends at a line break that follows a full stop, so "Busy.\nTry later." gives
    // "Busy.", and a notice without such a break is kept whole.
    shortNotice = Util::Utility::RemoveNewLineFromText(stateNotice->section(sentenceEnd, 0, 0),
                                                       !quor00_TextManager::IsSystemLaungageToJp());
}

Task<> quor_1010_hontaiscreen_SM::SetupCoroutine()
{
    const auto robot = app().FindRobotInfo(cdid);
    if (!robot) {
        Log::warning("GlobalParamsのデータ取得失敗");
        co_return;
    }
    if (!stateNotice->isEmpty())
        co_await ask(robot->brovanMode() && !robot->hospitalized ? m_BrovanModePopup : m_MessagePopupp);
    const ErrorsToldOnce errors = ErrorsToldOnce::begin();
    // Not awaited, so the vitals needn't wait for the personality.
    errors.run(*this, readPersonality());
    if (!robot->hospitalized)
        vitals->watch(cdid, errors);
}

Task<> quor_1010_hontaiscreen_SM::readPersonality()
{
    // The robot is looked up again after the wait, for a copy taken earlier would still hold the
    // old personality.
    if (co_await RobotMind::SetRobotPersonalityCroutine(cdid))
        personalityText = RobotInfo::GetPersonalityText(app().GetCurrentRobotInfo().personality);
}

#include "moc_robot_page.cpp"
