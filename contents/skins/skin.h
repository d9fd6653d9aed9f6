#pragma once

#include "contents/cache/content_cache.h"

// All that differs between eyes and voices, which are both skins.
struct SkinKind {
    static const SkinKind eyes, voices;

    quor_1022_installable_read::eContentTargetType targetType;
    QList<get_contents_Data_response::Skin> get_contents_Data_response::*skins;
    std::optional<SystemSettingGroups::Skin> get_robots_systemSetting_Data_response::SystemSetting::*reported;
    std::optional<SystemSettingGroups::Skin> put_robots_systemSetting_desired_Data::*desired;
    int backKeyId;
    bool isSorted;
    const char *defaultsInConfig;

    // By the setting that the cache holds.
    QString skinIdInUse() const;
};

struct eyesDetails {
    enum TYPE { DEFAULT, DEFAULT_UPDATE, NON_DEFAULT, NON_DEFAULT_UPDATE, LIST_SELECT };
    struct Name {
        QString en, jp;
        QString inAppLanguage() const
        {
            return quor00_TextManager::IsSystemLaungageToJp() ? eitherOf(jp, en) : eitherOf(en, jp);
        }
    };
    struct Skin {
        enum GENRE { STANDARD, PURCHASE, DELIVERY };

        QString skinId;
        Name skinName;
        QString iconBase64; // Empty for the default icon.
        Name description;
        QString author, date, version, copyright;
        GENRE genre = STANDARD;
        QString appId, cmId, new_version;
        QStringList displayAttributes;

        QString GetName() const { return skinName.inAppLanguage(); }
        QString GetDescription() const { return description.inAppLanguage(); }
    };

    TYPE Type = DEFAULT;
    Skin Eyes;
};

// Each skin of the content once.
QList<eyesDetails::Skin> CreateSkinDetail(const get_contents_Data_response &content, const SkinKind &kind);
// Those with a display attribute come first, by their app's id.
void sortSkins(QList<eyesDetails::Skin> &skins);
