/*
 * Shows and hides the ring and the dimming of a scene, together with the input block. Callers go
 * through Util::Utility or a LoadingGuard: showing cancels a hide that is still waiting, and
 * hiding normally runs as a task on the icon, which waits some frames before it takes away block,
 * ring and dimming at once. Apart from that, lateUpdate() brings the ring in line with what
 * UIDisabledManager wants.
 */
#include "ui/loading/loading_icon.h"

#include "engine/support/log.h"
#include "ui/screen/focus_group.h"

LoadingIcon_Manager *LoadingIcon_Manager::ofScene()
{
    return world().find<LoadingIcon_Manager>("loadingIcon_Manager");
}

QQuickItem *LoadingIcon_Manager::GetLDGRing()
{
    if (!m_ring)
        m_ring = world().spawn<QQuickItem>("CMN_CNT_vfx", object());
    return m_ring;
}

QQuickItem *LoadingIcon_Manager::GetAntenCanvas()
{
    if (!m_dimming)
        m_dimming = world().spawn<QQuickItem>("prefab/00_common/ui/loading_Anten_Canvas", object());
    return m_dimming;
}

void LoadingIcon_Manager::ShowLDGTitle()
{
    SceneObject::setShown(GetLDGRing(), true);
}

void LoadingIcon_Manager::HideLDGTitle()
{
    // Uses m_ring rather than GetLDGRing(), so that hiding doesn't create a ring that was never
    // shown.
    SceneObject::setShown(m_ring, false);
}

void LoadingIcon_Manager::ShowLDGRing(qreal localScale)
{
    ShowLDGAntenOnly();
    ShowLDGRingOnly(localScale);
}

void LoadingIcon_Manager::HideLDGRing()
{
    HideLDGAntenOnly();
    HideLDGRingOnly();
}

void LoadingIcon_Manager::ShowLDGRingOnly(qreal localScale)
{
    ShowLDGTitle();
    m_ring->setScale(localScale);
}

void LoadingIcon_Manager::ShowLDGAntenOnly()
{
    SceneObject::setShown(GetAntenCanvas(), true);
    SetLDGRingAccessibleUIGroupRoot(true);
}

void LoadingIcon_Manager::HideLDGAntenOnly()
{
    SceneObject::setShown(m_dimming, false);
    SetLDGRingAccessibleUIGroupRoot(false);
}

void LoadingIcon_Manager::SetLDGRingAccessibleUIGroupRoot(bool enabled)
{
    Util::Utility::SetAccessibleUIGroupRoot(m_dimming, enabled);
}

bool LoadingIcon_Manager::IsEnableTitleAnimator() const
{
    return SceneObject::isShownSelf(m_ring);
}

// A wanted icon is shown again whenever its ring is off, but making way hides it only once, when
// that state begins. An icon that is shown explicitly during that state therefore stays.
void LoadingIcon_Manager::lateUpdate()
{
    using enum UIDisabledManager::Icon;
    const UIDisabledManager::Icon wanted = UIDisabledManager::Instance().loadingIcon();
    if (wanted == Shown && !IsEnableTitleAnimator())
        ShowLDGRing();
    else if (wanted == MakesWay && !m_makesWay)
        HideLDGRing();
    m_makesWay = wanted == MakesWay;
}

LoadingGuard::LoadingGuard(bool blocksInput)
    : m_hold(UIDisabledManager::Hold::LoadingIcon | (blocksInput ? UIDisabledManager::Hold::Input : 0))
{
    Util::Utility::ShowLoadingIcon(blocksInput);
}

LoadingGuard::~LoadingGuard()
{
    // This is the delayed hide, so a guard made within the next frames takes over an icon that
    // never went away.
    if (m_hold.release())
        Util::Utility::HideLoadingIcon(false);
}

namespace Util::Utility {
namespace {

constexpr int DelayFrameCount = 3;

void HideLoadingIconInternal()
{
    Log::debug("HideLoadingIcon");
    UIDisabledManager::Enable(false);
    if (auto *icon = LoadingIcon_Manager::ofScene())
        icon->HideLDGRing();
}

Task<> DelayHideLoadingIcon(int frameCount)
{
    for (int frame = 1; frame <= frameCount; ++frame) {
        Log::debug(QString("DelayHideLoadingIcon: %1/%2").arg(frame).arg(frameCount));
        co_await nextFrame();
    }
    HideLoadingIconInternal();
}

void cancelDelayedHide(const LoadingIcon_Manager *icon)
{
    // The task hides whatever is shown when its frames are up, so left running it would also take
    // away the icon that is about to be shown.
    if (icon && icon->delayedHide.isRunning()) {
        Log::debug("Cancel HideLoadingIcon");
        icon->delayedHide.stop();
    }
}

} // namespace

void ShowLoadingIcon(bool shouldSetUIDisable)
{
    // ShowLoadingIconRingOnly() can switch the block on but not off. If the block is on and false
    // is asked for, this reset is what lifts it.
    if (UIDisabledManager::Enable() != shouldSetUIDisable)
        HideLoadingIconInternal();
    ShowLoadingIconRingOnly(shouldSetUIDisable);
    if (auto *icon = LoadingIcon_Manager::ofScene())
        icon->ShowLDGAntenOnly();
}

void ShowLoadingIconRingOnly(bool shouldSetUIDisable)
{
    auto *icon = LoadingIcon_Manager::ofScene();
    cancelDelayedHide(icon);
    if (shouldSetUIDisable)
        UIDisabledManager::Enable(true);
    if (icon)
        icon->ShowLDGRingOnly();
}

void HideLoadingIcon(bool immediate)
{
    auto *icon = LoadingIcon_Manager::ofScene();
    // Without an icon there is no component to run the waiting task on, so the block is lifted at
    // once.
    if (immediate || !icon)
        return HideLoadingIconInternal();
    Log::debug("RequestHideLoadingIcon");
    // A second request doesn't start the count again: the hide comes three frames after the first
    // one.
    if (icon->delayedHide.isRunning())
        Log::debug("既にDelayHideLoadingIconが動いている");
    else
        icon->delayedHide = icon->run(DelayHideLoadingIcon(DelayFrameCount));
}

bool IsShowLoadingIcon()
{
    const auto *icon = LoadingIcon_Manager::ofScene();
    return icon && icon->IsEnableTitleAnimator();
}

} // namespace Util::Utility

#include "moc_loading_icon.cpp"
