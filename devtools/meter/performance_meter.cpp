/*
 * Measures how long a frame takes from the update to the swap of the window's buffers, and turns
 * that, the heap and the size of the package cache into texts for the meter. The update starts the
 * stopwatch and the swap reads it, while a task of its own recounts the cache. Showing the meter
 * also sets the app's frame rate, which goes back once it is hidden. The debug panels are opened
 * from here too.
 */
#include "devtools/meter/performance_meter.h"

#include "devtools/panels/debug_objects.h"
#include "engine/scene/frame_rate.h"
#include "engine/tasks/answer.h"
#include "server/packages/package_cache.h"

#include <malloc.h>

namespace {

// 1000 / 30, or about 33.3 ms a frame.
constexpr double budget = 1000.0 / G_DebugSystemManager::meteredFrameRate;
constexpr qint64 cacheMaximum = 4'184'593'113;

// Pads with zeros and cuts from the left, so the width never changes: with a count of 4, 57
// becomes "0057" and 12345 becomes "2345".
QString lastDigits(qint64 number, int count)
{
    return QString::number(number).rightJustified(count, '0').right(count);
}

// From a billion on, nine digits would lose the front, so it counts in thousands: 4184593113
// becomes "004184593KB".
QString cacheFigure(qint64 bytes)
{
    return bytes < 1'000'000'000 ? lastDigits(bytes, 9) : lastDigits(bytes / 1000, 9) + "KB";
}

} // namespace

void G_DebugSystemManager::awake()
{
    world().spawn("PerformanceMeter", object(), {{"manager", QVariant::fromValue(this)}});
    // With `this` as the context the lambda runs on this object's thread, even where a render
    // thread emits the signal, and the connection ends with the object.
    connect(item()->window(), &QQuickWindow::frameSwapped, this, [this] {
        if (m_stopwatch.isValid())
            noteFrameTime(double(m_stopwatch.nsecsElapsed()) / 1e6);
        // A swap without an update before it then finds no valid stopwatch and isn't measured.
        m_stopwatch.invalidate();
    });
    run(watchCache());
}

void G_DebugSystemManager::update()
{
    m_stopwatch.start();
    ++m_updateFrames;
    // While shown, the target is set again at each update. Once hidden, a target of 30 goes back
    // to the usual one, and a different rate set elsewhere stays.
    if (isShown || shared<FrameRate>().target == meteredFrameRate)
        shared<FrameRate>().target = isShown ? meteredFrameRate : FrameRate::usual;
    if (!isShown)
        return;
    PerformanceCheck();
    // Clears the request as it reads it, so one request saves one picture. A request made while
    // the meter is hidden waits until it shows.
    if (std::exchange(takeFPSScreenShot, false))
        saveScreenShot();
}

void G_DebugSystemManager::noteFrameTime(double milliseconds)
{
    load = milliseconds / budget;
    // The floor of 0.1 ms avoids a division by zero and caps the rate at 10000. A frame of 100 ms
    // gives a load of 3 and a rate of 10.
    m_frameRate = int(1000 / std::max(milliseconds, 0.1));
    if (isShown && milliseconds > budget)
        dropAlert = "FPS.DOWN : " + lastDigits(m_frameRate, 4) + "\nAT.FRAME : " + lastDigits(m_updateFrames, 8);
}

// Nothing here collects garbage or manages a heap, so those figures are 0.
void G_DebugSystemManager::PerformanceCheck()
{
    const struct mallinfo2 heap = mallinfo2();
    // Large blocks that malloc maps directly are counted apart from its arenas, so both figures
    // are added.
    const auto used = qint64(heap.uordblks + heap.hblkhd), unused = qint64(heap.fordblks);
    const std::pair<const char *, QString> lines[] = {
        {"FPS :", lastDigits(std::min(m_frameRate, meteredFrameRate), 4)},
        {"FPS.Speed: ", lastDigits(m_frameRate, 4)},
        {"Frame Count :", lastDigits(m_updateFrames, 8)},
        {"Garbage Col. Count :", lastDigits(0, 8)},
        {"Used Heap :", lastDigits(used, 9)},
        {"Managed Heap Size :", lastDigits(0, 9)},
        {"Managed Heap Used :", lastDigits(0, 9)},
        {"TotReservedMem:", lastDigits(used + unused, 9)},
        {"TotAllocMem:", lastDigits(used, 9)},
        {"TotUnusedReservedMem:", lastDigits(unused, 9)},
        {"CacheSpaceFree:", cacheFigure(cacheMaximum - m_cacheBytes)},
        {"CacheSpaceUsed:", lastDigits(m_cacheBytes, 9)},
        {"CacheMaxAvailDiskSpace:", cacheFigure(cacheMaximum)},
    };
    QStringList left, right;
    for (const auto &[label, value] : lines) {
        left.append(label);
        right.append(value);
    }
    labels = left.join('\n');
    figures = right.join('\n');
}

Task<> G_DebugSystemManager::togglePanels()
{
    if (world().sceneName() == "G_Debug")
        co_return;
    if (!world().findByType<DEBUG_DebugMenuManager>()) {
        world().spawn("DebugOverlay");
        co_await frames(2); // It begins by hiding.
    }
    // Looks again, because frames have passed since the overlay was spawned. Its start() has made
    // the first call, which moves the panels off; this one brings them in.
    if (auto *menu = world().findByType<DEBUG_DebugMenuManager>())
        menu->ShowHide_DEBUGMenu();
}

Task<> G_DebugSystemManager::watchCache()
{
    for (;; co_await seconds(1)) {
        // Adds up the sizes on a worker, so that a full folder doesn't hold up a frame. The
        // folder's path is fetched before the work is handed over, and files in subfolders don't
        // count.
        m_cacheBytes = co_await onWorker([folder = quorAssetBundles::PackageCache::folder()] {
            qint64 bytes = 0;
            for (const QFileInfo &file : QDir(folder).entryInfoList(QDir::Files))
                bytes += file.size();
            return bytes;
        });
    }
}

void G_DebugSystemManager::saveScreenShot()
{
    const QString time = world().clock().local().toString("yyyy.MM.dd'___TIME_'HH.mm.ss");
    item()->window()->grabWindow().save(phone().dataFolder() + "/Mivo_FPS_Down_Report_DATE_" + time + ".png");
}

#include "moc_performance_meter.cpp"
