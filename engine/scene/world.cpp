/*
 * Runs the app frame by frame: builds scenes and templates from QML, wakes their components, calls
 * their hooks in a fixed order and takes them down again. instantiate() builds an object,
 * refresh() then wakes the components in it that are newly active, and from there m_components
 * carries them through step(). destroy() and loadScene() only note a wish, which step() carries
 * out after the last hooks of the frame. Hooks may make or delete components, so the component
 * lists hold guarded pointers.
 */
#include "engine/scene/world.h"

#include "engine/scene/frame_animation_driver.h"
#include "engine/scene/input.h"
#include "engine/scene/stage.h"
#include "engine/support/resources.h"

#include <QQmlComponent>
#include <QQmlEngine>

#include <cxxabi.h>

namespace {

World *currentWorld = nullptr;

void fillParent(QQuickItem *item)
{
    QQuickItem *parent = item->parentItem();
    // The item is the context of both connections, so they end when it goes.
    const auto follow = [item, parent] { item->setSize(parent->size()); };
    QObject::connect(parent, &QQuickItem::widthChanged, item, follow);
    QObject::connect(parent, &QQuickItem::heightChanged, item, follow);
    follow();
}

QString nameOf(std::type_index type)
{
    const std::unique_ptr<char, void (*)(void *)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                       std::free);
    // Keeps what follows the last "::", so a class Keeper in an unnamed namespace gives "Keeper".
    return QString(name.get()).section("::", -1);
}

// Guarded, because any hook may delete the components after it.
QList<QPointer<Component>> componentsAt(QObject *object)
{
    const auto components = SceneTree::all<Component>(object, SceneTree::Inactive::Included);
    return {components.begin(), components.end()};
}

} // namespace

World &world()
{
    Q_ASSERT_X(currentWorld, "world()", "no world is running");
    return *currentWorld;
}

World *World::current()
{
    return currentWorld;
}

World::World(QQuickWindow &window, Clock &clock, Phone &phone)
    : m_clock(clock),
      m_phone(phone),
      m_tasks(clock),
      m_animations(std::make_unique<FrameAnimationDriver>()),
      m_stage(std::make_unique<Stage>(window, phone)),
      m_input(std::make_unique<Input>(window, *m_stage)),
      m_qml(std::make_unique<QQmlEngine>()),
      m_fixedTime(clock.now())
{
    currentWorld = this;
    m_qml->addImportPath("qrc:/");
    // The parent is passed in, as m_persistentRoot, which newObject() would fall back on, is still
    // null.
    m_persistentRoot = newObject({}, root());
    m_persistentRoot->setZ(1);
}

World::~World()
{
    forEachComponent([](Component &component) { component.quitting(); });
    closeScenes();
    // Younger ones first, as they may lean on older ones. One that goes may still call another into being.
    while (!m_persistentRoot->childItems().isEmpty())
        remove(m_persistentRoot->childItems().constLast());
    // Each entry leaves the list before its destructor runs, as that may make another shared
    // object, which lands at the back and goes next.
    while (!m_sharedInOrder.empty()) {
        auto [type, value] = std::move(m_sharedInOrder.back());
        m_sharedInOrder.pop_back();
        value.reset();
        m_shared.erase(type);
    }
    remove(m_persistentRoot);
    // The engine goes after the objects made with it and takes the templates along, which are its
    // children. currentWorld is cleared last, so world() still answers in all these destructors.
    m_qml.reset();
    currentWorld = nullptr;
}

QQuickItem *World::root() const
{
    return m_stage.get();
}

// Goes by index and reads the size each time, as a hook may append to the list, which would
// invalidate iterators. A component that gets deleted leaves a null in its place, so the others
// don't shift.
template <class Hook> void World::forEachComponent(Hook hook)
{
    for (qsizetype i = 0; i < m_components.size(); ++i) { // Those that wake meanwhile join at the end.
        if (Component *component = m_components.at(i); component && component->m_on)
            hook(*component);
    }
}

