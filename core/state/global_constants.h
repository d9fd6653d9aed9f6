/*
 * Holds limits, default names and keys that several screens have to agree on. There are no data
 * members, so the struct adds no state to a class that takes it over. Being static constexpr, the
 * values need no definition in a source file.
 */
#pragma once

// The fixed values that screens read as GlobalParams::NAME.
struct GlobalConstants {
    static constexpr int HONTAI_ADD_AUTH_CODE_LENGTH = 12;
    static constexpr int HONTAI_ADD_ZIP_CODE_LENGTH = 5;
    // These names are plain char pointers. Turn one into a QString before comparing it, or two
    // pointers are compared instead of their texts.
    static constexpr auto HONTAI_NAME_JA = "mivo";
    static constexpr auto HONTAI_NAME_EN = "mivo";
    // Not ASCII, so it has to be read as UTF-8, as QString does with a char pointer. It is three
    // UTF-16 units long.
    static constexpr auto HONTAI_NAMEPRONUNCIATION_JA = "みゔぉ";
    static constexpr auto HONTAI_NAMEPRONUNCIATION_EN = "mivo";

    // Lengths count UTF-16 units.
    static constexpr int OWNER_NAME_MAX = 20;
    // A character outside the basic plane, such as most emoji, takes two units, so a limit of 10
    // is reached after five of them.
    static constexpr int NAME_MAX_LENGTH_JP = 10;
    static constexpr int NAME_MAX_LENGTH_EN = 20;
    static constexpr int NAMEPRONUNCIATION_MAX_LENGTH_JP = 20;
    static constexpr int NAMEPRONUNCIATION_MAX_LENGTH_EN = 30;
    // The bounds go in pairs by suffix: 2 to 20 units for JP, 3 to 30 for EN. Mixing the suffixes
    // would refuse or admit the wrong names.
    static constexpr int BEHAVIOR_NAME_MIN_LENGTH_JP = 2;
    static constexpr int BEHAVIOR_NAME_MIN_LENGTH_EN = 3;
    static constexpr int BEHAVIOR_NAME_MAX_LENGTH_JP = 20;
    static constexpr int BEHAVIOR_NAME_MAX_LENGTH_EN = 30;
    static constexpr int BEHAVIOR_DESCRIPTION_MAX_LENGTH_JP = 100;
    static constexpr int BEHAVIOR_DESCRIPTION_MAX_LENGTH_EN = 200;

    // Values for the records, not words for the screen. GlobalParams::GetGenderString() supplies
    // those.
    static constexpr auto GENDER_MALE = "male";
    static constexpr auto GENDER_NEUTRAL = "neutral";
    static constexpr auto GENDER_FEMALE = "female";
    static constexpr auto BCP47_JAPAN = "ja-JP";
    static constexpr auto BCP47_ENGLISH = "en-US";
    static constexpr int VOLUME_STAGE = 4;
    static constexpr int MAX_VOLUME = 100;
    static constexpr double POLLING_TIME = 1.0;
    static constexpr auto DEFAULT_EULA_VERSION = "1.0.0";
    static constexpr auto DONE_AGREE_EULA = "";

    // Keys of the values that one screen leaves for a later one.
    static constexpr auto HASHKEY_BEFORESCENEID = "BeforeSceneId";
    // The text is the key, not the constant's name, so no two may share one, or one screen's value
    // would replace another's.
    static constexpr auto HASHKEY_CONNECTSUCCESS = "ConnectSuccess";
    static constexpr auto HASHKEY_QRCODE_CONNECTSUCCESS = "QRCodeConnectSuccess";
    static constexpr auto HASHKEY_SSIDLIST = "SsidList";
    static constexpr auto HASHKEY_DELETED_SSID = "DeletedSsid";
    static constexpr auto HASHKEY_BEFOREWIFISTATUS = "BeforeWifiStatus";
    static constexpr auto HASHKEY_SSID_ITEM = "ssid_item";
    static constexpr auto HASHKEY_STATUS = "status";
    static constexpr auto HASHKEY_WIFI_BACK_SCENE_ID_SYS_UPDATE = "WifiBackSceneId_SystemUpdate";
    static constexpr auto HASHKEY_WIFI_SUCCESS_SCENE_ID_SYS_UPDATE = "WifiSuccessSceneId_SystemUpdate";
    static constexpr auto HASHKEY_WIFI_TARGET_CDID_SYS_UPDATE = "WifiTargetCdid_SystemUpdate";
    static constexpr auto HASHKEY_TARGET_CMID = "TargetCmid";
    static constexpr auto HASHKEY_TARGET_BEHAVIOR_ID = "TargetBehaviorId";
    static constexpr auto HASHKEY_TARGET_BEHAVIOR_LIST_TYPE = "TargetBehaviorListType";
    static constexpr auto HASHKEY_FRIEND_TUTORIAL_PHASE = "FriendTutorialPhase";
    static constexpr auto HASHKEY_FRIEND_UI_EDIT_PROFILE_DIRECT = "FriendUIEditProfileDirect";
    static constexpr auto HASHKEY_FRIEND_UI_FRIEND_PROFILE_DIRECT = "FriendUIFriendProfileDirect";
    static constexpr auto HASHKEY_FRIEND_UI_DANCE_DIRECT = "FriendUIDanceDirect";
};
