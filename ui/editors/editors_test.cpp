/*
 * Tests the date picker and the name editor through their scenes, by taps, drags, keys and
 * input-method events. For the picker, open() runs Ask() as a task that fills answer, and
 * confirm() taps OK and reads it. For the name editor, note() makes a callback that adds each
 * result to reported. The picker's clock stands still at a known day, on which the expected rows
 * depend.
 */
#include "owner/session/region_change.h"
#include "ui/editors/birthday_edit_popup.h"
#include "ui/editors/name_edit_popup.h"
#include "ui/testing/ui_fixture.h"

#include <QInputMethodEvent>
#include <QWheelEvent>

namespace {

using Date = quor_birthday_edit_popup::BirthDayData;

class BirthdayPicker : public UiTest {
public:
    BirthdayPicker()
    {
        // Noon in UTC is 21:00 in Japan, so it is 15 March in both.
        clock.setUtc(QDateTime({2026, 3, 15}, {12, 0}));
        UserRegion::ChangeRegion(UserRegion::Region::JP);
        loadScreen();
    }

    void open(Date date, bool hideYear = false)
    {
        if (!picker)
            picker = world().spawn<quor_birthday_edit_popup>("BirthdayEditPopup");
        // Date and flag are captured by value, as the task goes on after open() has returned.
        tasks().run([=, this]() -> Task<> { answer = co_await picker->Ask(date, hideYear); });
        finishAnimation();
    }
    void tapRow(const QString &wheel, int rowsBelowTheSelected)
    {
        // Rows are 44 high and the selected one is in the centre, so -2 taps 88 above it.
        tapAt(centreOf(item(wheel)) + QPoint(0, 44 * rowsBelowTheSelected));
        finishAnimation();
    }
    QString confirm()
    {
        tapText("OK");
        finishAnimation();
        // "none" tells that OK was refused and Ask() is still waiting.
        return answer ? answer->ToYYYYMMDDForApi() : "none";
    }
    QStringList rows(const QString &wheel) { return item(wheel)->property("options").toStringList(); }
    QString shown(const QString &wheel) { return item(wheel)->property("currentText").toString(); }
    QStringList wheels()
    {
        // The map sorts by x, so its values come out from left to right.
        QMap<qreal, QString> fromTheLeft;
        for (const char *name : {"Year", "Month", "Day"}) {
            if (item(name)->isVisible())
                fromTheLeft.insert(item(name)->x(), name);
        }
        return fromTheLeft.values();
    }

