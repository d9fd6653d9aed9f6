/*
 * Runs the TV's programme: it turns two feeds into a list of banners, shows one and moves on once
 * that has been seen. RequestSetup() merely queues a copy; SetupRequestData() applies it later,
 * from update() or at a change of banner, and rebuilds the list if a feed has changed.
 * m_SelectIndex points into that list and is -1 while no banner is active. After a change to the
 * list or the index, UpdateBannerContentsLed() has to run, as it brings the selection, lamps,
 * caption and players back in line.
 */
#include "home/tv/banner_controller.h"

#include "core/analytics/action_log_controller.h"
#include "core/files/image_utility.h"
#include "core/region/web_pages.h"
#include "core/texts/text_manager.h"
#include "engine/support/log.h"
#include "engine/tasks/answer.h"
#include "home/tv/banner_contents.h"
#include "server/static/binary_download.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/guidance/confirm_open_url.h"

namespace {

// The files count categories from 1, the enum from 0: EVENT is 4 here and 5 there.
constexpr int categoryOf(BannerController::IMAGE_GRP group)
{
    return group + 1;
}

// It has no picture address of its own, so it depends on the first built-in picture.
BannerEntry fanPageBanner()
{
    BannerEntry entry;
    entry.id = "0";
    entry.category_id = categoryOf(BannerController::FANPAGE);
    entry.reference = URL::URL_FAN_PAGE();
    entry.open_with_browser = true;
    entry.text = textOf(eStringID::QUOR_STR_LBL_HOME_BANNER_01);
    return entry;
}

} // namespace

void BannerController::awake()
{
    // These copies wait: update() doesn't apply them by themselves, which gives the server's copy
    // the chance to win first.
    for (const TYPE type : {NORMAL, MOVIE})
        RequestSetup(type, m_feeds[type].storedText(), true);
}

void BannerController::RequestSetup(TYPE type, const QString &data_raw, bool is_local)
{
    m_feeds[type].queue(data_raw, is_local);
    // Set even when the server's text is empty. The feed ignores such a text, but the next frame
    // then applies the stored copy, which is how the TV gets a programme after a failed download.
    m_reqDataRawSetupImmediate = !is_local;
    m_isSetupRequest = true;
}

bool BannerController::IsNeedStartBannerContentsMode() const
{
    const QDateTime offTime = GetBunnerContentsModeOffTime();
    return m_feeds[NORMAL].hasNewsSince(offTime) || m_feeds[MOVIE].hasNewsSince(offTime);
}

void BannerController::SetupRequestData()
{
    // Both are applied before the test. Inside the condition, a new picture file would keep the
    // video file from being applied.
    const bool hasNewPictures = m_feeds[NORMAL].apply();
    const bool hasNewVideos = m_feeds[MOVIE].apply();
    if (hasNewPictures || hasNewVideos)
        SetupBannerContents();
    m_isSetupRequest = m_reqDataRawSetupImmediate = false;
}

void BannerController::SetupBannerContents()
{
    // The member is emptied first, so that the list never holds a banner that has been destroyed.
    for (const auto &[banner, isActive] : std::exchange(m_BannerContentsLedList, {})) {
        SceneObject::setActive(banner, false);
        world().destroy(banner->object());
    }
    m_SelectIndex = -1;
    m_timer = 0;

    for (const BannerFeed &feed : m_feeds) {
        QList<BannerEntry> entries = feed.entries();
        // Removed before the cut, so that these entries don't use up places. The limit holds for
        // each feed: two full feeds and the fan page make 21 banners.
        entries.removeIf([](const BannerEntry &entry) { return entry.category_id == categoryOf(FANPAGE); });
        for (const BannerEntry &entry : entries.mid(0, BANNER_MAX_NUM))
            CreateBannerContentsLed(entry);
    }
    if (UserRegion::GetCurrRegion() == UserRegion::JP)
        CreateBannerContentsLed(fanPageBanner());

    // Marks are matched by id and have to be in before the update below, which leaves out read
    // banners that are to go after a tap. Banners with the same id share the mark.
    for (const BannerStore::ReadMark &mark : BannerStore::readMarks()) {
        for (const auto &[banner, isActive] : m_BannerContentsLedList)
            banner->IsRead |= mark.IsRead && mark.Id == banner->Id;
    }
    UpdateBannerContentsLed(false);
}

