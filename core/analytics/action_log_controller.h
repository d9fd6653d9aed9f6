/*
 * Declares the service through which the app reports settings, screen views and events to the
 * analytics library. Public methods turn their arguments into a method name and a JSON array, and
 * call() forwards these once Init() has run. Events first pass through the private SendAction(),
 * which sends their values one by one before the event itself. Screen views and events share
 * preScreenName, so the order in which screens are reported affects later reports.
 */
#pragma once

#include "core/analytics/action_log_library.h"
#include "engine/scene/world.h"
#include "engine/support/secret.h"

// The app's one bridge to the usage analytics. Before Init() it drops everything; without a signed-in owner it drops
// the launch, screen views and events.
class ActionLogController : public Service<ActionLogController> {
public:
    // The order matters: source() in the events file uses the value as an index into its table of
    // names, so a new entry needs a name at the same position there.
    enum class FRIEND_DANCE_FROM { friend_, friend_region, feed, feed_licked, behaviour };

    void Init();
    void LogEnableCrashReport(bool enable);
    void LogOS(const QString &name, const QString &version);
    void LogHardModel(const QString &model);
    void LogCUID(const QString &cuid);
    void LogNetworkType(const QString &type);
    void LogNetworkType();
    // May be called repeatedly; at most one launch is reported in the lifetime of this object.
    void LogLaunch();
    // Without `pre_name`, the view follows the one reported last.
    void LogScreenView(const QString &name, const QString &pre_name = {});
    // The last non-empty name given to LogScreenView(), including names given while signed out or
    // before Init(). Empty until the first one.
    QString LogScreenView_Prev() const { return preScreenName; }

    void SetAuthorization(const Secret &token);
    // False before Init(), whatever the library's flag says.
    bool IsRequestUpdateAuth() const { return m_isInit && library.wantsNewToken; }
    // Leaves wantsNewToken to the library; nothing here writes to it directly.
    void ClearRequestUpdateAuth();

    // Events.
    void SendAction_QuietSetting(const QString &cdid, bool isPrim);
    void SendAction_CooperateSetting(const QString &cdid, bool isCooperate);
    void SendAction_BiteSetting(const QString &cdid, bool isPrim);
    void SendAction_HomeTVOnOffPush(bool on);
    void SendAction_HomeMivoAnimation(const QString &cdid, const QString &behaviour, const QString &detail,
                                      const QString &anim_name, const QString &name, bool is_cancel);
    void SendAction_PushOpenNews(const QString &messageId);
    void SendAction_EnableAccessibility(const QString &cuid, bool isEnable);
    void SendAction_FriendTutorialStep(const QString &cdid, const QString &step);
    void SendAction_FriendCalled(const QString &cdid, bool isNew);
    void SendAction_FriendDanceTutorial(const QString &cdid, bool isRegion, FRIEND_DANCE_FROM from);
    void SendAction_FriendDanceLearn(const QString &cdid, const QString &cmid, int count, bool isNew,
                                     FRIEND_DANCE_FROM from);
    void SendAction_FriendListFilter(const QString &filterId);
    // The parts are joined without a separator and cut to 511 characters. The last screen's name
    // goes along with them.
    void SendAction_GeneralErrorMessage(const QStringList &parts);
    void SendAction_GeneralSingleAction(const QString &unique_label);
    void SendAction_FeedByTalkSetting(const QString &cdid, bool isEnable, int limitNum);
    void SendAction_FeedFurufuruSetting(bool isEnable);
    void SendAction_FeedAutoChargeSetting(const QString &cuid, bool isEnable, int triggerNum, int purchaseNum);
    void SendAction_FeedMessageCardId(const QString &msgCardId);
    void SendAction_BookBehaviour(const QString &cdid, const QString &behaviour, const QString &option);
    void SendAction_PhotoDownload(const QString &cpid, int ePhotoType, bool withFrame);
    void SendAction_PhotoShare(const QString &cpid, int ePhotoType, bool withFrame);
    void SendAction_ShopSortMethod(const QStringList &parts);
    void SendAction_ShopFilterType(const QStringList &parts);
    void SendAction_MapRedPepperSize(const QString &size);
    void SendAction_HistorySelectFilter(const QString &filter);
    void SendAction_DigDigConfirmTreasureSearchPopup(const QString &result, bool doNotShowInTheFuture, int rarity);
    void SendAction_NetworkTestResult(const QString &cuid, const QString &result);

    // Screen views whose name is made of parts.
    void SendAction_QuietTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    // Being screen views, these also replace preScreenName. {"Book", "Top"} becomes "BookTop"; an
    // empty list gives an empty name, which is ignored.
    void SendAction_CooperateTrasition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_FriendTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_FeedTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_BookTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_PhotoTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_DepartmentStoreBannerTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_PurchasePopupTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_HontaiAdd(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_MapTerritoryTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_MapMaxRedPepperPopupTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_BehaviourTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_HistoryTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_BioInfoTransition(const QStringList &parts) { LogScreenView(parts.join("")); }
    void SendAction_BiteTransition(const QStringList &parts) { LogScreenView(parts.join("")); }

    // The Init() check sits in call(), not in the library member, so code in this class goes
    // through call() to reach it.
    ActionLogLibrary library;

    // One value of an event, as the library takes it: with its key, its type and its limits.
    struct Restriction {
        // Name of the library method that adds this value; it decides the order and number of the
        // arguments.
        QString method;
        QJsonArray arguments;
    };

protected:
    // Goes through call(), so nothing is sent on quitting if Init() never ran.
    void quitting() override { call("exit"); }

private:
    // Declared without its values, which stand beside the events. A scoped enum has int as its
    // underlying type, so this is enough for the signature below.
    enum class ActionType;

    // The values are sent in the order given. The list's storage belongs to the caller's
    // expression, so it must be used up before this returns and not be kept.
    void SendAction(ActionType type, std::initializer_list<Restriction> values);
    void call(const QString &method, const QJsonArray &arguments = {});

    // Set at the start of Init() and never reset, so a second Init() configures nothing.
    bool m_isInit = false;
    // Turns true only with a launch that was really passed on.
    bool m_isLaunched = false;
    // Origin of the next screen view and the "screen_id" of error and single-action events.
    QString preScreenName;
};
