#pragma once

#include "server/rest/robot_records.h"
#include "setup/name/robot_name_page.h"

// A robot's name, how it is spoken, and its gender, while the owner edits them. See NamingRows.qml.
class RobotNaming : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(quor_1056_edit_page, nameEditPage)
    // The robot's, which decides what may be typed.
    VIEW_STATE(QString, cognitiveLanguage, "ja-JP")
    VIEW_STATE(QString, gender, "neutral")
    VIEW_STATE(QString, displayName, {})
    VIEW_STATE(QString, namePronunciation, {})

public:
    enum Field { Name, Pronunciation };
    Q_ENUM(Field)

    void take(const SystemSettingGroups::General &general);
    void putInto(SystemSettingGroups::General &general) const;
    // Whether the robot has all of this. What either leaves open is no difference.
    bool isIn(const SystemSettingGroups::General &general) const;
    bool isJapanese() const { return *cognitiveLanguage == "ja-JP"; }

    // On the name page. False when the owner gave no complete text.
    Task<bool> edit(Field field, int backKeyId, bool hideWhenFinish = true);
    // False when the owner thought better of it.
    Task<bool> chooseGender(QString value);
    // The robot reads only hiragana.
    void prepareForRobot();
};
