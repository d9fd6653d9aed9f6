/*
 * Holds the records for a robot's state, settings, messages and alerts, as the gateway sends or
 * takes them. Settings make a round trip: an answer is read with fromAnswer(), completed by
 * AdjustNullWithDefault(), and turned by FromGetData() into the body that is written back.
 * Optional members keep "not said" apart from false or 0, and unset ones are left out when
 * written. Plain members can't tell the two apart, so two records have a fromAnswer() that refuses
 * an answer without its main member.
 */
#pragma once

#include "core/json/json_record.h"

// What the gateway says about a robot. Time stamps are seconds since 1970.

// The list of an owner's robots leaves out the storage sizes and `bootCompleted`.
struct SystemStatus {
    struct CellularNetwork {
        QString imei, spn, displayName;
        JSON_RECORD(imei, spn, displayName)
    };
    struct WifiNetwork {
        QString status, ssid, ip;
        JSON_RECORD(status, ssid, ip)
    };

    QString gender;
    CellularNetwork cellularNetwork;
    int batteryPercentage = 0;
    QString activeNetwork; // "", "3G", "LTE" or "Wi-Fi"
    QString imei, bleHwAddress;
    int hoursSinceInitialPowerOn = 0;
    QString name, wifiHwAddress, modelNumber;
    // Bytes need 64 bits: an int ends at 2,147,483,647, about 2 GB. In the list of an owner's
    // robots 0 only means that the size wasn't given.
    qint64 storageCapacityBytes = 0;
    QString updateProgress, brain;
    bool userSetupCompleted = false;
    WifiNetwork wifiNetwork;
    QString dateOfBirth, serialNumber;
    qint64 storageAvailableBytes = 0;
    QString firmwareVersion;
    // False also when the answer leaves it out, so a robot taken from the owner's list must not be
    // shown as still starting.
    bool bootCompleted = false;
    JSON_RECORD(gender, cellularNetwork, batteryPercentage, activeNetwork, imei, bleHwAddress, hoursSinceInitialPowerOn,
                name, wifiHwAddress, modelNumber, storageCapacityBytes, updateProgress, brain, userSetupCompleted,
                wifiNetwork, dateOfBirth, serialNumber, storageAvailableBytes, firmwareVersion, bootCompleted)
};

struct get_robots_systemStatus_Data_response {
    QString cdid;
    double updatedAt = 0;
    SystemStatus systemStatus;
    JSON_RECORD(cdid, updatedAt, systemStatus)
};

struct get_users_robots_Data_response {
    QString cdid, cuid, role;
    SystemStatus systemStatus;
    JSON_RECORD(cdid, cuid, role, systemStatus)
};

struct post_users_robots_Data {
    QString productKey, region;
    JSON_RECORD(productKey, region)
};

using post_users_robots_Data_response = get_users_robots_Data_response;

struct get_users_robots_associationToken_Data_response {
    QString cdid, associationToken;
    int expiredAt = 0;
    QString cuid, role;
    JSON_RECORD(cdid, associationToken, expiredAt, cuid, role)
};

// The groups of a robot's settings, the same for reading and for writing.
struct SystemSettingGroups {
    struct Volume {
        // Optional, so that 0 percent can be told from a volume nobody mentioned.
        std::optional<int> percent;
        JSON_RECORD(percent)
    };
    struct General {
        // Plain texts are left out when empty. A change of the volume alone therefore doesn't
        // touch the name, but an empty name can't be sent either.
        QString name, namePronunciation, gender;
        std::optional<Volume> volume;
        QString timezoneOffsetFromUTC, cognitiveLanguage;
        JSON_RECORD(name, namePronunciation, gender, volume, timezoneOffsetFromUTC, cognitiveLanguage)
    };
    struct Firmware {
        // Three states: on, off and not said. Writing false turns updates off; leaving it unset
        // sends nothing.
        std::optional<bool> autoUpdateEnabled;
        JSON_RECORD(autoUpdateEnabled)
    };
    struct Camera {
        std::optional<bool> shootEnabled, autoShootEnabled, shutterSoundEnabled;
        JSON_RECORD(shootEnabled, autoShootEnabled, shutterSoundEnabled)
    };
    // A robot that doesn't say otherwise takes photos.
    struct ReportedCamera : Camera {
        // Runs before the answer's members are filled in, so true survives only if shootEnabled is
        // missing; a reported false replaces it. It takes effect only when there is a camera
        // group: without one, `camera` stays unset.
        ReportedCamera() { shootEnabled = true; }
    };
    struct Skin {
        QString appId, skinId;
        JSON_RECORD(appId, skinId)
    };
    using Eyes = Skin;
    using Sound = Skin;
    struct AutoBootup {
        std::optional<bool> bootupAfterRecharge;
        JSON_RECORD(bootupAfterRecharge)
    };
    struct RegionalSetting {
        QString timezone;
        JSON_RECORD(timezone)
    };
    struct Cooperation {
        std::optional<bool> enabled;
        JSON_RECORD(enabled)
    };
    struct InteractionSettings {
        std::optional<bool> biteArbitraryObjectsEnabled;
        JSON_RECORD(biteArbitraryObjectsEnabled)
    };

