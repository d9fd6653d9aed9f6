/*
 * Opens and closes the home scene's overlay canvases in answer to screen ids, and keeps the
 * dimming, the back entries and the room's taps in step with them. A request is first turned into
 * the set of screens that should be open. open() strips what the scene lacks and starts change()
 * with the difference from m_open, and change() slides the canvases, waits and only then writes
 * m_open. So m_open is the last settled state, and a running m_change is what holds off further
 * requests.
 */
#include "ui/navigation/home_overlays.h"

#include "engine/animation/animator.h"
#include "engine/support/log.h"
#include "ui/home_menu/space_input_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/screens.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"

namespace {

// Looks for one name but may report another: the news list is sought as
// quor_1009_NewsMenuList_Canvas and logged as quor_1009_NewsMenu_Canvas. A missing object gives
// null after the log line, and awake() carries on with the rest.
QObject *findOrComplain(const QString &name, const QString &calledInLog, const QString &prefab, const QString &node)
{
    QObject *object = world().find(name);
    if (!object) {
        Log::error(QString("'%1' object not found. Add '%2' prefab to the scene under the '%3' node.")
                       .arg(calledInLog, prefab, node));
    }
    return object;
}

QObject *findOrComplain(const QString &name, const QString &node = "ui")
{
    return findOrComplain(name, name, name, node);
}

} // namespace

void HomeOverlays::awake()
{
    // The menu and the list name themselves as their way back, since asking for an open one closes
    // it. Asking for an open detail changes nothing, so it needs an id of its own for closing.
    add(Screens::SideMenu, findOrComplain("quor_1034_SettingMenu_Canvas"), "clip_settingmenu_", Screens::SideMenu);
    add(Screens::NewsList,
        findOrComplain("quor_1009_NewsMenuList_Canvas", "quor_1009_NewsMenu_Canvas", "quor_09_NewsMenu_Canvas", "ui"),
        "clip_newsmenu_", Screens::NewsList);
    add(Screens::NewsDetail, findOrComplain("quor_09_NewsDetail_Canvas"), "clip_newsdetail_", Screens::CloseNewsDetail);
    m_dimming = findOrComplain("Anten_Canvas");
    m_spaceInput = findOrComplain("quor04_home_3DSpaceInputManager", "system");
}

void HomeOverlays::add(int screen, QObject *canvas, const QString &clipPrefix, int backTo)
{
    // A missing canvas gets no entry here, and open() relies on that to leave its screen out.
    if (auto *item = qobject_cast<QQuickItem *>(canvas))
        m_overlays.insert(screen, {item, clipPrefix, backTo});
}

bool HomeOverlays::ShowSettingsMenu_Flag() const
{
    return m_open.contains(Screens::SideMenu);
}

bool HomeOverlays::ShowNewsMenu_Flag() const
{
    return m_open.contains(Screens::NewsList);
}

bool HomeOverlays::ShowNewsDetail_Flag() const
{
    return m_open.contains(Screens::NewsDetail);
}

void HomeOverlays::request(int screen)
{
    if (InnerProcess()) {
        if (screen == Screens::CloseNewsDetail) { // The back key has spent its entry on this.
            // Dropping this one would leave the detail open without a back entry. It is asked
            // again after the change, and waits once more if another change has begun by then.
            run([=, this]() -> Task<> {
                co_await m_change;
                request(screen);
            });
        }
        return;
    }
    // The menu replaces everything, or closes everything if it is open. While the detail is open,
    // the list's id closes only the detail: list and detail become list, and the same id again
    // gives nothing open.
    QSet<int> next = m_open;
    if (screen == Screens::SideMenu)
        next = ShowSettingsMenu_Flag() ? QSet<int>() : QSet<int>{screen};
    else if (screen == Screens::NewsDetail)
        next.insert(screen);
    else if (ShowNewsDetail_Flag())
        next.remove(Screens::NewsDetail);
    else if (screen == Screens::NewsList && !next.remove(screen))
        next.insert(screen);
    open(next);
}

void HomeOverlays::closeFirstOpen()
{
    if (InnerProcess())
        return;
    // The news screens go together, and a menu that is open beside them stays for the next call.
    if (ShowNewsMenu_Flag() || ShowNewsDetail_Flag())
        open(m_open - QSet<int>{Screens::NewsList, Screens::NewsDetail});
    else
        open({});
}

void HomeOverlays::open(QSet<int> screens)
{
    // With the wanted canvas missing, the set can end up equal to m_open. Then no task starts, and
    // neither a block nor a back entry is made.
    screens.removeIf([this](int screen) { return !m_overlays.contains(screen); });
    if (screens != m_open)
        m_change = run(change(m_open - screens, screens - m_open));
}

Task<> HomeOverlays::change(QSet<int> leaving, QSet<int> coming)
{
    // Lives as long as the coroutine, so the input stays blocked across the wait and is freed when
    // the task ends.
    std::optional<InputBlock> block;
    if (coming != QSet<int>{Screens::NewsDetail}) // A detail can be closed again while it comes.
        block.emplace();
    const QSet<int> next = m_open - leaving + coming;
    const bool isRoomCovered = next.contains(Screens::SideMenu) || next.contains(Screens::NewsList);
    SceneObject::setShown(m_dimming, isRoomCovered);
    // The room loses its taps before the slide in and gets them back only after the slide out, so
    // a tap during the animation can't reach it.
    if (isRoomCovered)
        letRoomTakeTaps(false);

    // The clips play side by side, so the longest one counts: hiding for 0.3 seconds while showing
    // for 0.5 waits 0.5.
    double length = 0;
    for (const int screen : std::as_const(leaving)) // First, for their back entries take along what lies above.
        length = std::max(length, slide(screen, false));
    for (const int screen : std::as_const(coming))
        length = std::max(length, slide(screen, true));
    co_await seconds(length);

    // Comes after the wait because the flags promise a finished animation. The canvases are hidden
    // here too, or their hide clips would not be seen.
    m_open = next;
    for (const int screen : std::as_const(leaving))
        SceneObject::setShown(m_overlays[screen].canvas, false);
    if (!isRoomCovered)
        letRoomTakeTaps(true);
}

// Only starts the clip, and change() does the waiting. The back entry is there from the start of
// the slide, which is what lets a detail be closed while it comes. A canvas without an animator
// adds no waiting time.
double HomeOverlays::slide(int screen, bool in)
{
    const Overlay &overlay = m_overlays[screen];
    if (in) {
        SceneObject::setShown(overlay.canvas, true);
        BackKeyManager::BackKeySet(screen, overlay.backTo);
    } else {
        BackKeyManager::PopSceneNumber(screen);
    }
    Util::Utility::SetAccessibleUIGroupRoot(overlay.canvas, in);
    auto *animator = SceneTree::first<Animator>(overlay.canvas);
    if (!animator)
        return 0;
    animator->play(in ? "Show" : "Hide", 0);
    return animator->clipLength(overlay.clipPrefix + (in ? "show" : "hide"));
}

void HomeOverlays::letRoomTakeTaps(bool on)
{
    if (auto *spaceInput = SceneTree::get<quor04_home_3DSpaceInputManager>(m_spaceInput))
        on ? spaceInput->EnableCollisions() : spaceInput->DisableCollisions();
}
