#pragma once

#include "engine/scene/world.h"

// The app's one stack of what the back key does. A press takes the top entry off and runs it.
//
// Pushing or popping an id drops its earlier entry and whatever lies above that, except living BackEntry guards.
// A popup with a backdrop swallows the key, unless the top entry was pushed in the frame in which it opened, or later.
// The stack outlives scenes, but a function is only called while the scene that pushed it lasts.
class BackKeyManager : public Service<BackKeyManager> {
public:
    using Action = std::function<void()>;

    enum CommonId {
        SimplePopupSquareController = 100,
        FriendListPopupManager,
        FriendListPopupManager2,
        FriendMatchingPopupManager,
        FriendMatchingPopupManager2,
        FriendMatchingPopupManager3,
        FriendIconEditPopup,
        FriendIconEditPopup2,
    };

    static void BackKeySet(int iScreenId, int iBackscreen);
    static void BackKeySetAction(int iScreenId, Action action);
    // Stays on the stack, however often it is run.
    static void BackKeySetActionAutoRepush(int iScreenId, Action action);
    // The task runs on its owner, and the key rests until it has ended.
    static void BackKeySet(int iScreenId, Component *owner, std::function<Task<>()> task);

    static void PopSceneNumber(int iScreenId);
    static void PopBackMethod();
    static void RemoveAllSceneData();
    // From the bottom up.
    static QList<int> ids();

    // Both switches are on again when a scene has ended.
    static void SetEnable(bool enable) { Instance().m_switch = enable ? Switch::On : Switch::Off; }
    static void followInputBlock(bool isBlocked);
    static void CheckAndSetEnable(bool enable);
    static void SetEnableForTutorial(bool enable) { Instance().m_bEnableForTutorial = enable; }
    static bool GetEnable();

    static bool isBackKey(int key) { return key == Qt::Key_Escape || key == Qt::Key_Back; }

protected:
    void update() override;
    void sceneEnded() override;

private:
    friend class BackEntry;

    enum class Switch { On, Off, OffWithInputBlock };
    enum class Life { OnePress, EveryPress, Guarded };

    struct Entry {
        int id = 0;
        QPointer<QObject> owner;
        std::function<TaskHandle()> begin;
        Life life = Life::OnePress;
        QPointer<QQuickItem> popup;
        quint64 serial = 0;
        quint64 pushedInFrame = 0;
    };

    static Entry entryFor(int id, Action action, Life life);
    void push(Entry entry);
    qsizetype entryForPress() const;
    void servePress();

    QList<Entry> m_stack;
    quint64 m_pushes = 0;
    TaskHandle m_action;
    Switch m_switch = Switch::On;
    bool m_bEnableForTutorial = true;
    bool m_isPressPending = false;
};

// An entry that serves every press for as long as the guard lives. It displaces nothing, not even an entry of its id.
class [[nodiscard]] BackEntry {
public:
    // Given a popup, it serves exactly while that one is on top, whatever else is pushed meanwhile.
    BackEntry(int id, BackKeyManager::Action action, QQuickItem *popup = nullptr);
    ~BackEntry();
    BackEntry(const BackEntry &) = delete;

private:
    quint64 m_serial;
};
