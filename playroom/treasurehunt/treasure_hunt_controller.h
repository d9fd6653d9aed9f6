#pragma once

#include "playroom/behaviour/ozle_controller.h"
#include "playroom/treasurehunt/digging_location.h"
#include "playroom/treasurehunt/treasure_hunt_target.h"
#include "server/queue/errors_told_once.h"
#include "server/rest/treasure_hunt_requests.h"
#include "ui/popups/simple_popup.h"

// The day's treasure hunt: the server hides the spots, the robot digs at the one that the owner taps, and the real
// robot plays along. TreasureHunt.qml has its popups.
class GameTreasureHuntController : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_FIELD(QString, rootTreasureParentName, "TreasureGround")
    SCENE_FIELD(QString, rootTreasureName, "Treasures")
    SCENE_FIELD(QString, targetMivoName, "OZLE_play")
    SCENE_REF(SimplePopup_Manager, firstTimeFirstMessagePopup)
    SCENE_REF(SimplePopup_Manager, confirmTreasureSearchPopup)
    SCENE_REF(SimplePopup_Manager, foundTreasureInfoPopup)
    // The box of the question.
    SCENE_FIELD(bool, isDoNotShowInTheFuture, false)
    VIEW_STATE(QString, foundText, {})
    VIEW_STATE(QVariantList, spots, {})

public:
    enum class DigState { CanDigdig, End, Error };

    RiRode::Digginglocation digginglocation;
    // Without a robot that is set up there is no game at all.
    bool DigEnabled = false;
    // The spots answer.
    bool CanDigdig = false;
    DigState digState = DigState::CanDigdig;
    // The whole room's.
    ErrorsToldOnce errorsOnArrival;

    // The whole dig at a spot, from the question to the last popup. The robot digs at one spot at a time.
    Task<> dig(QVector3D spot, int rarity);
    const Camera3D &camera() const { return *m_ozleController->MainCamera; }
    // When the owner leaves, the real robot shouldn't miss its find.
    void Cleanup() { RequestFindTreasureAnimation(); }
    Q_INVOKABLE void OnGotoFeedAndDisplayPresentList();

    // For developers: forgets the popups' ticks, and has the server allow another dig.
    static Task<bool> PrepareToRetest(bool popup, bool treasureHunt);
    // And an answer with a spot of each rarity, for trials without the server.
    static TreasureHuntState MakeDummy();

protected:
    void start() override { run(SetupCoroutine()); }

private:
    using Find = quorAPIRequest_PostUsersTreasureHunt::ResponseBody;

    Task<> SetupCoroutine();
    void PlacesTreasures(QObject *treasureRoot, const TreasureHuntState &body);
    void DebugShowAllDigPoint(QObject *treasureRoot) const;
    Task<> FirstTimeFirstMessage();
    Task<std::optional<Find>> sendDig(int rarity);
    Task<bool> DisplayConfirmTreasureSearchPopup(int rarity);
    Task<> DisplayFoundTreasureInfoPopup(QString itemName);
    Task<> DisplayDiggingErrorPopup();
    void EndDiggingToday();
    Task<> SendIoTEvent();
    void RequestFindTreasureAnimation();

    QPointer<quor_06_play::OZLEController> m_ozleController;
    QList<QPointer<GameTreasureHuntTarget>> m_treasureHuntTargets;
    bool m_isDigging = false;
    bool m_alreadySentFindTreasureAnimationRequest = false;
};
