/*
 * Lists the robot's skins of one kind, eyes or voices, and opens the page about one of them.
 * setUp() fills EyesDetailList from the local cache first, then adds each detail as it arrives, so
 * the owner can see a list before the download ends. showList() splits that list into the skin in
 * use and the rows of the others. It has to run after a change to the list or the setting, because
 * open() and the page rely on the EquipmentEyesDetails it fills.
 */
#include "contents/skins/skin_screen.h"

#include "contents/skins/skin_page.h"
#include "core/state/global_params.h"
#include "server/queue/api_controller.h"
#include "ui/loading/loading_icon.h"
#include "ui/navigation/app_scene_manager.h"

using SkinScreen = quor_1046_content_behavior_SceneManager;
using Skin = eyesDetails::Skin;

namespace {

RowModel::Row rowOf(const Skin &skin)
{
    return {{"skinId", skin.skinId}, {"name", skin.GetName()}, {"icon", skin.iconBase64}};
}

} // namespace

Task<> SkinScreen::setUp()
{
    hasFailed = false;
    if (!co_await fillFromFiles()) {
        hasFailed = true;
        co_return;
    }
    if (!EyesDetailList.isEmpty())
        sortAndShowList();
    const bool isWhole = co_await contentCache().RequestAllDetailsCoroutine(app().cdid(), [this](const auto &detail) {
        AppendToEyesDetailList(detail);
        showList();
    });
    // Missing details count as a failure only while there is nothing to list; with some skins at
    // hand the list stands.
    hasFailed = !isWhole && EyesDetailList.isEmpty();
    if (!hasFailed)
        sortAndShowList();
}

Task<bool> SkinScreen::fillFromFiles()
{
    const LoadingGuard loading;
    quor_1022_installable_read &cache = contentCache();
    // Coming from the menu with the basic data in hand, the screen needn't ask for it again.
    const bool menuHasAsked =
        cache.IsBasicDataDownloaded() && appSceneManager::PrevSceneName() == "1022_hontai_contents";
    if (const ApiProc failed = menuHasAsked ? nullptr : co_await cache.requestBasicDataOfCurrentRobot()) {
        co_await quorAPIController::ProcGeneralErrorDialog(failed);
        co_return false;
    }
    co_await cache.SetupLocalCache();
    for (const auto category : {ContentCategory::Preinstall, ContentCategory::Public, ContentCategory::Purchased}) {
        const auto lists = cache.CreateContentsList(category, kind().targetType);
        for (const auto status : {eInstallStatus::Latest, eInstallStatus::Update, eInstallStatus::UnKnown}) {
            for (const ContentDetail &content : lists.value(status))
                AppendToEyesDetailList(content);
        }
    }
    for (const QString &cmid : cache.listedCmids()) { // Limited ones, and any other that the robot wears.
        if (const ContentDetail content = cache.GetContentsDetail(cmid);
            cache.IsTargetContent(content, kind().targetType))
            AppendToEyesDetailList(content);
    }
    co_return true;
}

void SkinScreen::AppendToEyesDetailList(const ContentDetail &content)
{
    // A skin already listed is overwritten in its place, found by skinId, so a second load() or a
    // newer detail makes no double.
    for (const Skin &skin : CreateSkinDetail(*content, kind())) {
        const auto listed = std::ranges::find(EyesDetailList, skin.skinId, &Skin::skinId);
        (listed == EyesDetailList.end() ? EyesDetailList.emplaceBack() : *listed) = skin;
    }
}

void SkinScreen::sortAndShowList()
{
    if (kind().isSorted)
        sortSkins(EyesDetailList);
    showList();
}

void SkinScreen::showList()
{
    const QString skinIdInUse = kind().skinIdInUse();
    QList<RowModel::Row> rows;
    // Only the skin is cleared, not the Type beside it, so an update on offer survives a redraw.
    // If no listed skin has the id in use, Eyes stays empty and inUse gets a row of empty values.
    EquipmentEyesDetails.Eyes = {};
    for (const Skin &skin : std::as_const(EyesDetailList)) {
        if (skin.skinId == skinIdInUse)
            EquipmentEyesDetails.Eyes = skin;
        else
            rows.append(rowOf(skin));
    }
    skins.update(rows);
    inUse = rowOf(EquipmentEyesDetails.Eyes);
    isListShown = true;
}

std::optional<eyesDetails> SkinScreen::entryOf(const QString &skinId) const
{
    const auto listed = std::ranges::find(EyesDetailList, skinId, &Skin::skinId);
    if (listed == EyesDetailList.end())
        return std::nullopt;
    return skinId == kind().skinIdInUse() ? EquipmentEyesDetails : eyesDetails{eyesDetails::LIST_SELECT, *listed};
}

void SkinScreen::open(const QString &skinId)
{
    if (const auto entry = entryOf(skinId))
        run(TransitionToEyesDetail(*entry));
}

Task<> SkinScreen::TransitionToEyesDetail(eyesDetails entry)
{
    if (!contentCache().IsDownloadedDetail(entry.Eyes.cmId)) {
        const LoadingGuard loading;
        const auto fetched = co_await contentCache().RequestDetailsCoroutine(app().cdid(), entry.Eyes.cmId);
        if (fetched.failed) {
            co_await quorAPIController::ProcGeneralErrorDialog(fetched.failed);
            co_return;
        }
        if (fetched.changed)
            AppendToEyesDetailList(fetched.detail);
        showList();
    }
    m_pageEntry.emplace(kind().backKeyId, [this] { DetailReturn(); });
    // Looked up afresh, since the fetched detail may have replaced the listed skin and showList()
    // the one in use. The entry came from the list, from which nothing here removes a skin, so the
    // lookup finds it.
    m_contentInfomation->Open(*entryOf(entry.Eyes.skinId));
    co_await slide_anime_->slide(quor_1046_slide_anime::STEP::IN);
}

Task<> SkinScreen::onClick_InfomationReturn()
{
    m_pageEntry.reset();
    co_await slide_anime_->slide(quor_1046_slide_anime::STEP::OUT);
}

#include "moc_skin_screen.cpp"
