#pragma once

#include "engine/scene/component.h"
#include "ui/screen/input_block.h"

// The scene's sign of waiting, and the dimming behind it. Neither takes touches, and the last call wins.
// Title and ring are one and the same picture. Most screens use the shortcuts below.
class LoadingIcon_Manager : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    static LoadingIcon_Manager *ofScene();

    void ShowLDGTitle();
    void HideLDGTitle();
    void ShowLDGRing(qreal localScale = 1);
    void HideLDGRing();
    void ShowLDGRingOnly(qreal localScale = 1);
    void HideLDGRingOnly() { HideLDGTitle(); }
    void ShowLDGAntenOnly();
    void HideLDGAntenOnly();
    void SetLDGRingAccessibleUIGroupRoot(bool enabled);
    bool IsEnableTitleAnimator() const;

    // Each is made, hidden, when it is first asked for.
    QQuickItem *GetLDGRing();
    QQuickItem *GetAntenCanvas();

    TaskHandle delayedHide;

protected:
    void lateUpdate() override;

private:
    QPointer<QQuickItem> m_ring, m_dimming;
    bool m_makesWay = false;
};

namespace Util::Utility {

// Afterwards input is blocked exactly when this asked for it.
void ShowLoadingIcon(bool shouldSetUIDisable);
// Without the dimming; a block that is on stays on.
void ShowLoadingIconRingOnly(bool shouldSetUIDisable);
// Also lifts the block, whoever set it. Unless immediate, it waits three frames, so that the next request of a chain
// can show the icon again without a flicker.
void HideLoadingIcon(bool immediate);
bool IsShowLoadingIcon();

} // namespace Util::Utility

// Shows the loading icon and blocks input for as long as it lives. Both make way for a popup opened meanwhile, and
// come back when that has closed.
class [[nodiscard]] LoadingGuard {
public:
    explicit LoadingGuard(bool blocksInput = true);
    ~LoadingGuard();

private:
    UIDisabledManager::Hold m_hold;
};
