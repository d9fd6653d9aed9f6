#pragma once

#include "contents/testing/contents_fixture.h"
#include "contents/tricks/trick_page.h"

// Mochi's dances have been explained already.
class TricksTest : public ContentsTest {
public:
    using Screen = quor_1044_content_behavior_SceneManager;

    TricksTest()
    {
        cloud.load({"friends"});
        cloud.robot().data("danceProgress").set(standin::List());
        FriendDanceTutorialPopupController::SaveFriendDanceTutorialFlag(Cloud::robotId, true);
    }

    static Screen &screen() { return *world().findByType<Screen>(); }
    static quor_1044_content_Infomation &page() { return *screen().m_contentInfomation; }
    // The name of the trick whose page is in sight.
    static QString openTrick() { return *screen().slide->position == 1 ? *page().name : QString(); }

    void open(const QString &cmid)
    {
        screen().onClick_Behavior(cmid);
        settle();
    }
    // The cmids of a tab, with a bar before each section.
    QString listed(TrickLists::eBehaviorList list)
    {
        screen().ChangeListToSelected(list);
        QStringList words;
        for (int row = 0; row < screen().rows.count(); ++row)
            words << (screen().rows.at(row).contains("heading") ? "|"
                                                                : screen().rows.at(row).value("cmid", "-").toString());
        return words.join(' ');
    }
};
