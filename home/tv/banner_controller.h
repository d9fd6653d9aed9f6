/*
 * Holds the TV's programme and the state that its view shows. Two flags work side by side:
 * m_isActive says whether the TV is on, isPaused whether the programme is held, and gestures count
 * only when it is on and not paused. Texts enter through RequestSetup() and wait in m_feeds; the
 * list, the selected index and the timer belong to what is on display and are reset together when
 * the list is rebuilt.
 */
#pragma once

#include "engine/scene/component.h"
#include "home/tv/banner_store.h"

#include <array>

class BannerContents;

// The TV's programme: one banner at a time, round and round.
class BannerController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, m_BannerContentsRoot)
    SCENE_REF(QQuickItem, m_rootLed)
    // The built-in pictures, by IMAGE_GRP.
    SCENE_FIELD(QStringList, m_texDefault, {})
    VIEW_STATE(bool, isPaused, false)
    VIEW_STATE(int, lampCount, 0)
    VIEW_STATE(int, litLamp, -1)
    VIEW_STATE(QString, caption, {})

public:
    // NORMAL and MOVIE are indices into m_feeds, so their order must match its initializer; NUM is
    // its size.
    enum TYPE { NORMAL, MOVIE, NUM };
    // The order is that of m_texDefault, and each value is one less than the category number in
    // the files.
    enum IMAGE_GRP { FANPAGE, WATSNEW, TWITTER, FACEBOOK, EVENT, CAMPAIGN, DOWNLOAD };

    static constexpr auto IMAGE_CACHE_DIR = "banner_contents_category_image";
    static constexpr double LOAD_IMAGE_TIMEOUT = 180;
    // For each feed, not for the whole list.
    static constexpr int BANNER_MAX_NUM = 10;
    static constexpr double BANNER_CHANGE_SECONDS = 4;

    // A copy from the server is applied in the next frame, and the stored one only together with it.
    void RequestSetup(TYPE type, const QString &data_raw, bool is_local);
    // Also true while just stored copies wait, from awake() until they are applied.
    bool IsSetupRequest() const { return m_isSetupRequest; }
    bool IsNeedStartBannerContentsMode() const;
    bool IsBannerAvailable() const { return lampCount > 0; }
    bool IsBannerMovieAvailable() const;

    // Whether the TV is on. To show anything it also needs SetContentsReady() and PlayBannerContents().
    void SetBunnerContentsMode(bool enable);
    bool IsBannerContentsMode() const { return m_isActive; }
    static QDateTime GetBunnerContentsModeOffTime() { return BannerStore::offTime(); }
    void SetContentsReady(bool enable);
    void PlayBannerContents();
    void PauseBannerContents();
    void StopBannerContents();

    void NextBannerContents() { changeBanner(1); }
    void PrevBannerContents() { changeBanner(-1); }
    BannerContents *selectedBanner() const;

    Q_INVOKABLE void OnTapped();
    Q_INVOKABLE void OnFlicked(QPointF screenVector);

signals:
    void closeGesture(); // An upward flick.

protected:
    void awake() override;
    void update() override;

private:
    struct BannerContentsLed {
        // The list doesn't own the banner; the world destroys it when the list is rebuilt.
        BannerContents *contents;
        // As of the last update of the list. A banner whose period ends meanwhile stays until the
        // next one.
        bool isActive = true;
    };

    void SetupRequestData();
    void SetupBannerContents();
    void CreateBannerContentsLed(const BannerEntry &entry);
    void loadContents(BannerContents *banner, const BannerEntry &entry);
    Task<> LoadSaveSetContentsCoroutine(QString address, QPointer<BannerContents> banner, bool is_video);

    void UpdateBannerContentsLed(bool for_ready);
    void showSelection();
    int findActive(int from, int direction) const;
    void changeBanner(int direction);
    bool hasShownEnough(const BannerContents &banner);
    bool takesGestures() const { return m_isActive && !isPaused; }

    std::array<BannerFeed, NUM> m_feeds{BannerFeed("BannerContentsData"), BannerFeed("BannerContentsDataMOVIE")};
    bool m_reqDataRawSetupImmediate = false;
    bool m_isSetupRequest = false;

    QList<BannerContentsLed> m_BannerContentsLedList;
    int m_SelectIndex = -1;
    // Seconds that the current picture has been shown; videos go by their end.
    double m_timer = 0;
    bool m_isActive = false;
};
