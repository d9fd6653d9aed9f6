/*
 * Runs the search for new friends: a list of candidates, a page of criteria and a profile card on
 * top. Show loads the stored criteria for display but first asks for recommendations without them,
 * and the owner's own search goes through the same request with them. The results fill both the
 * visible list and a dictionary of profiles, from which a tapped row opens its card. Every way out
 * passes through Hide, which stores the criteria and tells the caller who was chosen, if anyone.
 */
#include "friends/search/friend_matching_popup.h"

#include "core/names/string_validate.h"
#include "core/state/global_params.h"
#include "friends/cursor/tutorial_cursor.h"
#include "friends/panels/text_question.h"
#include "friends/service/friend_calls.h"
#include "friends/service/friend_names.h"
#include "friends/service/tutorial_state.h"
#include "server/graphql/friend_conversions.h"

using namespace AppSync::Friend;
using namespace quor_1072_friend_SM;
using enum eStringID;

namespace {

// Shared by the choice sheet, the name editor and the profile card, which all open above the two
// pages.
constexpr int topBackKeyId = BackKeyManager::FriendMatchingPopupManager3;

} // namespace

FriendMatchingPopupManager &FriendMatchingPopupManager::in(QQuickItem *place)
{
    // Inactive ones have to be included: a popup that is hidden would otherwise be overlooked and
    // a second one made beside it.
    auto *search = SceneTree::first<FriendMatchingPopupManager>(place, SceneTree::Inactive::Included);
    return search ? *search : *world().spawn<FriendMatchingPopupManager>("FriendMatchingPopup", place);
}

void FriendMatchingPopupManager::awake()
{
    panel->backKeyId = BackKeyManager::FriendMatchingPopupManager;
    criteriaPage->backKeyId = BackKeyManager::FriendMatchingPopupManager2;
    connect(m_friendListManager, &FriendListManager::tapped, this,
            [this](const RobotFriend &robot) { run(ShowProfileCoroutine(robot.cdid)); });
}

void FriendMatchingPopupManager::Show(OnClose onClose, bool hideOnFeed, bool isTutorial)
{
    m_onClose = std::move(onClose);
    m_hideOnFeed = hideOnFeed;
    m_isTutorial = isTutorial;
    m_labelText = textOf(QUOR_STR_LBL_FOOD_W_NEW_FRIEND_RECOMMENDED);
    m_criteriaText = QString();
    m_notFoundText = QString();
    m_criteria = SearchCriteria::load();
    criteriaLabels = m_criteria.labels();
    // The slide runs on while the request is made. Its handle is passed along for those steps that
    // must wait until the panel has arrived.
    const TaskHandle sliding = panel->Show([this] { Hide({}); });
    run(isTutorial ? SetupForTutorial(sliding) : RequestFirstMatchingCoroutine(sliding));
}

void FriendMatchingPopupManager::Hide(std::optional<Profile> chosen)
{
    m_criteria.SaveCondition();
    // A choice without m_hideOnFeed leaves the list, the card and the panel as they are. Closing
    // without a choice always clears them away.
    if (!chosen || m_hideOnFeed) {
        m_friendListManager->Clear();
        m_cardBackEntry.reset();
        if (m_profilePopup->IsOpen())
            m_profilePopup->HideImmediately();
        panel->Hide();
    } else {
        reportView("FriendMatchingPopupHide");
    }
    // The callback is called through a copy, so it may call Show again, which replaces m_onClose,
    // without destroying the function that is running.
    if (const OnClose onClose = m_onClose)
        onClose(chosen);
}

Task<> FriendMatchingPopupManager::RequestFirstMatchingCoroutine(TaskHandle sliding)
{
    if (co_await search({}))
        co_return;
    // A quick failure can come while the panel is still sliding in, so closing waits for the slide
    // to end.
    co_await sliding;
    Hide({});
}

Task<> FriendMatchingPopupManager::RequestMatchingCoroutine()
{
    reportView("FriendMatchingPopupSearchSelect");
    m_criteria.SaveCondition();
    // On failure the criteria page stays open with everything as it was entered, and the old
    // results and labels remain.
    if (!co_await search(m_criteria))
        co_return;
    m_labelText = textOf(QUOR_STR_LBL_FOOD_W_NEW_FRIEND_RESULTS);
    criteriaPage->Hide();
}

// The criteria are taken by value because the coroutine outlives the caller's temporary, and
// because m_criteria can change during the request. The summary thus tells what was really asked.
Task<bool> FriendMatchingPopupManager::search(SearchCriteria criteria)
{
    const auto data = co_await RequestFriendQueryCoroutine(
        quorAPIRequest_AppSyncFriendQueryCandidateRobotFriends(app().cdid(), criteria.forRequest()),
        {.permit404 = true});
    if (!data)
        co_return false;
    const QList<RobotProfile> found = bodyOf(data->candidateRobotFriends).friends;
    showResults(found);
    m_criteriaText = criteria.summary();
    // An empty list means different things: without criteria there is nobody to recommend,
    // otherwise nobody matches. For example, a search for the name "Nobody" gives the second text.
    const eStringID none =
        criteria.isEmpty() ? QUOR_STR_GUD_FOOD_W_NEW_FRIEND_LIMIT : QUOR_STR_GUD_FOOD_W_NEW_FRIEND_FRIEND_NONE;
    m_notFoundText = found.isEmpty() ? textOf(none) : QString();
    co_return true;
}

