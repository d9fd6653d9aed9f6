/*
 * Runs the whole app inside a test, with a window, a clock and fake devices that the test
 * controls. Time moves only through step(), which first lets outside work and queued events finish
 * and then advances the world by one frame; input, loading and waiting are all built on it. Log
 * lines and warnings are collected throughout, and the destructor fails the test over a warning
 * that nobody expected or an expected one that never came.
 */
#include "engine/testing/scene_fixture.h"

#include "engine/support/chance.h"
#include "engine/support/config.h"
#include "engine/support/process.h"
#include "engine/support/resources.h"
#include "engine/tasks/outside_work.h"
#include "engine/testing/fake_camera.h"
#include "engine/testing/fake_video_player.h"
#include "owner/session/session_wiring.h"

#include <QTest>
#include <QThreadPool>

namespace {

SceneTest *runningTest = nullptr;
QtMessageHandler usualHandler = nullptr;

struct TestTasks : Service<TestTasks> {};

// Lets tests search for words regardless of markup and line breaks: "<b>Log in</b>" and "Log in"
// both become "Login".
QString bareWords(QString text)
{
    static const QRegularExpression markupAndSpace("<[^>]*>|&nbsp;|\\s");
    return text.remove(markupAndSpace);
}

} // namespace

void PrintTo(const QString &text, std::ostream *out)
{
    *out << '"' << text << '"';
}

void PrintTo(const QByteArray &bytes, std::ostream *out)
{
    *out << testing::PrintToString(bytes.toStdString());
}

void PrintTo(const QVariant &value, std::ostream *out)
{
    *out << QDebug::toString(value);
}

std::ostream &operator<<(std::ostream &out, const QString &text)
{
    return out << text.toStdString();
}

SceneTest::SceneTest()
{
    // Set before the handler is installed, since noteWarning() uses this pointer.
    runningTest = this;
    usualHandler = qInstallMessageHandler(noteWarning);
    Log::setEnabled(true);
    Log::setSink([this](Log::Level, const QString &line) {
        QMutexLocker lock(&m_mutex);
        m_log.append(line);
    });
    Config::reload();
    window.resize(405, 720);
    window.show();
    window.requestActivate();
    EXPECT_TRUE(QTest::qWaitForWindowExposed(&window));
    startApp();
}

SceneTest::~SceneTest()
{
    // The world goes first, while the log sink and message handler still listen, so warnings from
    // its teardown count too. Pool threads are waited for before the handler is given back.
    m_world.reset();
    QThreadPool::globalInstance()->waitForDone();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    OutsideWork::giveUp();
    Resources::forgetAdded();
    Log::setSink({});
    qInstallMessageHandler(usualHandler);
    runningTest = nullptr;

    for (const QString &expected : std::as_const(m_expectedWarnings)) {
        // One expectation removes every warning that contains it, but at least one must.
        if (!m_warnings.removeIf([&](const QString &warning) { return warning.contains(expected); }))
            ADD_FAILURE() << "No warning said: " << expected;
    }
    m_warnings.removeDuplicates();
    EXPECT_TRUE(m_warnings.isEmpty()) << m_warnings.join('\n');
    if (HasFailure() && !m_log.isEmpty())
        std::cout << "The log's end:\n" << m_log.last(std::min<qsizetype>(m_log.size(), 30)).join('\n') << "\n";
}

void SceneTest::noteWarning(QtMsgType type, const QMessageLogContext &, const QString &message)
{
    // Fatal messages are printed at once because Qt aborts when the handler returns, and a
    // collected one would be lost.
    if (type == QtDebugMsg || type == QtInfoMsg || type == QtFatalMsg) {
        std::cerr << message << '\n';
    } else if (!isMachineNoise(message)) {
        // Messages can come from worker threads as well.
        QMutexLocker lock(&runningTest->m_mutex);
        runningTest->m_warnings.append(message);
    }
}

void SceneTest::startApp()
{
    m_world = std::make_unique<World>(window, clock, fakePhone);
    connectSession();
    // A fixed seed gives each test, and each restart within it, the same chance.
    Chance::seed(1);
    FakeCamera::install();
    FakeVideoPlayer::install();
}

void SceneTest::restartApp()
{
    // Without this, make_unique would build the new world before the assignment destroyed the old
    // one. The window, clock and phone carry over, as a real restart would find them.
    m_world.reset();
    startApp();
}

