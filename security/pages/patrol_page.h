#pragma once

#include "security/service/patrol_service.h"
#include "setup/name/robot_name_page.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/screens.h"
#include "ui/popups/simple_popup.h"

// One of the pages that take turns on the patrol screen. A page that opens another gives way to it, and comes back
// when that has hidden.
class PatrolPage : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(quor_1063_hontai_security_SM, service)
    VIEW_STATE(bool, isShown, false)

public:
    // False when it can't open, which the owner has been told.
    virtual Task<bool> Show() = 0;
    void Hide();
    // Its back button, and the back key.
    Q_INVOKABLE virtual void goBack() = 0;

protected:
    // Popups have the screen's own id, so each page needs another.
    explicit PatrolPage(int backKeyId) : m_backKeyId(backKeyId) {}

    void appear();
    // True once the owner has been there and is back.
    Task<bool> visit(PatrolPage *page);
    // One thing at a time: what the owner asks for while another runs is dropped.
    void begin(Task<> flow);
    bool isBusy() const { return m_flow.isRunning(); }

private:
    int m_backKeyId;
    std::optional<BackEntry> m_backEntry;
    TaskHandle m_flow;
};

namespace Security {

// A name that the robot can say, in its own language. Nothing when the owner gives up.
Task<std::optional<QString>> askReading(quor_1056_edit_page *page, QString name, eStringID title, eStringID guide,
                                        bool isJapanese);

} // namespace Security
