#pragma once

#include "engine/scene/component.h"
#include "engine/scene/fields.h"
#include "server/queue/api_proc.h"
#include "ui/popups/simple_popup.h"

// Tells an owner in the US, once for each robot, that the faces it learns can be backed up. The server remembers.
class BackupNotice : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, backupBioInfoPopup)

public:
    // For the selected robot.
    static ApiProc requestPopupHistory();
    // Once that request is done.
    Task<> ProcPopupHistoryCoroutine(ApiProc request);
};