void SceneTest::settle()
{
    constexpr int patienceMs = 10'000;
    const QDeadlineTimer patience(patienceMs);
    QCoreApplication::processEvents();
    // This waits in real time while the test's clock stands still, so slow work costs no frames.
    // After ten seconds the work is given up.
    while (OutsideWork::isPending()) {
        if (patience.hasExpired())
            OutsideWork::giveUp();
        QThread::usleep(100);
        QCoreApplication::processEvents();
    }
    // processEvents() leaves deferred deletions alone when no event loop is running, so they are
    // sent explicitly.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

void SceneTest::step(int frames, double frameSeconds)
{
    for (int i = 0; i < frames; ++i) {
        settle();
        m_world->step(frameSeconds);
    }
}

void SceneTest::advance(double seconds, double frameSeconds)
{
    // Rounded because the quotient may fall just short of a whole number: 2 s at a sixtieth each
    // must give 120 steps, not 119.
    step(qRound(seconds / frameSeconds), frameSeconds);
}

bool SceneTest::runUntil(const std::function<bool()> &condition, double limitSeconds)
{
    // The condition is asked before the first step, so one that already holds costs no frame, and
    // it is asked once more when the limit is reached.
    for (const double end = clock.now() + limitSeconds; !condition(); step()) {
        if (clock.now() >= end)
            return false;
    }
    return true;
}

bool SceneTest::runUntilScene(const QString &name)
{
    return runUntil([&] { return m_world->sceneName() == name; });
}

Component &SceneTest::tasks()
{
    return TestTasks::Instance();
}

void SceneTest::load(const QString &scene)
{
    m_world->loadScene(scene);
    step(2);
}

void SceneTest::defineQml(const QString &name, const QString &source)
{
    // In a folder of its own: QML remembers what a folder held when it first looked.
    const QString folder = m_qmlFolder.filePath(name);
    QDir().mkpath(folder);
    QFile file(folder + '/' + name + ".qml");
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("import QtQuick; import Mivo.Engine; " + source.toUtf8());
    Resources::add(file.fileName());
}

void SceneTest::loadQml(const QString &source)
{
    const QString name = "inline_scene_" + QString::number(++m_inlineScenes);
    defineQml(name, source);
    load(name);
}

void SceneTest::abandon(const QString &reason)
{
    throw std::runtime_error(reason.toStdString()); // GoogleTest reports it and goes on with the next test.
}

QObject *SceneTest::object(const QString &path)
{
    if (QObject *found = m_world->find(path))
        return found;
    abandon("There is no active object " + path + " in " + m_world->sceneName());
}

QQuickItem *SceneTest::item(const QString &path)
{
    return SceneTree::above<QQuickItem>(object(path));
}

QPoint SceneTest::centreOf(QQuickItem *item)
{
    // Items moved or resized since the last frame get their final places before the centre is
    // measured.
    SceneTree::layOut(window.contentItem());
    return item->mapToScene(item->boundingRect().center()).toPoint();
}

void SceneTest::tap(const QString &path)
{
    QQuickItem *target = item(path);
    if (!target->isVisible())
        abandon(path + " is not visible");
    tapAt(centreOf(target));
}

void SceneTest::tapText(const QString &text)
{
    QQuickItem *target = visibleText(text, true);
    if (!target)
        abandon("No visible text says " + text);
    tapAt(centreOf(target));
}

void SceneTest::tapAt(QPoint windowPosition)
{
    // With zero frames drag() skips its loop, and with it the division, leaving a press, a step, a
    // release and a step.
    drag(windowPosition, windowPosition, 0);
}

void SceneTest::drag(QPoint from, QPoint to, int frames)
{
    QTest::mousePress(&window, Qt::LeftButton, {}, from);
    step();
    for (int frame = 1; frame <= frames; ++frame) {
        QTest::lastMouseTimestamp += qRound(frameTime * 1000); // A flick's speed comes from the time stamps.
        // Multiplying first makes the last move land exactly on the target: from 0 to 100 in 4
        // frames gives 25, 50, 75 and 100.
        QTest::mouseMove(&window, from + (to - from) * frame / frames);
        step();
    }
    QTest::mouseRelease(&window, Qt::LeftButton, {}, to);
    step();
}

void SceneTest::type(const QString &text)
{
    // Going through UCS-4 keeps a surrogate pair, such as an emoji, together in one key event.
    for (const char32_t character : text.toUcs4())
        QTest::sendKeyEvent(QTest::Click, &window, Qt::Key_unknown, QString::fromUcs4(&character, 1), Qt::NoModifier);
    step();
}

void SceneTest::press(Qt::Key key, Qt::KeyboardModifiers modifiers)
{
    QThread::msleep(1); // Two presses of the same time would be one that is held.
    QTest::keyClick(&window, key, modifiers);
    step(2);
}

// The last match is the one drawn on top.
QQuickItem *SceneTest::visibleText(const QString &words, bool whole)
{
    const QString wanted = bareWords(words);
    QQuickItem *found = nullptr;
    const std::function<void(QQuickItem *)> visit = [&](QQuickItem *item) {
        // Returning here leaves out the children too, as they can't be seen either.
        if (!item->isVisible() || item->opacity() == 0)
            return;
        const QString text = bareWords(item->property("text").toString());
        if (!text.isEmpty() && (whole ? text == wanted : text.contains(wanted)))
            found = item;
        QList<QQuickItem *> children = item->childItems();
        // Siblings of equal z keep their child order, which is the order in which Qt Quick paints
        // them.
        std::stable_sort(children.begin(), children.end(), [](auto *a, auto *b) { return a->z() < b->z(); });
        std::for_each(children.begin(), children.end(), visit);
    };
    SceneTree::layOut(m_world->root());
    visit(m_world->root());
    return found;
}

bool SceneTest::isOnScreen(const QString &words)
{
    return visibleText(words, false) != nullptr;
}

QStringList SceneTest::logLines() const
{
    // The log sink appends under the same mutex, and the caller gets a copy to read without it.
    QMutexLocker lock(&m_mutex);
    return m_log;
}

bool SceneTest::hasLogged(const QString &words) const
{
    return !logLines().filter(words).isEmpty();
}

void SceneTest::expectWarning(const QString &words)
{
    // Compared only in the destructor, so this may be called before or after the warning comes.
    m_expectedWarnings.append(words);
}

void SceneTest::shot(const QString &name)
{
    const QString folder = qEnvironmentVariable("MIVO_SHOTS");
    // Without a folder in the environment no picture is taken, and the call costs nothing.
    if (folder.isEmpty())
        return;
    QDir().mkpath(folder);
    EXPECT_TRUE(window.grabWindow().save(folder + '/' + name + ".png"));
}
