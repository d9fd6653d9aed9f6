#pragma once

#include "contents/pages/slide_anime.h"
#include "contents/skins/skin.h"
#include "ui/lists/row_model.h"
#include "ui/navigation/back_key_manager.h"

class quor_1047_content_Infomation;
Q_MOC_INCLUDE("contents/skins/skin_page.h")

// The robot's eyes, or its voices: the skin in use above a list of the others, and a page about each.
class quor_1046_content_behavior_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(SkinScreen)
    SCENE_FIELD(bool, showsVoices, false)
    SCENE_REF(quor_1047_content_Infomation, m_contentInfomation)
    SCENE_REF(quor_1046_slide_anime, slide_anime_)
    // Each row, and the one in use, has a skinId, a name and an icon.
    VIEW_ROWS(skins)
    VIEW_STATE(QVariantMap, inUse, {})
    VIEW_STATE(bool, isListShown, false)
    VIEW_STATE(bool, hasFailed, false)

public:
    const SkinKind &kind() const { return showsVoices ? SkinKind::voices : SkinKind::eyes; }
    eyesDetails EquipmentEyesDetails;
    // After the cache has got another setting or skin.
    void showList();

    Q_INVOKABLE void load() { run(setUp()); }
    Q_INVOKABLE void open(const QString &skinId);
    Q_INVOKABLE void DetailReturn() { run(onClick_InfomationReturn()); }

protected:
    void start() override { load(); }
    void removed() override { quor_1022_installable_read::StopAllDetailsApiProc(); }

private:
    Task<> setUp();
    Task<bool> fillFromFiles();
    void AppendToEyesDetailList(const ContentDetail &content);
    void sortAndShowList();
    std::optional<eyesDetails> entryOf(const QString &skinId) const;
    Task<> TransitionToEyesDetail(eyesDetails entry);
    Task<> onClick_InfomationReturn();

    QList<eyesDetails::Skin> EyesDetailList;
    std::optional<BackEntry> m_pageEntry;
};
