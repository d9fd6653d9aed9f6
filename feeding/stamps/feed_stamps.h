#pragma once

#include "feeding/scene/feed_part.h"
#include "feeding/stamps/stamp_card.h"
#include "ui/popups/simple_popup.h"

#include <QImage>

// The owner's stamp cards. After a meal the new stamps land on them one after another, and a full card pays out.
class FeedStamps : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, stampPopup)
    SCENE_REF(SimplePopup_Manager, rewardPopup)
    VIEW_STATE(QVariantList, stamps, {})
    VIEW_STATE(int, landedCount, 0)
    VIEW_STATE(int, lastStamped, 0)
    VIEW_STATE(bool, isOkEnabled, false)
    VIEW_STATE(QImage, rewardIcon, {})
    VIEW_STATE(int, rewardCount, 0)

public:
    using Cards = StampCardStamp::Cards;
    struct Given {
        bool stamps = false, rewards = false;
    };

    // After a failure, of which the owner hears, the older answer stays.
    Task<bool> UpdateUsersStampCardsCoroutine(bool isUseCache);
    // Plays what is new. Ends when the owner has closed the last popup.
    Task<Given> StampCardGetCoroutine();
    bool IsOpen() const { return stampPopup->IsOpen(); }
    void ClearUserStampCardsResponse() { UserStampCardsResponse.reset(); }

    std::optional<Cards> UserStampCardsResponse;

private:
    Task<> land(Cards::ActiveStamp card);
    Task<> showRewards(QList<Cards::Reward> rewards);
};
