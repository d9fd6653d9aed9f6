#include "engine/support/config.h"
#include "engine/support/process.h"

#include <QDir>
#include <QGuiApplication>
#include <QStandardPaths>
#include <QTemporaryDir>

#include <gtest/gtest.h>
#include <sanitizer/lsan_interface.h>

// Leaks count when our code made them: these libraries keep memory to the end.
extern "C" const char *__lsan_default_suppressions()
{
    return "leak:libfontconfig\nleak:libdbus\nleak:libglib\nleak:libgobject\nleak:libgst\nleak:libQt6WebEngine\n"
#if QT_VERSION >= QT_VERSION_CHECK(6, 8, 0)
           "leak:libQt6Quick3D\nleak:libQt6Gui\n" // They leak where there is no graphics card.
#endif
        ;
}

extern "C" const char *__lsan_default_options()
{
    return "print_suppressions=0";
}

// Of ui/web/testing/loads_web_engine.h. The engine frees objects with another size than it made them with.
extern "C" [[gnu::weak]] const bool loadsWebEngine;

extern "C" const char *__asan_default_options()
{
    // Clang 14 sometimes misreads the bounds of thread-local storage, and its leak check then crashes.
    return &loadsWebEngine ? "intercept_tls_get_addr=0:new_delete_type_mismatch=0" : "intercept_tls_get_addr=0";
}

// The graphics driver is unloaded before the leak check, which then can't tell its memory from ours.
extern "C" int __lsan_is_turned_off()
{
    return std::getenv("MIVO_SHOTS") || std::getenv("MIVO_NO_LEAK_CHECK");
}

extern "C" const char *__ubsan_default_options()
{
    return "print_stacktrace=1";
}

// For tests without a scene; a SceneTest listens by itself.
static void failOnWarning(QtMsgType type, const QMessageLogContext &, const QString &message)
{
    if (isMachineNoise(message))
        return;
    if (type != QtDebugMsg && type != QtInfoMsg && testing::UnitTest::GetInstance()->current_test_info())
        ADD_FAILURE() << "Qt warned: " << qUtf8Printable(message);
    else
        std::cerr << qUtf8Printable(message) << '\n';
}

// Qt would go on using QML that it compiled against an older build's C++ types.
static void dropStaleQmlCache()
{
    const QDir programs(QCoreApplication::applicationDirPath());
    const QDateTime built = programs.entryInfoList({"*.so"}, QDir::Files, QDir::Time).value(0).lastModified();
    const QDir cache(QStandardPaths::writableLocation(QStandardPaths::CacheLocation) + "/qmlcache");
    for (const QFileInfo &file : cache.entryInfoList(QDir::Files)) {
        if (file.lastModified() < built)
            QFile::remove(file.filePath());
    }
}

int main(int argc, char **argv)
{
    // Nothing of the developer's own desktop is read or written, and every machine is in the same place.
    const QTemporaryDir home;
    for (const char *variable : {"HOME", "XDG_RUNTIME_DIR", "XDG_DATA_HOME", "XDG_CONFIG_HOME"})
        qputenv(variable, home.path().toLocal8Bit());
    qputenv("XDG_CACHE_HOME", QFileInfo(argv[0]).absolutePath().toLocal8Bit() + "/../cache");
    qputenv("DBUS_SESSION_BUS_ADDRESS", "disabled:");
    qputenv("TZ", "UTC");
    qputenv("LC_ALL", "C.UTF-8");
    qunsetenv("MIVO_CONFIG");
    qputenv("QT_QPA_PLATFORM", qEnvironmentVariableIsSet("MIVO_SHOTS") ? "xcb" : "offscreen");
    if (!qEnvironmentVariableIsSet("MIVO_SHOTS")) {
        qputenv("QT_QUICK_BACKEND", "software");
        qunsetenv("DISPLAY"); // Given one, even the offscreen platform loads the graphics driver.
        qunsetenv("WAYLAND_DISPLAY");
    }

    testing::InitGoogleTest(&argc, argv);
    prepareProcess();
    qunsetenv("QML_DISABLE_DISK_CACHE"); // Each test has an engine of its own, which would compile everything anew.
    const QGuiApplication app(argc, argv);
    dropStaleQmlCache();
    Config::reload();
    qInstallMessageHandler(failOnWarning);
    return RUN_ALL_TESTS();
}
