/*
 * Checks how scene texts reach the screen, either through a SetterLocalizeText that writes into
 * the text it stands in or through a Texts.get() binding. Each test loads a small scene and then
 * looks at the screen, the log or a property. The last one also puts a new text file on the server
 * and runs the update.
 */
#include "server/static/replace_string_update.h"
#include "standin/testing/cloud_fixture.h"
#include "ui/testing/language.h"

using SceneTexts = CloudTest;

TEST_F(SceneTexts, SettersFillWhatTheyStandInAndLeaveItOnAWrongName)
{
    speakEnglish();
    loadQml(R"(import Mivo.Ui; AppScene {
        HyphenationTextLite { SetterLocalizeText { stringIdStr: 'QUOR_STR_BTN_GENERAL_CLOSE' } }
        Label { SetterLocalizeText { stringIdStr: '95' } }
        Label { text: 'Kept'; SetterLocalizeText { stringIdStr: 'quor_str_btn_general_close' } }
        Picture { objectName: 'Picture'; name: 'back'; SetterImageByLanguage { m_us: 'close' } } })");
    // '95' counts as an id by number and gives "Yes". The lower-case name matches no text, so that
    // label keeps its own words.
    EXPECT_TRUE(isOnScreen("Close") && isOnScreen("Yes") && isOnScreen("Kept"));
    EXPECT_TRUE(hasLogged("eStringIDが取得できません [quor_str_btn_general_close]"));
    EXPECT_EQ(object("Picture")->property("name"), "close");
}

TEST_F(SceneTexts, ABindingToAWrongNameIsAMistake)
{
    // The expectation comes first, because the binding is evaluated while the scene loads.
    expectWarning("There is no text MISSPELT");
    loadQml("import Mivo.Ui; Label { text: Texts.get('MISSPELT') }");
}

TEST_F(SceneTexts, AReplacementFromTheServerShowsWithoutReopeningTheScreen)
{
    loadQml(R"(import Mivo.Ui; AppScene {
        Label { text: Texts.get('QUOR_STR_BTN_GENERAL_OK', { '[MIVO_NAME]': 'Komugi' }) }
        Label { SetterLocalizeText { stringIdStr: 'QUOR_STR_BTN_GENERAL_NO' } } })");
    cloud.putStaticFile(quor00_TextManager::GetSystemLanguageReplaceableStringJsonProxy(),
                        R"({"QUOR_STR_BTN_GENERAL_OK": {"string": "Woof, [MIVO_NAME]"},
                            "QUOR_STR_BTN_GENERAL_NO": {"string": "Grr"}})");
    ReplaceStringUpdate::Instance().UpdateString();
    await(ReplaceStringUpdate::Instance().WaitWhileUpdating());
    EXPECT_TRUE(isOnScreen("Woof, Komugi") && isOnScreen("Grr"));
}
