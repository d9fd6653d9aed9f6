#pragma once

#include "core/json/json_record.h"

#include <QDateTime>

// Which room, weather and season belong to a moment. The records are those of the maker's file.
namespace quor_06_play {

struct AssetBandleInfo {
    QString assetBundleName, assetName;
    JSON_RECORD(assetBundleName, assetName)
};

// From one time of day to another ("HH:mm:ss"), or from one day of the year to another ("MM-dd HH:mm:ss"). Both belong
// to it, and it may run over midnight or New Year.
struct BackgroundSchedule {
    QString masterId, start, end;
    JSON_RECORD(masterId, start, end)

    enum Cycle { Daily, Yearly };
    // `kind` begins the log line for a text that can't be read.
    bool holds(const QDateTime &now, Cycle cycle, const QString &kind) const;
};

struct TimeSlotMaster {
    QString id, sceneNameSuffix;
    JSON_RECORD(id, sceneNameSuffix)
};

struct WeatherMaster {
    QString id, sceneNameSuffix;
    QList<AssetBandleInfo> effectAssetBundleInfos;
    JSON_RECORD(id, sceneNameSuffix, effectAssetBundleInfos)
};

struct WeatherSchedule {
    struct Share {
        QString masterId;
        int rate = 0;
        JSON_RECORD(masterId, rate)
    };

    QString id;
    QList<BackgroundSchedule> weatherPeriods;
    QList<Share> weatherEachDatas;
    JSON_RECORD(id, weatherPeriods, weatherEachDatas)
};

struct BgMaterialMaster {
    QString id, variantName;
    JSON_RECORD(id, variantName)
};

struct EffectMaster {
    QString id;
    QList<AssetBandleInfo> assetBundleInfos;
    JSON_RECORD(id, assetBundleInfos)
};

struct BackgroundMasterData {
    struct TimeSlots {
        QList<TimeSlotMaster> masters;
        QList<BackgroundSchedule> timeSlotSchedules;
        JSON_RECORD(masters, timeSlotSchedules)
    };
    struct Weathers {
        QList<WeatherMaster> masters;
        QList<WeatherSchedule> weatherSchedules;
        JSON_RECORD(masters, weatherSchedules)
    };
    struct Materials {
        QStringList replaceObjNames;
        QString assetBundleName;
        QList<BgMaterialMaster> masters;
        QList<BackgroundSchedule> bgMaterialReplaceSchedules;
        JSON_RECORD(replaceObjNames, assetBundleName, masters, bgMaterialReplaceSchedules)
    };
    struct Effects {
        QList<EffectMaster> masters;
        QList<BackgroundSchedule> effectScheduleRawDatas;
        JSON_RECORD(masters, effectScheduleRawDatas)
    };

    TimeSlots timeSlotRawData;
    Weathers weatherRawData;
    Materials bgMaterialReplaceRawData;
    Effects effectRawData;
    JSON_RECORD(timeSlotRawData, weatherRawData, bgMaterialReplaceRawData, effectRawData)

    // None for a file that lacks a part or a list.
    static std::optional<BackgroundMasterData> read(const QString &text, QString *error = nullptr);
    static BackgroundMasterData builtIn();

    // By the first schedule that holds now.
    std::optional<TimeSlotMaster> GetNowTimeSlotEachMasterData() const;
    std::optional<BgMaterialMaster> GetNowBgMaterialReplaceEachMasterData() const;
    std::optional<EffectMaster> GetNowEffectEachMasterData() const;
    // Drawn once a day, and again when another schedule begins.
    std::optional<WeatherMaster> GetNowWeatherEachMasterData() const;
    // None before it is drawn.
    static std::optional<WeatherMaster> weatherOfToday();
};

} // namespace quor_06_play