void BannerController::CreateBannerContentsLed(const BannerEntry &entry)
{
    const int category = entry.category_id.value_or(categoryOf(WATSNEW));
    // Category 5 takes the picture at index 4. Zero, a negative number or one past the list gives
    // an empty name, and the entry is then accepted only with a picture address of its own. The
    // same goes for an entry without a category, although it has the WATSNEW picture to fall back
    // on.
    const QString categoryPicture = category > 0 ? m_texDefault.value(category - 1) : QString();
    if (entry.category_image.isEmpty() && (!entry.category_id || categoryPicture.isEmpty()))
        return Log::error("[Error] BannerController.CreateBannerContentsLed : invalid category_id and category_image");
    const auto period = BannerPeriod::of(entry.open_period);
    if (!period)
        return Log::error("[Error] BannerController.CreateBannerContentsLed : invalid open_period, id=" + entry.id);

    auto *banner = world().spawn<BannerContents>("TvBannerItem", m_BannerContentsRoot);
    banner->Setup(entry, *period, categoryPicture);
    m_BannerContentsLedList.append({banner});
    loadContents(banner, entry);
    Log::debug("[info] BannerController.CreateBannerContentsLed : add id=" + entry.id);
}

void BannerController::loadContents(BannerContents *banner, const BannerEntry &entry)
{
    // Where videos aren't allowed, a video entry is treated as a picture and its category_image is
    // loaded. A video that is allowed but held back gets the built-in picture without a download.
    const bool isVideo = banner->IsVideoURL && BannerStore::areVideosAllowed();
    if (isVideo ? BannerStore::isVideoHeldBack(entry.id) : entry.category_image.isEmpty())
        banner->SetCategoryImage();
    else
        run(LoadSaveSetContentsCoroutine(isVideo ? entry.category_movie : entry.category_image, banner, isVideo));
}

// The address is copied and the banner is held by a QPointer, since a rebuild of the list can
// destroy the banner while this waits.
Task<> BannerController::LoadSaveSetContentsCoroutine(QString address, QPointer<BannerContents> banner, bool is_video)
{
    const QString folder = Util::Utility::cacheFolderFor(address, IMAGE_CACHE_DIR);
    const QString file = Util::Utility::MakeImageCachePath(address, folder);
    if (!QFileInfo(file).isFile()) {
        banner->isLoading = true;
        co_await Util::Utility::LoadBinaryCoroutine(address, folder, LOAD_IMAGE_TIMEOUT);
    }
    // The file on disk decides, not the outcome of the download. A failure or a timeout thus ends
    // in the built-in picture.
    const bool isThere = QFileInfo(file).isFile();
    QImage picture;
    if (isThere && !is_video) {
        picture = co_await onWorker([file] { return Util::Utility::ReadTextureFromFile(file); });
        // Left in the cache, an unreadable file would be found again at the next visit and not be
        // downloaded anew.
        if (picture.isNull())
            QFile::remove(file);
    }
    if (!banner)
        co_return;

    banner->isLoading = false;
    if (isThere && is_video)
        banner->SetVideo(file, false);
    else if (!picture.isNull())
        banner->SetImage(picture);
    else
        banner->SetCategoryImage();
}

bool BannerController::IsBannerMovieAvailable() const
{
    // IsVideoURL tells what the entry offers. A video that had to be replaced by a picture still
    // counts.
    return std::any_of(m_BannerContentsLedList.begin(), m_BannerContentsLedList.end(),
                       [](const BannerContentsLed &place) { return place.isActive && place.contents->IsVideoURL; });
}

BannerContents *BannerController::selectedBanner() const
{
    return m_SelectIndex < 0 ? nullptr : m_BannerContentsLedList[m_SelectIndex].contents;
}

// Once round the list, `from` included.
int BannerController::findActive(int from, int direction) const
{
    const int count = int(m_BannerContentsLedList.size());
    for (int step = 0; step < count; ++step) {
        // Twice the count keeps the sum from going negative on the way back: with three banners,
        // from -1 leads to (-1 + 6) % 3 = 2, the last one. An empty list never reaches the
        // division.
        const int index = (from + step * direction + 2 * count) % count;
        if (m_BannerContentsLedList[index].isActive)
            return index;
    }
    return -1;
}

void BannerController::UpdateBannerContentsLed(bool for_ready)
{
    for (auto &[banner, isActive] : m_BannerContentsLedList) {
        isActive = banner->IsEnableContents();
        banner->EnableTelopMove(false, true);
        banner->rewindVideo();
    }
    // The current banner stays selected while it is active; otherwise the next active one takes
    // over. From -1 the search starts at the first.
    m_SelectIndex = findActive(std::max(m_SelectIndex, 0), 1);
    showSelection();

    // The caller starts the programme itself with PlayBannerContents().
    if (for_ready)
        return;
    if (!m_isActive)
        StopBannerContents();
    else if (!isPaused)
        PlayBannerContents();
}