Task<> FriendMatchingPopupManager::SetupForTutorial(TaskHandle sliding)
{
    showResults(GetTutorialProfile_MatchingList());
    // The cursor points at a row inside the panel, so it is shown only once that row has stopped
    // moving.
    co_await sliding;
    QString text = textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0105);
    quor_1072_tutorial_cursor::Instance().Show(
        {.text = text.replace("[MIVO_NAME]", GetMivoName(GetTutorialProfile_First(), true)), .target = secondRow});
}

void FriendMatchingPopupManager::showResults(const QList<RobotProfile> &robots)
{
    QList<RobotFriend> entries;
    // List and dictionary are rebuilt together from the same robots, so each row has its profile
    // at hand and a tap needs no further request.
    m_friendProfileDict.clear();
    for (const RobotProfile &robot : robots) {
        entries.append(Util::Utility::ToRobotFriend(robot));
        m_friendProfileDict.insert(robot.cdid, Util::Utility::ToRobotFriendProfile(robot));
    }
    m_friendListManager->Clear();
    m_friendListManager->Setup(entries);
}

void FriendMatchingPopupManager::OnClick_Gender()
{
    run(choose(&SearchCriteria::gender, {.title = textOf(QUOR_STR_LBL_OZLE_SCRN_SEX),
                                         .choices = SearchCriteria::genders(),
                                         .screenName = "FriendMatchingPopupGender"}));
}

void FriendMatchingPopupManager::OnClick_Birthmonth()
{
    run(choose(&SearchCriteria::birthMonth, {.title = textOf(QUOR_STR_LBL_FOOD_W_NEW_FRIEND_BIRTHDAY),
                                             .choices = SearchCriteria::birthMonths(),
                                             .screenName = "FriendMatchingPopupBirthmonth",
                                             .needsOk = true}));
}

void FriendMatchingPopupManager::OnClick_Region()
{
    run(choose(&SearchCriteria::region, {.title = textOf(QUOR_STR_LBL_W_NEW_FRIEND_REGION),
                                         .choices = SearchCriteria::regions(),
                                         .screenName = "FriendMatchingPopupRegion"}));
}

void FriendMatchingPopupManager::OnClick_Name()
{
    run(editName());
}

Task<> FriendMatchingPopupManager::choose(QString SearchCriteria::*member, ChoiceSheet::Question question)
{
    question.currentId = m_criteria.*member;
    question.backKeyId = topBackKeyId;
    question.unreported = "Cancel";
    // A sheet that is closed without an answer yields the current id, so the criterion stays as it
    // was. With "3" set, leaving the sheet after tapping "5" keeps "3".
    m_criteria.*member = (co_await chooser->Ask(question)).value_or(question.currentId);
    criteriaLabels = m_criteria.labels();
}

Task<> FriendMatchingPopupManager::editName()
{
    reportView("FriendMatchingPopupNameShow");
    // An empty name is a valid answer and removes the criterion, while cancelling gives no value
    // and changes nothing. The closing report is sent in both cases.
    if (const auto name = co_await askForText(m_nameEditPage, {.text = m_criteria.name,
                                                               .backKeyId = topBackKeyId,
                                                               .mayBeEmpty = true,
                                                               .filter = StringValidate::ValidateNameInputField_ALL})) {
        reportView("FriendMatchingPopupNameOk");
        m_criteria.name = *name;
        criteriaLabels = m_criteria.labels();
    }
    reportView("FriendMatchingPopupNameHide");
}

Task<> FriendMatchingPopupManager::ShowProfileCoroutine(QString cdid)
{
    if (m_isTutorial)
        quor_1072_tutorial_cursor::Instance().Hide();
    const Profile profile = m_friendProfileDict.value(cdid);
    const auto cancel = [this] {
        m_cardBackEntry.reset();
        m_profilePopup->Hide();
    };
    // Holds its own copy of the profile, as the button may be pressed long after this coroutine
    // and its locals are gone.
    const auto invite = [this, profile] {
        reportView("FriendMatchingPopupSelect");
        Hide(profile);
    };
    // Registered before the card is awaited, so that the back key already closes the card while it
    // is coming up.
    m_cardBackEntry.emplace(topBackKeyId, cancel);
    co_await m_profilePopup->Show(profile, FriendProfilePopupManager::Matching, cancel, invite, m_isTutorial);
    if (m_isTutorial)
        quor_1072_tutorial_cursor::Instance().Show(
            {.text = textOf(QUOR_STR_GUD_FRIEND_TUTORIAL_TUTORIAL_0106), .target = m_profilePopup->okButton});
}

#include "moc_friend_matching_popup.cpp"
