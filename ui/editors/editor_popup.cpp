/*
 * Opens and closes an editing popup and lets only one press on OK or Cancel count. m_isOpen
 * changes before the clip is started, so a second press during the hide clip returns early. Show()
 * has the subclass prepare() its content first; OK calls report() after Hide().
 */
#include "ui/editors/editor_popup.h"

#include "ui/navigation/back_key_manager.h"
#include "ui/popups/popup_animation.h"
#include "ui/popups/scene_popup.h"
#include "ui/screen/focus_group.h"
#include "ui/sound/sound_manager.h"

TaskHandle EditorPopup::Show()
{
    m_isOpen = true;
    Util::Utility::SetAccessibleUIGroupRoot(object(), true);
    prepare();
    return m_motion = run(PopupClip::play(m_Animator, PopupClip::show));
}

TaskHandle EditorPopup::Hide()
{
    m_isOpen = false;
    Util::Utility::SetAccessibleUIGroupRoot(object(), false);
    return m_motion = run(PopupClip::play(m_Animator, PopupClip::hide));
}

void EditorPopup::OnClickOK()
{
    if (!m_isOpen || !canConfirm)
        return;
    Util::Utility::Play_SE(SE::Yes);
    Hide();
    report();
}

void EditorPopup::OnClickCancel()
{
    if (!m_isOpen)
        return;
    Util::Utility::Play_SE(SE::No);
    Hide();
}

Task<> EditorPopup::showUntilClosed()
{
    constexpr int backKeyId = 999902;
    // The guarded pointer turns null if the popup is destroyed while the entry stands.
    const BackEntry back(backKeyId, [self = QPointer(this)] {
        if (self && self->IsOpen())
            self->Hide();
    });
    Show();
    co_await untilClosed(this);
}

#include "moc_editor_popup.cpp"
