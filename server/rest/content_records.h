#pragma once

#include "core/json/json_record.h"
#include "core/texts/text_manager.h"

// Contents are the behaviours, eye designs and voices that can be installed on a robot.

// The same in a content and in its extension.
struct ContentNames {
    QString language, title, pronunciation, description;
    JSON_RECORD(language, title, pronunciation, description)
};

// An extra voice command of a behaviour; the same in a content and in its extension.
struct AdditionalCommand {
    QString language, pronunciation, category, content;
    JSON_RECORD(language, pronunciation, category, content)
};

struct ExtensionBehavior;

struct ContentBehavior {
    QString id;
    std::optional<bool> root;
    QString path, monitorInfo, expectedInfo;
    QList<AdditionalCommand> additionalCommand;
    std::optional<double> timeOut, staminaConsumption;
    QList<ContentNames> behaviorNames;
    QString icon, iconBase64;
    JSON_RECORD(id, root, path, monitorInfo, expectedInfo, additionalCommand, timeOut, staminaConsumption,
                behaviorNames, icon, iconBase64)

    ExtensionBehavior ToExtensionData() const;
};

struct ExtensionBehavior {
    QString id;
    std::optional<bool> root;
    QString path, monitor_info, expected_info;
    QList<AdditionalCommand> additional_command;
    std::optional<double> time_out, stamina_consumption;
    QList<ContentNames> behavior_names;
    QString icon, icon_base64;
    JSON_RECORD(id, root, path, monitor_info, expected_info, additional_command, time_out, stamina_consumption,
                behavior_names, icon, icon_base64)

    ContentBehavior ToNormalData() const;
};

struct get_contents_Data_response {
    enum class eFilter { Non, Purchased, Public, Learned, Preinstall, Recomanded, Achievement, Friend };
    static constexpr const char *Filter[] = {"",           "purchased",  "public",      "learned",
                                             "preinstall", "recomanded", "achievement", "friend"};

    using ContentNames = ::ContentNames;
    using AdditionalCommand = ::AdditionalCommand;
    using Behaviors = ContentBehavior;
    struct Skin {
        QString skinId, data, icon, iconBase64;
        QList<ContentNames> skinNames;
        JSON_RECORD(skinId, data, icon, iconBase64, skinNames)
    };
    using EyeSkins = Skin;
    using SoundSkins = Skin;

    // The parts of a content's package.
    struct Motions {
        QString id, path, ssAppId, ssUuId, esAppId, esUuid;
        double incomplete = 0;
        JSON_RECORD(id, path, ssAppId, ssUuId, esAppId, esUuid, incomplete)
    };
    struct Sounds {
        QString id, path, category;
        double duration = 0;
        JSON_RECORD(id, path, category, duration)
    };
    struct CompositeMotions {
        struct Sounds {
            QString uuid, appId, category, expression, channel;
            JSON_RECORD(uuid, appId, category, expression, channel)
        };
        struct Eyes {
            QString category;
            bool endBlink = false;
            JSON_RECORD(category, endBlink)
        };

        QString appId, id;
        Motions motion;
        Sounds sounds;
        JSON_RECORD(appId, id, motion, sounds)
    };

    QString cdid, size, kind, cmid, manifestVersion, id, version, sdkVersion, author, copyright, type;
    std::optional<bool> hidden;
    QStringList displayAttributes;
    QList<ContentNames> contentNames;
    QList<Behaviors> behaviors;
    QList<EyeSkins> eyeSkins;
    QList<SoundSkins> soundSkins;
    JSON_RECORD(cdid, size, kind, cmid, manifestVersion, id, version, sdkVersion, author, copyright, type, hidden,
                displayAttributes, contentNames, behaviors, eyeSkins, soundSkins)

    // Non for an unknown kind.
    static eFilter GetKind(const QString &kind);
    eFilter GetKind() const { return GetKind(kind); }
    static QString FilterName(eFilter filter);

    static std::optional<ContentNames> GetContentsNameByLangage(const QString &tag, const QList<ContentNames> &names);
    static std::optional<ContentNames> GetContentsNameByLangage(quor00_TextManager::eLanguage language,
                                                                const QList<ContentNames> &names);
    static std::optional<Behaviors> GetBehavior(const get_contents_Data_response &content, const QString &behaviorId);
    static std::optional<ContentNames> GetBehaviorNameByLangage(const get_contents_Data_response &content,
                                                                const QString &behaviorId, const QString &tag);
};

// The owner's own names and descriptions for a content.
struct get_contents_extension_Data_response {
    using ContentNames = ::ContentNames;
    using AdditionalCommand = ::AdditionalCommand;
    using Behaviors = ExtensionBehavior;

    QList<ContentNames> content_names;
    QList<Behaviors> behaviors;
    JSON_RECORD(content_names, behaviors)

