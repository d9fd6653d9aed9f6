/*
 * Starts the banners by itself: switchOn() pauses the TV, asks for the programme, waits for its
 * setup and then plays.
 */
#include "home/tv/tv_auto_play.h"

Task<> TvAutoPlay::switchOn()
{
    BannerController &tv = *dataManager->m_BannerController;
    tv.PauseBannerContents();
    dataManager->GetRirodeTvData();
    co_await until([this] { return !dataManager->IsBannerSetupRequest(); });
    tv.SetBunnerContentsMode(true);
    tv.SetContentsReady(true);
    tv.PlayBannerContents();
}

void TvAutoPlay::suspended(bool inBackground)
{
    BannerController &tv = *dataManager->m_BannerController;
    // switchOn() sets contents mode after the setup, so a return during the fetch starts nothing
    // early.
    if (!inBackground && tv.IsBannerContentsMode())
        tv.PlayBannerContents();
}

#include "moc_tv_auto_play.cpp"
