#pragma once

#include "playroom/toys/item_manager.h"
#include "robot3d/camera/ozle_gesture.h"

// Taking a toy and throwing it. ToyPanel.qml is the view.
namespace quor_06_play {

// Holds a toy up in front of the camera, puts it away, or lets it fly.
class ItemShootButtonManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::ItemManager, itemManager)
    SCENE_REF(quor_06_play::CameraManager, cameraManager)
    SCENE_REF(quor_06_play::OZLEGesture, ozleGesture)
    // Where a flick throws; active only while a toy is ready.
    SCENE_REF(QObject, itemShootGesturePanel)
    SCENE_FIELD(QString, shootNavigationEffectPrefab, "ThrowGuide")
    SCENE_FIELD(QVector3D, itemHideViewportPosition, QVector3D(0.5f, -0.25f, 0.35f))
    SCENE_FIELD(QVector3D, itemShowViewportPosition, QVector3D(0.5f, 0.3f, 0.35f))
    // From the end of the greeting on, but not between a throw and the end of the robot's play.
    VIEW_STATE(bool, buttonsEnabled, false)
    // The PlayableItem::Type of what is held, or -1.
    VIEW_STATE(int, heldType, -1)

public:
    QPointer<Item::PlayableItem> PreparingItem;

    void OnItemButtonTapped(const Prefab &itemPrefab);
    Q_INVOKABLE void ShootItem(float forwardVelocity, float rightVelocity);
    void EnableItemShootButtons() { buttonsEnabled = true; }
    void DisableItemShootButtons() { buttonsEnabled = false; }

protected:
    void start() override;

private:
    Task<> PrepareItem(Prefab itemPrefab);
    Task<> SwapPreparingItem(Prefab itemPrefab);
    Task<> CancelPreparingItem();
    Task<> putAway();
    Task<> MovePreparingItem(QVector3D fromViewport, QVector3D toViewport);
    void setReadyToThrow(bool isReady);
    Camera3D *camera() const;

    Prefab m_heldPrefab;
    QPointer<QObject> m_shootNavigationEffect;
    TaskHandle m_slide;
};

// Whether the row of toys is up.
class ItemPanel : public Component {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(bool, isShown, false)

public:
    Q_INVOKABLE void Show() { isShown = true; }
    Q_INVOKABLE void Hide() { isShown = false; }
};

class ItemButton : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::ItemShootButtonManager, itemShootButtonManager)
    // The app's own toy, until an event brings another.
    SCENE_FIELD(QString, toy, {})

public:
    Prefab shootItemPrefab;

    Q_INVOKABLE void OnItemButtonTapped() { itemShootButtonManager->OnItemButtonTapped(shootItemPrefab); }

protected:
    void awake() override { shootItemPrefab = Prefab::builtIn(toy); }
};

// Makes a throw of a flick. It stands beside a FlickGesture.
class ItemShootGesture : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_06_play::ItemShootButtonManager, itemShootButtonManager)

public:
    struct Throw {
        float forward, right; // metres a second
    };

    // None for a flick that doesn't go upwards.
    static std::optional<Throw> throwOf(QPointF flick, double screenHeight);

protected:
    void awake() override;
};

} // namespace quor_06_play
