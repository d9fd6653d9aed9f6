#pragma once

#include "ui/popups/simple_popup.h"

// Opens a web page in the phone's browser. An owner whose screen reader runs without touch exploration couldn't use
// the browser, so a notice asks for that first; the page opens once it is on.
class ConfirmOpenURL : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, m_simplePopupManager)

public:
    static void OpenURL(const QString &url);

    void Show(const QString &url);
    void Close();

protected:
    void update() override;

private:
    QString m_url;
};

// Without asking. Anything but an http or https address is refused, since other schemes start other apps.
void openWebPage(const QString &url);

// Where nothing on the phone can open it.
void copyForOwner(const QString &address);
