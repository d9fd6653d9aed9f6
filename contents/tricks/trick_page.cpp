/*
 * Fills the view state of a trick's page from one record and sends the owner's like. Open stores
 * the record first, because the credits, the words and later likes are read from it. After an edit
 * showWords is enough, as it copies only the name and the description again.
 */
#include "contents/tricks/trick_page.h"

#include "core/state/global_params.h"
#include "server/queue/api_controller.h"
#include "server/rest/content_requests.h"
#include "ui/loading/loading_icon.h"

using TrickPage = quor_1044_content_Infomation;
using enum get_robots_installableContents_Data_response::eFilter;
using enum eStringID;

namespace {

TrickPage::Offer offerFor(const behaviorDetails &trick)
{
    if (trick.BehaviorType == Achievement || trick.BehaviorType == Unknown)
        return TrickPage::Nothing;
    // A preinstalled trick is never offered to be taught or forgotten, only tried while it is
    // installed.
    if (trick.BehaviorType == Preinstall)
        return trick.isInstalled() ? TrickPage::TryOnly : TrickPage::Nothing;
    return trick.isInstalled() ? TrickPage::ForgetOrTry : TrickPage::Teach;
}

TrickPage::Ownership ownershipOf(ContentCategory category)
{
    switch (category) {
    case PrivateOwnedLearned: return TrickPage::PrivateOwned;
    case SharedOwnedLearned: return TrickPage::SharedOwned;
    case SharedReceivedLearned: return TrickPage::SharedReceived;
    default: return TrickPage::NotLearned;
    }
}

} // namespace

void TrickPage::Open(Trick details, int likes, int downloads, bool liked)
{
    m_Details = std::move(details);
    offer = offerFor(*m_Details);
    ownership = ownershipOf(m_Details->BehaviorType);
    icon = m_Details->iconBase64;
    picture = quor_1044_content_behavior_SceneManager::pictureOf(m_Details->BehaviorType);
    credits = CreateAnotherText();
    likeCount = likes;
    downloadCount = downloads;
    isLiked = liked;
    showWords();
}

void TrickPage::showWords()
{
    name = m_Details->name();
    description = quor00_TextManager::GetRirodeNoBreakSpaceText(m_Details->description());
}

QString TrickPage::CreateAnotherText() const
{
    QStringList lines{textOf(QUOR_STR_GUD_EYE_DETAIL_CREATER) + m_Details->author};
    if (!quor_1022_installable_read::IsLearnedType(m_Details->BehaviorType)) {
        lines << textOf(QUOR_STR_GUD_ACT_DETAIL_FINISH) + m_Details->version
              << textOf(QUOR_STR_GUD_ACT_DETAIL_COPYRIGHT) + m_Details->copyright;
    }
    return lines.join("\n\n");
}

Task<> TrickPage::setLiked(bool liked)
{
    const QString cuid = app().cuid(), like = quorAPIRequest_UserContentFeedback::ActionLike;
    // Both requests end in the same shape, so one branch below tells the failure of either.
    Deletion change{};
    if (liked) {
        change.proc = co_await sendWithLoadingIcon(quorAPIRequest_PostUserContentFeedback(cuid, m_Details->cmid, like));
        change.isDone = change.proc->IsSuccess();
    } else {
        change = co_await deleteWithLoadingIcon(quorAPIRequest_DeleteUserContentFeedback(cuid, m_Details->cmid, like));
    }
    // A failure returns before the count and the flag are touched, so the page keeps showing the
    // state it had.
    if (!change.isDone) {
        co_await quorAPIController::ProcGeneralErrorDialog(change.proc);
        co_return;
    }
    // Adding in 64 bits lets INT_MAX + 1 be clamped instead of overflowing, and a count of 0 stays
    // 0 when a like is withdrawn.
    likeCount = int(std::clamp<qint64>(qint64(*likeCount) + (liked ? 1 : -1), 0, INT_MAX));
    isLiked = liked;
}

#include "moc_trick_page.cpp"
