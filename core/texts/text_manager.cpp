/*
 * Delivers the app's texts in its current language, which is one shared value that the boot scene
 * sets from the phone. A lookup asks the downloaded replacements first and then the built-in rows.
 * Each change of language goes through setSystemLanguage(), which reloads the replacements, so the
 * two stay in step. The home screen's captions have a small table of their own and are written
 * straight into the labels.
 */
#include "core/texts/text_manager.h"

#include "core/texts/replace_string_manager.h"
#include "core/util/enum_dictionary.h"
#include "core/util/enum_name.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"

using eLanguage = quor00_TextManager::eLanguage;

namespace {

constexpr auto bootSceneName = "1000_bootup";

// Japanese holds until SetupSystemLanguage() or LangChange() has chosen.
struct AppLanguage {
    eLanguage value = eLanguage::Japanese;
};

struct Language {
    QString tag;
    UserRegion::Region region;
    // One row of texts, indexed by the number of an eStringID and TextRows::count long.
    const char16_t *const *texts;
};

const EnumDictionary<eLanguage, Language> &languages()
{
    // Built on first use. The tags have to differ, since BCP47ToLanguage() returns the first
    // match.
    static const EnumDictionary<eLanguage, Language> all = {
        {eLanguage::English, {"en-US", UserRegion::US, TextRows::english}},
        {eLanguage::Japanese, {"ja-JP", UserRegion::JP, TextRows::japanese}},
    };
    return all;
}

// An object with one of these names gets its caption when its scene starts.
constexpr struct {
    const char *objectName, *english, *japanese;
} homeCaptions[] = {
    {"Text_MenuButton", "Menu", "メニュー"},
    {"Text_NoticeButton", "News", "お知らせ"},
    {"Text_FanPageButton", "Fan Page", "ファン"},
    {"Text_StoreButton", "Store", "ストア"},
    {"Text_Home_Message", "System (?) Message Display.\n 2 rows. Watch out 4 string length.",
     "システム関連?のメッセージを表示。\n2行。英語と日本語の文字数はご注意。"},
    {"Text_HontaiGamenButton", "My mivo", "mivo画面"},
    {"Text_hontai_name", "(Not) My mivo", "みんなのmivoちゃん"},
    {"Text_HomeSubMenu_PlayButton", "Play", "遊ぶ"},
    {"Text_HomeSubMenu_OzleScreenButton", "My mivo", "mivo画面"},
    {"Text_HomeSubMenu_AvatarButton", "?\?\?\?(Provisional)", "????（仮"},
    {"Text_HomeSubMenu_WalkButton", "?\?\?\?(Provisional)", "????（仮"},
    {"Text_HomeSubMenu_CloseButton", "Close", "とじる"},
};

} // namespace

QString quor00_TextManager::GetLocalizeString(eStringID id)
{
    return GetLocalizeText(id, GetSystemLanguage());
}

QString quor00_TextManager::GetLocalizeText(eStringID id, eLanguage language)
{
    // The replacements are only those of the app's language, so a request for another one has to
    // skip them. HasInstance() asks without creating the manager.
    if (ReplaceStringManager::HasInstance() && language == GetSystemLanguage()) {
        if (const auto replacement = ReplaceStringManager::Instance().GetString(id))
            return *replacement;
    }
    if (!languages().ContainsKey(language)) {
        Log::error("quor00_TextManager::GetLocalizeText language Unkwon case");
        return "";
    }
    // The id is used as an array index below, so one outside the rows ends here with an empty
    // text.
    if (int(id) < 0 || int(id) >= TextRows::count) {
        Log::debug("TextTabelに含まれないIDです");
        return "";
    }
    return QString::fromUtf16(languages()[language].texts[int(id)]);
}

eLanguage quor00_TextManager::GetSystemLanguage()
{
    return shared<AppLanguage>().value;
}

void quor00_TextManager::SetupSystemLanguage()
{
    const QLocale::Language ofPhone = phone().locale().language();
    Log::debug("The phone's language is " + QLocale::languageToString(ofPhone));
    // A phone in neither Japanese nor English gets English.
    setSystemLanguage(ofPhone == QLocale::Japanese ? eLanguage::Japanese : eLanguage::English);
}

void quor00_TextManager::setSystemLanguage(eLanguage language)
{
    // The new language is in place before the reload, which looks for the table of the current
    // language. Setting the same language again reloads nothing.
    if (std::exchange(shared<AppLanguage>().value, language) == language)
        return;
    // The boot scene's own texts have called the replacements into being before its language is known.
    if (ReplaceStringManager::HasInstance())
        ReplaceStringManager::Instance().loadCachedTable();
}

void quor00_TextManager::LangChange()
{
    // The switch comes first, because the captions are chosen by the language that is then
    // current.
    setSystemLanguage(IsSystemLaungageToJp() ? eLanguage::English : eLanguage::Japanese);
    writeHomeCaptions();
}

QString quor00_TextManager::LanguageToBCP47(eLanguage language)
{
    // Looks the language up without the check that GetLocalizeText() makes, so it has to be one of
    // those listed.
    return languages()[language].tag;
}

eLanguage quor00_TextManager::BCP47ToLanguage(const QString &tag)
{
    // Tags have to match exactly: "ja" alone isn't found and ends at the logged fallback, which is
    // Japanese as well.
    for (const auto &[language, facts] : languages()) {
        if (facts.tag == tag)
            return language;
    }
    Log::error("invalid bcp47: " + tag);
    return eLanguage::Japanese;
}

UserRegion::Region quor00_TextManager::LanguageToUserRegion(eLanguage language)
{
    return languages()[language].region;
}

QString quor00_TextManager::GetNoBreakSpaceText(QString text)
{
    // The parameter is a copy, so the caller's text keeps its plain spaces.
    return text.replace(' ', QChar::Nbsp);
}

QString quor00_TextManager::GetRirodeNoBreakSpaceText(QString text)
{
    // Only the space inside the app's name is bound, so a line can't break between its two words
    // while the rest still wraps.
    const QString appName = "My mivo";
    return text.replace(appName, GetNoBreakSpaceText(appName));
}

void quor00_TextManager::awake()
{
    // Only the boot scene takes the phone's language; doing so in later scenes would undo a
    // LangChange().
    if (world().sceneName() == bootSceneName)
        SetupSystemLanguage();
    Log::debug("アプリ側の言語設定は" + enumName(GetSystemLanguage()));
}

QString quor00_TextManager::staticTextsPath(const QString &kind)
{
    // For English, a kind "x" gives static/texts/x/json/items/v1/en-US.json.
    return QString("static/texts/%1/json/items/v1/%2.json").arg(kind, GetSystemLanguageBCP47());
}

void quor00_TextManager::writeHomeCaptions()
{
    for (const auto &[objectName, english, japanese] : homeCaptions) {
        // Objects that the scene lacks are passed over. Without the check for a text property,
        // setProperty() would add a dynamic one that nothing displays.
        if (QObject *label = world().find(objectName); label && label->property("text").isValid())
            label->setProperty("text", QString(IsSystemLaungageToJp() ? japanese : english));
    }
}

#include "moc_text_manager.cpp"
