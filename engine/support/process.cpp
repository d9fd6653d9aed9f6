#include "engine/support/process.h"

#include <QGuiApplication>
#include <QLoggingCategory>

#include <malloc.h>
#include <unistd.h>

namespace {

// Qt warns of its own doing, in no category that could be switched off: as its QML module loads, the web engine of
// Qt 6.4 registers three value types wrongly, and ffmpeg's player sets a live stream to play once.
bool isQtsOwnDoing(const QString &message)
{
    return (message.startsWith("QWebEngine") && message.endsWith("You should not use it as a QML type."))
           || message == "Cannot set loops for non-seekable source";
}

void dropWarningsOfQtsOwnDoing()
{
    static const QtMessageHandler usualHandler =
        qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &context, const QString &message) {
            if (!isQtsOwnDoing(message))
                usualHandler(type, context, message);
        });
}

} // namespace

bool isMachineNoise(const QString &message)
{
    for (const char *words : {"Qt Quick 3D is not functional in such an environment", "QRhi", "isApiRhiBased",
                              "Pending resource cleanup", "No suitable graphics backend found", "QVulkanInstance",
                              "GPU vendor", "XDG_RUNTIME_DIR", "This plugin does not support", "PulseAudioService",
                              "QTemporaryDir: Unable to remove"}) { // The web engine may still be writing there.
        if (message.contains(words))
            return true;
    }
    return isQtsOwnDoing(message);
}

void prepareProcess()
{
    // A film comes and goes with its threads, each of which would leave its frames in a heap of its own.
    mallopt(M_ARENA_MAX, 1);
    // Mapping each picture anew, and clearing it, would take half the time of a change of screen.
    constexpr int separateBlocksFrom = 16 << 20;
    constexpr int restToKeep = 32 << 20;
    mallopt(M_MMAP_THRESHOLD, separateBlocksFrom);
    mallopt(M_TRIM_THRESHOLD, restToKeep);
    // The threaded render loop would bring an animation driver of its own, beside the world's.
    qputenv("QSG_RENDER_LOOP", "basic");
    // It saves the app no time, and a file in it that a full disk has cut off would crash every later start.
    qputenv("QML_DISABLE_DISK_CACHE", "1");
    // Qt would hold a finger's moves back until it draws, which is after the frame that wants them.
    qputenv("QML_NO_TOUCH_COMPRESSION", "1");
#if QT_VERSION < QT_VERSION_CHECK(6, 8, 0)
    // The ffmpeg back end can't seek in live streams and crashes without a sound device.
    qputenv("QT_MEDIA_BACKEND", "gstreamer");
#endif
    // The web engine refuses to start as root with its sandbox on.
    if (geteuid() == 0)
        qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");
    qputenv("QTWEBENGINE_CHROMIUM_FLAGS", qgetenv("QTWEBENGINE_CHROMIUM_FLAGS") + " --disable-background-networking");
    // On Linux its pages would stay silent for a screen reader.
    qputenv("QTWEBENGINE_ENABLE_LINUX_ACCESSIBILITY", "1");
    QLoggingCategory::setFilterRules("qt.webenginecontext.info=false\nqt.multimedia.*.info=false\n"
                                     "qt.multimedia.ffmpeg.mediadataholder=false"); // A live stream has no length.
    dropWarningsOfQtsOwnDoing();
    // All that the web engine needs this early, so it can stay unloaded until the first web page.
    QCoreApplication::setAttribute(Qt::AA_ShareOpenGLContexts);
    QCoreApplication::setApplicationName("Mivo");
    QGuiApplication::setDesktopFileName("mivo");
}
