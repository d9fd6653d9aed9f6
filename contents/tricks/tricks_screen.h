#pragma once

#include "contents/pages/slide_anime.h"
#include "contents/tricks/trick_lists.h"
#include "friends/dance/friend_dance_news.h"
#include "ui/lists/row_model.h"
#include "ui/navigation/back_key_manager.h"
#include "ui/navigation/screens.h"
#include "ui/popups/simple_popup.h"

class quor_1044_content_Infomation;
Q_MOC_INCLUDE("contents/tricks/trick_page.h")

// The catalogue of tricks in its tabs, and the way to a trick's page and back.
class quor_1044_content_behavior_SceneManager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(TricksScreen)
    SCENE_REF(quor_1044_content_Infomation, m_contentInfomation)
    SCENE_REF(quor_1046_slide_anime, slide)
    SCENE_REF(SimplePopup_Manager, m_TwiceBehaviourErrPopup)
    SCENE_REF(FriendDanceNews, danceNews)
    // Of the shown tab. A row is a trick (cmid, name, icon, picture), a `heading`, or says that there is `nothing`.
    VIEW_ROWS(rows)
    VIEW_STATE(int, behaviorList, TrickLists::all)
    VIEW_STATE(bool, hasLearntNothing, false)
    VIEW_STATE(bool, hasFailed, false)
    // Hides the list while a trick's page is about to open in its place.
    VIEW_STATE(bool, isCovered, false)

public:
    using eBehaviorList = TrickLists::eBehaviorList;
    struct Opening {
        bool slide = false;
        bool getFeedback = true;
    };
    static constexpr int SceanId_ContentsInfomation = Screens::TrickDetail;
    static constexpr int SceanId_InstallCheckPopup = 1045002;

    // Opens this screen on a trick's page.
    static void goToTrick(const QString &cmid, const QString &behaviorId, eBehaviorList list);
    // The built-in picture for a trick without an icon.
    static QString pictureOf(ContentCategory category);

    Trick m_SelectedBehavior;

    void SetupBehaviorContents();
    Task<> ReCreateList();
    Task<> TransitionToBehaviorDetail(Trick record, Opening opening);
    Task<> InfomationReturn();
    Task<bool> CheckSharedLearnFirmwareVersionCoroutine();

    Q_INVOKABLE void load() { run(Setup()); }
    Q_INVOKABLE void ChangeListToSelected(int list) { run(changeList(eBehaviorList(list))); }
    Q_INVOKABLE void onClick_Behavior(const QString &cmid);
    Q_INVOKABLE void onClick_InfomationReturn() { run(InfomationReturn()); }

protected:
    void awake() override;
    void start() override { load(); }
    void removed() override { quor_1022_installable_read::StopAllDetailsApiProc(); }

private:
    Task<> Setup();
    Task<bool> fetchLists(bool withNews);
    Task<> openTarget(QString cmid);
    Task<bool> fetchDetail(QString cmid);
    void startRefresh() { m_requestDetailCoroutine = run(refresh()); }
    Task<> refresh();
    Task<> changeList(eBehaviorList list);
    QList<RowModel::Row> UpdateDisplay();

    TrickLists m_lists;
    QString cmidForTransitToDetailDirectly;
    TaskHandle m_requestDetailCoroutine;
    std::optional<BackEntry> m_pageEntry;
    bool m_hasListCome = false;
};
