#pragma once

#include "contents/skins/skin_screen.h"

// The page about one skin, from which the owner changes to it.
class quor_1047_content_Infomation : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(SkinInformation)
    SCENE_REF(quor_1046_content_behavior_SceneManager, screen)
    VIEW_STATE(QString, name, {})
    VIEW_STATE(QString, icon, {})
    VIEW_STATE(QString, genre, {})
    VIEW_STATE(QString, description, {})
    VIEW_STATE(QString, credits, {})
    VIEW_STATE(bool, isInUse, false)
    VIEW_STATE(bool, offersUpdate, false)

public:
    void Open(const eyesDetails &entry);

    // One at a time. After a failure the page stays as it is, for another try.
    Q_INVOKABLE void Change() { begin(ChangeStart(Now_eyesDetails.Eyes)); }
    Q_INVOKABLE void VerisonUpdate() { begin(VerisonUpdateStart(Now_eyesDetails.Eyes)); }
    Q_INVOKABLE void BaseChange() { begin(BaseChangeStart()); }

private:
    void begin(Task<> flow);
    Task<> ChangeStart(eyesDetails::Skin skin);
    Task<> VerisonUpdateStart(eyesDetails::Skin skin);
    Task<> BaseChangeStart();
    Task<bool> use(QString skinId, QString appId);

    eyesDetails Now_eyesDetails;
    TaskHandle m_flow;
};
