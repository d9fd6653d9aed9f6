/*
 * Shows a friend's profile over the lists, and hides that friend or brings it back. A tap in
 * either list and a direct request by cdid both end in ShowFriendProfileCoroutine, which keeps the
 * shown profile in m_profile. The hide and unhide paths work on m_profile and share
 * RequestShowOrHideCoroutine, which tells the cloud first and then fetches both lists again. They
 * close the page after both steps have succeeded.
 */
#include "friends/screen/friend_profile_page.h"

#include "core/state/global_params.h"
#include "friends/panels/open_question.h"
#include "friends/service/friend_names.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/message_popup.h"

using namespace quor_1072_friend_SM;
using AppSync::Friend::RobotFriend;

void FriendProfilePage::awake()
{
    for (FriendListBrowser *browser : {lists->normal.data(), lists->hidden.data()}) {
        connect(browser->list, &FriendListManager::tapped, this, [this, browser](const RobotFriend &robot) {
            run(ShowFriendProfileCoroutine(robot, browser == lists->hidden));
        });
    }
}

Task<> FriendProfilePage::ShowProfileCoroutine(QString cdid, std::function<void()> onClosed)
{
    // The search covers the normal list alone. A friend that isn't loaded there is opened by its
    // cdid, and isNew of the fetched profile still decides whether it must be marked as read.
    return ShowFriendProfileCoroutine(lists->normal->list->find(cdid).value_or(RobotFriend{.cdid = cdid}), false,
                                      std::move(onClosed));
}

Task<> FriendProfilePage::ShowFriendProfileCoroutine(RobotFriend robot, bool fromHiddenList,
                                                     std::function<void()> onClosed)
{
    reportView("FriendSceneListProfileShow");
    ProfileCache &cache = lists->normal->m_friendProfileDict;
    const auto profile = co_await RequestFriendProfileWithCacheCoroutine(&cache, robot.cdid);
    if (!profile)
        co_return;
    // Marked as read on the cloud first, then in the cache and both lists. If the cloud refuses,
    // the page isn't opened and the marks stay.
    if (profile->isNew || robot.isNewFeeding) {
        if (!co_await RequestFriendMutationCoroutine(
                quorAPIRequest_AppSyncFriendMutationReadRobotFriendProfile(app().cdid(), robot.cdid)))
            co_return;
        cache[robot.cdid].isNew = false;
        lists->normal->list->ReadNew(robot.cdid);
        lists->hidden->list->ReadNew(robot.cdid);
    }
    // Read from the cache again, since `profile` was taken before isNew was cleared.
    m_profile = cache.value(robot.cdid);
    isFromHiddenList = fromHiddenList;
    isHidden = m_profile.isHidden;
    m_friendProfileContent->Setup(m_profile);
    // onClosed runs before the page starts to hide, so the history popup that it may show again
    // comes first.
    panel->Show([this, onClosed] {
        if (onClosed)
            onClosed();
        HideFriendProfile();
    });
}

TaskHandle FriendProfilePage::HideFriendProfile()
{
    reportView("FriendSceneListProfileHide");
    return panel->Hide();
}

Task<> FriendProfilePage::offerToHide()
{
    reportView("FriendSceneListProfileOtherShow");
    OpenQuestion menu(otherMenu, BackKeyId_Popup2);
    if (!co_await menu.answer()) {
        reportView("FriendSceneListProfileOtherCancel");
        reportView("FriendSceneListProfileOtherHide");
        menu.close();
        co_return;
    }
    reportView("FriendSceneListProfileOtherSelectHide");
    menu.closeAtOnce();

    OpenQuestion confirmation(m_friendHideConfirmPopup, BackKeyId_Popup2, "1072/FriendHideConfirmPopup/");
    // A failed request leaves the confirmation open and asks again; a no ends the loop.
    while (co_await confirmation.answer()) {
        if (co_await RequestShowOrHideCoroutine(false)) {
            confirmation.closeAtOnce();
            QString message = textOf(eStringID::QUOR_STR_GUD_FRIEND_FINISH_HIDDEN);
            co_return co_await closeWith(message.replace("[FRIEND_NAME]", GetMivoName(m_profile, true)));
        }
    }
    confirmation.close();
}

Task<> FriendProfilePage::unhide()
{
    reportView("FriendSceneListProfileUnhide");
    if (co_await RequestShowOrHideCoroutine(true))
        co_await closeWith(textOf(eStringID::QUOR_STR_GUD_FRIEND_CONF_FINISH_DISPLAY));
}

Task<bool> FriendProfilePage::RequestShowOrHideCoroutine(bool isShow)
{
    const LoadingGuard loading;
    // The lists are about to be replaced. Where that fails, their photos go on coming.
    FriendListManager *const both[] = {lists->normal->list.data(), lists->hidden->list.data()};
    std::ranges::for_each(both, &FriendListManager::StopLoadingIconCoroutine);
    // The lists aren't fetched when the wish fails. When the fetch fails, the friend is already
    // hidden or shown on the cloud, and another yes sends the same wish again.
    const bool isDone = co_await sendShowOrHide(isShow) && co_await lists->RequestTwoFriendListCoroutine();
    std::ranges::for_each(both, &FriendListManager::startLoadingIcons);
    co_return isDone;
}

Task<bool> FriendProfilePage::sendShowOrHide(bool isShow)
{
    const quorAPIRequest_AppSyncFriendMutationHideOrShowRobotFriend wish(app().cdid(), m_profile.cdid, isShow);
    if (!co_await RequestFriendMutationCoroutine(wish))
        co_return false;
    // Changes an entry that is there, since [] would add an empty one for a missing key.
    if (ProfileCache &cache = lists->normal->m_friendProfileDict; cache.contains(m_profile.cdid))
        cache[m_profile.cdid].isHidden = !isShow;
    co_return true;
}

Task<> FriendProfilePage::closeWith(QString message)
{
    // Waits for the page to hide, so the message comes after it and not over it.
    co_await HideFriendProfile();
    m_MessagePopupText = message;
    co_await Util::Utility::ShowMessagePopupCoroutine(m_MessagePopup);
}

#include "moc_friend_profile_page.cpp"
