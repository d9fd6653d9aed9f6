#pragma once

#include "engine/phone/phone.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scene_tree.h"

#include <typeindex>
#include <unordered_map>

class FrameAnimationDriver;
class Input;
class QQmlComponent;
class Stage;

// One run of the app: its frames, its scenes and all that outlives them. There is one at a time.
class World : public QObject {
    Q_OBJECT

public:
    static constexpr double fixedDelta = 0.02;

    World(QQuickWindow &window, Clock &clock, Phone &phone);
    ~World() override;
    static World *current();

    const Clock &clock() const { return m_clock; }
    Phone &phone() const { return m_phone; }
    const Input &input() const { return *m_input; }
    Stage &stage() const { return *m_stage; }
    QQmlEngine &qml() const { return *m_qml; }

    // One frame.
    void step(double seconds);
    void setInBackground(bool inBackground);

    // Replaces all scenes at the end of the frame; the last call wins. The scene is made from the QML file
    // of its name, or from `file` where one file serves several scenes.
    void loadScene(const QString &name, const QString &file = {}, const QVariantMap &fields = {});
    static bool hasScene(const QString &name);
    // A further scene, at once: over the others, or inside `parent` (a 3D view, for a scene of nodes).
    QObject *addScene(const QString &name, QObject *parent = nullptr);
    // Those of the scene that was loaded. It owns what is spawned without a parent.
    QString sceneName() const { return m_sceneName; }
    QObject *sceneRoot() const { return m_sceneRoot; }

    // Among the active objects: first those that outlive scenes, then the scenes. SceneTree has more.
    QObject *find(const QString &path) const { return SceneTree::find(root(), path); }
    template <class T> T *find(const QString &path) const { return SceneTree::find<T>(root(), path); }
    template <class T> T *findByType() const { return SceneTree::first<T>(root()); }
    QQuickItem *root() const;

    // Makes the template of that name and wakes it. `fields` are properties of its root.
    QObject *spawn(const QString &name, QObject *parent = nullptr, const QVariantMap &fields = {});
    template <class T> T *spawn(const QString &name, QObject *parent = nullptr, const QVariantMap &fields = {})
    {
        return SceneTree::first<T>(spawn(name, parent, fields), SceneTree::Inactive::Included);
    }
    // An empty item that fills its parent.
    QQuickItem *newObject(const QString &name, QObject *parent = nullptr);
    // Puts a new component into an object.
    template <class T> T *add(QObject *object)
    {
        auto *component = new T;
        enlist(component, object);
        return component;
    }
    // An object with all below it, or a single component, at the end of the frame.
    void destroy(QObject *object);
    // The parent for what outlives scenes. It is drawn over them.
    QQuickItem *persistentRoot() const { return m_persistentRoot; }

    // See the free functions below.
    template <class T> T &service();
    template <class T> T *existingService() const;
    template <class T> T &shared();

signals:
    void fixedStepped(double seconds); // After each round of fixedUpdate(), for physics.
    void sceneLoaded(const QString &name);

private:
    friend class Component;
    friend class SceneObject;
    friend void SceneTree::reparent(QObject *, QObject *, SceneTree::Keep);

    struct SceneRequest {
        QString name, file;
        QVariantMap fields;
    };

    QObject *instantiate(const QString &name, QObject *parent, QVariantMap fields);
    QObject *openScene(const QString &file, QObject *parent, QVariantMap fields = {});
    void closeScenes();
    void changeScene();
    void enlist(Component *component, QObject *object);
    void enlistService(std::type_index type, Component *service);
    void refresh(QObject *object);
    void remove(QObject *object);
    template <class Hook> void forEachComponent(Hook hook);

    Clock &m_clock;
    Phone &m_phone;
    TaskRunner m_tasks;
    std::unique_ptr<FrameAnimationDriver> m_animations;
    std::unique_ptr<Stage> m_stage;
    std::unique_ptr<Input> m_input;
    std::unique_ptr<QQmlEngine> m_qml;
    QQuickItem *m_persistentRoot = nullptr;
    QHash<QUrl, QQmlComponent *> m_templates;

    QList<QPointer<QObject>> m_scenes;
    QString m_sceneName;
    QPointer<QObject> m_sceneRoot;
    std::optional<SceneRequest> m_nextScene;

    QList<QPointer<Component>> m_components; // In the order in which they woke.
    QList<QPointer<Component>> m_newComponents;
    QList<QPointer<QObject>> m_doomed;
    std::unordered_map<std::type_index, QPointer<Component>> m_services;
    std::unordered_map<std::type_index, void *> m_shared;
    std::vector<std::pair<std::type_index, std::shared_ptr<void>>> m_sharedInOrder;

    double m_fixedTime = 0;
    int m_instantiating = 0;
    bool m_inBackground = false;
};

World &world();

inline Phone &phone()
{
    return world().phone();
}

// The app's one T, for state that needs no frames. Made on first use; every test gets a fresh one.
template <class T> T &shared()
{
    return world().shared<T>();
}

// A component that is made on first use, on an object named after its class, and outlives scenes.
template <class T> class Service : public Component {
public:
    static T &Instance() { return world().service<T>(); }
    // None until somebody has used Instance().
    static T *existing() { return world().existingService<T>(); }
};

template <class T> T *World::existingService() const
{
    const auto found = m_services.find(typeid(T));
    return found == m_services.end() ? nullptr : static_cast<T *>(found->second.data());
}

template <class T> T &World::service()
{
    if (T *existing = existingService<T>())
        return *existing;
    auto *made = new T;
    enlistService(typeid(T), made);
    return *made;
}

template <class T> T &World::shared()
{
    if (const auto found = m_shared.find(typeid(T)); found != m_shared.end())
        return *static_cast<T *>(found->second);
    const auto made = std::make_shared<T>();
    m_shared[typeid(T)] = made.get();
    m_sharedInOrder.emplace_back(typeid(T), made);
    return *made;
}
