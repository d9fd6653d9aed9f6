#pragma once

#include "engine/animation/animator.h"
#include "robot3d/fashion/feed_self_accessory_manager.h"
#include "robot3d/robot/ozle_attachment.h"
#include "server/shop/purchase_feed_define.h"

// The owner's robot at the dish: what it wears, how it eats and thanks, and its dance with a friend.
class ozleController_feed : public Component, public IAnimationEnterTransitionCompletedHandler {
    Q_OBJECT
    QML_NAMED_ELEMENT(OzleControllerFeed)
    SCENE_REF(Animator, animator)
    SCENE_REF(quor_06_play::OZLEAttachment, attachment)
    SCENE_REF(FeedSelfAccessoryManager, accessoryManager)

public:
    using AccGroup = quor_06_play::OZLEAttachment::AccGroup;
    using ItemType = PurchaseFeedDefine::ItemType;

    void Setup(bool needAccessory);

    // With friends it wears its owner's choice, and alone what was drawn for it.
    void SwitchAccessoryForFeed(bool isEatWithFriends, bool isKeepSelected, FashionDataManager *fashion);
    // Puts the owner's choice on, once. A second call waits for the first.
    Task<> SetAccessory(FashionDataManager *fashion);
    void SetAccessoryForRandom(bool isKeepSelected);
    void SetAccessoryForFashion() { attachment->DispAccessoryByGroup(AccGroup::Fashion); }
    void SetAccessoryForSeasonality() { attachment->DispAccessoryByGroup(AccGroup::Seasonality); }
    void SetAccessoryForHospitalized() { attachment->DispAccessoryByGroup(AccGroup::Hospitalized); }
    void SetHeadAccessory(QObject *headAccessory);

    void PlayEatAnimation(ItemType itemType);
    bool IsEatingOrDrinkingAnimationPlaying() const { return isIn("ozle_eat_feed") || isIn("ozle_drink_feed"); }
    double GetEatingLoopAnimationClipLength(ItemType itemType) const;
    void FinishEatingLoopAnimation() { animator->setTrigger("End_Feed"); }
    void StopEatFeedAnimationAndToSitLoop();
    // From the first bite until it sits again.
    bool IsAnimating() const { return m_isAnimating; }
    int FeedEatingStep() const { return m_feedEatingStep; }
    // One after the other. With more clips than the graph has room for, none plays.
    void PlayGetFeedAnimation(const QList<AnimationClipPtr> &clips);

    void ReadyDance() { animator->setTrigger("Ready_Dance"); }
    void StartDance() { animator->setTrigger("Start_Dance"); }
    void EndDance() { animator->setTrigger("End_Dance"); }
    bool IsDanceWait() const { return isIn("DanceWait"); }
    bool IsDanceEnd() const { return isIn("DanceEnd"); }

    Q_INVOKABLE void feed_eat() { ++m_feedEatingStep; }
    void OnAnimationEnterTransitionCompleted(Animator &, const AnimatorStateInfo &, int) override;

private:
    bool isIn(const QString &state) const { return animator->state().name == state; }
    void blink();

    TaskHandle m_dressing;
    bool m_isDressed = false;
    AccGroup m_randomSelectedGroup = AccGroup::None;
    bool m_isAnimating = false;
    int m_feedEatingStep = 0;
};
