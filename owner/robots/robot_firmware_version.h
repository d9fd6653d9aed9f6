#pragma once

#include "engine/tasks/task.h"

// Which of the app's features a robot's system software supports.
namespace RobotFirmwareVersion {

enum class eAvailableType {
    BehaviorContents,
    PhotoShootEnableSetting,
    HontaiScene,
    DeleteSsid,
    RobotBody,
    BehaviorLearn,
    Timezone,
    VideoStreaming,
    SharedBehavior,
    Security,
    Emergency,
    AutoWakeup,
    Brovan,
    Feed,
    FeedWithFriend,
    Friend,
    Book,
    Quiet,
    Shop,
    Map,
    ResetMap,
    SoundLevelExpand,
    BioInfo,
    Bite,
};

QString GetAvailableVersion(eAvailableType type);

// By the version that the registry knows. An unknown robot or version supports nothing.
bool IsAvailableFirmwareVersion(const QString &cdid, eAvailableType type);
enum class Support { No, Yes, Unknown };
// The same, but a no is only believed after the robot's status has been read again. Unknown when no version could be
// read, of which the owner has been told: an update wouldn't help her.
Task<Support> CheckAvailableFirmwareVersion(QString cdid, eAvailableType type, bool uiDisable);
// For who stands before the feature: without it she is offered the system update, which would lead back to
// `updateReturnsTo`. False when that offer has closed.
Task<bool> hasFirmwareFor(QString cdid, eAvailableType type, int updateReturnsTo);
Task<> offerUpdate(int updateReturnsTo);
// For a robot that isn't in the registry yet.
bool IsPhotoShootEnabledSettingAvailableVersion(const QString &version);

// IsAvailableFirmwareVersion() for one feature, under the name by which the log knows it.
struct FeatureCheck {
    bool operator()(const QString &cdid) const;
    eAvailableType type;
    const char *logName;
};
constexpr FeatureCheck IsBehaviorContentsAvailableRobot{eAvailableType::BehaviorContents, "振る舞いコンテンツ"};
constexpr FeatureCheck IsPhotoShootEnabledSettingAvailableRobot{eAvailableType::PhotoShootEnableSetting,
                                                                "写真撮影許可設定"};
constexpr FeatureCheck IsHontaiSceneAvailableRobot{eAvailableType::HontaiScene, "mivo画面"};
constexpr FeatureCheck IsSsidDeletableRobot{eAvailableType::DeleteSsid, "SSID削除"};
constexpr FeatureCheck IsBehaviorLearnAvailableRobot{eAvailableType::BehaviorLearn, "教示"};
constexpr FeatureCheck IsTimezoneAvailableRobot{eAvailableType::Timezone, "タイムゾーン"};
constexpr FeatureCheck IsVideoStreamingAvailableRobot{eAvailableType::VideoStreaming, "動画ストリーミング"};
constexpr FeatureCheck IsSharedBehaviorAvailableRobot{eAvailableType::SharedBehavior, "教示のシェア"};
constexpr FeatureCheck IsSecurityAvailableRobot{eAvailableType::Security, "みまもり"};
constexpr FeatureCheck IsEmergencyAvailableRobot{eAvailableType::Emergency, "いっしょにパトロール"};
constexpr FeatureCheck IsAutoWakeupAvailableRobot{eAvailableType::AutoWakeup, "自動起動"};
constexpr FeatureCheck IsBrovanAvailableRobot{eAvailableType::Brovan, "ブロヴァン"};
constexpr FeatureCheck IsFeedAvailableRobot{eAvailableType::Feed, "エサあげ"};
constexpr FeatureCheck IsFriendAvailableRobot{eAvailableType::Friend, "なかま"};
constexpr FeatureCheck IsQuietAvailableRobot{eAvailableType::Quiet, "おりこう"};
constexpr FeatureCheck IsSoundLevelExpandAvailableRobot{eAvailableType::SoundLevelExpand, "音量設定拡張"};

} // namespace RobotFirmwareVersion
