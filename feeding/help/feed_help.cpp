/*
 * Shows the help on feeding as a popup whose pages go round in a ring, on demand or by itself on
 * the first visit. Both ways share one opening step, which logs the view, starts at the first page
 * and waits for the popup to close.
 */
#include "feeding/help/feed_help.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/region/web_pages.h"
#include "core/texts/text_manager.h"
#include "engine/scene/world.h"
#include "ui/guidance/confirm_open_url.h"

using enum eStringID;

namespace {

constexpr auto shownOnceKey = "FeedHelpOnce";

// Images left out stay empty, so the first page shows no picture.
struct Message {
    eStringID title, desc;
    const char *imageJp = "", *imageEn = "";
};
constexpr Message pages[] = {
    {QUOR_STR_LBL_FOOD_TOP_HELP, QUOR_STR_GUD_FOOD_TOP_HELP_01},
    {QUOR_STR_LBL_FOOD_TOP_HELP, QUOR_STR_GUD_FOOD_TOP_HELP_02_02, "a_help_feed_02_JP", "a_help_feed_02_JP"},
    {QUOR_STR_LBL_FOOD_TOP_HELP, QUOR_STR_GUD_FOOD_TOP_HELP_03_02, "a_help_feed_03_JP", "a_help_feed_03_EN"},
    {QUOR_STR_LBL_FOOD_TOP_HELP, QUOR_STR_GUD_FOOD_TOP_HELP_04, "a_help_feed_04_JP", "a_help_feed_04_JP"},
    {QUOR_STR_LBL_FOOD_TOP_HELP_05, QUOR_STR_GUD_FOOD_TOP_HELP_05, "a_help_feed_05_JP", "a_help_feed_05_EN"},
};

} // namespace

void FeedExplainPopupController::OpenHelpPopup()
{
    run(OpenHelpPopupCore("1004/905/013/002"));
}

Task<> FeedExplainPopupController::showOnFirstVisit()
{
    if (PlayerPref_Manager::GetBool(shownOnceKey))
        co_return;
    co_await OpenHelpPopupCore("1004/905/013/001");
    // Stored after the popup has closed: if the app ends before that, the help opens again next
    // time.
    PlayerPref_Manager::SetBool(shownOnceKey, true);
    PlayerPref_Manager::Save();
}

Task<> FeedExplainPopupController::OpenHelpPopupCore(QString screenView)
{
    ActionLogController::Instance().LogScreenView(screenView);
    // Must be set before UpdatePage, which divides by it.
    pageCount = int(std::size(pages));
    UpdatePage(0);
    co_await m_PopupManager->Ask();
}

void FeedExplainPopupController::UpdatePage(int index)
{
    // Wraps both ways without a negative index: back from page 0 gives 0 + 5 - 1 = 4, and on from
    // page 4 gives 5 % 5 = 0.
    pageNow = index % pageCount;
    const Message &page = pages[pageNow];
    title = textOf(page.title);
    description = textOf(page.desc);
    picture = quor00_TextManager::IsSystemLaungageToJp() ? page.imageJp : page.imageEn;
    hasLink = pageNow == 0;
}

void FeedExplainPopupController::OnLink()
{
    openWebPage(URL::URL_FEED_HELP());
}

#include "moc_feed_help.cpp"
