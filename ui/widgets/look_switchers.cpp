/*
 * Most looks here are objects in a list, switched by activateOnly() through their index.
 * ARScreenShotButton instead gives new names to two pictures that it is handed.
 */
#include "ui/widgets/look_switchers.h"

#include "engine/scene/scene_object.h"
#include "engine/support/log.h"

void activateOnly(const QObjectList &objects, qsizetype index)
{
    for (qsizetype i = 0; i < objects.size(); ++i)
        SceneObject::setActive(objects[i], i == index);
}

void ButtonManager::setInteractable(bool interactable)
{
    m_Interactable = interactable;
    // The bool is the index: false is 0 and true is 1, so the disabled object must come first.
    activateOnly({m_DisableObject, m_EnabledObject}, interactable);
}

void ButtonManager::awake()
{
    if (!m_EnabledObject)
        Log::error("有効時用のオブジェクトが存在しない");
    if (!m_DisableObject)
        Log::error("無効時用のオブジェクトが存在しない");
}

bool quorIconDisplayController::ShowIcon(int index)
{
    // Without this check, an index outside the list would switch all icons off.
    if (index < 0 || index >= iconObjects.size())
        return false;
    activateOnly(iconObjects, index);
    return true;
}

void quorIconDisplayController::HideIcon()
{
    // No position equals -1, so every icon becomes inactive.
    activateOnly(iconObjects, -1);
}

void UISwitchButtonType::SetActiveButton(int index)
{
    if (index >= 0 && index < buttonRoot.size())
        activateOnly(buttonRoot, index);
}

void ARScreenShotButton::Setup(Picture *targetIcon, Picture *targetBack)
{
    updateTargetIconImage = targetIcon;
    updateTargetBackImage = targetBack;
}

void ARScreenShotButton::SetEnable(bool enable)
{
    // Null before Setup(), and again once the picture is destroyed.
    if (updateTargetIconImage)
        updateTargetIconImage->setProperty("name", enable ? enableIcon : disableIcon);
    if (updateTargetBackImage)
        updateTargetBackImage->setProperty("name", enable ? enableBack : disableBack);
}

#include "moc_look_switchers.cpp"