    static get_contents_extension_Data_response FromContentDataResponse(const get_contents_Data_response &content);
    // Also what the owner says to start it.
    void SetTitle(const QString &language, const QString &value);
    void SetDescription(const QString &language, const QString &value);
};

struct RobotContentExtension {
    using Extension = get_contents_extension_Data_response;

    Extension extension;
    double updatedAt = 0;
    JSON_RECORD(extension, updatedAt)
};

// The older description of an extension, which only the legacy processor exchanges.
struct ContentExtension {
    struct Name {
        QString en, jp;
        JSON_RECORD(en, jp)
    };
    struct Monitor {
        struct Desire {
            int affection = 0, curiosity = 0, emotionalExpression = 0, exercise = 0, physiology = 0;
            JSON_RECORD(affection, curiosity, emotionalExpression, exercise, physiology)
        };
        struct Emotion {
            bool anger = false, anticipation = false, disgust = false, fear = false, neutral = false, sadness = false,
                 surprise = false, trust = false;
            JSON_RECORD(anger, anticipation, disgust, fear, neutral, sadness, surprise, trust)
        };
        struct State {
            QString command;
            bool ball = false, far = false;
            JSON_RECORD(command, ball, far)
        };

        Desire desire;
        Emotion emotion;
        State state;
        JSON_RECORD(desire, emotion, state)
    };
    struct AdditionalCommand {
        QString category, content, language;
        QStringList pronunciation;
        JSON_RECORD(category, content, language, pronunciation)
    };

    QString schemaVersion;
    Name contentName;
    QString author;
    QList<Monitor> monitor;
    QList<AdditionalCommand> additionalCommand;
    JSON_RECORD(schemaVersion, contentName, author, monitor, additionalCommand)
};

struct get_contents_id_extentions_id_Data_response {
    QString cdid, cmid;
    double updatedAt = 0;
    ContentExtension contentExtension;
    JSON_RECORD(cdid, cmid, updatedAt, contentExtension)
};

struct put_contents_id_extentions_id_desired_Data_response {
    ContentExtension contentExtension;
    JSON_RECORD(contentExtension)
};

struct get_robots_contentList_Data_response {
    struct Contens {
        static constexpr auto UNINSTALLED = "UNINSTALLED";
        static constexpr auto INSTALLING = "INSTALLING";
        static constexpr auto ERROR_INSTALL = "ERROR_INSTALL";
        static constexpr auto UNINSTALLING = "UNINSTALLING";
        static constexpr auto ERROR_UNINSTALL = "ERROR_UNINSTALL";
        static constexpr auto INSTALLED = "INSTALLED";

        struct ContentInfo {
            QString cmid, version;
            JSON_RECORD(cmid, version)
        };

        ContentInfo contentInfo;
        QString status;
        std::optional<double> updatedAt;
        QString error;
        JSON_RECORD(contentInfo, status, updatedAt, error)
    };

    QList<Contens> contentList;
    QString cdid;
    JSON_RECORD(contentList, cdid)
};

struct get_robots_installableContents_Data_response {
    enum class eFilter {
        Unknown = -1,
        Preinstall,
        Purchased,
        PrivateOwnedLearned,
        SharedOwnedLearned,
        SharedReceivedLearned,
        Public,
        Achievement,
        Limited,
        Friend,
    };
    struct Contents {
        QStringList preinstall, purchased, public_, learned, sharedOwnedLearned, sharedReceivedLearned, limited,
            friend_;
        JSON_RECORD(preinstall, purchased, public_, learned, sharedOwnedLearned, sharedReceivedLearned, limited,
                    friend_)
    };

    QString cdid;
    Contents contents;
    JSON_RECORD(cdid, contents)

    // The filter of the same name, or Unknown.
    static eFilter GetContetsDataFilterType(get_contents_Data_response::eFilter filter);
};

struct get_robots_presintalledContents_Data_response {
    QStringList contents;
    QString model;
    JSON_RECORD(contents, model)
};

struct get_users_contents_Data_response {
    QString cdid;
    double purchasedAt = 0;
    QString cmid;
    JSON_RECORD(cdid, purchasedAt, cmid)
};

struct put_users_contents_Data_response {
    QString cmid, cdid;
    JSON_RECORD(cmid, cdid)
};

struct post_users_robots_desired_contents_Data_response {
    QString cmid, version;
    JSON_RECORD(cmid, version)
};

struct ContentFeedback {
    int likes = 0, downloads = 0;
    JSON_RECORD(likes, downloads)
};

struct UserContentFeedback {
    QString type;
    bool result = false;
    JSON_RECORD(type, result)
};

struct ContentPermission {
    QString action;
    bool permit = false;
    double updatedAt = 0;
    JSON_RECORD(action, permit, updatedAt)

    static std::optional<ContentPermission> fromAnswer(const QByteArray &answer);
};

struct ContentShare {
    QString sharedLink;
    JSON_RECORD(sharedLink)
};
