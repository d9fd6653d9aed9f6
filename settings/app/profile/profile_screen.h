#pragma once

#include "ui/edit_page/edit_page.h"
#include "ui/editors/birthday_edit_popup.h"

// The owner's name and date of birth. An owner who has just signed in without a name can only go on, by giving one.
class quor_1054_userprofile_SM : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1054UserprofileSM)
    SCENE_REF(quor_edit_page, m_NameEditPopup)
    SCENE_REF(quor_birthday_edit_popup, m_BirthdayEditPopup)
    VIEW_STATE(bool, isLoaded, false)
    VIEW_STATE(bool, is_new_user, false)
    VIEW_STATE(bool, isJapan, true)
    VIEW_STATE(bool, canDeleteAccount, false)
    VIEW_STATE(QString, userName, {})
    VIEW_STATE(QString, birthDayText, {})
    VIEW_STATE(bool, birthday_later_set_flag, false)
    VIEW_STATE(bool, isOkEnabled, false)

public:
    Q_INVOKABLE void OnClickUserNameEdit() { run(editName()); }
    Q_INVOKABLE void OnClickBirthDayEdit() { run(editBirthday()); }
    Q_INVOKABLE void OnClickLaterSetting();
    Q_INVOKABLE void OnClickOk();
    Q_INVOKABLE void OnClickCloseButton() { run(close()); }
    void Save() { run(Save_Process()); }
    void SetupOkButton() { isOkEnabled = !userName->isEmpty() && IsChanged(); }

protected:
    void start() override { run(open()); }

private:
    using BirthDayData = quor_birthday_edit_popup::BirthDayData;

    Task<> open();
    void chooseMode();
    Task<> editName();
    Task<> editBirthday();
    void setBirthday(std::optional<BirthDayData> date);
    bool IsChanged() const;
    Task<> Save_Process();
    Task<> close();

    std::optional<BirthDayData> birthday_data; // Nothing until the owner has given it.
    bool old_birthday_later_set_flag = false;
};
