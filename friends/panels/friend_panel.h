#pragma once

#include "ui/navigation/back_key_manager.h"
#include "ui/popups/slide_popup.h"

// The back key's entries on the friends screen, by how deep a page or popup lies.
namespace quor_1072_friend_SM {
constexpr int BackKeyId_Main = 10690101;
constexpr int BackKeyId_Popup = 10690102;
constexpr int BackKeyId_Popup2 = 10690103;
constexpr int BackKeyId_Popup3 = 10690104;
} // namespace quor_1072_friend_SM

// A page that slides over its screen, holds the back key while it is open, and reports itself as `screenName` with
// "Show" and "Hide". See FriendPage.qml.
class FriendPanel : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SlidePopup_Manager, slide)
    SCENE_FIELD(QString, screenName, {})
    SCENE_FIELD(int, backKeyId, quor_1072_friend_SM::BackKeyId_Popup)

public:
    // `onBack` serves the key and the header's button in place of Hide().
    TaskHandle Show(BackKeyManager::Action onBack = {});
    TaskHandle Hide();
    bool IsOpen() const { return m_isOpen; }

    Q_INVOKABLE void back();

signals:
    void opening();

private:
    void report(const char *event) const;

    bool m_isOpen = false;
    BackKeyManager::Action m_onBack;
    std::optional<BackEntry> m_backEntry;
};
