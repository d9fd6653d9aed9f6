#pragma once

#include "home/loginbonus/stamp_plan.h"
#include "server/queue/api_proc.h"
#include "ui/popups/simple_popup.h"

// One place for a stamp.
class LoginBonusContent : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Animator, animator)
    VIEW_STATE(int, stampNo, 0)
    VIEW_STATE(bool, isStamped, false)

public:
    void Setup(int number, bool isGot);
    void StartAnim();
};

// The stamp card that the shop keeps for every day on which the owner signs in.
class LoginBonusPopupController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(SimplePopup_Manager, simplePopupManager)
    SCENE_REF(SimplePopup_Manager, loginRetryConfirmPopup)
    SCENE_REF(QQuickItem, stampContentsScrollRect)
    SCENE_REF(QQuickItem, stampContentsRoot)
    VIEW_STATE(bool, showsCompletion, false)
    VIEW_STATE(QString, titleText, {})
    VIEW_STATE(QString, campaignText, {}) // Takes the place of the title block.
    VIEW_STATE(QString, detail1Text, {})
    VIEW_STATE(QString, detail2Text, {})
    VIEW_STATE(QString, completeDetail1Text, {})
    VIEW_STATE(QString, countText, {})           // Spoken in place of the stamps.
    VIEW_STATE(QString, alreadyGetTodayText, {}) // Empty while the stamps are new.

public:
    // Asks the shop, which gives today's stamps then. False without a usable answer.
    Task<bool> Setup(bool isShowLoadingIcon);
    // After a failed Setup(): says why, and asks whether to try again.
    Task<bool> ShowRetrySetupPopup();
    // The cards of the last answer, one after another. False when there was none to show.
    Task<bool> ShowLoginBonusPopup(bool isShowNewOnly);
    // All three in their order. `alreadySuccess` is the result of a Setup() that has run before.
    Task<> ShowLoginBonusCoroutine(bool isShowNewOnly, std::optional<bool> alreadySuccess = {});
    // The same for a scene's own buttons. Does nothing while nobody is signed in.
    Q_INVOKABLE void show(bool isShowNewOnly);

    void SetLoginBonusInfo(const StampCard &data, bool isNew);
    void SetLoginBonusCompleteInfo(const StampCard &data);
    static bool IsGetCompleteRewards(const StampCard &data);

    Q_INVOKABLE void OnClickYesButton() { Hide(); }
    void Hide() { simplePopupManager->Hide(); }
    bool IsOpen() const { return simplePopupManager->IsOpen(); }

private:
    Task<> showPage();
    void clearPlaces();
    void layOutPlaces(const QList<StampPlan> &places);
    void ResetStamp();
    Task<> SetStampAnim(StampPlan plan, int index);
    Task<> SetScrollPosFix(bool isFirst, int targetIndex);
    Task<> AnimScrollPosFix(double currentPos, double targetPos, double sec);
    qreal scrollRange() const { return stampContentsRoot->height() - stampContentsScrollRect->height(); }

    ApiProc apiProc;
    std::optional<quorAPIResponse_PurchasePostUsersLoginBonuses> response;
    QList<LoginBonusContent *> m_places;
    QList<TaskHandle> m_cardTasks;
    TaskHandle m_showing;
};