    // These are listed in the JSON_RECORD of SystemSettingWith, not here, because the camera
    // belongs among them. A new group has to be added in both places to be read and written.
    std::optional<General> general;
    std::optional<Firmware> firmware;
    std::optional<Eyes> eyes;
    std::optional<Sound> sound;
    std::optional<AutoBootup> autoBootup;
    std::optional<RegionalSetting> regionalSetting;
    std::optional<Cooperation> cooperation;
    std::optional<InteractionSettings> interactionSettings;
};

// Reading and writing differ only in the type of the camera. Everything else sits in the common
// base, so that FromGetData() can copy it in one piece.
template <class CameraGroup> struct SystemSettingWith : SystemSettingGroups {
    std::optional<CameraGroup> camera;
    // This order is also the order in the JSON, so the camera is written between firmware and eyes
    // although it is declared last.
    JSON_RECORD(general, firmware, camera, eyes, sound, autoBootup, regionalSetting, cooperation, interactionSettings)
};

// Use fromAnswer() for what the gateway sends: an answer without systemSetting, or with null
// there, gives no record instead of one with every group unset.
struct get_robots_systemSetting_Data_response {
    using SystemSetting = SystemSettingWith<SystemSettingGroups::ReportedCamera>;

    QString cdid;
    std::optional<double> updatedAt;
    SystemSetting systemSetting;
    JSON_RECORD(cdid, updatedAt, systemSetting)

    static std::optional<get_robots_systemSetting_Data_response> fromAnswer(const QByteArray &answer);
    // Completes the answer before it is edited: automatic updates are off unless it says otherwise.
    void AdjustNullWithDefault();
};

// Only what is set is sent, and only that changes.
struct put_robots_systemSetting_desired_Data : SystemSettingWith<SystemSettingGroups::Camera> {
    // The body uses the plain Camera on purpose. With ReportedCamera a change of the shutter sound
    // alone would also send shootEnabled true and switch photos on.
    static put_robots_systemSetting_desired_Data
    FromGetData(const get_robots_systemSetting_Data_response::SystemSetting &systemSetting);
};

struct get_robots_systemSetting_ssidScanResult_Data_response {
    struct SsidScanResult {
        QString ssid, rssi;
        bool known = false, inactive = false;
        QStringList encryption;
        JSON_RECORD(ssid, rssi, known, inactive, encryption)
    };

    QString cdid;
    double updatedAt = 0;
    QList<SsidScanResult> ssidScanResult;
    JSON_RECORD(cdid, updatedAt, ssidScanResult)
};

struct get_robots_brain_Data_response {
    struct Brain {
        QString memory; // The JSON text of a blain_memory.
        JSON_RECORD(memory)
    };

    QString cdid;
    Brain brain;
    double updatedAt = 0;
    JSON_RECORD(cdid, brain, updatedAt)
};

struct get_robots_id_trophies_Data_response {
    struct Trophy {
        QString trophyId, eventId;
        double updatedAt = 0;
        JSON_RECORD(trophyId, eventId, updatedAt)
    };

    QList<Trophy> trophies;
    JSON_RECORD(trophies)
};

// The names with underscores, such as message_id and created_at, are those of the JSON and differ
// from the style of the other records.
struct get_robots_messages_Data_response {
    struct Data {
        QString message, parameters;
        JSON_RECORD(message, parameters)
    };
    struct Body {
        QString message_id, type;
        bool notification = false, read_status = false;
        Data data;
        JSON_RECORD(message_id, type, notification, read_status, data)
    };
    struct Message {
        double created_at = 0;
        Body body;
        JSON_RECORD(created_at, body)
    };

    QString cdid;
    QList<Message> messages;
    JSON_RECORD(cdid, messages)
};

// Despite its name, the body of the request.
struct put_init_robot_Data_response {
    QString mode;
    JSON_RECORD(mode)
};

struct get_init_robots_status_Data_response {
    QString cdid, status;
    double updatedAt = 0;
    JSON_RECORD(cdid, status, updatedAt)
};

struct RobotHospitalizedStatus {
    QString cdid;
    // Unset means that the gateway didn't say, which isn't the same as a robot that is not in
    // hospital.
    std::optional<bool> hospitalized;
    std::optional<double> updatedAt;
    JSON_RECORD(cdid, hospitalized, updatedAt)
};

struct RobotHealthAlerts {
    struct Alert {
        QString alertId;
        double updatedAt = 0;
        JSON_RECORD(alertId, updatedAt)
    };

    QString cdid;
    QList<Alert> alerts;
    JSON_RECORD(cdid, alerts)
};

struct RobotBackupBioInfo {
    QString cdid;
    // Both read as false when missing. For the first, fromAnswer() prevents that by refusing the
    // answer; a missing canUpdateBackupBioInfo does pass, and counts as not allowed.
    bool enableBackupBioInfo = false, canUpdateBackupBioInfo = false;
    double updatedAt = 0, lastDisabledAt = 0;
    JSON_RECORD(cdid, enableBackupBioInfo, canUpdateBackupBioInfo, updatedAt, lastDisabledAt)

    static std::optional<RobotBackupBioInfo> fromAnswer(const QByteArray &answer);
};

struct RobotPopupHistory {
    QString cdid, popupId;
    // Left unset when the gateway has nothing to say about the popup, so test for a value before
    // taking it as "not displayed".
    std::optional<bool> hasPopupDisplayed;
    std::optional<double> updatedAt;
    JSON_RECORD(cdid, popupId, hasPopupDisplayed, updatedAt)
};
