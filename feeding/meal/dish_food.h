#pragma once

#include "engine3d/space/camera_3d.h"
#include "feeding/scene/feed_part.h"
#include "server/graphql/dish_records.h"
#include "shop/catalogue/feed_options.h"

// The food in the dish and all that comes with it: its variant, its card, its flat picture and the robot's liking.
class DishFood : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Camera3D, default3DCamera)
    SCENE_REF(Camera3D, messageCamera)
    // Each holds the anchors "center", "top", "bottom", "left" and "right": as items, and in the view over the screen.
    SCENE_REF(QObject, flatRoot)
    SCENE_REF(QObject, overlayRoot)
    SCENE_REF(QObject, effectRoot)
    SCENE_FIELD(QVector3D, preferenceEffectOffset, {})
    // While nothing is in it, that view isn't drawn.
    VIEW_STATE(bool, hasOverlay, false)

public:
    using FeedOpt = FeedUtility::DishDataResponseFeedOpt;

    // Draws anew which variant the item shows. Without an id, for all items.
    void CreateSelectedFeedDataDict(const QString &itemId = {});
    // What goes with a meal, so that other phones show the same. None for an unknown item without a card.
    std::optional<FeedOpt> CreateFeedOptEatRandom(const QString &itemId, const QString &messageCardId,
                                                  PurchaseFeedDefine::EatType eatType) const;

    // Does nothing while food lies in the dish.
    void PutFeed(const QString &itemTypeId);
    void ClearFeed();
    void SetActiveDogBowlType(PurchaseFeedDefine::ItemType itemType);

    // What decorates the food is made anew, for the food that is then in sight, after each of these.
    void ClearFeedItem2D();
    void ClearMessageCard();
    void PreferenceEffectFeedStop();
    bool IsExistFeedItem2D() const { return m_isCreateFeedItem2D; }
    bool IsExistMessageCard() const { return m_isCreateMessageCard; }

    // The camera view says here which foods it shows. While it is open, they are decorated instead of the dish's.
    std::function<QObjectList()> foodsInARView;

protected:
    void update() override;

private:
    QObjectList foodsInSight() const;
    bool PutFeedOptIntoDict(const QString &itemId);
    bool SetMessageCardFoodFromCardId(const QString &itemId, const QString &cardId);
    void turnForCard();
    void UpdateFeedObject2D();
    void SetFeedItem2D(bool isAR);
    void UpdatePreferenceMessageCard();
    void SetMessageCard(const QString &cardId, QObject *food);
    void UpdatePreferenceEffectFeed();
    void PreferenceEffectFeedCore(AppSync::Norvale::PerformPattern pattern, QObject *food);
    void playEffect(const QString &name, QObject *parent, std::optional<QVector3D> position = {});

    QList<QPointer<QObject>> m_feedItem2DList, m_messageCardList, m_effects;
    bool m_isCreateFeedItem2D = false;
    bool m_isCreateMessageCard = false;
    double m_preferenceEffectFeedTime = 0;
};
