#pragma once

#include "engine/scene/world.h"

// The app's one stack of what the back key does. A press takes the top entry off and runs it.
//
// An id is on the stack once at most: pushing or popping it also drops whatever lies above its entry.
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
    static void RemoveAllSceneData() { Instance().m_stack.clear(); }
    // From the bottom up.
    static QList<int> ids();

    // Both switches are on again when a scene has ended.
    static void SetEnable(bool enable) { Instance().m_bEnable = enable; }
    static void CheckAndSetEnable(bool enable);
    static void SetEnableForTutorial(bool enable) { Instance().m_bEnableForTutorial = enable; }
    static bool GetEnable() { return Instance().m_bEnable && Instance().m_bEnableForTutorial; }

    static bool isBackKey(int key) { return key == Qt::Key_Escape || key == Qt::Key_Back; }

protected:
    void update() override;
    void sceneEnded() override { m_bEnable = m_bEnableForTutorial = true; }

private:
    friend class BackEntry;

    struct Entry {
        int id = 0;
        QPointer<QObject> owner;
        std::function<TaskHandle()> begin;
        quint64 serial = 0;
    };

    static void pushAction(int id, QObject *owner, Action action);
    void push(Entry entry);
    void runTopEntry();

    QList<Entry> m_stack;
    quint64 m_pushes = 0;
    TaskHandle m_action;
    bool m_bEnable = true;
    bool m_bEnableForTutorial = true;
    bool m_isPressPending = false;
};

// An entry that is on the stack no longer than the guard lives. It takes no other entry with it.
class [[nodiscard]] BackEntry {
public:
    BackEntry(int id, BackKeyManager::Action action);
    ~BackEntry();
    BackEntry(const BackEntry &) = delete;

private:
    quint64 m_serial;
};
