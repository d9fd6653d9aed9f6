/*
 * Words robots, owners and dance titles by the app's language. Japanese takes the names as given,
 * and other languages prefer the official English ones but fall back to the given name. titleOf()
 * has no such fallback.
 */
#include "friends/service/friend_names.h"

namespace quor_1072_friend_SM {

QString GetMivoName(const QString &name, const QString &englishName, bool addTitle)
{
    // Returns before addTitle is looked at, so the title appears in Japanese alone.
    if (!quor00_TextManager::IsSystemLaungageToJp())
        return englishName.isEmpty() ? name : englishName;
    return addTitle ? name + ' ' + textOf(eStringID::QUOR_STR_VAL_FRIEND_HONORIFIC_01) : name;
}

QString GetMivoName(const QString &name, const EnglishName &english, bool addTitle)
{
    return GetMivoName(name, english ? english->name : QString(), addTitle);
}

QString GetDefaultOwnerNickname(const QString &robotName)
{
    return textOf(eStringID::QUOR_STR_VAL_FRIEND_NICKNAME_PUBLIC).replace("[MIVO_NAME]", robotName);
}

QString GetOwnerNickname(const QString &nickname, const QString &robotName, const EnglishName &english)
{
    if (!quor00_TextManager::IsSystemLaungageToJp() && english && !english->ownerNickname.isEmpty())
        return english->ownerNickname;
    // An empty nickname becomes the default text, with robotName in place of [MIVO_NAME].
    return nickname.isEmpty() ? GetDefaultOwnerNickname(robotName) : nickname;
}

QString titleOf(const QList<AppSync::Friend::ContentName> &names)
{
    QString title;
    for (const auto &name : names) {
        // With several titles in the same language, the last one wins.
        if (name.language == quor00_TextManager::GetSystemLanguageBCP47())
            title = name.title;
    }
    return title;
}

} // namespace quor_1072_friend_SM
