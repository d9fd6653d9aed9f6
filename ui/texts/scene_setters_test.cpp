#include "engine/testing/scene_test.h"
#include "ui/texts/text_manager.h"

using SceneTexts = SceneTest;

TEST_F(SceneTexts, SettersFillWhatTheyStandInAndLeaveItOnAWrongName)
{
    quor00_TextManager::setSystemLanguage(quor00_TextManager::eLanguage::English);
    loadQml(R"(import Mivo.Ui; AppScene {
        HyphenationTextLite { SetterLocalizeText { stringIdStr: 'QUOR_STR_BTN_GENERAL_CLOSE' } }
        Label { SetterLocalizeText { stringIdStr: '95' } }
        Label { text: 'Kept'; SetterLocalizeText { stringIdStr: 'quor_str_btn_general_close' } }
        Picture { objectName: 'Picture'; name: 'back'; SetterImageByLanguage { m_us: 'close' } } })");
    EXPECT_TRUE(isOnScreen("Close") && isOnScreen("Yes") && isOnScreen("Kept"));
    EXPECT_TRUE(hasLogged("eStringIDが取得できません [quor_str_btn_general_close]"));
    EXPECT_EQ(object("Picture")->property("name"), "close");
}

TEST_F(SceneTexts, ABindingToAWrongNameIsAMistake)
{
    expectWarning("There is no text MISSPELT");
    loadQml("import Mivo.Ui; Label { text: Texts.get('MISSPELT') }");
}
