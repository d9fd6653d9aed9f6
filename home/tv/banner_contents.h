#pragma once

#include "home/tv/banner_store.h"
#include "ui/images/bitmap.h"
#include "ui/video/video_player_extension.h"

// One banner: a picture or a video, under a running caption. Distances are in widths of the TV's screen, from its
// middle.
class BannerContents : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Bitmap, m_ImageBase)
    SCENE_REF(VideoPlayerExtensionStream, m_VideoPlayerExt)
    SCENE_FIELD(qreal, telopWidth, 0)
    VIEW_STATE(QString, telopText, {})
    VIEW_STATE(bool, isTelopMoving, false)
    VIEW_STATE(qreal, telopX, TELOP_TEXT_POS_X) // Of the caption's left end.
    VIEW_STATE(QString, categoryPicture, {})
    VIEW_STATE(bool, isLoading, false)
    VIEW_STATE(qreal, fadeCover, 1)

public:
    enum class CONTENTS_TYPE { NONE, IMAGE, VIDEO };

    static constexpr qreal TELOP_TEXT_POS_X = 0.5;
    static constexpr qreal TELOP_TEXT_MOVE_DIST_PER_SEC = 0.3;
    static constexpr double FADE_TIME = 0.3;

    QString Id, LinkURL;
    bool InGameBrowse = false, IsVideoURL = false, RemoveAfterRead = false, IsRead = false;
    BannerPeriod period;

    // `fallbackPicture` is the built-in one that stands in for what can't be had; there may be none.
    void Setup(const BannerEntry &entry, const BannerPeriod &openPeriod, const QString &fallbackPicture);
    CONTENTS_TYPE contentsType() const { return m_type; }
    bool IsEnableContents() const;

    void SetImage(const QImage &texture);
    void SetCategoryImage();
    // Only notes the file: a player is dear, and is kept just while the banner is on screen or next.
    void SetVideo(const QString &file_path, bool auto_play);
    void setKeepsVideoOpen(bool keep);
    void playVideo();
    void rewindVideo();
    void Retry(bool auto_play);
    bool hasVideoEnded() const { return m_VideoPlayerExt->IsEnd(); }

    void EnableTelopMove(bool enable, bool init_pos);
    bool IsTelopEnd() const;

protected:
    void awake() override;
    void switched(bool) override { openOrCloseVideo(); }
    void update() override;
    void suspended(bool inBackground) override;

private:
    void openOrCloseVideo();
    void showFadeCover();
    void moveTelop(double seconds);

    CONTENTS_TYPE m_type = CONTENTS_TYPE::NONE;
    QString m_fallbackPicture, m_videoFile;
    bool m_keepsVideoOpen = false;
};
