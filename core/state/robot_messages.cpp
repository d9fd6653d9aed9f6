/*
 * Finds the sentence that tells the owner why a robot's present state stands in the way. A table
 * has one row for each state and one column for each occasion; the public functions choose the
 * column, and messageFor() walks down the rows, so their order is the priority. Two of the
 * occasions also put the robot's name into the text.
 */
#include "core/state/robot_messages.h"

#include "core/texts/text_manager.h"

namespace Util::Utility {
namespace {

using enum eStringID;

struct Messages {
    // Takes a pointer to a field or to a method alike, since std::function can call both with a
    // robot.
    std::function<bool(const RobotInfo &)> applies;
    // ErrorId in a column means that the state has nothing to say on that occasion.
    eStringID actShare, ozleScreen, brovan, general;
};

// The first state that applies and has a text speaks.
const Messages states[] = {
    {&RobotInfo::hospitalized, QUOR_STR_ERR_ACT_SHARE_IN_HOSPITAL, QUOR_STR_GUD_OZLE_SCRN_IN_HOSPITAL,
     QUOR_STR_ERR_BROVAN_IN_HOSPITAL, QUOR_STR_ERR_GENERAL_IN_HOSPITAL},
    {&RobotInfo::patrolling, QUOR_STR_ERR_ACT_SHARE_PATROL_ACTION, QUOR_STR_GUD_OZLE_SCRN_PATROL_ACTION,
     QUOR_STR_ERR_BROVAN_PATROL_ACTION, QUOR_STR_ERR_GENERAL_PATROL_ACTION},
    {&RobotInfo::brovanMode, QUOR_STR_ERR_ACT_SHARE_BROVAN_ON, QUOR_STR_GUD_OZLE_SCRN_BROVAN_ON_NOTE, ErrorId,
     QUOR_STR_ERR_GENERAL_BROVAN_ON},
    {&RobotInfo::developmentMode, QUOR_STR_ERR_ACT_SHARE_DEVELOPMENT, QUOR_STR_GUD_OZLE_SCRN_DEVELOPMENT,
     QUOR_STR_ERR_BROVAN_DEVELOPMENT, QUOR_STR_ERR_GENERAL_DEVELOPMENT},
    {&RobotInfo::primMode, QUOR_STR_ERR_ACT_SHARE_QUIET_MIVO_ON, QUOR_STR_GUD_OZLE_SCRN_QUIET_MIVO_ON,
     QUOR_STR_ERR_BROVAN_QUIET_MIVO_ON, QUOR_STR_ERR_GENERAL_QUIET_MIVO_ON},
};

// The member pointer selects the column. A robot that patrols in development mode gets the patrol
// text, as that row comes first.
std::optional<QString> messageFor(const RobotInfo &robot, eStringID Messages::*kind)
{
    for (const Messages &state : states) {
        if (state.applies(robot) && state.*kind != ErrorId)
            return textOf(state.*kind);
    }
    // A robot that merely isn't set up also ends here, so callers can't take an empty result for
    // permission.
    return {};
}

std::optional<QString> namedMessageFor(const RobotInfo &robot, eStringID Messages::*kind)
{
    std::optional<QString> message = messageFor(robot, kind);
    // Replaces each occurrence of the placeholder; a text without one stays as it is.
    if (message)
        message->replace("[MIVO_NAME]", robot.name);
    return message;
}

} // namespace

std::optional<QString> GetErrActShareMessage(const RobotInfo &ri)
{
    return messageFor(ri, &Messages::actShare);
}

std::optional<QString> GetGudOzleScrnMessage(const RobotInfo &ri)
{
    return messageFor(ri, &Messages::ozleScreen);
}

std::optional<QString> GetErrBrovanMessage(const RobotInfo &ri)
{
    return namedMessageFor(ri, &Messages::brovan);
}

std::optional<QString> GetErrNotNormalModeMessage(const RobotInfo &ri)
{
    return namedMessageFor(ri, &Messages::general);
}

eStringID GetHowToReadStringId(const QString &lang)
{
    // Anything but exactly "ja-JP", an empty language included, gets the English label.
    return lang == "ja-JP" ? QUOR_STR_LBL_RENAME_HOWTOREAD : QUOR_STR_LBL_RENAME_HOWTOREAD_EN;
}

} // namespace Util::Utility
