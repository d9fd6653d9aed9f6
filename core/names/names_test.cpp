#include "core/names/pronunciation.h"
#include "core/names/string_validate.h"
#include "core/names/text_utility.h"
#include "engine/scene/char_filter.h"
#include "engine/testing/scene_fixture.h"

using namespace StringValidate;

namespace {

// What a field holds after `pasted` went in before `existing`.
QString afterPaste(const CharFilter::Rule &rule, const QString &pasted, const QString &existing = {})
{
    CharFilter filter;
    filter.setRule(rule);
    filter.allow(existing);
    QString text = pasted + existing;
    int cursor = int(pasted.size());
    filter.validate(text, cursor);
    return text;
}

} // namespace

TEST(Names, EachFieldKeepsItsCharactersUpToItsLimit)
{
    const QString mixed = "aＢ3４ -みミｰ犬々ー!🐕";
    const struct {
        CharFilter::Rule rule;
        QString kept;
        int limit;
    } fields[] = {
        {ValidateOwnerNameInputField, "aＢ3４ みミｰ犬々ー", 20},
        {ValidateNameInputField_JP, "aＢ3４ みミｰ犬々", 10},
        {ValidateNameInputField_EN, "a3 ", 20},
        {ValidateNameInputField_ALL, "aＢ3４ みミｰ犬々ー", 20},
        {ValidateNamePronunciationInputField_JP, "aＢみミー", 20},
        {ValidateNamePronunciationInputField_EN, "a -", 30},
        {ValidateBehaviorNameInputField_JP, "aＢみミー", 300},
        {ValidateBehaviorNameInputField_EN, "a -", 300},
        {ValidateBehaviorDescriptionInputField, "aＢ3４ -みミｰ犬々ー!", 300},
        {ValidateHontaiAddCode, "a3-", 14},
    };
    for (const auto &[rule, kept, limit] : fields) {
        EXPECT_EQ(afterPaste(rule, mixed), kept);
        EXPECT_EQ(afterPaste(rule, QString(300, 'x')).size(), limit) << kept;
    }
}

TEST(Names, AFullNameDoesNotGrowAtItsFront)
{
    EXPECT_EQ(afterPaste(ValidateNameInputField_JP, "あい", "123456789"), "あ123456789");
}

TEST(Names, ANameProposesItsPronunciation)
{
    const std::tuple<const char *, QString, QString> cases[] = {
        {"en-US", "R2D2", "R two D two"},        {"en-US", " Rex  7!", "Rex seven"},
        {"fr-FR", "Coco-ちゃん", "Coco-"},       {"en-US", "77777777", "seven seven seven seven seven "},
        {"ja-JP", "ポチ 太郎ー2", "ポチー two"}, {"ja-JP", "8888", "eight eight eight ei"},
    };
    for (const auto &[language, name, pronunciation] : cases)
        EXPECT_EQ(Util::Utility::RobotNameToRobotPronunciation(language, name), pronunciation);
    EXPECT_EQ(ConvertKatakanaToHiragana("ヴォーRex犬"), "ゔぉーRex犬");
    EXPECT_EQ(Util::Utility::RemoveNewLineFromText("a\r\nb\n\rc", true), "a b  c");
}

TEST(Names, AnEntryIsCompleteWhenTheRobotCanSayIt)
{
    EXPECT_TRUE(IsComplete("Rex", "ab1", false));
    EXPECT_FALSE(IsComplete("Rex", "ab1", true));
    EXPECT_FALSE(IsComplete("Rex", " ab ", false));
    EXPECT_TRUE(IsComplete("ポチ", "ぽち", true));
    EXPECT_FALSE(IsComplete(" \u3000", "ぽち", true));
}
