#pragma once

#include "ui/popups/simple_popup.h"

// Deletes the owner's account: says what to do first, checks the robots, asks once more, and signs out.
class AccountDeletion : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, priorConfirmPopup)
    SCENE_REF(SimplePopup_Manager, confirmAccountDeletionPopup)
    SCENE_REF(SimplePopup_Manager, finishedPopup)
    // The account holds a device of the other kind, which the first popup then mentions.
    VIEW_STATE(bool, linkedPelk, false)

public:
    Q_INVOKABLE void OnDeleteAccountButton();

private:
    Task<> DeleteAccount();

    TaskHandle m_deleting;
};
