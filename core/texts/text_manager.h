#pragma once

#include "core/region/user_region.h"
#include "core/texts/string_id.h"
#include "engine/scene/component.h"

// Decides the app's language and gives every text in it. Each scene holds one, named "TextManager"; all that other
// code asks of it is static and needs none.
class quor00_TextManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor00TextManager)

public:
    enum class eLanguage { English, Japanese };

    // The server's replacement where there is one for the app's language, otherwise the built-in text.
    static QString GetLocalizeString(eStringID id);
    static QString GetLocalizeText(eStringID id) { return GetLocalizeString(id); }
    static QString GetLocalizeText(eStringID id, eLanguage language);

    // Japanese until the boot scene has asked the phone; after that it stays for the whole run.
    static eLanguage GetSystemLanguage();
    static bool IsSystemLaungageToJp() { return GetSystemLanguage() == eLanguage::Japanese; }
    static bool IsSystemLaungageToEn() { return GetSystemLanguage() == eLanguage::English; }
    static void SetupSystemLanguage();
    // For tests and developer switches, which don't pass the boot scene.
    static void setSystemLanguage(eLanguage language);
    void LangChange();

    static QString LanguageToBCP47(eLanguage language);
    static eLanguage BCP47ToLanguage(const QString &tag);
    static UserRegion::Region LanguageToUserRegion(eLanguage language);
    static QString GetSystemLanguageBCP47() { return LanguageToBCP47(GetSystemLanguage()); }
    static UserRegion::Region GetSystemLanguageToUserRegion() { return LanguageToUserRegion(GetSystemLanguage()); }
    static QString GetSystemLanguageToSimple() { return GetSystemLanguageBCP47().left(2); }

    // Paths on the static server.
    static QString GetSystemLanguageHealthAlertJsonProxy() { return staticTextsPath("healthAlert"); }
    static QString GetSystemLanguageNewsfeedJsonProxy() { return staticTextsPath("newsfeed"); }
    static QString GetSystemLanguagePurchaseSystemMessageJsonProxy() { return staticTextsPath("errorCode"); }
    static QString GetSystemLanguageReplaceableStringJsonProxy() { return staticTextsPath("replaceableString"); }

    static QString GetNoBreakSpaceText(QString text);
    // Keeps the app's name on one line.
    static QString GetRirodeNoBreakSpaceText(QString text);
    // For texts from the static server, before they are shown.
    static QString GetAdjustedJsonProxyText(const QString &text) { return GetRirodeNoBreakSpaceText(text); }

protected:
    void awake() override;
    void start() override { writeHomeCaptions(); }

private:
    static QString staticTextsPath(const QString &kind);
    static void writeHomeCaptions();
};

inline QString textOf(eStringID id)
{
    return quor00_TextManager::GetLocalizeText(id);
}

inline QString textOf(eStringID id, quor00_TextManager::eLanguage language)
{
    return quor00_TextManager::GetLocalizeText(id, language);
}
