/*
 * Declares the menu component, whose work hangs on its life in the scene: start launches the
 * loading in setUp, and removed stops the requests for details. The clicks either change the scene
 * or run a task.
 */
#pragma once

#include "contents/cache/content_cache.h"
#include "contents/menu/contents_button.h"
#include "robot3d/fashion/fashion_canvas.h"

// Leads to the robot's tricks, eyes and voices, and fills the cache for them on each visit.
class quor_22_hontai_contents_menu_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(ContentsMenu)
    SCENE_REF(Fashion_Canvas, m_fasion)
    SCENE_REF(quor_1022_hontai_contents_Button, eyesButton)
    SCENE_REF(quor_1022_hontai_contents_Button, voiceButton)

public:
    Q_INVOKABLE void onClick_Behaviour() { run(goToTricks()); }
    Q_INVOKABLE void onClick_EyeTheme();
    Q_INVOKABLE void onClick_Voice();
    // The task runs on the canvas, not on this menu, so it is the canvas that carries it.
    Q_INVOKABLE void onClick_Fashion() { m_fasion->run(m_fasion->GetAccessoryResponse()); }

protected:
    void start() override { run(setUp()); }
    // setUp may still be fetching details when the menu goes, and takeNames would be their
    // receiver.
    void removed() override { quor_1022_installable_read::StopAllDetailsApiProc(); }

private:
    Task<> setUp();
    void takeNames(const ContentDetail &detail);
    Task<> goToTricks();
};
