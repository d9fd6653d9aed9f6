/*
 * Loads the current robot's name, pronunciation and gender into `naming`, lets the owner change
 * them there, and sends them to the robot on submit. accept() copies the values into the Prev
 * fields, once after loading and again after each successful submit. The two comparisons against
 * those fields decide whether submitting is possible and whether leaving would lose something. A
 * failed submit skips accept(), so the edits stay pending and can be sent again.
 */
#include "setup/name/robot_name_screen.h"

#include "server/polling/robot_reads.h"
#include "server/polling/setting_change.h"
#include "setup/common/setup_steps.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/back_key_manager.h"

using enum eStringID;
using namespace Setup;
using Screen = quor_1056_hontai_setting_name_edit_SM;

void Screen::start()
{
    cdid = app().GetCurrentRobotInfo().cdid;
    // The comparison runs when the owner leaves, not when the handler is bound. Before loading has
    // finished the Prev fields are still empty, so `isLoaded` keeps the defaults in `naming` from
    // counting as changes.
    const auto leave = [this](int screen) {
        run(leaveFor(screen, isLoaded && (isNameChanged() || isGenderChanged())));
    };
    bindHeader(*header, std::bind(leave, Screens::Home), std::bind(leave, Screens::RobotSettings));
    BackKeyManager::BackKeySetActionAutoRepush(Screens::RobotName, std::bind(leave, Screens::RobotSettings));
    run(MoveToSetting_Process());
}

void Screen::update()
{
    canApply = isLoaded && (isNameChanged() || isGenderChanged()) && GlobalParams::IsGenderValid(naming->gender)
               && !naming->displayName->isEmpty() && !naming->namePronunciation->isEmpty();
}

void Screen::ShowChangeNamePopup(int type)
{
    run(naming->edit(RobotNaming::Field(type), ScreenId_NicknamePopup));
}

Task<> Screen::MoveToSetting_Process()
{
    const LoadingGuard loading;
    auto setting = co_await Util::APIUtility::GetSystemSetting(cdid);
    // `isLoaded` stays false on this path, so nothing can be submitted while the scene changes.
    if (!setting)
        co_return Util::Utility::GoToScene(Screens::RobotSettings);
    app().ApplyRobotInfoNameTmp();
    naming->take(branch(setting->systemSetting.general));
    accept();
    isLoaded = true;
}

Task<> Screen::chooseGender(QString value)
{
    // A refusal goes back to the gender last accepted, not to the last one picked. With neutral
    // saved and male already confirmed, declining female ends at neutral.
    if (!co_await naming->chooseGender(value))
        naming->gender = PrevGender;
}

Task<> Screen::ApplySetting_Process()
{
    // Has to come before the change is built and compared: putInto() sends the converted reading
    // and isIn() looks for the same one in the robot's report.
    naming->prepareForRobot();
    // The first function writes the edits into the setting to be sent, the second decides whether
    // a reported setting already contains them.
    SettingChange change({cdid, SettingChange::Road::Processor,
                          [this](auto &setting) { naming->putInto(branch(setting.general)); },
                          [this](auto &reported) { return naming->isIn(branch(reported.general)); }});
    if (!co_await change.applyWithLoadingIcon()) {
        // Polling that ends without an error of its own means the values were not seen in the
        // robot's reports, which gets its own message. Other failures are worded by the change
        // itself.
        if (change.phase() == SettingChange::ERROR_PHASE::POLLING && !change.error())
            co_return co_await tell({.desc = textOf(QUOR_STR_ERR_REGST_FAIL_APPLY_CONF)});
        co_return co_await change.tellOwner();
    }

    // Read before accept(), which overwrites the values it compares with; afterwards it would be
    // false.
    const bool IsNameChanged = isNameChanged();
    // The fields this screen doesn't edit are passed back as they were. The record is updated
    // before accept(), which takes the header's name from the app.
    if (const auto robot = app().FindRobotInfo(cdid)) {
        app().SetRobotInfo(cdid, naming->displayName, naming->gender, robot->birthDay, robot->userSetupCompleted,
                           robot->modelNumber, robot->bodyColor, robot->firmwareVersion, robot->personality);
    }
    accept();
    if (IsNameChanged)
        co_await askToCall();
    else
        emit applied();
}

Task<> Screen::askToCall()
{
    // Yes ends the matter. No leads to a help text that shows the name beside its pronunciation,
    // so that the owner can see what to say.
    const QString call =
        textOf(QUOR_STR_GUD_RENAME_CALL_V1_7_0).replace("[mivo_pronunciation]", naming->namePronunciation);
    if (co_await ask({.desc = call,
                      .yesLabel = textOf(QUOR_STR_BTN_LANGUA_RESPOND),
                      .noLabel = textOf(QUOR_STR_BTN_LANGUA_NOT_RESPOND)}))
        co_return;
    QString help = textOf(naming->isJapanese() ? QUOR_STR_GUD_RENAME_INPUT_NAME : QUOR_STR_GUD_RENAME_INPUT_NAME_EN);
    help.replace("[入力された名前]", naming->displayName)
        .replace("[入力された名前の読み方]", naming->namePronunciation);
    co_await tell({textOf(QUOR_STR_GUD_LANGUA_HELP), help});
}

// What is shown is what the robot has.
void Screen::accept()
{
    PrevGender = naming->gender;
    PrevDisplayName = naming->displayName;
    PrevNamePronunciation = naming->namePronunciation;
    header->textMivoName = app().GetCurrentRobotInfo().name;
    // For any other gender the text keeps its former value, which is empty at first.
    if (GlobalParams::IsGenderMale(PrevGender) || GlobalParams::IsGenderFemale(PrevGender)) {
        committedText = textOf(QUOR_STR_GUD_RENAME_FINISH_REG)
                            .replace("[選択中のOZLEの性別]", GlobalParams::GetGenderString(PrevGender).toLower());
    }
}

bool Screen::isNameChanged() const
{
    // Compares values, not edits: typing the old name and reading back in leaves nothing to
    // submit.
    return *naming->displayName != PrevDisplayName || *naming->namePronunciation != PrevNamePronunciation;
}

bool Screen::isGenderChanged() const
{
    return !GlobalParams::IsGenderEquals(naming->gender, PrevGender);
}

#include "moc_robot_name_screen.cpp"