    QPointer<quor_birthday_edit_popup> picker;
    std::optional<Date> answer;
};

TEST_F(BirthdayPicker, TheCurrentYearPullsMonthAndDayBackToToday)
{
    open({2025, 11, 30});
    tapRow("Month", 1);
    tapRow("Day", 1);
    // The day is 31 now, and seven months have one.
    EXPECT_EQ(rows("Month").size(), 7);
    // In 2026 the selected 12/31 is capped to 03/15, which leaves three months and fifteen days.
    tapRow("Year", 1);
    EXPECT_EQ(rows("Month").size(), 3);
    EXPECT_EQ(rows("Day").size(), 15);
    EXPECT_EQ(shown("Day"), "15");
    tapRow("Day", -2);
    EXPECT_EQ(confirm(), "2026/03/13");
}

TEST_F(BirthdayPicker, TheLeapDayLeavesOnlyLeapYears)
{
    open({1980, 2, 28});
    // On 29 February the year after 1980 in the list is 1984. 1900 is missing because it was no
    // leap year.
    tapRow("Day", 1);
    EXPECT_FALSE(rows("Year").contains("1900") || rows("Year").contains("1981"));
    tapRow("Year", 1);
    EXPECT_EQ(confirm(), "1984/02/29");
}

TEST_F(BirthdayPicker, WheelsTurnByDraggingByAMousesWheelAndByKeys)
{
    open({1980, 1, 10});
    const QPoint day = centreOf(item("Day"));
    // 40 is a little less than a row of 44, yet the wheel must settle on the next number.
    drag(day, day - QPoint(0, 40), 20); // It ends as a tap, too.
    advance(2);
    EXPECT_EQ(shown("Day"), "11");
    // Three notches of 120 take the day from 11 to 14. The keys then take the month from 1 to 2.
    QWheelEvent notches(day, day, {}, {0, -360}, Qt::NoButton, {}, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(&window, &notches);
    press(Qt::Key_Tab);
    press(Qt::Key_Down);
    EXPECT_EQ(confirm(), "1980/02/14");
}

TEST_F(BirthdayPicker, ADayCanBeDrawnWhileTheMonthStillTurns)
{
    open({1980, 1, 10});
    const QPoint month = centreOf(item("Month")), day = centreOf(item("Day"));
    drag(month, month - QPoint(0, 120), 4);
    // Starts while the month's wheel is still turning. A month picked meanwhile refills the day
    // column, which must not hold the day at 10.
    drag(day, day - QPoint(0, 120), 40);
    advance(2);
    EXPECT_GT(shown("Day").toInt(), 10);
}

TEST_F(BirthdayPicker, ADateThatDoesNotExistCannotBeConfirmed)
{
    open({1981, 2, 31});
    shot("birthday_invalid");
    EXPECT_EQ(confirm(), "none");
    // The rows are 1 to 28 and then the selected 31, so one row up is 28.
    tapRow("Day", -1);
    EXPECT_EQ(confirm(), "1981/02/28");
}

TEST_F(BirthdayPicker, ColumnsFollowThePhoneAndTheYearIsShownInJapanOnly)
{
    fakePhone.state.locale = QLocale(QLocale::English, QLocale::UnitedKingdom);
    open({1980, 1, 1});
    EXPECT_EQ(wheels(), (QStringList{"Day", "Month", "Year"}));
    // The back key must discard this change: no answer comes, not even the date given.
    tapRow("Day", 2);
    pressBack();
    finishAnimation();
    EXPECT_FALSE(answer || picker->IsOpen());

    open({1980, 1, 1}, true);
    EXPECT_EQ(wheels(), (QStringList{"Day", "Month"}));
    // The hidden year comes back as it was given.
    EXPECT_EQ(confirm(), "1980/01/01");

    UserRegion::ChangeRegion(UserRegion::Region::US);
    // The region alone hides the year here. 1904 was a leap year, so the date can be confirmed
    // without its year in sight.
    open({1904, 2, 29});
    EXPECT_EQ(wheels().size(), 2);
    EXPECT_EQ(confirm(), "1904/02/29");
}

TEST_F(BirthdayPicker, LooksRightInBothLanguages)
{
    inBothLanguages([this] {
        // The order of the columns follows the phone's locale, so it has to change along with the
        // language.
        fakePhone.state.locale = QLocale(quor00_TextManager::GetSystemLanguageBCP47());
        open({1980, 9, 20});
        shotAfresh("birthday");
    });
}

class NameEditor : public UiTest {
public:
    NameEditor() { loadScreen("NameEditPopup { objectName: 'Editor'; hasPassword: true }"); }

    quor_name_edit_popup &editor() { return component<quor_name_edit_popup>("Editor"); }
    quor_name_edit_popup::OnFinish note()
    {
        return [this](const QVariantMap &result) { reported.append(result["text"].toString()); };
    }

    QStringList reported;
};

TEST_F(NameEditor, TakesWhatPassesValidatorLimitAndCheckAndReportsItOnce)
{
    const auto isLongEnough = [](const QString &text) { return text.size() > 2; };
    const auto digitsOnly = [](const QString &, int, QChar added) { return added.isDigit() ? added : QChar(); };
    editor().Setup("", note(), "Address", false, isLongEnough, digitsOnly, 4);
    editor().Show();
    finishAnimation();
    // The "a" is dropped, which leaves "12", one short of what the check asks for. The composed
    // "3" makes up for it before it is committed.
    type("1a2");
    EXPECT_FALSE(item("YesButton")->isEnabled());
    QInputMethodEvent composed("3", {});
    QCoreApplication::sendEvent(window.activeFocusItem(), &composed);
    EXPECT_TRUE(item("YesButton")->isEnabled());
    // The typed "3" takes the place of the composed one, and the limit of 4 drops the "5".
    type("345");
    tapText("OK");
    // The popup is already closing, so this tap must not report a second time.
    tapText("OK");
    EXPECT_EQ(reported, QStringList{"1234"});
}

TEST_F(NameEditor, TheEnterKeyClosesItAndReportsOnlyAnAcceptableText)
{
    // The enter key closes the popup in both rounds, but the empty text is not reported.
    for (const QString typed : {"", "Kitchen"}) {
        editor().Setup("", note());
        editor().Show();
        type(typed);
        press(Qt::Key_Return);
        finishAnimation();
        EXPECT_TRUE(editor().IsHideComplete());
    }
    // Shown again without Setup(), so the callback still stands. Tab must not count as the end of
    // editing, and Cancel must add nothing to reported.
    editor().Show();
    finishAnimation();
    press(Qt::Key_Tab);
    EXPECT_TRUE(editor().IsOpen());
    tapText("Cancel");
    EXPECT_EQ(reported, QStringList{"Kitchen"});
}

TEST_F(NameEditor, APasswordIsMaskedUntilTheSwitchShowsIt)
{
    std::optional<QString> answer;
    // No callback is needed, as Ask() puts its own in place.
    editor().Setup("biscuit", {}, "Password", true);
    tasks().run([&]() -> Task<> { answer = co_await editor().Ask(); });
    finishAnimation();
    EXPECT_EQ(item("NameEditField")->property("secret"), true);
    tapText("Show password");
    EXPECT_EQ(item("NameEditField")->property("secret"), false);
    tapText("OK");
    finishAnimation();
    EXPECT_EQ(answer, "biscuit");

    // The empty title keeps "Password", and the text must be masked again although the switch had
    // shown it.
    editor().Setup("", {}, {}, true);
    editor().Show();
    EXPECT_TRUE(isOnScreen("Password"));
    EXPECT_EQ(item("NameEditField")->property("secret"), true);
}

TEST_F(NameEditor, LooksRightInBothLanguages)
{
    inBothLanguages([this] {
        auto *popup = world().spawn<quor_name_edit_popup>("NameEditPopup", nullptr, {{"hasPassword", true}});
        popup->Setup("biscuit", {}, textOf(eStringID::QUOR_STR_LBL_WIFI_CONF_PASSWORD), true);
        popup->Show();
        shotAfresh("name_editor");
    });
}

} // namespace
