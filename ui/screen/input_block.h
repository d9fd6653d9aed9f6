#pragma once

#include "engine/scene/world.h"

#include <map>

// The app's one input block: while it holds, no touch or key reaches the screen and the back key is off.
//
// It is a switch, not a counter: the last write wins, and every scene begins with it off. Three rules stand above it:
// - A living guard of this scene blocks as well, except under a popup that has come to rest since the guard began.
// - An exempt popup at rest can be answered, whoever blocks. Its own backdrop shields the screen.
// - Nothing can be answered while a popup moves.
class UIDisabledManager : public Service<UIDisabledManager> {
public:
    static bool Enable() { return Instance().m_isOn || Instance().isHeldByGuard(); }
    static void Enable(bool on);

    // For error popups and shared dialogs, which any flow may open at any time. It counts while the popup is visible.
    static void exempt(QQuickItem *popup, bool isExempt = true);
    bool swallowsInput() const { return holds(m_isOn); }
    // The back key has a switch of its own.
    bool holds(bool isSwitchedOn) const;

    // What the living guards want of the loading icon.
    enum class Icon { Unclaimed, Shown, MakesWay };
    Icon loadingIcon() const;
    quint64 nextTurn() { return ++m_turns; }

    // The part that all guards share.
    class Hold {
    public:
        enum Kind { Input = 1, LoadingIcon = 2, Motion = 4 };

        explicit Hold(int kinds);
        ~Hold() { release(); }
        Hold(const Hold &) = delete;

        // False when its scene has gone: then the guard must leave the present one alone.
        bool release();

    private:
        quint64 m_turn;
    };

protected:
    void awake() override;
    void lateUpdate() override { apply(); }
    void sceneEnded() override;
    bool eventFilter(QObject *window, QEvent *event) override;

private:
    std::optional<quint64> latestHold(Hold::Kind kind) const;
    bool isHeldByGuard() const;
    bool showsExemptPopup() const;
    void apply();

    bool m_isOn = false;
    QPointer<QObject> m_Canvas;
    QList<QPointer<QQuickItem>> m_exempt;
    std::map<quint64, int> m_holds; // The kinds, by turn.
    quint64 m_turns = 0;
};

// Blocks input for as long as it lives, except that a popup opened meanwhile can be answered.
class [[nodiscard]] InputBlock {
public:
    InputBlock() : InputBlock(UIDisabledManager::Hold::Input) {}
    ~InputBlock();

protected:
    explicit InputBlock(UIDisabledManager::Hold::Kind kind) : m_hold(kind) { UIDisabledManager::Enable(true); }

private:
    UIDisabledManager::Hold m_hold;
};

// Lives while a popup opens or closes.
class [[nodiscard]] PopupMotion : InputBlock {
public:
    PopupMotion() : InputBlock(UIDisabledManager::Hold::Motion) {}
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
