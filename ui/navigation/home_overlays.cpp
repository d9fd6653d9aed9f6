#include "ui/navigation/home_overlays.h"

#include "engine/animation/animator.h"
#include "ui/home_menu/space_input_manager.h"
#include "ui/navigation/app_scene_manager.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/screen/focus_group.h"
#include "ui/screen/input_block.h"
#include "ui/screen/layer.h"

namespace {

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

bool isRaised(const QQuickItem *canvas)
{
    return canvas && canvas->z() == qreal(Layer::MenuOpen);
}

} // namespace

void HomeOverlays::awake()
{
    const auto canvas = [](QObject *object) { return qobject_cast<QQuickItem *>(object); };
    m_sideMenu = {canvas(findOrComplain("quor_1034_SettingMenu_Canvas")), "clip_settingmenu_"};
    m_newsList = {canvas(findOrComplain("quor_1009_NewsMenuList_Canvas", "quor_1009_NewsMenu_Canvas",
                                        "quor_09_NewsMenu_Canvas", "ui")),
                  "clip_newsmenu_"};
    m_newsDetail = {canvas(findOrComplain("quor_09_NewsDetail_Canvas")), "clip_newsdetail_"};
    m_sideMenuContent =
        SceneTree::find(m_sideMenu.canvas, "quor_34_SettingMenu_Canvas_ANIM", SceneTree::Inactive::Included);
    m_dimming = findOrComplain("Anten_Canvas");
    m_spaceInput = findOrComplain("quor04_home_3DSpaceInputManager", "system");
}

void HomeOverlays::request(int screen)
{
    if (InnerProcess() && screen == Screens::CloseNewsDetail) { // The back key has spent its entry on this.
        run([=, this]() -> Task<> {
            co_await m_animation;
            request(screen);
        });
    }
    if (InnerProcess())
        return;
    if (screen == Screens::SideMenu)
        toggleSideMenu();
    else if (m_newsDetail.isOpen && screen != Screens::NewsDetail)
        closeNewsDetail();
    else if (screen == Screens::NewsList)
        toggleNewsList();
    else if (screen == Screens::NewsDetail && !m_newsDetail.isOpen)
        openNewsDetail();
}

void HomeOverlays::closeFirstOpen()
{
    if (InnerProcess())
        return;
    if (m_newsList.isOpen)
        closeMenu(m_newsList);
    else if (m_newsDetail.isOpen)
        closeNewsDetail();
    else if (m_sideMenu.isOpen)
        closeMenu(m_sideMenu);
}

void HomeOverlays::toggleSideMenu()
{
    if (!m_sideMenu.canvas)
        return;
    if (m_sideMenu.isOpen) {
        closeMenu(m_sideMenu);
        BackKeyManager::PopSceneNumber(Screens::SideMenu);
        return;
    }
    if (m_newsList.isOpen) {
        closeMenu(m_newsList);
        // The dimming stays for the side menu, so settle() would take the list for open.
        m_newsList.canvas->setZ(Layer::MenuClosed);
        m_newsList.isOpen = false;
        BackKeyManager::PopSceneNumber(Screens::NewsList);
    }
    if (m_newsDetail.isOpen)
        closeNewsDetail();
    SceneObject::setActive(m_sideMenuContent, true);
    openMenu(m_sideMenu);
    BackKeyManager::BackKeySet(Screens::SideMenu, Screens::SideMenu);
}

void HomeOverlays::toggleNewsList()
{
    if (m_newsList.isOpen) {
        closeMenu(m_newsList);
        BackKeyManager::PopSceneNumber(Screens::NewsList);
    } else if (m_newsList.canvas) {
        openMenu(m_newsList);
        BackKeyManager::BackKeySet(Screens::NewsList, Screens::NewsList);
    }
}

void HomeOverlays::openNewsDetail()
{
    if (!m_newsDetail.canvas)
        return;
    SceneObject::setShown(m_newsDetail.canvas, true);
    play(m_newsDetail, true);
    BackKeyManager::BackKeySet(Screens::NewsDetail, Screens::CloseNewsDetail);
}

void HomeOverlays::closeNewsDetail()
{
    UIDisabledManager::Enable(true);
    play(m_newsDetail, false);
    BackKeyManager::PopSceneNumber(Screens::NewsDetail);
}

void HomeOverlays::openMenu(const Overlay &menu)
{
    menu.canvas->setZ(Layer::MenuOpen);
    SceneObject::setShown(m_dimming, m_isDimmed = true);
    set3DSpaceCollision(false);
    UIDisabledManager::Enable(true);
    play(menu, true);
}

void HomeOverlays::closeMenu(const Overlay &menu)
{
    SceneObject::setShown(m_dimming, m_isDimmed = false);
    UIDisabledManager::Enable(true);
    play(menu, false);
}

void HomeOverlays::play(const Overlay &overlay, bool show)
{
    double length = 0;
    if (auto *animator = SceneTree::first<Animator>(overlay.canvas)) {
        animator->play(show ? "Show" : "Hide", 0);
        length = animator->clipLength(overlay.clipPrefix + (show ? "show" : "hide"));
    }
    Util::Utility::SetAccessibleUIGroupRoot(overlay.canvas, show);
    m_animation.stop();
    m_animation = run([=, this]() -> Task<> {
        co_await seconds(length);
        settle();
    });
}

// An open news detail never outlasts an animation, whichever overlay's it was.
void HomeOverlays::settle()
{
    if (SceneObject::isShownSelf(m_newsDetail.canvas)) {
        m_newsDetail.isOpen = !m_newsDetail.isOpen;
        SceneObject::setShown(m_newsDetail.canvas, m_newsDetail.isOpen);
        Util::Utility::SetAccessibleUIGroupRoot(m_newsDetail.canvas, m_newsDetail.isOpen);
    }
    for (Overlay *menu : {&m_sideMenu, &m_newsList}) {
        if (!isRaised(menu->canvas))
            continue;
        menu->isOpen = m_isDimmed;
        if (!m_isDimmed)
            menu->canvas->setZ(Layer::MenuClosed);
        if (!m_isDimmed && menu == &m_sideMenu)
            SceneObject::setActive(m_sideMenuContent, false);
    }
    if (!m_isDimmed)
        set3DSpaceCollision(true);
    UIDisabledManager::Enable(false);
}

void HomeOverlays::set3DSpaceCollision(bool on)
{
    if (auto *spaceInput = SceneTree::get<quor04_home_3DSpaceInputManager>(m_spaceInput))
        on ? spaceInput->EnableCollisions() : spaceInput->DisableCollisions();
}
