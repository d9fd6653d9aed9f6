/*
 * Takes a toy from a tapped button to the moment it flies. A tap starts one slide coroutine, which
 * brings a toy up before the camera, swaps it or puts it away. When the toy has arrived, the
 * gesture panel goes active, a flick there is turned into two speeds, and ShootItem passes the toy
 * and its prefab on to the ItemManager. PreparingItem ties these steps together: it is set while a
 * toy is held and empty after a throw or a putting away. A throw disables the buttons, and broker
 * events enable them again.
 */
#include "playroom/toys/item_shoot.h"

#include "engine/scene/stage.h"
#include "playroom/broker/event_broker.h"
#include "ui/sound/sound_manager.h"

namespace quor_06_play {

void ItemShootButtonManager::start()
{
    SceneObject::setActive(itemShootGesturePanel, false);
    for (const auto event : {&EventBroker::OnOzleFirstActionFinished, &EventBroker::OnOzleItemAnimationFinished})
        connect(EventBroker::Find(), event, this, &ItemShootButtonManager::EnableItemShootButtons);
}

void ItemShootButtonManager::OnItemButtonTapped(const Prefab &itemPrefab)
{
    // One slide at a time: the coroutines use PreparingItem across frames, so a second one would
    // move or destroy the toy under the first.
    if (m_slide.isRunning())
        return;
    cameraManager->SetCurrentMode(CameraMode::Fixed);
    // Worked out before the slide, which replaces or clears PreparingItem, because the sound below
    // depends on it too.
    const bool isHeld =
        PreparingItem && itemPrefab.ask<Item::PlayableItem>(&Item::PlayableItem::type) == PreparingItem->ItemType;
    m_slide = run(isHeld          ? CancelPreparingItem()
                  : PreparingItem ? SwapPreparingItem(itemPrefab)
                                  : PrepareItem(itemPrefab));
    Util::Utility::Play_SE(isHeld ? SE::No : SE::Yes);
}

void ItemShootButtonManager::ShootItem(float forwardVelocity, float rightVelocity)
{
    if (!PreparingItem)
        return;
    DisableItemShootButtons();
    setReadyToThrow(false);
    ozleGesture->setEnabled(true);
    cameraManager->SetCurrentMode(CameraMode::Fixed);
    // Not kept in m_slide, so this wait doesn't hold up the next slide.
    run([this]() -> Task<> {
        co_await seconds(0.5);
        if (!PreparingItem) // An earlier play may have ended meanwhile, and the owner have taken the next toy.
            cameraManager->SetCurrentMode(CameraMode::Focus);
    });
    heldType = -1;
    // The exchange empties PreparingItem before Shoot runs, so the toy that Shoot destroys is no
    // longer held here.
    itemManager->Shoot(m_heldPrefab, std::exchange(PreparingItem, nullptr), forwardVelocity, rightVelocity);
}

Task<> ItemShootButtonManager::PrepareItem(Prefab itemPrefab)
{
    m_heldPrefab = itemPrefab;
    PreparingItem = itemPrefab.instantiate<Item::PlayableItem>(camera()->object());
    PreparingItem->PhysicsBody()->setKinematic(true);
    heldType = PreparingItem->ItemType;
    ozleGesture->setEnabled(false);

    co_await MovePreparingItem(itemHideViewportPosition, itemShowViewportPosition);
    // Not before the slide has ended, since the throw guide takes its place from the toy when it
    // is spawned.
    setReadyToThrow(true);
    cameraManager->SetCurrentMode(CameraMode::ItemShoot);
}

Task<> ItemShootButtonManager::SwapPreparingItem(Prefab itemPrefab)
{
    // The old toy must be gone first, for PrepareItem overwrites PreparingItem.
    co_await putAway();
    co_await PrepareItem(itemPrefab);
}

Task<> ItemShootButtonManager::CancelPreparingItem()
{
    co_await putAway();
    ozleGesture->setEnabled(true);
    cameraManager->SetCurrentMode(CameraMode::Focus);
}

Task<> ItemShootButtonManager::putAway()
{
    setReadyToThrow(false);
    heldType = -1;
    co_await MovePreparingItem(itemShowViewportPosition, itemHideViewportPosition);
    std::exchange(PreparingItem, nullptr)->ReserveDestroy();
}

Task<> ItemShootButtonManager::MovePreparingItem(QVector3D fromViewport, QVector3D toViewport)
{
    constexpr double duration = 0.2;
    const QVector3D from = camera()->viewportToWorldPoint(fromViewport);
    const QVector3D to = camera()->viewportToWorldPoint(toViewport);
    PreparingItem->transform()->setPosition(from);
    for (double time = 0; time <= duration;) {
        co_await nextFrame();
        time += world().clock().delta();
        PreparingItem->transform()->setPosition(Space::lerp(from, to, float(time / duration)));
    }
}

void ItemShootButtonManager::setReadyToThrow(bool isReady)
{
    if (isReady && !m_shootNavigationEffect) {
        m_shootNavigationEffect = world().spawn(shootNavigationEffectPrefab, camera()->object());
        Transform3D::of(m_shootNavigationEffect)->setPosition(PreparingItem->transform()->position());
    }
    SceneObject::setActive(itemShootGesturePanel, isReady);
    SceneObject::setActive(m_shootNavigationEffect, isReady);
}

Camera3D *ItemShootButtonManager::camera() const
{
    return SceneTree::get<CameraControllerHelper>(cameraManager->object())->targetCamera;
}

std::optional<ItemShootGesture::Throw> ItemShootGesture::throwOf(QPointF flick, double screenHeight)
{
    constexpr float minFlickDetectY = 10, velocityFactor = 0.005f;
    constexpr float minForwardVelocity = 1.5f, maxForwardVelocity = 3.5f, maxRightVelocityRatio = 0.2f;

    // Both axes are scaled by the height, so that the same share of the screen gives the same
    // speed.
    const QVector2D way(flick * BackgroundGestureHandler::screenBaseHeight / screenHeight);
    if (way.y() < minFlickDetectY)
        return std::nullopt;
    // 400 units up give 400 * 0.005 = 2; below 300 the speed stays at 1.5, above 700 at 3.5.
    const float forward = std::clamp(way.y() * velocityFactor, minForwardVelocity, maxForwardVelocity);
    // Taken from the clamped speed: at 2 forward, at most 0.4 to either side.
    const float mostAside = maxRightVelocityRatio * forward;
    return Throw{forward, std::clamp(way.x() * velocityFactor, -mostAside, mostAside)};
}

void ItemShootGesture::awake()
{
    connect(SceneTree::get<FlickGesture>(object()), &FlickGesture::flicked, this, [this](QPointF flick) {
        if (const auto thrown = throwOf(flick, world().stage().screenSize().height()); thrown && isEnabled())
            itemShootButtonManager->ShootItem(thrown->forward, thrown->right);
    });
}

} // namespace quor_06_play

#include "moc_item_shoot.cpp"
