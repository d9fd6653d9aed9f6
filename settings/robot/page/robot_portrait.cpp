/*
 * Shows the default picture at once and replaces it when the robot's own has been loaded. Editing
 * has to know the present picture, so it loads it itself if that hasn't succeeded yet, and gives
 * up if it fails again. Only a successful upload changes what is shown.
 */
#include "settings/robot/page/robot_portrait.h"

#include "core/state/global_params.h"
#include "friends/icons/own_icon.h"

namespace {

FriendIcon defaultIcon()
{
    return FriendIconManager::GetDefaultIcon(app().GetCurrentRobotInfo().bodyColor);
}

} // namespace

void RobotPortrait::start()
{
    icon = defaultIcon().forScene();
    if (app().HasAnyRobot())
        m_requestIconCoroutine = run(LoadIconCoroutine(false));
}

void RobotPortrait::OnClick_IconEdit()
{
    if (!m_editing.isRunning())
        m_editing = run(edit());
}

Task<> RobotPortrait::LoadIconCoroutine(bool isFront)
{
    const RobotInfo robot = app().GetCurrentRobotInfo();
    if (const auto loaded = co_await quor_1072_friend_SM::LoadIconCoroutine(robot, isFront))
        show(loaded->icon);
}

Task<> RobotPortrait::edit()
{
    if (!m_known) {
        // Otherwise two loads would run side by side, and the older could finish last.
        m_requestIconCoroutine.stop();
        co_await LoadIconCoroutine(true);
        if (!m_known)
            co_return;
    }
    const auto photo = co_await m_friendIconEditPopup->Ask();
    // Cancelled, or asked to remove a photo where there is none: nothing to send.
    if (!photo || (photo->isNull() && m_known.image.isNull()))
        co_return;
    if (const auto ppid = co_await quor_1072_friend_SM::SendIconCoroutine(*photo, m_IconPpid)) {
        m_IconPpid = *ppid;
        show(photo->isNull() ? defaultIcon() : FriendIcon{.image = *photo});
    }
}

void RobotPortrait::show(const FriendIcon &known)
{
    m_known = known;
    icon = known.forScene();
}

#include "moc_robot_portrait.cpp"
