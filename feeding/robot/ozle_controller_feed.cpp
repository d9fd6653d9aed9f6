/*
 * Drives the owner's robot at the dish through animator triggers and accessory groups. Eating
 * begins with a trigger and a raised flag; the flag falls when the animator reports a completed
 * transition or when the meal is broken off. Clothing has two sources: the owner's own choice, put
 * on once, and a drawn group that is remembered so that it can be shown again.
 */
#include "feeding/robot/ozle_controller_feed.h"

#include "engine/scene/world.h"
#include "robot3d/motions/food_thanks.h"
#include "robot3d/robot/ozle_eye.h"
#include "shop/catalogue/feed_models.h"

void ozleController_feed::Setup(bool needAccessory)
{
    animator->setTrigger("Feed");
    blink();
    if (needAccessory)
        SetAccessoryForRandom(false);
}

void ozleController_feed::blink()
{
    SceneTree::get<quor_06_play::OZLEEye>(object())->PlayAutoBlink();
}

void ozleController_feed::SwitchAccessoryForFeed(bool isEatWithFriends, bool isKeepSelected,
                                                 FashionDataManager *fashion)
{
    // Not awaited: the group below is chosen at once, while the dressing may still be going on.
    run(SetAccessory(fashion));
    if (isEatWithFriends)
        SetAccessoryForFashion();
    else
        SetAccessoryForRandom(isKeepSelected);
}

Task<> ozleController_feed::SetAccessory(FashionDataManager *fashion)
{
    // The exchange stands last, so the flag is set only when dressing really starts. A call made
    // before the master data is loaded leaves it false, and a later call can still dress the
    // robot.
    if (accessoryManager->SelfAccessories() && fashion->IsLoadedMaster() && !std::exchange(m_isDressed, true))
        m_dressing = run(fashion->PutOn(accessoryManager->wornItems(), attachment));
    co_await m_dressing;
}

void ozleController_feed::SetAccessoryForRandom(bool isKeepSelected)
{
    // None means that nothing has been drawn yet, so even a call that asks to keep the group draws
    // one.
    if (isKeepSelected && m_randomSelectedGroup != AccGroup::None)
        attachment->DispAccessoryByGroup(m_randomSelectedGroup);
    else
        m_randomSelectedGroup = attachment->DispAccessoryRandom();
}

void ozleController_feed::SetHeadAccessory(QObject *headAccessory)
{
    attachment->AttachAccessory(FashionDataList::HeadgearNodeName, headAccessory, AccGroup::Seasonality);
    SceneObject::setActive(headAccessory, false);
}

void ozleController_feed::PlayEatAnimation(ItemType itemType)
{
    animator->setTrigger(itemType == ItemType::Drink ? "Drink_Feed" : "Eat_Feed");
    // Raised together with the trigger, since the animator changes state only later.
    m_isAnimating = true;
    m_feedEatingStep = 0;
}

double ozleController_feed::GetEatingLoopAnimationClipLength(ItemType itemType) const
{
    return FeedUtility::GetAnimationClipLength(*animator, FeedUtility::GetMivoFeedAnimationClipName(itemType));
}

void ozleController_feed::StopEatFeedAnimationAndToSitLoop()
{
    // It may have been told to eat and not have begun.
    animator->resetTrigger("Eat_Feed");
    animator->resetTrigger("Drink_Feed");
    // During the transition into eating, the current state may not carry the tag yet; the second
    // half catches that. The flag keeps transitions that have nothing to do with eating from being
    // cut short.
    if (!animator->state().hasTag("FeedCancel") && !(m_isAnimating && animator->isInTransition()))
        return;
    animator->play("ozle_feed_eat_cancel");
    blink();
    m_isAnimating = false;
}

void ozleController_feed::PlayGetFeedAnimation(const QList<AnimationClipPtr> &clips)
{
    playFoodThanks(*animator, clips);
}

void ozleController_feed::OnAnimationEnterTransitionCompleted(Animator &, const AnimatorStateInfo &, int)
{
    // The arguments are not looked at: whichever transition is reported, IsAnimating() is false
    // afterwards.
    m_isAnimating = false;
}

#include "moc_ozle_controller_feed.cpp"
