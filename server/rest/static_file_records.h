#pragma once

#include "core/json/json_record.h"

// Files of the static server, with texts and choices that the maker changes without an app update.

// The file maps an alert id to one of these.
struct static_health_alert_Data {
    struct Level {
        int alertLevel = 0;
        QString levelDescription;
        bool condition = false;
        JSON_RECORD(alertLevel, levelDescription, condition)
    };
    struct Message {
        QString title, body, image, reference;
        JSON_RECORD(title, body, image, reference)
    };

    Level level;
    Message message;
    QString dispName;
    JSON_RECORD(level, message, dispName)
};

// The file maps a message key to one of these.
struct static_newsfeed_Data {
    struct Transition {
        // One text for each state of the owner or robot in which the way to the screen is limited.
        struct SceneLimit {
            QString notMivoOwner, hospitalized, patrolling, brovan, development, prim;
            JSON_RECORD(notMivoOwner, hospitalized, patrolling, brovan, development, prim)

            void NotTransitDefault() { notMivoOwner = hospitalized = patrolling = brovan = development = prim = ""; }
        };

        QString screenId;
        std::optional<SceneLimit> screenLimit;
        JSON_RECORD(screenId, screenLimit)
    };

    QString title, body, image, thumbnail, reference;
    std::optional<Transition> transition;
    JSON_RECORD(title, body, image, thumbnail, reference, transition)
};

struct static_timezone_Data {
    struct TimezoneMapping {
        struct AvailableTimezone {
            QMap<QString, QString> locales; // Display names by language tag.
            QString name, timezoneOffsetFromUTC;
            JSON_RECORD(locales, name, timezoneOffsetFromUTC)
        };

        QString default_;
        QList<AvailableTimezone> availableTimezones;
        JSON_RECORD(default_, availableTimezones)
    };

    QMap<QString, QString> modelNumbers;
    QMap<QString, TimezoneMapping> timezoneMappings;
    JSON_RECORD(modelNumbers, timezoneMappings)

    // The model's key in `timezoneMappings`, or null. The file has blanks around some model numbers.
    QString mappingKeyOf(const QString &modelNumber) const
    {
        for (const auto &[model, key] : modelNumbers.asKeyValueRange()) {
            if (model.trimmed() == modelNumber.trimmed())
                return key;
        }
        return {};
    }
};
