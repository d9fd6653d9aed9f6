#include "ui/screen/input_block.h"

#include "ui/navigation/back_key_manager.h"

#include <QQuickWindow>

void UIDisabledManager::Enable(bool on)
{
    BackKeyManager::SetEnable(!on);
    Instance().m_isOn = on;
    Instance().apply();
}

void UIDisabledManager::exempt(QQuickItem *popup)
{
    UIDisabledManager &block = Instance();
    block.m_exempt.removeAll(nullptr);
    block.m_exempt.append(popup);
    connect(popup, &QQuickItem::visibleChanged, &block, &UIDisabledManager::apply);
    connect(popup, &QObject::destroyed, &block, &UIDisabledManager::apply);
}

void UIDisabledManager::awake()
{
    item()->window()->installEventFilter(this);
}

bool UIDisabledManager::eventFilter(QObject *, QEvent *event)
{
    // The back key has a switch of its own.
    return event->type() == QEvent::KeyPress && swallowsInput()
           && !BackKeyManager::isBackKey(static_cast<QKeyEvent *>(event)->key());
}

bool UIDisabledManager::swallowsInput() const
{
    const auto isVisible = [](const QQuickItem *popup) { return popup && popup->isVisible(); };
    return m_isOn && std::none_of(m_exempt.begin(), m_exempt.end(), isVisible);
}

void UIDisabledManager::apply()
{
    if (m_isOn && !m_Canvas)
        m_Canvas = world().spawn("prefab/00_common/ui/UIDisabled_Canvas", object());
    SceneObject::setShown(m_Canvas, swallowsInput());
}

void TouchGardManager::awake()
{
    TouchGard_Canvas = world().spawn("TouchShield", object(), {{"objectName", "TouchGard_Canvas"}});
}
