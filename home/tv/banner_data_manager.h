#pragma once

#include "home/tv/banner_controller.h"

// Fetches the TV's two banner files. Where that fails, the TV shows its stored copies without a word.
class BannerDataManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(BannerController, m_BannerController)

public:
    void GetRirodeTvData() { run(GetRirodeTvDataCoroutine()); }
    Task<> GetRirodeTvDataCoroutine();

    bool isDuringBannerDataGet() const { return m_isFetching; }
    // Until what was fetched is on display.
    bool IsBannerSetupRequest() const { return m_isFetching || m_BannerController->IsSetupRequest(); }
    // Neither holds while the screen reader runs.
    bool IsNeedStartBannerContentsMode() const;
    bool IsBannerAvailable() const;

private:
    bool m_isFetching = false;
    bool m_isNeedStartBannerContentsMode = false;
};