void World::step(double seconds)
{
    // A component that wakes after this frame's round of start() gets none of these hooks until it
    // has been started in the next frame.
    const auto call = [this](void (Component::*hook)()) {
        forEachComponent([hook](Component &component) {
            if (component.m_started)
                (component.*hook)();
        });
    };

    m_clock.advance(seconds);
    m_stage->fit();
    m_input->beginFrame();
    // The list is taken out whole, since waking one component may add others; those wait for the
    // next frame.
    for (const auto &component : std::exchange(m_newComponents, {})) {
        if (component && !component->m_awoken) // Made by a Repeater or a Loader.
            refresh(component->object());
    }

    forEachComponent([](Component &component) {
        if (!std::exchange(component.m_started, true))
            component.start();
    });
    // After a frame of 1 s the fixed time jumps to 0.2 s before now, so 10 rounds run instead of
    // 50. Otherwise slow rounds would make the next frame longer still. The 1e-9 below lets a
    // round that is due just now run in spite of rounding in the sums.
    constexpr double longestCatchUp = 0.2;
    m_fixedTime = std::max(m_fixedTime, m_clock.now() - longestCatchUp);
    for (; m_fixedTime + fixedDelta <= m_clock.now() + 1e-9; m_fixedTime += fixedDelta) {
        call(&Component::fixedUpdate);
        emit fixedStepped(fixedDelta);
    }
    call(&Component::update);
    m_tasks.wake(detail::Wait::Phase::Frame);
    m_animations->advanceTo(m_clock.now());
    forEachComponent([](Component &component) { component.animate(); });
    call(&Component::lateUpdate);
    m_tasks.wake(detail::Wait::Phase::EndOfFrame);

    // Taken one by one, as a hook may call destroy() meanwhile. What was listed twice, or went
    // with its parent, is null by its second turn, and remove() skips it.
    while (!m_doomed.isEmpty())
        remove(m_doomed.takeFirst());
    if (m_nextScene)
        changeScene();
    // Nulls are dropped only here, when none of the loops above is running and no index can shift
    // under it.
    m_components.removeIf([](const auto &component) { return component.isNull(); });
}

void World::setInBackground(bool inBackground)
{
    if (std::exchange(m_inBackground, inBackground) != inBackground)
        forEachComponent([=](Component &component) { component.suspended(inBackground); });
}

void World::loadScene(const QString &name, const QString &file, const QVariantMap &fields)
{
    m_nextScene = {name, file.isEmpty() ? name : file, fields};
}

bool World::hasScene(const QString &name)
{
    return !Resources::find(name, {"qml"}).isEmpty();
}

QObject *World::addScene(const QString &name, QObject *parent)
{
    QObject *scene = openScene(name, parent ? parent : root());
    refresh(scene);
    return scene;
}

QObject *World::openScene(const QString &file, QObject *parent, QVariantMap fields)
{
    const bool fillsStage = parent == root();
    // These replace any width or height in the fields and are set before the bindings run, which
    // thus see the full size at once. fillParent() follows later changes.
    if (fillsStage)
        fields.insert({{"width", root()->width()}, {"height", root()->height()}});
    QObject *scene = instantiate(file, parent, fields);
    if (auto *item = qobject_cast<QQuickItem *>(scene); item && fillsStage)
        fillParent(item);
    // A scene that failed to build is null here, which remove() and refresh() both accept.
    m_scenes.append(scene);
    return scene;
}

void World::closeScenes()
{
    while (!m_scenes.isEmpty())
        remove(m_scenes.takeLast());
}

void World::changeScene()
{
    // The request is taken out first, so that a loadScene() from a hook below is kept for the end
    // of the next frame.
    const SceneRequest next = *std::exchange(m_nextScene, std::nullopt);
    if (!m_scenes.isEmpty()) {
        closeScenes();
        // The components of the old scenes are gone by now, so this reaches those that outlive
        // scenes. Before the first scene nobody is told.
        forEachComponent([](Component &component) { component.sceneEnded(); });
    }
    m_sceneName = next.name;
    // Set before anything wakes, so that a spawn() without a parent in awake() already lands in
    // the new scene.
    m_sceneRoot = openScene(next.file, root(), next.fields);
    refresh(m_sceneRoot);
    emit sceneLoaded(next.name);
}

