#pragma once

#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine/testing/fake_phone.h"

#include <QMutex>
#include <QQuickWindow>

#include <gtest/gtest.h>

void PrintTo(const QString &text, std::ostream *out);
void PrintTo(const QByteArray &bytes, std::ostream *out);
void PrintTo(const QVariant &value, std::ostream *out);
std::ostream &operator<<(std::ostream &out, const QString &text);

// A fresh app in a 405 by 720 window, on a clock that moves only when the test steps it.
// Any warning of Qt's own that the test didn't expect fails it.
class SceneTest : public testing::Test {
public:
    static constexpr double frameTime = 1.0 / 60;

    SceneTest();
    ~SceneTest() override;

    // Time. Before each frame, real work that is under way (see OutsideWork) gets the time to finish.
    void step(int frames = 1, double frameSeconds = frameTime);
    void advance(double seconds, double frameSeconds = frameTime);
    [[nodiscard]] bool runUntil(const std::function<bool()> &condition, double limitSeconds = 60);
    [[nodiscard]] bool runUntilScene(const QString &name);
    // Steps until the task has ended and gives its result.
    template <class T> T await(Task<T> task, double limitSeconds = 120);
    // Runs the test's own tasks, and outlives scenes.
    Component &tasks();

    // Scenes. The first frame of the scene, with its start(), has run when these return.
    void load(const QString &scene);
    // QtQuick and Mivo.Engine are imported already.
    void loadQml(const QString &source);
    void defineQml(const QString &name, const QString &source);
    // Ends the app and starts it again on the same phone, without a scene.
    void restartApp();

    // These fail the test and leave it when there is no such active object.
    QObject *object(const QString &path);
    QQuickItem *item(const QString &path);
    template <class T> T &component(const QString &path);

    // Real input, each followed by the frames in which the app sees it. Items are named by path or by their text.
    void tap(const QString &path);
    void tapText(const QString &text);
    void tapAt(QPoint windowPosition);
    void drag(QPoint from, QPoint to, int frames = 10);
    void type(const QString &text);
    void press(Qt::Key key, Qt::KeyboardModifiers modifiers = {});
    void pressBack() { press(Qt::Key_Escape); }
    QPoint centreOf(QQuickItem *item);

    // Whether a visible text holds these words. Line breaks, spaces and markup don't count.
    bool isOnScreen(const QString &words);
    bool hasLogged(const QString &words) const;
    QStringList logLines() const;
    void expectWarning(const QString &words);
    // Saves the window under ./test --shots, and does nothing otherwise.
    void shot(const QString &name);

    FakePhone fakePhone;
    ManualClock clock;
    QQuickWindow window;

private:
    void startApp();
    void settle();
    QQuickItem *visibleText(const QString &words, bool whole);
    [[noreturn]] static void abandon(const QString &reason);
    static void noteWarning(QtMsgType type, const QMessageLogContext &, const QString &message);

    std::unique_ptr<World> m_world;
    QTemporaryDir m_qmlFolder;
    int m_inlineScenes = 0;
    mutable QMutex m_mutex;
    QStringList m_log, m_warnings, m_expectedWarnings;
};

template <class T> T SceneTest::await(Task<T> task, double limitSeconds)
{
    std::optional<std::conditional_t<std::is_void_v<T>, bool, T>> result;
    const TaskHandle running = tasks().run([&]() -> Task<> {
        if constexpr (std::is_void_v<T>)
            co_await task;
        else
            result.emplace(co_await task);
    });
    if (!runUntil([&] { return !running.isRunning(); }, limitSeconds)) {
        running.stop();
        abandon("The task never ended");
    }
    if constexpr (!std::is_void_v<T>)
        return std::move(*result);
}

template <class T> T &SceneTest::component(const QString &path)
{
    if (T *found = SceneTree::get<T>(object(path)))
        return *found;
    abandon(path + " has no such component");
}
