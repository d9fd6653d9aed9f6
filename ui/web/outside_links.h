#pragma once

#include "engine/scene/component.h"

// Opens a page in a tab of the system's browser.
class NativeBrowser : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    Q_INVOKABLE void OpenURL(const QString &url) { OpenURLWithChromeCustomTabs(url); }
    static void OpenURLWithChromeCustomTabs(const QString &url);
};

// The legal links that belong to the owner's region, as it is when the block wakes. See EulaLinks.qml.
class EulaLinkManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QObject, m_SoftwareUseRoot)
    SCENE_REF(QObject, m_MivoUserAgreementLink)
    SCENE_REF(QObject, m_CAPrivacyNoticeLink)

public:
    Q_INVOKABLE void OnClick_SoftwareUseLink();
    Q_INVOKABLE void OnClick_MivoPrivacyPolicyLink();
    Q_INVOKABLE void OnClick_MivoUserAgreementLink();
    Q_INVOKABLE void OnClick_CAPrivacyNoticeLink();

protected:
    void awake() override;
};
