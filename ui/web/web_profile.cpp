/*
 * Keeps the browser's storage in a numbered folder and clears it by moving on to the next number.
 * engineProfile() makes the profile when first asked, clearCookies() retires it and emits
 * replaced(), and the next request gets a profile in the new folder. Where clearing is deferred, a
 * saved note stands for it until clearCookiesIfNoted() is called.
 */
#include "ui/web/web_profile.h"

#include "core/prefs/player_pref_manager.h"
#include "core/texts/text_manager.h"
#include "core/util/file_system_utility.h"
#include "core/util/os_info_function.h"
#include "engine/scene/world.h"
#include "engine/support/resources.h"

#include <QQmlComponent>

namespace {

constexpr auto generationKey = "WebProfileGeneration";
constexpr auto noteKey = "ClearCookies";

QString profilesFolder()
{
    return phone().dataFolder() + "/web";
}

void leaveNote(bool clear)
{
    PlayerPref_Manager::SetBool(noteKey, clear);
    PlayerPref_Manager::Save();
}

} // namespace

QObject *WebProfile::engineProfile()
{
    if (m_current)
        return m_current.get();
    QQmlComponent source(&world().qml(), Resources::url("WebEngineStorage", {"qml"}));
    m_current.reset(source.create());
    if (!m_current) {
        qWarning("%s", qUtf8Printable(source.errorString()));
        return nullptr;
    }
    // In this order: each step opens the storage that the ones before describe.
    const QString folder = profilesFolder() + '/' + QString::number(PlayerPref_Manager::GetInt(generationKey));
    m_current->setProperty("persistentStoragePath", folder);
    m_current->setProperty("storageName", "Mivo");
    m_current->setProperty("offTheRecord", false);
    m_current->setProperty("httpAcceptLanguage", quor00_TextManager::GetSystemLanguageBCP47());
    return m_current.get();
}

void WebProfile::clearCookies()
{
    // From 3 to 4, say: even if the deletion leaves files behind, the next profile doesn't look in
    // the folder where they are.
    PlayerPref_Manager::SetInt(generationKey, PlayerPref_Manager::GetInt(generationKey) + 1);
    PlayerPref_Manager::Save();
    FileSystemUtility::DeleteDirectoryIfExists(profilesFolder());
    // Kept alive, because pages made with it are let go only on the signal below.
    if (m_current)
        m_retired.push_back(std::move(m_current));
    emit replaced();
}

void WebProfile::clearCookiesNowOrLater()
{
    constexpr int lastDeferringVersion = 13;
    // Version 13 leaves a note, while 14 or an unknown version clears at once.
    if (const auto version = Util::OSInfoFunction::getOSMajorVersion(); version && *version <= lastDeferringVersion)
        leaveNote(true);
    else
        clearCookies();
}

void WebProfile::clearCookiesIfNoted()
{
    if (!PlayerPref_Manager::GetBool(noteKey))
        return;
    // Comes before the note is removed, so that an exit in between repeats the clearing instead of
    // losing it.
    clearCookies();
    leaveNote(false);
}

#include "moc_web_profile.cpp"
