/*
 * Runs the album screen in two ways: as a list to browse, or straight into one photo when the play
 * room's photo stand has left its id. Both read the photo list from the server, while the
 * challenges that only mark photos are read alongside. Opening a photo stops the thumbnail loads,
 * waits for the detail view to close and then either reads the list again or resumes. The photo
 * stand's way always ends with a return to the play room.
 */
#include "photos/album/album_screen.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/flash_manager.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "playroom/challenges/challenge_event_master.h"
#include "playroom/scene/play_start_mode.h"
#include "server/packages/asset_bundle_loader.h"
#include "ui/errors/tell_error.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/transition_manager.h"
#include "ui/sound/sound_manager.h"

using Album = quor_1011_1012_hontai_photo_list_viewer_SM;
using ChallengeEvent::ChallengeEventMaster;
using Flash = FlashManager::Key;

void Album::start()
{
    hontaiName = app().GetCurrentRobotInfo().name;
    isJapan = UserRegion::GetCurrRegion() == UserRegion::JP;
    selection->reload = [this] { return ReSetupCoroutine(); };
    // A null id means that nobody came from the photo stand; this alone decides the mode.
    const auto photoOnStand = FlashManager::Instance().Get<QString>(Flash::PhotoListCpid);
    isPhotoFrameMode = !photoOnStand.isNull();
    run(isPhotoFrameMode ? SetupPhotoFrameCoroutine(photoOnStand) : ReSetupCoroutine());
}

void Album::removed()
{
    quorAssetBundles::AssetBundleLoader::Instance().CancelAllLoading(true);
}

Task<PhotoAPIUtility::Album> Album::RequestApiGetPhotoList()
{
    const LoadingGuard loading;
    // An earlier read may still be going after a retry. It is stopped so that only the newest one
    // marks the photos.
    m_challenges.stop();
    m_challenges = run(readChallenges());
    co_return co_await PhotoAPIUtility::RequestApiGetPhotoList(app().cdid());
}

// The album needn't wait for what only marks its photos.
Task<> Album::readChallenges()
{
    ChallengeEventMaster &challenges = ChallengeEventMaster::Instance();
    co_await challenges.UpdateEventMaster();
    // The owner's own entries are needed only while an event is open. The marks are set either
    // way, so those of an event that has ended go.
    if (challenges.IsExistOpenEvent())
        co_await challenges.UpdateEventUserInfo();
    m_ContentManager->markEntries(challenges.GetTopOpenCIEventCITag());
    m_PhotoDetailManager->showPhotos();
}

Task<> Album::ReSetupCoroutine()
{
    m_ContentManager->Clear();
    // -1 stands for a count not known yet, which keeps an album being read apart from an empty one
    // with 0.
    photoCount = -1;
    hasFailed = false;
    const auto [photos, isAnswered] = co_await RequestApiGetPhotoList();
    // Photos that came without an answer from the server are still shown. It is a failure only if
    // there is nothing to show, and an answered empty list is simply an empty album.
    if (photos.isEmpty() && !isAnswered) {
        hasFailed = true;
        co_return;
    }
    m_ContentManager->Setup(MakePhotoContentDataList(photos));
    months = m_ContentManager->monthTexts();
    photoCount = int(photos.size());
}

Task<> Album::SetupPhotoFrameCoroutine(QString cpid)
{
    const auto [photos, isAnswered] = co_await RequestApiGetPhotoList();
    const auto onStand = std::ranges::find(photos, cpid, &quor_hontai_photo_data::cpid);
    // Stricter than the list: without the server's answer, a missing photo couldn't be told from a
    // deleted one, and the two have different texts.
    if (isAnswered && onStand != photos.end()) {
        const bool isDirty = co_await ShowPhotoDetailCoroutine(photos, int(onStand - photos.begin()));
        // The play room may use its cached photo only if nothing was changed in the detail view.
        FlashManager::Instance().Set(Flash::PlayPhotoStandUseCache, !isDirty);
    } else {
        co_await tellError(isAnswered ? eStringID::QUOR_STR_ERR_GENERAL_DELETED
                                      : eStringID::QUOR_STR_ERR_PHOTO_VIEW_ERR_PHOTOSTAND);
    }
    FlashManager::Instance().Set(Flash::PlayStartMode, quor_06_play::PlayStartMode::PhotoStand);
    Util::Utility::GoToScene(Screens::PlayRoom);
}

