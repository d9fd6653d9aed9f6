/*
 * Leads the owner through entering a photo into the open challenge: first the terms, if they
 * haven't been accepted yet, then the question whether to send, then the request that adds the
 * challenge's tags. A no at either question ends it without a message, and a failed request leads
 * back to the second question. The end of the challenge is checked again around that question,
 * since it may come while the owner is thinking.
 */
#include "photos/detail/challenge_entry.h"

#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "playroom/challenges/challenge_event_master.h"
#include "server/queue/api_controller.h"
#include "ui/guidance/confirm_open_url.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/screens.h"

using enum eStringID;
using ChallengeEvent::ChallengeEventMaster;

void ChallengeEntry::OnClickICSendButton()
{
    if (!m_entering.isRunning())
        m_entering = run(enter());
}

void ChallengeEntry::OnClickLink(const QString &address)
{
    openWebPage(address);
}

Task<> ChallengeEntry::enter()
{
    const auto event = ChallengeEventMaster::Instance().GetTopOpenCIEventInfo();
    if (!event)
        co_return co_await tellOfEnd();
    eventDetailLink = event->GetEventSite().value_or(ChallengeEvent::EventSite()).uri;
    if (!ChallengeEventMaster::IsTosAgree(event->eventId) && !co_await agreesToTerms(*event))
        co_return;

    // After a failure the question comes back, so that Yes tries again.
    while (event->IsOpen()) {
        if (!co_await sendCheckPopup->Ask(Screens::PhotoViewer))
            co_return;
        // The question may have stood open past the end, and then nothing must be sent.
        if (!event->IsOpen())
            break;
        if (co_await ICSendPhotoCoroutine(*event))
            co_return;
        co_await quor_1012_photo_detail_Manager::ShowErrorPopupCoroutine(QUOR_STR_ERR_GENERAL_CONNECT_ERR);
    }
    co_await tellOfEnd();
}

// Its button goes too.
Task<> ChallengeEntry::tellOfEnd()
{
    co_await quor_1012_photo_detail_Manager::ShowErrorPopupCoroutine(QUOR_STR_ERR_PHOTO_VIEW_CI_ENDED);
    photoDetailManager->showPhotos();
}

Task<bool> ChallengeEntry::agreesToTerms(Event event)
{
    const auto terms = event.GetTosSite().value_or(ChallengeEvent::EventTosSite());
    agreementLink = terms.uri;
    // The page without header and footer goes into the popup if there is one; the link keeps the
    // full page.
    const QString page = terms.uriWithoutHeaderFooter.isEmpty() ? terms.uri : terms.uriWithoutHeaderFooter;
    const bool takesPart = co_await agreementPopup->Ask(Screens::PhotoViewer);
    if (!takesPart || page.isEmpty()) // Without a page there is nothing to agree to.
        co_return takesPart;

    // Cleared for each showing, so that a popup closed without an answer counts as a no.
    m_isAgreed = false;
    // Lives until the coroutine returns, so the back key answers no for as long as the terms are
    // shown.
    const BackEntry back(Screens::PhotoViewer, [this] { answerTerms(false); });
    termsPopup->Show(page, textOf(QUOR_STR_LBL_PHOTO_VIEW_CI_TERMS_CI), false);
    co_await until([this] { return !termsPopup->IsOpne(); });
    if (m_isAgreed)
        ChallengeEventMaster::SetTosAgree(event.eventId, true);
    co_return m_isAgreed;
}

void ChallengeEntry::answerTerms(bool isAgreed)
{
    m_isAgreed = isAgreed;
    termsPopup->Hide();
}

Task<bool> ChallengeEntry::ICSendPhotoCoroutine(Event event)
{
    const Photo photo = photoDetailManager->SelectedPhotoData();
    // The request carries the photo's whole list of tags, so its own are sent along. A photo
    // tagged "walk" that enters a challenge with the tag "walk" still has it once.
    QStringList tags = photo->tags + event.photoTags;
    tags.removeDuplicates();
    const ApiProc proc = co_await sendWithLoadingIcon(quorAPIRequest_PatchPhotosCpid(app().cdid(), photo->cpid, tags));
    const auto tagged = proc->read<get_photos_Data_photo_item>();
    // An answer that can't be read as a photo counts as a failure, and enter then asks again.
    if (!tagged)
        co_return false;
    photo->tags = tagged->tags;
    photoDetailManager->noteChange();
    co_await photoDetailManager->message->ShowMessagePopupCoroutine(textOf(QUOR_STR_GUD_PHOTO_VIEW_CI_POSTED_CI));
    co_return true;
}

#include "moc_challenge_entry.cpp"
