#pragma once

#include "core/json/json_record.h"

// The list of the home robot's dances, as the package "tavlin/data" holds it.
struct TavlinDataList {
    enum class ANIM_TYPE { SEASONALITY, PP_COMMON, PP_SPECIAL };

    // Local times, both within the window; an empty one is no bound.
    struct TavlinDate {
        bool everyYear = false;
        QString startedAt, endedAt;
        JSON_RECORD(everyYear, startedAt, endedAt)
    };

    struct TavlinDataBasePartsName {
        QString nameJP, nameUS;
        JSON_RECORD(nameJP, nameUS)
    };

    struct TavlinDataBaseParts {
        QString animationName; // A pose file.
        QString audioName;
        double audioDelayTime = 0;
        TavlinDataBasePartsName displayName;
        JSON_RECORD(animationName, audioName, audioDelayTime, displayName)
    };

    // One dance.
    struct TavlinDataBase {
        int rate = 0;
        QString assetBundleName;
        TavlinDate tavlinDate;
        TavlinDataBaseParts tavlinDataBaseParts;
        JSON_RECORD(rate, assetBundleName, tavlinDate, tavlinDataBaseParts)
    };

    // One set of dances.
    struct TavlinData {
        ANIM_TYPE animationType = ANIM_TYPE::SEASONALITY;
        QList<TavlinDataBase> tavlinDataBases;
        JSON_RECORD(animationType, tavlinDataBases)
    };

    QList<TavlinData> datas;
    JSON_RECORD(datas)
};
