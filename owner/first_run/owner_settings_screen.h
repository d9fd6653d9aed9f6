#pragma once

#include "ui/edit_page/edit_page.h"
#include "ui/editors/birthday_edit_popup.h"

// Asks a signed-in owner for a name and a date of birth, and stores them on the server.
class quor_1001_106_user_setting_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1001106UserSettingSM)
    SCENE_REF(quor_edit_page, m_NameEditPopup)
    SCENE_REF(quor_birthday_edit_popup, m_BirthdayEditPopup)
    // Both are empty until they are given; what the rows say meanwhile is the scene's.
    VIEW_STATE(QString, userName, {})
    VIEW_STATE(QString, birthDayText, {})
    VIEW_STATE(bool, isBirthDayPutOff, false)
    VIEW_STATE(bool, isOkEnabled, false)

public:
    Q_INVOKABLE void OnClickUserNameEdit();
    Q_INVOKABLE void OnClickBirthDayEdit();
    Q_INVOKABLE void OnClickLaterSetting();
    Q_INVOKABLE void OnClickOk();
    Q_INVOKABLE void OnClickLater();

    void Save() { run(Save_Process()); }

private:
    Task<> editName();
    void SetBirthDayText(const quor_birthday_edit_popup::BirthDayData &data);
    void SetupOkButton();
    Task<> Save_Process();
    Task<bool> sendSettings();

    quor_birthday_edit_popup::BirthDayData m_BirthDayData{1900, 1, 1};
};
