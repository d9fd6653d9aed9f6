/*
 * Shows the robot's own profile and lets the owner edit a draft of it, which is sent on apply.
 * m_profile and m_icon hold the accepted state, m_edited the draft, and refresh() derives the
 * view's fields from them. The edit methods touch the draft alone. Words are sent before the
 * photo, and each part joins the accepted state once its request has succeeded, which is also what
 * turns isChanged back to false.
 */
#include "friends/profile/own_profile.h"

#include "core/state/global_params.h"
#include "friends/card/profile_words.h"
#include "friends/icons/own_icon.h"
#include "friends/panels/text_question.h"
#include "friends/service/friend_caches.h"
#include "friends/service/friend_calls.h"
#include "friends/service/home_areas.h"
#include "server/graphql/friend_conversions.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/screens.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

using namespace quor_1072_friend_SM;

namespace {

RobotInfo robot()
{
    return app().GetCurrentRobotInfo();
}

} // namespace

void OwnProfile::SetupMyProfile(const AppSync::Friend::RobotProfile &profile, const FriendIcon &ownIcon)
{
    m_profile = profile;
    m_profile.officialEnglishName.reset();
    m_icon = ownIcon;
    refresh();
}

ProfileDraft OwnProfile::shown() const
{
    // Takes the nickname as it reads, because the stored one is empty when it is the default; an
    // untouched draft thus compares equal.
    return {GetOwnerNickname(m_profile), m_profile.homeArea, m_icon};
}

void OwnProfile::refresh()
{
    QVariantMap all = profileWords(Util::Utility::ToRobotFriendProfile(m_profile));
    all["name"] = m_profile.name;
    words = all;
    icon = m_icon.forScene();
    editedNickname = m_edited.ownerNickname;
    editedHomeArea = FriendHomeAreaManager::Instance().HomeAreaToEditValue(m_edited.homeArea);
    editedIcon = m_edited.icon.forScene();
    isChanged = m_edited.changeFrom(shown(), m_profile.name) || m_edited.hasOtherIconThan(shown());
}

void OwnProfile::ShowMyProfileEdit()
{
    // Each opening starts a new draft, so changes that were discarded earlier do not come back.
    m_edited = shown();
    refresh();
    editPage->Show([this] { run(leave(false)); });
}

Task<> OwnProfile::leave(bool goesHome)
{
    if (isChanged && !co_await SimplePopupSquareManager::Instance().AskDiscardChange())
        co_return;
    if (goesHome)
        Util::Utility::GoToScene(Screens::Home);
    else
        editPage->Hide();
}

Task<> OwnProfile::editNickname()
{
    reportView("FriendSceneMyProfileEditOwnerNameShow");
    if (const auto text = co_await askForText(m_ownerNicknameEditPage, {m_edited.ownerNickname, BackKeyId_Popup2})) {
        reportView("FriendSceneMyProfileEditOwnerNameComplete");
        m_edited.ownerNickname = *text;
        refresh();
    }
    reportView("FriendSceneMyProfileEditOwnerNameHide");
}

Task<> OwnProfile::editHomeArea()
{
    // The empty id stands for "not decided". A home area that was never set is null and ticks no
    // row, while one set to none ticks this first row.
    QList<Choice> areas{{"", textOf(eStringID::QUOR_STR_BTN_GENERAL_NOT_DECIDE)}};
    for (const auto &area : FriendHomeAreaManager::Instance().GetMyHomeAreaList())
        areas.append({area.id.isNull() ? "" : area.id, area.name.isNull() ? areas.first().text : area.name});
    const auto id = co_await chooser->Ask({textOf(eStringID::QUOR_STR_LBL_FRIEND_MIVO_ADDRESS), areas,
                                           m_edited.homeArea, BackKeyId_Popup2, "FriendSceneMyProfileEditHomeArea"});
    // Leaving the sheet keeps the draft's area. Picking the empty id over a null one counts as a
    // change.
    m_edited.homeArea = id.value_or(m_edited.homeArea);
    refresh();
}

Task<> OwnProfile::editPhoto()
{
    if (const auto photo = co_await m_friendIconEditPopup->Ask()) {
        // No value means the popup was left, and a null photo asks for the default icon in the
        // robot's body colour.
        m_edited.icon = photo->isNull() ? FriendIconManager::GetDefaultIcon(robot().bodyColor) : FriendIcon{{}, *photo};
        refresh();
    }
}

Task<> OwnProfile::RequestMyProfileCoroutine()
{
    {
        const LoadingGuard loading;
        // A failure leaves the page open with its draft. If just the photo failed, the words
        // already match the accepted profile, so the next apply sends the photo alone.
        if (!co_await sendWords() || !co_await sendPhoto())
            co_return;
    }
    editPage->Hide();
}

Task<bool> OwnProfile::sendWords()
{
    const auto change = m_edited.changeFrom(shown(), m_profile.name);
    if (!change)
        co_return true;
    if (!co_await RequestFriendMutationCoroutine(
            quorAPIRequest_AppSyncFriendMutationUpdateRobotProfile(robot().cdid, *change)))
        co_return false;

    // Must be worked out before the new area is stored below, after which both sides would be
    // equal.
    const bool hasMoved = m_edited.hasOtherHomeAreaThan(shown());
    // This is the nickname as sent: empty if the owner typed the default one.
    m_profile.ownerNickname = change->ownerNickname;
    m_profile.homeArea = change->homeArea;
    refresh();
    if (hasMoved)
        co_await learnLocalDance();
    // Stored after the dance step, so the cache also gets the abilityContent that was read there.
    FriendCaches::get().myProfileCache = m_profile;
    co_return true;
}

Task<> OwnProfile::learnLocalDance()
{
    const auto data = co_await RequestFriendQueryCoroutine(quorAPIRequest_AppSyncFriendQueryRobotProfile(robot().cdid),
                                                           {.ignoreError = true});
    if (data) {
        m_profile.abilityContent = bodyOf(data->robotProfile).abilityContent;
        refresh();
    }
    // The announcement comes first in the condition, so it is tried even when the query brought no
    // data; a failure of either one is told to the owner.
    if (!co_await danceNews->announceLocalDance() || !data)
        co_await FriendDanceNews::tellOfFailure();
}

Task<bool> OwnProfile::sendPhoto()
{
    if (!m_edited.hasOtherIconThan(shown()))
        co_return true;
    const auto ppid = co_await SendIconCoroutine(m_edited.icon.image, m_profile.profilePhotoId);
    if (ppid) {
        m_profile.profilePhotoId = *ppid;
        // Taking over the draft's icon makes both cache keys equal, so a further apply does not
        // send the photo again.
        m_icon = m_edited.icon;
        refresh();
    }
    co_return ppid.has_value();
}

#include "moc_own_profile.cpp"
