/*
 * Runs the book screen from the link to the last page. openBook goes through its steps in order:
 * choose the robot, take the book's id, get the camera permission, load the book, start reading; a
 * failure on the way leads off the screen. From then on followBrain polls what the robot reports,
 * and takeBrain passes each new step of this book to the book operator. The screen never turns
 * pages itself: the robot sets the pace.
 */
#include "contents/book/book_screen.h"

#include "core/analytics/action_log_controller.h"
#include "core/camera/album_shot.h"
#include "core/permissions/permission_utility.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "core/util/camera_utility.h"
#include "engine/support/build.h"
#include "engine/support/log.h"
#include "owner/links/deep_link_manager.h"
#include "server/device/device_messages.h"
#include "server/packages/asset_bundle_loader.h"
#include "server/queue/api_controller.h"
#include "server/rest/brain_memory.h"
#include "server/rest/robot_requests.h"
#include "ui/navigation/transition_manager.h"
#include "ui/popups/dialog_managers.h"

using enum eStringID;
using quorAssetBundles::AssetBundleLoader;
using quorAssetBundles::Package;
using Screen = quor_1076_book_SM;

namespace {

constexpr auto BOOKS_DATA_ASSET_BUNDLE_NAME = "books/data";
constexpr auto BOOKS_DATA_ASSET_NAME = "BookList";
constexpr auto MasterDataPath = "/master";
constexpr auto MasterDataName = "master";

// Asked for at each use; it names the chosen robot only after chooseReader has returned true.
QString reader()
{
    return app().cdid();
}

// Empty if the answer can't be read, which callers treat as no news.
Task<std::optional<get_robots_brain_Data_response>> readBrain()
{
    co_return (co_await send(quorAPIRequest_GetRobotsBrain(reader())))->read<get_robots_brain_Data_response>();
}

} // namespace

void Screen::removed()
{
    // Uses the loader only if there is one, so that leaving the screen doesn't depend on it.
    if (AssetBundleLoader *loader = AssetBundleLoader::existing())
        loader->CancelAllLoading(true);
    // The resolution is backed up only in startReading, so there is nothing to restore if the
    // screen is left earlier.
    if (isViewOpen)
        Util::CameraUtility::RestoreCameraInitResolutionMode();
}

void Screen::OnClickHome()
{
    Util::Utility::GoToScene(Screens::Home);
}

void Screen::TakeScreenshot()
{
    // One picture at a time: further taps are ignored until the present one is saved and any
    // message about it is done.
    if (m_screenshot.isRunning())
        return;
    ActionLogController::Instance().LogScreenView("BookScreenShot");
    m_screenshot = run(savePicture());
}

Task<> Screen::savePicture()
{
    const auto flash = [this] { emit flashed(); };
    if (co_await AlbumShot::take({photoLayers.begin(), photoLayers.end()}, flash) != AlbumShot::Outcome::Saved)
        co_await SimplePopupSquareManager::Instance().Tell({.desc = textOf(QUOR_STR_ERR_PHOTO_SAVE_LOW_FREESPACE)});
}

void Screen::showHelp()
{
    const Dialog help{textOf(QUOR_STR_LBL_PICTURE_BOOK_HELP), textOf(QUOR_STR_GUD_PICTURE_BOOK_HELP)};
    run(SimplePopupSquareManager::Instance().Tell(help));
}

Task<> Screen::openBook()
{
    // No way home is needed here, as the chooser has already seen to leaving the screen.
    if (!co_await chooser->chooseReader())
        co_return;
    // A link that stayed pending would shut later ones out, and lead here again in place of home.
    const QString bookId = std::exchange(DeepLinkManager::Instance().BookId, {});
    if (bookId.isEmpty())
        co_return OnClickHome();
    // Asked before loading, so that a refusal doesn't cost a download.
    if (!co_await Util::PermissionUtility::CheckCameraPermission()) {
        co_await SimplePopupSquareManager::Instance().Tell(
            {.desc = textOf(QUOR_STR_ERR_FOOD_TOP_AND_PERMISSION_CAMERA)});
        co_return OnClickHome();
    }
    if (!co_await load(bookId)) {
        co_await SimplePopupNormalManager::Instance().Tell({.descCenter = textOf(QUOR_STR_ERR_OZLEPLAY_CONNECT_ERR)});
        co_return OnClickHome();
    }
    co_await SimplePopupSquareManager::Instance().Tell({.desc = textOf(QUOR_STR_GUD_FOOD_TOP_ARMODE)});
    co_await startReading();
}

