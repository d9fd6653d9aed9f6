/*
 * Shows one banner as a picture or a video and runs its caption across from right to left. Setup()
 * takes over the entry's data; SetImage(), SetCategoryImage() or SetVideo() then settles what is
 * shown. openOrCloseVideo() keeps the player in step with three conditions: the banner is asked to
 * keep it open, holds a video and is active. update() lifts the cover and moves the caption frame
 * by frame.
 */
#include "home/tv/banner_contents.h"

#include "engine/scene/world.h"

void BannerContents::awake()
{
    m_VideoPlayerExt->SetOnEventRetry([this] { showFadeCover(); });
    // After an error the banner becomes a picture, so the controller times it like one and doesn't
    // wait for a video's end.
    m_VideoPlayerExt->SetOnEventError([this](int) {
        QFile::remove(m_videoFile); // The next visit downloads it anew.
        SetCategoryImage();
    });
}

void BannerContents::Setup(const BannerEntry &entry, const BannerPeriod &openPeriod, const QString &fallbackPicture)
{
    Id = entry.id;
    LinkURL = entry.reference;
    InGameBrowse = entry.open_with_browser.value_or(false);
    IsVideoURL = !entry.category_movie.isEmpty();
    RemoveAfterRead = entry.remove_by_tap.value_or(false);
    period = openPeriod;
    telopText = entry.text.simplified();
    m_fallbackPicture = fallbackPicture;
}

bool BannerContents::IsEnableContents() const
{
    return period.contains(world().clock().local()) && !(RemoveAfterRead && IsRead);
}

void BannerContents::SetImage(const QImage &texture)
{
    m_type = CONTENTS_TYPE::IMAGE;
    m_ImageBase->setImage(texture);
    m_VideoPlayerExt->CloseMedia();
}

void BannerContents::SetCategoryImage()
{
    // The empty picture also closes the player and sets the type to IMAGE, though IsVideoURL stays
    // as it was.
    SetImage({});
    categoryPicture = m_fallbackPicture;
}

void BannerContents::SetVideo(const QString &file_path, bool auto_play)
{
    m_type = CONTENTS_TYPE::VIDEO;
    m_videoFile = file_path;
    openOrCloseVideo();
    if (auto_play)
        playVideo();
}

void BannerContents::setKeepsVideoOpen(bool keep)
{
    m_keepsVideoOpen = keep;
    openOrCloseVideo();
}

void BannerContents::openOrCloseVideo()
{
    // A player already in the wanted state is left alone, so that repeated calls neither reopen
    // the file nor bring the cover back.
    const bool isWanted = m_keepsVideoOpen && m_type == CONTENTS_TYPE::VIDEO && isActive();
    if (!m_VideoPlayerExt || isWanted == bool(*m_VideoPlayerExt->player))
        return;
    if (isWanted)
        m_VideoPlayerExt->SetVideo(m_videoFile, true, false);
    else
        m_VideoPlayerExt->CloseMedia();
    showFadeCover();
}

void BannerContents::playVideo()
{
    if (m_type != CONTENTS_TYPE::IMAGE && !m_VideoPlayerExt->IsPlayingWithRequest())
        m_VideoPlayerExt->Play();
}

void BannerContents::rewindVideo()
{
    if (!m_VideoPlayerExt->IsPausedWithRequest())
        m_VideoPlayerExt->Rewind();
}

void BannerContents::Retry(bool auto_play)
{
    m_VideoPlayerExt->Stop(); // A request to play would outlive the reopening.
    if (!m_VideoPlayerExt->player)
        return;
    m_VideoPlayerExt->Retry(auto_play);
    showFadeCover();
}

void BannerContents::suspended(bool inBackground)
{
    if (!inBackground)
        return;
    // No frame follows in which a stop could be carried out.
    m_VideoPlayerExt->Pause();
    m_VideoPlayerExt->Rewind();
}

void BannerContents::showFadeCover()
{
    fadeCover = 1;
}

void BannerContents::EnableTelopMove(bool enable, bool init_pos)
{
    isTelopMoving = enable;
    if (init_pos)
        telopX = TELOP_TEXT_POS_X;
}

bool BannerContents::IsTelopEnd() const
{
    // The right end has passed the screen's left edge. A caption 0.4 wide gets there at telopX
    // -0.9, after about 4.7 seconds, and moveTelop() restarts it at -1.4, some 1.7 seconds later.
    return telopX + telopWidth < -0.5;
}

void BannerContents::update()
{
    const double seconds = world().clock().delta();
    // A video stays covered until its player is prepared; the cover then takes 0.3 seconds to go.
    if (m_type == CONTENTS_TYPE::IMAGE || m_VideoPlayerExt->IsPrepared())
        fadeCover = std::max(0.0, fadeCover - seconds / FADE_TIME);
    if (isTelopMoving)
        moveTelop(seconds);
}

// It comes round again half a screen after it has left.
void BannerContents::moveTelop(double seconds)
{
    const qreal x = telopX - TELOP_TEXT_MOVE_DIST_PER_SEC * seconds;
    telopX = x + telopWidth < -1 ? TELOP_TEXT_POS_X : x;
}

#include "moc_banner_contents.cpp"
