#pragma once

#include "core/json/json.h"
#include "server/rest/static_file_records.h"

#include <QDateTime>

// One item of news, from a robot ("hontai") or from the maker.
struct quor_1009_new_NewContentData {
    enum class eNewsCategory { Pluv, Hontai };
    enum class HontaiInfoType { None, NullFromCloud, Error, SystemUpdate, Learning, Tips, Training };
    enum class eHontaiNewsType {
        unknown,
        universalErr,
        networkErr,
        sensorErr,
        systemErr,
        jointErr,
        temperatureErr,
        serverErr,
        poseErr,
        batteryErr,
        batteryTemperatureErr,
        systemUpdateErr,
        existSystemUpdate,
        successSystemUpdate,
        learnBehavior,
        playAcquisitionBehavior,
        tipsAutoWakeup,
        trainingQuiet001,
        trainingQuiet002,
        trainingQuiet003,
    };

    struct HontaiNewsParametersFormat_Error {
        QString disp_name;
        JSON_RECORD(disp_name)
    };
    struct HontaiNewsParametersFormat_SystemUpdate {
        QString version;
        JSON_RECORD(version)
    };
    struct HontaiNewsParametersFormat_Learning {
        QString cmid, behaviorId;
        JSON_RECORD(cmid, behaviorId)
    };

    // Where an item's link leads, as things stand.
    struct Transition {
        enum class Type { NotTransit, GoToScene, Error };
        enum class ErrorType { unknown, notMivoOwner, hospitalized, patrolling, brovan, development, prim };

        bool isValid() const { return type != Type::NotTransit; }
        bool isError() const { return type == Type::Error; }

        Type type = Type::NotTransit;
        int sceneId = 0;
        ErrorType errorType = ErrorType::unknown;
        QString cdid;
    };

    QString title;
    QString hontaiName;
    QDateTime date;
    QString imageName; // The thumbnail.
    QString detailImageName;
    QString type = ""; // Null when the server named none.
    QString detailText;
    bool notReadFlag = false;
    QString messageId;
    QString url = ""; // Null when the server named none. An empty one hides the item's button.
    bool isFromHontai = false;
    QString message; // The robot's code, such as "FOTA-001".
    QString parameters;
    QString cdid;
    QString code; // Of a coupon.
    QString gift;
    std::optional<static_newsfeed_Data::Transition> transitionRaw;

    eNewsCategory GetNewsCategory() const { return isFromHontai ? eNewsCategory::Hontai : eNewsCategory::Pluv; }
    HontaiInfoType GetHontaiInfoType() const;
    QString GetPluvInfoType() const;
    bool isFromHontaiAbout(HontaiInfoType kind) const { return isFromHontai && GetHontaiInfoType() == kind; }
    bool isFromPluvAbout(const QString &category) const { return !isFromHontai && type == category; }
    QString senderText() const;
    // Empty where the server has given no time, or an impossible one.
    QString dateText() const;

    static eHontaiNewsType GetHontaiNewsType(const QString &code);
    // Null for a type without a picture of its own.
    static QString GetImagePathFromHontaiNewsType(eHontaiNewsType type);

    template <class T> std::optional<T> GetHontaiNewsParameter() const { return Json::read<T>(parameters); }
    std::optional<HontaiNewsParametersFormat_Error> GetHontaiNewsParameter_Error() const;
    std::optional<HontaiNewsParametersFormat_SystemUpdate> GetHontaiNewsParameter_SystemUpdate() const;
    std::optional<HontaiNewsParametersFormat_Learning> GetHontaiNewsParameter_Learning() const;
};

using NewsItem = quor_1009_new_NewContentData;
