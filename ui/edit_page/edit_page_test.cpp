/*
 * Drives the edit page with keys, taps and input-method events, and checks which text comes back.
 * A test calls open(), which waits for the show clip, then acts on the page; closes() confirms
 * that it has left. The callbacks' texts gather in results, across several openings within a test.
 */
#include "core/state/global_params.h"
#include "engine/testing/scene_fixture.h"
#include "ui/edit_page/edit_page.h"
#include "ui/screen/input_block.h"
#include "ui/web/web_view_ui_plugin.h"

#include <QAccessible>
#include <QInputMethodEvent>

namespace {

class EditPage : public SceneTest {
public:
    EditPage() { loadQml("import Mivo.Ui; AppScene { TextEditPage { objectName: 'Page' } }"); }

    void open(const QString &text, bool mayBeEmpty = false)
    {
        auto &page = component<quor_edit_page>("Page");
        page.Setup(
            text, [this](const QString &result) { results.append(result); }, {}, "19 letters", mayBeEmpty);
        const TaskHandle showing = page.Show();
        // Enable() is true while input is blocked, which must hold as soon as Show() has been
        // called.
        EXPECT_TRUE(UIDisabledManager::Enable());
        EXPECT_TRUE(runUntil([&] { return !showing.isRunning(); }));
    }

    bool closes()
    {
        // Half a second has to cover the hide clip. After it the page must be invisible and the
        // input block lifted.
        advance(0.5);
        return !item("Page")->isVisible() && !UIDisabledManager::Enable();
    }

    QStringList results;
};

} // namespace

TEST_F(EditPage, OkGivesTheTextAsItIsEnterTrimsItAndCloseGivesNothing)
{
    open(" Hana");
    EXPECT_EQ(QAccessible::queryAccessibleInterface(window.activeFocusItem())->text(QAccessible::Description),
              "19 letters");
    // Drops the selection that select() made, so that the typing adds to " Hana" instead of
    // replacing it. The name validator then leaves out the "!".
    press(Qt::Key_End);
    type("!さん ");
    shot("edit_page");
    tap("CompleteButton");
    EXPECT_TRUE(closes());

    open("");
    // The leading blank counts toward the limit of 20, so 19 digits fit and "xyz" is dropped.
    // Trimming then leaves the 19 digits.
    type(" 0123456789012345678xyz");
    press(Qt::Key_Return);
    EXPECT_TRUE(closes());

    open("Ken");
    tap("EditHeader/CloseButton");
    EXPECT_TRUE(closes());
    EXPECT_EQ(results, QStringList({" Hanaさん ", "0123456789012345678"}));
}

TEST_F(EditPage, ABlankTextCountsOnlyWhereItIsAllowed)
{
    for (const bool allowed : {false, true}) {
        open("  ", allowed);
        EXPECT_EQ(item("CompleteButton")->isEnabled(), allowed);
        press(Qt::Key_Return);
        EXPECT_TRUE(closes());
        // The flag serves as the list's size: no entry when false, one empty string when true.
        EXPECT_EQ(results, QStringList(allowed, ""));
    }
}

TEST_F(EditPage, ANameThatIsStillComposedCountsUnlessNothingOfItIsAllowed)
{
    for (const QString composed : {"!", "小麦"}) {
        open("");
        QQuickItem *field = window.activeFocusItem();
        EXPECT_FALSE(item("CompleteButton")->isEnabled());
        QInputMethodEvent underWay(composed, {}), settled;
        QCoreApplication::sendEvent(field, &underWay);
        // As an input method does when its field loses the focus.
        settled.setCommitString(composed);
        const auto settle = [&] { QCoreApplication::sendEvent(field, &settled); };
        // Once only, or a later change of focus would enter the text again.
        QObject::connect(field, &QQuickItem::activeFocusChanged, field, settle, Qt::SingleShotConnection);
        tap("CompleteButton");
        // Nothing of "!" passes the validator, so the page stays open; the next round sets it up
        // anew.
        EXPECT_EQ(closes(), composed == "小麦");
    }
    EXPECT_EQ(results, QStringList{"小麦"});
}

TEST_F(EditPage, WhatWasComposedAndDeletedAgainDoesntCount)
{
    open("");
    const auto isLitWith = [&](const QString &composed) {
        QInputMethodEvent event(composed, {{QInputMethodEvent::Cursor, int(composed.size()), 1}});
        QCoreApplication::sendEvent(window.activeFocusItem(), &event);
        return item("CompleteButton")->isEnabled();
    };
    // Composed text lights the button before it is committed, and must put it out again when it is
    // deleted.
    EXPECT_TRUE(isLitWith("0"));
    EXPECT_FALSE(isLitWith(""));
}

TEST_F(EditPage, TellsThePlugInOnlyWhileTheScreenReaderRuns)
{
    for (const bool reader : {false, true}) {
        app().isTalkBackRunning = reader;
        open("Ken");
        EXPECT_EQ(WebViewUIPlugin::IsWebViewScene(), reader);
        tap("CompleteButton");
        EXPECT_TRUE(closes() && !WebViewUIPlugin::IsWebViewScene());
    }
}
