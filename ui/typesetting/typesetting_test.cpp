/*
 * Tests line breaking and markup as plain functions, and HyphenationTextLite in a loaded scene.
 * The line breaking tests use a width of 1 per character in place of font metrics, so the widths
 * in their tables can be counted by hand. The scene tests read text and sizes straight after each
 * change, without waiting, since the layout is done when the setter returns.
 */
#include "engine/testing/scene_fixture.h"
#include "ui/typesetting/hyphenation_text.h"
#include "ui/typesetting/line_breaking.h"
#include "ui/typesetting/markup.h"

TEST(LineBreaking, FollowsTheJapaneseRules)
{
    // Counts code points, so an emoji is 1 wide although it takes two UTF-16 units.
    const auto oneWideEach = [](const QString &text) { return qreal(text.toUcs4().size()); };
    // A maxLines of 0 or -1 sets no limit. With eleven letters at width 5 and two lines, the last
    // letter joins the second line, which is then cut to two letters and the dots: 2 + 3 = 5. Ten
    // letters fit and get no dots. In the row with 「🐶。。 the chunk is wider than the line, so it is
    // cut by character and closing marks do begin lines.
    const struct {
        QString text;
        qreal width;
        int maxLines;
        QString lines;
    } cases[] = {
        {"", 5, 1, ""},
        {"あ、い", 2.2, 0, "あ、\nい"},
        {"あいう、え", 3.2, 0, "あい\nう、え"},
        {"あい「うえ", 3.2, 0, "あい\n「うえ"},
        {"あい［う］え", 4, 0, "あい\n［う］え"},
        {"あいチャー", 4, 0, "あい\nチャー"},
        {"あいmivoう", 5, 0, "あい\nmivoう"},
        {"My\u00A0mivo is", 8, 0, "My\u00A0mivo \nis"},
        {"abcdefgh", 3, 0, "abc\ndef\ngh"},
        {"ab", 0.5, 0, "a\nb"},
        {"abc def", 3, 0, "abc \ndef"},
        {"a\r\nb\rc\n\nd", 5, 0, "a\nb\nc\n\nd"},
        {"あいうえおかきくけこさ", 5, 2, "あいうえお\nかき..."},
        {"あいうえおかきくけこ", 5, 2, "あいうえお\nかきくけこ"},
        {"あいうえおかきくけこさ", 5, -1, "あいうえお\nかきくけこ\nさ"},
        {"a\nb", 5, 1, "a..."},
        {"a\nb", 2, 1, "..."},
        {"🐶🐶🐶", 2, 0, "🐶🐶\n🐶"},
        {"「🐶。。", 1, 0, "「\n🐶\n。\n。"},
        {"🐶🐶🐶🐶🐶🐶", 5, 1, "🐶🐶..."},
    };
    for (const auto &[text, width, maxLines, lines] : cases)
        EXPECT_EQ(LineBreaking::breakLines(text, width, maxLines, oneWideEach), lines) << text;
}

TEST(LineBreaking, CentredLinesAreBalancedAndEndWithAPhrase)
{
    const auto oneWideEach = [](const QString &text) { return qreal(text.size()); };
    // In the row that ends in "then try again.", greedy lines would fill 20, 19 and 10 of 20 and
    // cost 0.25. With "then" moved down they fill 20, 14 and 15 and cost 0.15.
    const std::tuple<QString, qreal, QString> cases[] = {
        {"", 5, ""},
        {"It fits.\n\nSo does this.", 20, "It fits.\n\nSo does this."},
        {"It would \nfit.\nThis sentence\nwouldn't.", 20, "It would fit.\nThis sentence\nwouldn't."},
        {"本体を\n登録します。\nごはん\nおやつ", 20, "本体を登録します。\nごはん\nおやつ"},
        {"Call it,\nみゔぉ.", 20, "Call it, みゔぉ."},
        {"Please try this once again.", 22, "Please try this \nonce again."},
        {"時間をおいて、もう一度やり直してください。", 19, "時間をおいて、\nもう一度やり直してください。"},
        {"本体の電源と通信の状態を確認してください。", 19, "本体の電源と通信の状態を\n確認してください。"},
        {"しばらくしてからお試しください。", 14, "しばらくしてから\nお試しください。"},
        {"ようすを見ながら、どこからでも見まわれます。", 11, "ようすを見ながら、\nどこからでも\n見まわれます。"},
        {"ていねいにりんごをもらいました。", 8, "ていねいに\nりんごを\nもらいました。"},
        {"反応しないときは、5～10cmの間でゆっくり近づけたり離したりしてください。", 24,
         "反応しないときは、5～10cmの間でゆっくり\n近づけたり離したりしてください。"},
        {"Please turn mivo on, wait a moment, then try again.", 20,
         "Please turn mivo on, \nwait a moment, \nthen try again."},
        {"こむぎ ちゃんを誘ってみましょう！", 8, "こむぎ ちゃんを\n誘って\nみましょう！"},
        {"あいう、え", 3.2, "あい\nう、え"},
        {"abcdefgh", 3, "abc\ndef\ngh"},
    };
    for (const auto &[text, width, lines] : cases)
        EXPECT_EQ(LineBreaking::balanceLines(text, width, oneWideEach), lines) << text;
}