void Album::OnClick_Retry()
{
    run(ReSetupCoroutine());
}

void Album::OnClickPhoto(int index)
{
    // An idle cell has the index -1. A second tap while a photo is being opened is dropped, so two
    // detail views can't run at once.
    if (index < 0 || m_opening.isRunning())
        return;
    if (selection->multiSelectMode)
        selection->ClickPhoto(m_ContentManager->photos()[index]);
    else
        m_opening = run(openPhoto(index));
}

Task<> Album::openPhoto(int index)
{
    constexpr auto framesExplainedKey = "PhotoFrameFirstTime";
    ActionLogController &usage = ActionLogController::Instance();
    Util::Utility::Play_SE(SE::Yes);
    const bool hasFrame = !m_ContentManager->photos()[index]->FrameID.isEmpty();
    if (hasFrame && !PlayerPref_Manager::GetBool(framesExplainedKey)) {
        usage.SendAction_PhotoTransition({"PhotoFirstTimePPNewFeaturesPopup"});
        co_await photoFrameFirstTimeGuidancePopup->Ask(Screens::PhotoList);
        // Stored only after the popup has closed, so an owner who leaves during it gets the
        // explanation again.
        PlayerPref_Manager::SetBool(framesExplainedKey, true);
        PlayerPref_Manager::Save();
    }
    usage.SendAction_PhotoTransition({hasFrame ? "PhotoViewPhotoWithFrame" : "PhotoViewPhotoWithoutFrame"});

    {
        // The icon is shown only if there are loads to wait for. The block ends its life before
        // the detail view opens.
        std::optional<LoadingGuard> loading;
        if (m_ContentManager->isLoadingThumbnails())
            loading.emplace();
        co_await m_ContentManager->StopAllThumbnailCoroutine();
    }
    // True means that something was changed. Reading the list again also lifts the pause, since
    // Setup clears it; otherwise it has to be lifted by hand.
    if (co_await ShowPhotoDetailCoroutine(m_ContentManager->photos(), index))
        co_await ReSetupCoroutine();
    else
        m_ContentManager->resumeThumbnails();
    // The owner may have moved on to another photo in the detail view, so the focus goes to the
    // last one shown and not to the one tapped.
    m_ContentManager->moveFocusTo(m_PhotoDetailManager->photoIndex());
}

Task<bool> Album::ShowPhotoDetailCoroutine(Photos photos, int index)
{
    // The entry lives as long as this coroutine, so the back key belongs to the detail view until
    // that closes.
    const BackEntry back(SCREEN_ID_DETAIL, [this] { m_PhotoDetailManager->OnClickBackButton(); });
    const auto thumbnails = [this](const QString &cpid) { return m_ContentManager->GetLoadTex(cpid); };
    co_return co_await m_PhotoDetailManager->ShowCoroutine(isPhotoFrameMode, index, photos, thumbnails);
}

void Album::OnClick_DatePickerOpen()
{
    m_DatePicker->Show();
    // While the picker is open, the back key closes it instead of leaving the album.
    m_pickerBackEntry.emplace(Screens::PhotoList, [this] { OnClick_DatePickerClose(); });
}

void Album::OnClick_DatePickerClose()
{
    m_DatePicker->Hide();
    m_pickerBackEntry.reset();
}

void Album::OnClick_DatePickerItem(int month)
{
    m_ContentManager->SetVerticalNormalizedPosition(month);
    OnClick_DatePickerClose();
}

#include "moc_album_screen.cpp"
