/*
 * Requests both banner files side by side, hands their texts to the BannerController and notes
 * whether they are a reason to switch the TV on.
 */
#include "home/tv/banner_data_manager.h"

#include "core/region/user_region.h"
#include "core/state/global_params.h"
#include "server/queue/api_controller.h"

namespace {

ApiProc requestFile(bool isMovie)
{
    return quorAPIController::Instance().Request(quorAPIRequest_GetRirodeTv(UserRegion::GetCurrRegion(), isMovie));
}

QString textOf(const ApiProc &proc)
{
    const auto file = proc->read<BannerFile>();
    // An unreadable answer becomes an empty text, which the feed skips, so the stored copy stays
    // in the running.
    return file ? Util::ShrinkJson::ToJson(*file) : QString();
}

} // namespace

Task<> BannerDataManager::GetRirodeTvDataCoroutine()
{
    m_isFetching = true;
    const ApiProc pictures = requestFile(false), videos = requestFile(true);
    co_await until([&] { return pictures->IsDone() && videos->IsDone(); });

    m_BannerController->RequestSetup(BannerController::NORMAL, textOf(pictures), false);
    m_BannerController->RequestSetup(BannerController::MOVIE, textOf(videos), false);
    // Ask now, before the next frame applies the copies: the news is found by comparing with the
    // stored text, which applying overwrites.
    m_isNeedStartBannerContentsMode = m_BannerController->IsNeedStartBannerContentsMode();
    m_isFetching = false;
}

bool BannerDataManager::IsNeedStartBannerContentsMode() const
{
    return !app().isTalkBackRunning && m_isNeedStartBannerContentsMode;
}

bool BannerDataManager::IsBannerAvailable() const
{
    return !app().isTalkBackRunning && m_BannerController->IsBannerAvailable();
}

#include "moc_banner_data_manager.cpp"