QObject *World::instantiate(const QString &name, QObject *parent, QVariantMap fields)
{
    const QUrl file = Resources::url(name, {"qml"});
    if (file.isEmpty()) {
        qWarning("There is no scene or template %s", qUtf8Printable(name));
        return nullptr;
    }
    QQmlComponent *source = m_templates.value(file);
    if (!source)
        source = m_templates[file] = new QQmlComponent(m_qml.get(), file, m_qml.get());

    // While this is above zero, refresh() doesn't wake components that come from QML. It is a
    // count, as one creation may run inside another.
    ++m_instantiating;
    QObject *object = source->isReady() ? source->beginCreate(m_qml->rootContext()) : nullptr;
    if (object) {
        SceneTree::reparent(object, parent); // Before the bindings run, so that they can use `parent`.
        source->setInitialProperties(object, fields);
        source->completeCreate();
    }
    --m_instantiating;

    // Errors may come up as late as completeCreate(), such as a required property that nobody set.
    // Then an object exists already and has to go too.
    if (!source->isError())
        return object;
    qWarning("%s", qUtf8Printable(source->errorString().trimmed()));
    delete object;
    delete m_templates.take(file); // It would keep the error for ever.
    return nullptr;
}

QObject *World::spawn(const QString &name, QObject *parent, const QVariantMap &fields)
{
    if (!parent)
        parent = sceneRoot() ? sceneRoot() : m_persistentRoot;
    QObject *object = instantiate(name, parent, fields);
    refresh(object);
    return object;
}

QQuickItem *World::newObject(const QString &name, QObject *parent)
{
    auto *parentItem = qobject_cast<QQuickItem *>(parent ? parent : sceneRoot());
    auto *object = new QQuickItem(parentItem ? parentItem : m_persistentRoot);
    object->setObjectName(name);
    fillParent(object);
    return object;
}

void World::enlist(Component *component, QObject *object)
{
    component->setParent(object);
    // Called by hand, as no QML engine does it for a component made with new, and refresh() wakes
    // only complete ones.
    component->componentComplete();
    refresh(object);
}

void World::enlistService(std::type_index type, Component *service)
{
    // Entered before it wakes, so that an awake() that leads back to Instance() finds this one and
    // doesn't make a second.
    m_services[type] = service;
    enlist(service, newObject(nameOf(type), m_persistentRoot));
}

// Brings the components at and below the object in line with its switches.
void World::refresh(QObject *object)
{
    // What QML is still building has neither its fields nor its place yet; it gets its turn when it's whole.
    if (!object || !root()->isAncestorOf(SceneTree::above<QQuickItem>(object)))
        return;

    // All are active before any wakes, so that one may ask another to start a task.
    QList<QPointer<Component>> changed;
    for (const auto &component : componentsAt(object)) {
        const bool active = SceneObject::isActive(component);
        // Being built holds back only the first waking; a component that has woken follows its
        // switches at any time.
        const bool isBeingBuilt = !component->m_complete || (m_instantiating > 0 && qmlContext(component));
        if (component->m_retired || component->m_active == active || (isBeingBuilt && !component->m_awoken))
            continue;
        // A component without its references is retired before awake(), and later rounds pass over
        // it.
        if (!component->m_awoken && !component->hasItsReferences()) {
            component->m_retired = true;
            continue;
        }
        component->m_active = active;
        changed.append(component);
    }
    // The pointer and the state are checked again at each step, as the hook before may have
    // deleted the component or switched it off. m_awoken is set before awake() runs, so a
    // refresh() from inside it doesn't wake the component twice.
    for (const auto &component : std::as_const(changed)) {
        if (component && !component->m_active)
            component->stopTasks();
        if (component && component->m_active && !std::exchange(component->m_awoken, true)) {
            m_components.append(component);
            component->awake();
        }
        if (component)
            component->updateSwitch();
    }
}

void World::destroy(QObject *object)
{
    m_doomed.append(object);
}

void World::remove(QObject *object)
{
    if (!object)
        return;
    auto *single = qobject_cast<Component *>(object);
    const auto components = single ? QList<QPointer<Component>>{single} : componentsAt(object);
    for (const auto &component : components) { // First, so that guards in the tasks still find whole components.
        if (component)
            component->stopTasks();
    }
    for (const auto &component : components) {
        if (component)
            component->retire();
    }
    delete object;
}

#include "moc_world.cpp"
