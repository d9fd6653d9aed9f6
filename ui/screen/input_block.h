#pragma once

#include "engine/scene/world.h"

// The app's one input block: while it is on, no touch or key reaches the screen and the back key is off.
// It is a switch, not a counter: the last write wins. Every scene begins with it off.
class UIDisabledManager : public Service<UIDisabledManager> {
public:
    static bool Enable() { return Instance().m_isOn; }
    static void Enable(bool on);

    // While this popup is visible it can be answered, block or not. Its own backdrop shields the screen.
    static void exempt(QQuickItem *popup);
    bool swallowsInput() const;

protected:
    void awake() override;
    void sceneEnded() override { Enable(false); }
    bool eventFilter(QObject *window, QEvent *event) override;

private:
    void apply();

    bool m_isOn = false;
    QPointer<QObject> m_Canvas;
    QList<QPointer<QQuickItem>> m_exempt;
};

// Blocks input for as long as it lives. As the block is a switch, the first guard to end lifts it for all,
// and so does every popup that has finished opening or closing: renew() it after one.
class [[nodiscard]] InputBlock {
public:
    InputBlock() { renew(); }
    ~InputBlock() { UIDisabledManager::Enable(false); }
    InputBlock(const InputBlock &) = delete;

    void renew() const { UIDisabledManager::Enable(true); }
};

// A second shield against touches, which the input block doesn't lift. It stays up across scenes.
class TouchGardManager : public Service<TouchGardManager> {
public:
    static void ShowTouchGard() { SceneObject::setShown(Instance().TouchGard_Canvas, true); }
    static void HideTouchGard() { SceneObject::setShown(Instance().TouchGard_Canvas, false); }
    bool isShown() const { return SceneObject::isShownSelf(TouchGard_Canvas); }

protected:
    void awake() override;

private:
    QObject *TouchGard_Canvas = nullptr;
};

namespace Util::Utility {

inline void SetUIDisable(bool enable)
{
    UIDisabledManager::Enable(enable);
}

} // namespace Util::Utility