Task<bool> Screen::load(QString bookId)
{
    constexpr auto books = ServerDirectory::books;
    // Lives in the coroutine until it ends, so it covers all the awaits and each early return.
    const LoadingGuard loading;
    AssetBundleLoader &loader = AssetBundleLoader::Instance();
    const Package data = co_await loader.LoadDataPackage(books, BOOKS_DATA_ASSET_BUNDLE_NAME, m_scopes);
    // A list that can't be loaded becomes an empty one and ends in the same failure as an unknown
    // book.
    const auto list = (data ? data->LoadAsset<BookList>(BOOKS_DATA_ASSET_NAME) : std::nullopt).value_or(BookList());
    const auto book = std::ranges::find(list.datas, bookId, &Book::bookId);
    // startReading takes the first behaviour without a check, so a book without any must be turned
    // away here.
    if (book == list.datas.end() || book->robotBehaviours.isEmpty()) {
        Log::error("The list has no such book, or none to read it");
        co_return false;
    }
    // Copied, since the list it was found in goes when this function ends.
    m_book = *book;

    // For a package named "books/moon" this loads "books/moon/master".
    const Package described =
        co_await loader.ShareOrLoadAsset(books, m_book.bookAssetBundleName + MasterDataPath, m_scopes);
    const auto master = described ? described->LoadAsset<BookMaster>(MasterDataName) : std::nullopt;
    // The cover is required: its names are read below without another check.
    if (!master || !master->cover) {
        Log::error("The book's master can't be read");
        co_return false;
    }
    bookOperator->SetBookMaster(*master, m_scopes);

    const Package pictures = co_await loader.ShareOrLoadAsset(books, master->cover->assetBundleName, m_scopes);
    const auto cover = pictures ? pictures->LoadAsset<QImage>(master->cover->assetName) : std::nullopt;
    if (cover)
        bookOperator->setCover(*cover);
    else
        Log::error("The book's cover can't be read");
    co_return cover.has_value();
}

Task<> Screen::startReading()
{
    m_beginning.emplace();
    // What the robot has reported so far is never shown.
    if (const auto brain = co_await readBrain())
        m_updatedAtBrainPrev = brain->updatedAt;

    // Set before the resolution is changed, because removed() goes by it when deciding whether to
    // restore.
    isViewOpen = true;
    Util::CameraUtility::BackupAndSetupCameraInitResolutionMode(Util::CameraUtility::ResolutionMode::FullHD);
    run(showCameraPicture());
    // Not awaited: polling has to be under way before the order goes out, as the robot may begin
    // to read before the order is answered.
    run(followBrain());

    const auto &[appId, behaviourId] = m_book.robotBehaviours.first();
    const ApiProc proc =
        co_await send(quorAPIRequest_DevicesMessageApplicationPackageNominated(reader(), appId, behaviourId));
    // The wait ends with the answer, or earlier in takeBrain if the first step arrives before it.
    m_beginning.reset();
    const bool isReading = !m_optionPrev.isEmpty(); // Then only the answer got lost.
    if (!proc->IsSuccess() && !isReading)
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
}

// The book can be followed before the plain backdrop, too.
Task<> Screen::showCameraPicture()
{
    if (!co_await devCam->open())
        co_await SimplePopupSquareManager::Instance().Tell({.desc = textOf(QUOR_STR_ERR_GENERAL_CAMERA)});
}

Task<> Screen::followBrain()
{
    for (;;) {
        // Taken before the request, so the interval runs from start to start. An answer slower
        // than the interval is followed by the next request at once, and two are never under way
        // together.
        const double nextAt = world().clock().real() + BRAIN_POLLING_INTERVAL;
        if (const auto brain = co_await readBrain(); brain && brain->updatedAt > m_updatedAtBrainPrev) {
            // Noted before the content is looked at, so a report that can't be read isn't tried
            // again and again; the next newer one is.
            m_updatedAtBrainPrev = brain->updatedAt;
            takeBrain(brain->brain.memory);
        }
        co_await until([=] { return world().clock().real() >= nextAt; });
    }
}

void Screen::takeBrain(const QString &memoryText)
{
    // The memory is itself JSON, carried as text inside the answer.
    const auto memory = Json::read<blain_memory>(memoryText);
    if (!memory)
        return Log::error("The robot's brain can't be read");
    const auto &[appId, behaviourId, execution] = memory->behavior;
    // The robot may report other things, or the same step again with a newer time. Repeating a
    // step would destroy its pictures without an id and load them anew. Any of the book's
    // behaviours counts, not only the first, which the app starts.
    if (!m_book.robotBehaviours.contains(BookRobotBehaviour{appId, behaviourId})
        || execution.action != execution.ACT_READING || execution.option == m_optionPrev)
        return;

    ActionLogController::Instance().SendAction_BookBehaviour(reader(), behaviourId, execution.option);
    bookOperator->Operate(execution.option);
    // Also tells startReading that the robot is reading. An empty option never gets this far at
    // the start, as it equals the initial value.
    m_optionPrev = execution.option;
    m_beginning.reset(); // However long the order's answer takes.
    if (isDeveloperBuild)
        debugText = execution.option;
}

#include "moc_book_screen.cpp"
