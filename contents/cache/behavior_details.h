#pragma once

#include "server/rest/content_records.h"

using ContentCategory = get_robots_installableContents_Data_response::eFilter;
enum class eInstallStatus { UnKnown, Update, Latest, NUM }; // The first is "not installed", the third "installed".

// What the screens show of one behaviour of a content.
struct behaviorDetails {
    eInstallStatus InstallCategory = eInstallStatus::UnKnown;
    ContentCategory BehaviorType = ContentCategory::Preinstall;
    QString contentName_en, contentName_jp, cmid, appId, pronunciation_en, pronunciation_jp, author, copyright;
    bool hidden = true;
    QString description_en, description_jp, version, packageId;
    double updatedAt = -1;
    QString cdid, behaviorId, behavior_Name_en, behavior_Name_jp, iconBase64;

    void SetInf(const get_contents_Data_response &detail, qsizetype behaviorIndex, ContentCategory category,
                eInstallStatus status);

    bool isInstalled() const { return InstallCategory == eInstallStatus::Latest; }
    // In the language that GetContentLanguage() gives, or in the other one when there are none.
    QString name() const;
    QString description() const;
};

// A content that the owner holds. No screen shows one yet.
struct UserConsumedGoods {
    QString contentName_en, contentName_jp, cmid, appId, pronunciation_en, pronunciation_jp, author, copyright;
    bool hidden = true;
    QString description_en, description_jp, version, packageId, purchasedAt, cdid;
    QString behaviorId, behaviorName_en, behaviorName_jp;
    QString sounds_skinId, sounds_skinName_en, sounds_skinName_jp, sounds_iconBase64;
    QString eyes_skinId, eyes_skinName_en, eyes_skinName_jp, eyes_iconBase64;
};

inline QString eitherOf(const QString &wanted, const QString &other)
{
    return wanted.isEmpty() ? other : wanted;
}

// The entry of that language; an empty one when there is none.
ContentNames namesIn(const QString &languageTag, const QList<ContentNames> &names);
