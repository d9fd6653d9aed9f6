#pragma once

#include "core/json/json_record.h"
#include "core/state/robot_info.h"
#include "engine/scene/world.h"

// Keeps the target of a link or an opened push until the screen that serves it has taken it.
// One that comes while the app is past the boot logo restarts the flow there, so that the owner is signed in first.
class DeepLinkManager : public Service<DeepLinkManager> {
    Q_OBJECT

public:
    struct NewsData {
        QString messageId;
        QString cdid;
        JSON_RECORD(messageId, cdid)
    };

    void RegisterOnBootup();
    // True when a link or a target was handled. `sceneId` is where the caller must go then, or 0.
    bool RegisterOnPause(int &sceneId) { return GetAndClearDeepLink("Pause", sceneId); }
    bool GetAndClearDeepLink(const QString &mode, int &sceneId);
    void ReceiveNews(const QString &newsString);
    QString GetDeepLinkUrl() const { return _deepLinkUrl; }

    // The screen of the pending target, or 0. The target stays if that screen has to read it.
    int GetSceneIdAndClearIfNeed();

    bool IsBrovanRegistered = false;
    QString SharedBehaviorCdid, SharedBehaviorCmid;
    std::optional<NewsData> News;
    QString BookId;
    bool IsSharedBehaviorRegistered() const { return !SharedBehaviorCdid.isEmpty(); }
    bool IsNewsRegistered() const { return News.has_value(); }
    bool IsBookRegistered() const { return !BookId.isEmpty(); }
    bool IsAnyRegistered() const { return hasLinkTarget() || IsNewsRegistered(); }

    void Clear();
    void ClearBrovan() { IsBrovanRegistered = false; }
    void ClearSharedBehavior() { SharedBehaviorCdid = SharedBehaviorCmid = QString(); }
    void ClearNews() { News.reset(); }
    void ClearBook() { BookId.clear(); }

    static QList<RobotInfo> GetSetupCompletedRobotInfoList();
    static bool CanGoToStreaming(const RobotInfo &ri);
    static bool IsForbiddenHontaiStream(const RobotInfo &ri) { return ri.IsForbiddenHontaiEmergency(); }
    static bool IsForbiddenBook(const RobotInfo &ri) { return ri.IsForbiddenBook(); }
    static int BrovanModeSceneId(const RobotInfo &ri);
    static void OpenURL_Browser(const QString &url);

signals:
    // The app is back from the background on the home screen, and no link leads elsewhere.
    void returnedToHome();

protected:
    void suspended(bool inBackground) override;

private:
    enum class Outcome { Nothing, Handled, NewTarget };

    static bool IsInAfterLogoScene();
    bool hasLinkTarget() const { return IsBrovanRegistered || IsSharedBehaviorRegistered() || IsBookRegistered(); }
    Outcome registerLink(const QString &url);
    int homeSecurityScreen();

    QString _deepLinkUrl;
};
