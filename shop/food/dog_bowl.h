#pragma once

#include "engine/animation/animator.h"
#include "engine/scene/scene_list.h"
#include "engine3d/touch/gesture.h"
#include "shop/catalogue/feed_model.h"
#include "shop/catalogue/feed_models.h"

// One shape of the dish. Until the first meal it has a material that can blink, to invite a tap.
class DogBowl : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QObject, dogBowNormalMatrial)
    SCENE_REF(QObject, dogBowEmissionMatrial)
    VIEW_STATE(bool, isHighlighted, false)

public:
    void SetMaterialWithTutorial();
    void SetMaterialNormal() { isHighlighted = false; }
    void StartEmission();
    void StopEmission();

protected:
    void awake() override { SetMaterialWithTutorial(); }
    void update() override;

private:
    void glow(double brightness);

    std::optional<double> m_blinkingSince;
};

// The dish as a whole, with the food that lies in it. Dish.qml is its scene.
class DogBowlController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Animator, animator)
    SCENE_REF(TapGesture, m_tapGesture)
    SCENE_LIST(DogBowl, dogBowls)
    SCENE_REF(QObject, m_feedRoot)

public:
    enum class DogBowType { Feed, Water };

    void SetDogBowlType(DogBowType type, bool forceNormal);
    void StartEmission() { shownBowl().StartEmission(); }
    void StopEmission();

    // Replaces what lies in the dish, and gives the food as it was placed.
    QObject *PutFeed(const Prefab &feedPrefab, const QDateTime &currentTime, int &cakeRandomSeed);
    void ClearFeed();
    void ChangeFeed(int modelIndex);
    bool IsPutFeed() const { return m_putFeed; }
    QObject *GetPutFeedObj() const { return m_putFeed; }
    QVector3D GetPutFeedPos() const;
    QObject *GetFeedRoot() const { return m_feedRoot; }

    void Show();
    void Hide();
    bool IsHide() const { return animator->state().name == "Disappeared"; }
    // Without the animation.
    void SetContentRootActive(bool enable) { animator->play(enable ? "Appeared" : "Disappeared"); }
    void SetTapFlickGestureActive(bool enable) { m_tapGesture->setEnabled(enable); }

signals:
    void tapped();

protected:
    void awake() override;

private:
    DogBowl &shownBowl() const { return *dogBowls[int(m_nowDogBowlType)]; }

    DogBowType m_nowDogBowlType = DogBowType::Feed;
    QPointer<QObject> m_putFeed;
};
