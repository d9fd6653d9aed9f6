/*
 * Checks where a text comes from: the table built into the app, or a replacement file that the
 * fake static server hands out. The fixture starts in English, and refreshWith puts a file on that
 * server, moves the clock on and waits until the update is done. The app's language and the
 * replacements last beyond a single call, so the order of steps within a test matters.
 */
#include "core/texts/text_manager.h"

#include "core/texts/replace_string_manager.h"
#include "server/static/replace_string_update.h"
#include "server/testing/signed_in_fixture.h"

using Texts = quor00_TextManager;
using enum Texts::eLanguage;

namespace {

const auto first = eStringID(0), second = eStringID(1);

// The id is used as a plain index, so it must be that of a row; ErrorId is -1 and would point
// before the table.
QString builtIn(const char16_t *const *table, eStringID id)
{
    return QString::fromUtf16(table[int(id)]);
}

struct Listener : QObject {
    void onUpdate() { ++calls; }
    int calls = 0;
};

class TextManager : public SignedInTest {
protected:
    TextManager() { Texts::setSystemLanguage(English); }

    // A day passes first, so that no cached copy is fresh.
    void refreshWith(const QString &file)
    {
        clock.setUtc(clock.utc().addDays(1));
        cloud.putStaticFile("static/texts/replaceableString/json/items/v1/en-US.json",
                            QString(file).replace("FIRST", TextRows::names[0]).toUtf8());
        // Asked twice in a row on purpose: the second call comes while the first may still be
        // under way and must not lead to a second request.
        ReplaceStringUpdate::Instance().UpdateString();
        ReplaceStringUpdate::Instance().UpdateString();
        await(ReplaceStringUpdate::Instance().WaitWhileUpdating());
    }
};

TEST_F(TextManager, OnlyTheBootSceneAsksThePhoneForItsLanguage)
{
    const std::tuple<const char *, const char *, Texts::eLanguage> cases[] = {
        {"ja_JP", "1000_bootup", Japanese}, {"fr_FR", "1000_bootup", English}, {"en_US", "Other", Japanese}};
    defineQml("Plain", "import Mivo.Ui; AppScene { Text { objectName: 'Text_StoreButton' } }");
    for (const auto &[locale, scene, language] : cases) {
        // The language stays for a whole run, so without a restart the third case would still see
        // the English of the second.
        restartApp();
        fakePhone.state.locale = QLocale(locale);
        world().loadScene(scene, "Plain");
        step(2);
        EXPECT_EQ(Texts::GetSystemLanguage(), language) << locale;
        EXPECT_TRUE(isOnScreen(language == English ? "Store" : "ストア"));
    }
}

TEST_F(TextManager, AReplacementComesBeforeTheTableButOnlyInTheAppsLanguage)
{
    const QString english = builtIn(TextRows::english, first);
    EXPECT_EQ(Texts::GetLocalizeString(first), english);
    // Looking up a text must not create the replacement manager as a side effect.
    EXPECT_FALSE(ReplaceStringManager::HasInstance());

    // The cases build on each other. The cut-off second file can't be parsed, so "Woof" from the
    // first one stays. An empty string counts as a replacement, whereas an entry without a string
    // brings the built-in text back.
    const std::pair<const char *, QString> cases[] = {
        {R"({"FIRST": {"string": "Woof", "note": "n"}, "NO_SUCH_ID": {"string": "?"}})", "Woof"},
        {R"({"FIRST": {"string": "cut o)", "Woof"},
        {R"({"FIRST": {"string": ""}})", ""},
        {R"({"FIRST": {"note": "n"}})", english},
        {R"({"FIRST": null})", english},
    };
    for (const auto &[file, text] : cases) {
        refreshWith(file);
        EXPECT_EQ(Texts::GetLocalizeString(first), text) << file;
        EXPECT_TRUE(ReplaceStringManager::Instance().HasString(first));
        EXPECT_EQ(Texts::GetLocalizeText(first, Japanese), builtIn(TextRows::japanese, first));
        EXPECT_EQ(Texts::GetLocalizeString(second), builtIn(TextRows::english, second));
    }
}

TEST_F(TextManager, ReplacementsOutlastARestartAndAFailedRefresh)
{
    Listener listener;
    // The same handler is subscribed twice, yet one successful update must call it once. The
    // failed refresh further down must not call it at all, so the count ends at 1.
    ReplaceStringManager::Instance().SubscribeOnUpdateHandler({&listener, &Listener::onUpdate});
    ReplaceStringManager::Instance().SubscribeOnUpdateHandler({&listener, &Listener::onUpdate});
    refreshWith(R"({"FIRST": {"string": "Woof"}})");
    EXPECT_EQ(cloud.requests("replaceableString").size(), 1);
    cloud.switches.fail("replaceableString", 500);
    refreshWith("{}");
    EXPECT_EQ(Texts::GetLocalizeString(first), "Woof");
    EXPECT_EQ(listener.calls, 1);

    restartApp();
    ReplaceStringManager::Instance();
    // After the restart the language is Japanese again, and a replacement is given only for the
    // app's language, so the phone has to be asked first.
    Texts::SetupSystemLanguage();
    EXPECT_EQ(Texts::GetLocalizeString(first), "Woof");
}

TEST_F(TextManager, WhatIsUnknownGivesAnAnswerAndALogLine)
{
    EXPECT_EQ(Texts::GetLocalizeString(eStringID::ErrorId), "");
    EXPECT_EQ(Texts::GetLocalizeText(first, Texts::eLanguage(2)), "");
    EXPECT_EQ(Texts::BCP47ToLanguage("en-US"), English);
    // Only the exact tag counts: another kind of English falls back to Japanese.
    EXPECT_EQ(Texts::BCP47ToLanguage("en-GB"), Japanese);
    EXPECT_TRUE(hasLogged("language Unkwon case") && hasLogged("invalid bcp47: en-GB"));
}

TEST_F(TextManager, KeepsOnlyTheAppsNameTogether)
{
    // Of the three spaces only the one inside the name changes, so the line can still break around
    // it.
    EXPECT_EQ(Texts::GetAdjustedJsonProxyText("Open My mivo now"), "Open My\u00A0mivo now");
}

} // namespace
