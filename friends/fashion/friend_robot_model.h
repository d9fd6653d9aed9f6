#pragma once

#include "engine/scene/fields.h"
#include "robot3d/fashion/fashion_data_manager.h"
#include "robot3d/motions/food_thanks.h"
#include "robot3d/robot/ozle_appearance.h"
#include "robot3d/robot/ozle_attachment.h"

// The current robot's likeness, on which wearables are tried.
class ozleController_friend : public Component, public IAnimationEnterTransitionCompletedHandler {
    Q_OBJECT
    QML_NAMED_ELEMENT(OzleControllerFriend)
    SCENE_REF(Animator, animator)
    SCENE_REF(quor_06_play::OZLEAppearance, appearance)
    SCENE_REF(quor_06_play::OZLEAttachment, attachment)

public:
    // In its own colours, and with nothing on.
    void Setup();
    // In place of what it wears of that type. An empty id only takes that off.
    void tryOn(const FashionDataManager &fashions, int itemType, const QString &itemId);
    void PlayGetFeedAnimation(const QList<AnimationClipPtr> &clips) { playFoodThanks(*animator, clips); }
    void OnAnimationEnterTransitionCompleted(Animator &, const AnimatorStateInfo &, int) override
    {
        IsAnimating = false;
    }

    bool IsAnimating = false;

private:
    QHash<int, QStringList> m_nodesInUse;
};
