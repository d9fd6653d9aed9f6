/*
 * Takes the selected trick through going public, going private and having its link posted. After a
 * successful request the page is reopened under its new category, and only then does the
 * confirmation close and a message follow. A failed request is told and ends the step with the
 * confirmation still there, so the owner can answer it again. The requests use manage's
 * m_SelectedBehavior, so a trick's page must have been opened before.
 */
#include "contents/tricks/trick_sharing.h"

#include "contents/tricks/trick_page.h"
#include "core/files/text_encoding.h"
#include "core/state/global_params.h"
#include "server/queue/api_controller.h"
#include "server/rest/content_requests.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/message_popup.h"

using enum eStringID;

Task<> TrickSharing::askToShare()
{
    if (co_await manage->CheckSharedLearnFirmwareVersionCoroutine())
        m_ShareConfirmPopup->ShowPopup();
}

Task<> TrickSharing::startSharing()
{
    const ApiProc proc = co_await share();
    const auto answer = proc->read<ContentShare>();
    if (!answer) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return;
    }
    co_await reopenAs(ContentCategory::SharedOwnedLearned);
    m_ShareConfirmPopup->hidePopup(true);
    co_await ShowMessagePopupCoroutine(QUOR_STR_GUD_ACT_SHARE_SHARE_START_DONE);
    co_await ShowSharePostCoroutine(true, answer->sharedLink);
}

Task<> TrickSharing::stopSharing()
{
    const ApiProc proc = co_await sendWithLoadingIcon(
        quorAPIRequest_DeleteContentPublicShare(app().cdid(), manage->m_SelectedBehavior->cmid));
    if (!proc->IsSuccess()) {
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
        co_return;
    }
    co_await reopenAs(ContentCategory::PrivateOwnedLearned);
    m_ShareStopConfirmPopup->hidePopup(true);
    co_await ShowMessagePopupCoroutine(QUOR_STR_GUD_ACT_SHARE_SHARE_STOP);
}

// Makes the trick public, and gives the link of one that is.
Task<ApiProc> TrickSharing::share()
{
    return sendWithLoadingIcon(quorAPIRequest_PostContentPublicShare(app().cdid(), manage->m_SelectedBehavior->cmid));
}

// Nothing when the owner has been told of a failure.
Task<std::optional<QString>> TrickSharing::requestLink()
{
    const ApiProc proc = co_await share();
    if (const auto answer = proc->read<ContentShare>())
        co_return answer->sharedLink;
    co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return std::nullopt;
}

Task<> TrickSharing::reopenAs(ContentCategory category)
{
    const LoadingGuard loading;
    // ReCreateList makes new records, and the selected one is no longer among them. Its category
    // has to be set here, or the reopened page would show the old ownership.
    manage->m_SelectedBehavior->BehaviorType = category;
    co_await manage->ReCreateList();
    // Skips the request for likes that a shared category would otherwise cause, and puts the page
    // there without a slide.
    co_await manage->TransitionToBehaviorDetail(manage->m_SelectedBehavior, {.getFeedback = false});
}

Task<> TrickSharing::ShowSharePostCoroutine(bool fromStartSharing, QString sharedLink)
{
    // The post button passes an empty link, which is then requested; the link that startSharing
    // already has needs no second request.
    const std::optional<QString> link = sharedLink.isEmpty() ? co_await requestLink() : sharedLink;
    if (!link)
        co_return;
    const quor_1044_content_Infomation &page = *manage->m_contentInfomation;
    statusText = textOf(fromStartSharing ? QUOR_STR_GUD_ACT_SHARE_SHARE_OPEN : QUOR_STR_WEB_208);
    // Gives four lines: name, link, description and tag. Both the share and the copy button use
    // this text.
    postText = QStringList{*page.name, *link, *page.description, "#mivotricks"}.join('\n');
    m_SharePostPopup->ShowPopup();
}

void TrickSharing::onClick_sharePostYes()
{
    m_SharePostPopup->hidePopup();
    phone().share(postText, {});
    if (phone().clipboardText() == postText) // A desktop has nothing else to share with.
        run(ShowMessagePopupCoroutine(QUOR_STR_GUD_ACT_SHARE_COPY));
}

void TrickSharing::onClick_sharePostCopy()
{
    Util::Utility::CopyToClipboard(postText);
    run(ShowMessagePopupCoroutine(QUOR_STR_GUD_ACT_SHARE_COPY));
}

Task<> TrickSharing::ShowMessagePopupCoroutine(eStringID message)
{
    // Set before the popup is shown, since this one text serves for each message.
    messageText = textOf(message);
    co_await Util::Utility::ShowMessagePopupCoroutine(m_MessagePopup);
}

#include "moc_trick_sharing.cpp"