void BannerController::showSelection()
{
    BannerContents *selected = selectedBanner();
    // The selected banner is active, so this search can't fail. With a single active banner, next
    // is the selected one itself.
    BannerContents *next = selected ? m_BannerContentsLedList[findActive(m_SelectIndex + 1, 1)].contents : nullptr;
    int lamps = 0, lit = -1;
    for (const auto &[banner, isActive] : m_BannerContentsLedList) {
        SceneObject::setShown(banner, banner == selected);
        if (banner != selected && banner != next)
            banner->setKeepsVideoOpen(false);
        if (banner == selected)
            lit = lamps;
        // Counted after the comparison, so that lit is the place among the active banners: with 0,
        // 2 and 3 active and 2 selected, the second of three lamps is lit.
        lamps += isActive;
    }
    // Only now that the others have closed theirs.
    if (selected) {
        selected->setKeepsVideoOpen(true);
        next->setKeepsVideoOpen(true);
    }
    lampCount = lamps;
    litLamp = lit;
    caption = selected ? *selected->telopText : QString();
}

void BannerController::SetBunnerContentsMode(bool enable)
{
    m_isActive = enable;
    // hasNewsSince() measures against this time, so a banner that opens later can switch the TV on
    // again.
    if (!enable)
        BannerStore::saveOffTime();
    m_timer = 0;
}

void BannerController::SetContentsReady(bool enable)
{
    SceneObject::setActive(m_BannerContentsRoot, enable);
    if (enable)
        UpdateBannerContentsLed(true);
}

void BannerController::PlayBannerContents()
{
    isPaused = false;
    if (BannerContents *banner = selectedBanner()) {
        banner->EnableTelopMove(true, true);
        banner->playVideo();
    }
}

void BannerController::PauseBannerContents()
{
    isPaused = true;
    for (const auto &[banner, isActive] : m_BannerContentsLedList) {
        banner->EnableTelopMove(false, true);
        banner->Retry(false);
    }
}

void BannerController::StopBannerContents()
{
    isPaused = false;
    for (const auto &[banner, isActive] : m_BannerContentsLedList) {
        banner->EnableTelopMove(false, true);
        banner->rewindVideo();
    }
}

void BannerController::update()
{
    if (m_reqDataRawSetupImmediate)
        SetupRequestData();
    if (SpokenPlace::isWithin(item())) // It would read out each programme.
        return;
    if (SceneObject::isActiveSelf(m_BannerContentsRoot) && selectedBanner() && hasShownEnough(*selectedBanner()))
        NextBannerContents();
}

// Call this once a frame at most, as it also advances the timer.
bool BannerController::hasShownEnough(const BannerContents &banner)
{
    if (banner.contentsType() != BannerContents::CONTENTS_TYPE::IMAGE)
        return banner.hasVideoEnded();
    m_timer += world().clock().delta();
    // Both must hold. An empty caption is out after 3.3 seconds, so the 4 seconds decide; a long
    // one is allowed to finish. While paused, the caption rests at its start and so keeps the
    // picture from changing, even though the timer runs on.
    return m_timer >= BANNER_CHANGE_SECONDS && banner.IsTelopEnd();
}

void BannerController::changeBanner(int direction)
{
    // With one active banner the search comes back to it, and the update starts it afresh.
    m_SelectIndex = findActive(m_SelectIndex + direction, direction);
    UpdateBannerContentsLed(false);
    // Copies still waiting are applied here. If one is new, the list is rebuilt and the programme
    // begins again at its first active banner.
    SetupRequestData();
    m_timer = 0;
}

void BannerController::OnTapped()
{
    BannerContents *tapped = selectedBanner();
    if (!takesGestures() || !tapped)
        return;
    Log::debug("タップされた : " + tapped->LinkURL);
    ActionLogController::Instance().LogScreenView("1004/902/" + tapped->Id);
    ConfirmOpenURL::OpenURL(tapped->LinkURL);

    // A banner that goes after a tap stays in view until the next update of the list.
    tapped->IsRead = true;
    QList<BannerStore::ReadMark> marks;
    // The stored marks are replaced as a whole, so the unread banners are written too, and ids no
    // longer in the list drop out.
    for (const auto &[banner, isActive] : m_BannerContentsLedList)
        marks.append({banner->Id, banner->IsRead});
    BannerStore::saveReadMarks(marks);
}

void BannerController::OnFlicked(QPointF screenVector)
{
    if (!takesGestures())
        return;
    // A tie counts as horizontal. A flick to the right goes back, one to the left goes on; y grows
    // upwards here, and a downward flick does nothing.
    if (std::abs(screenVector.x()) >= std::abs(screenVector.y()))
        changeBanner(screenVector.x() > 0 ? -1 : 1);
    else if (screenVector.y() > 0)
        emit closeGesture();
}

#include "moc_banner_controller.cpp"
