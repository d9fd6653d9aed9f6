/*
 * Opens the meal history once loading of the cards has ended, and leads from it to a friend's
 * profile. If the cards or the food master data are missing, an error is told and the popup stays
 * shut.
 */
#include "feeding/scene/feed_history.h"

#include "core/state/global_params.h"
#include "feeding/scene/feed_mode_manager.h"
#include "feeding/scene/feed_start.h"
#include "ui/errors/tell_error.h"

Task<> FeedHistory::open()
{
    co_await screen->startUp->untilCardsHaveCome();
    if (!screen->IsLoadMessageCardAssetBundle() || !screen->catalogue->m_feedDataManager->IsLoadedMaster()) {
        co_await tellError(eStringID::QUOR_STR_ERR_BAG_MSG_SELECT_NO_IMAGE);
        co_return;
    }
    popup->showProfile = std::bind_front(&FeedHistory::leaveForProfile, this);
    popup->open();
}

Task<bool> FeedHistory::leaveForProfile(QString cdid)
{
    // Stored before leaving, so that the id is already there when the friends' screen starts.
    app().HashAdd(GlobalParams::HASHKEY_FRIEND_UI_FRIEND_PROFILE_DIRECT, cdid);
    screen->Hide(Screens::Friends);
    co_return false;
}

#include "moc_feed_history.cpp"
