/*
 * Opens one history popup from two buttons, for friends in general or for the friend whose profile
 * was last open. Both go through ShowHistoryCore, which opens the popup once the names are loaded
 * and stops if that fails or is put off.
 */
#pragma once

#include "friends/history/history_popup.h"
#include "friends/screen/friend_profile_page.h"
#include "shop/cards/load_message_card_asset_bundle.h"
#include "shop/cards/message_card_data_manager.h"
#include "shop/catalogue/feed_data_manager.h"

// The robot's meals with its friends, or with one of them.
class FriendHistory : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(FriendProfilePage, friendPage)
    SCENE_REF(RiRode::History::HistoryPopupController, popup)
    SCENE_REF(MessageCardDataManager, m_messageCardDataManager)
    SCENE_REF(LoadMessageCardAssetBundle, m_loadMessageCardAssetBundle)
    SCENE_REF(OZLEFeedDataManager, m_feedDataManager)

public:
    Q_INVOKABLE void OnClick_ShowHistory() { run(ShowHistoryCore({})); }
    Q_INVOKABLE void OnClick_ShowFriendHistory() { run(ShowHistoryCore(friendPage->profile().cdid)); }

private:
    using LoadStatus = LoadMessageCardAssetBundle::LoadStatus;

    // An empty targetCdid stands for no particular friend.
    Task<> ShowHistoryCore(QString targetCdid);
    Task<LoadStatus> loadNames();
    Task<bool> showProfile(QString cdid);
};
