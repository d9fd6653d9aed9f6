#pragma once

#include "core/texts/text_manager.h"
#include "server/graphql/friend_records.h"

// Robots, owners and dances as the owner reads them, in the app's language.
namespace quor_1072_friend_SM {

using EnglishName = std::optional<AppSync::Friend::OfficialEnglishName>;

// The title is the Japanese "chan".
QString GetMivoName(const QString &name, const QString &englishName, bool addTitle);
QString GetMivoName(const QString &name, const EnglishName &english, bool addTitle);
template <class Robot> QString GetMivoName(const Robot &robot, bool addTitle)
{
    return GetMivoName(robot.name, robot.officialEnglishName, addTitle);
}

QString GetDefaultOwnerNickname(const QString &robotName);
QString GetOwnerNickname(const QString &nickname, const QString &robotName, const EnglishName &english = {});
template <class Robot> QString GetOwnerNickname(const Robot &robot)
{
    return GetOwnerNickname(robot.ownerNickname, robot.name, robot.officialEnglishName);
}

// Null when there is none in the app's language.
QString titleOf(const QList<AppSync::Friend::ContentName> &names);

// Of a record with `ja` and `en`.
template <class Words> QString inAppLanguage(const std::optional<Words> &words)
{
    return !words ? QString() : quor00_TextManager::IsSystemLaungageToJp() ? words->ja : words->en;
}

} // namespace quor_1072_friend_SM