TEST(LineBreaking, FilledLinesKeepWordsAndNamesWhole)
{
    const auto oneWideEach = [](const QString &text) { return qreal(text.size()); };
    // In the second row 「選」 would still fit on the first line, but a break after it costs 1. The
    // break before it costs 0.1, and the one free place 4 * (1/11)² = 0.03.
    const std::tuple<QString, qreal, QString> cases[] = {
        {"みなとのワルツ（関西）", 10, "みなとのワルツ\n（関西）"},
        {"もう一度［ごはん］を選んでください。", 11, "もう一度［ごはん］を\n選んでください。"},
        {"本体が自分でインストールします。", 13, "本体が自分で\nインストールします。"},
        {"すべての本体を初期化してください。\nその後にお試しください。", 15,
         "すべての本体を\n初期化してください。\nその後にお試しください。"},
        {"いつものりんごをごちそうしてもらいました。", 12, "いつものりんごをごちそう\nしてもらいました。"},
        {"アプリを開かなくても、もちものから選べます。", 13, "アプリを開かなくても、\nもちものから選べます。"},
        {"ごはんを食べたら、いつもの場所で眠ります。", 11, "ごはんを食べたら、\nいつもの場所で\n眠ります。"},
        {"Yuzuといっしょにりんごビスケットをいただいたよ。", 17, "Yuzuといっしょに\nりんごビスケットをいただいたよ。"},
        {"ハナのおうちでサーモンディナーをごちそうになったよ。", 15,
         "ハナのおうちで\nサーモンディナーを\nごちそうになったよ。"},
        {"部屋が暗いとき、通り道がふさがれているときは、見つけられなかったりします。", 19,
         "部屋が暗いとき、通り道がふさがれている\nときは、見つけられなかったりします。"},
        {"こむぎ ちゃんを誘ってみましょう！", 8, "こむぎ ちゃんを\n誘ってみま\nしょう！"},
        {"It fills its lines as far as it can.", 14, "It fills its \nlines as far \nas it can."},
    };
    for (const auto &[text, width, lines] : cases)
        EXPECT_EQ(LineBreaking::fillLines(text, width, oneWideEach), lines) << text;
}

TEST(Markup, FilledValuesShowAsTheyAre)
{
    // The value of [A] holds the other placeholder and a tag, and both must come out as words.
    const QString text = Markup::fill("<b>[A]</b> & [B]", {{"[A]", "[B]<size=99>"}, {"[B]", "<img src=x>"}});
    EXPECT_EQ(Markup::toPlain(text), "[B]<size=99> & <img src=x>");
    EXPECT_EQ(Markup::toHtml(text), "<b>[B]&lt;size=99&gt;</b> &amp; &lt;img src=x&gt;");
    // Simply joined, these two values would form a bold tag. The joiner after the bracket prevents
    // that.
    EXPECT_FALSE(Markup::hasTags(Markup::fill("[A][B]", {{"[A]", "<"}, {"[B]", "b>"}})));
}

using TextBox = SceneTest;

TEST_F(TextBox, BreaksAtItsWidthAtOnceAndKeepsItsSourceText)
{
    loadQml("import Mivo.Ui; Item { HyphenationTextLite { objectName: 'T'; size: 30; width: 100 } }");
    auto &box = component<HyphenationTextLite>("T");
    box.setText("あ");
    // The height of one line, as the unit for the checks below.
    const qreal line = box.preferredHeight();
    box.setText("あいう、え");
    // A full-width character takes about 30 here, so three fit in 100. 「う」 goes down as well,
    // because 「、」 can't begin a line. At 125 all four of 「あいう、」 fit.
    EXPECT_EQ(box.textComp->property("text"), "あい\nう、え");
    EXPECT_EQ(box.text(), "あいう、え");
    EXPECT_NEAR(box.preferredHeight(), 2 * line, 1);

    box.setWidth(125);
    EXPECT_EQ(box.textComp->property("text"), "あいう、\nえ");
    box.resetWidth();
    // With no width of its own the item takes the implicit one, so the sentence stays on one line.
    // That width is rounded up with a pixel to spare, hence the tolerance below.
    box.setText("As wide as it needs, AVAWAY.");
    EXPECT_EQ(box.height(), line);
    EXPECT_NEAR(box.width(), box.preferredWidth(), 4);
}

TEST_F(TextBox, ReadsTagsOnlyWhenAskedTo)
{
    loadQml("import Mivo.Ui; Item { HyphenationTextLite { objectName: 'T'; width: 800; text: '<size=90>a</size>' } }");
    auto &box = component<HyphenationTextLite>("T");
    // Without markup the tag is drawn as letters of the normal size, so the line stays low.
    EXPECT_LT(box.preferredHeight(), 60);
    // The change emits rulesChanged, which runs the layout at once. The letter is now 90 pixels in
    // size and makes the line taller.
    box.setProperty("markup", true);
    EXPECT_GT(box.preferredHeight(), 90);
}
