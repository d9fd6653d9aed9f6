#pragma once

#include "engine/animation/animator.h"
#include "engine3d/space/component_3d.h"
#include "robot3d/fashion/fashion_data_manager.h"
#include "robot3d/robot/ozle_appearance.h"
#include "robot3d/robot/ozle_attachment.h"
#include "robot3d/robot/ozle_eye.h"
#include "server/graphql/friend_records.h"
#include "server/shop/purchase_feed_define.h"
#include "shop/tags/name_tag.h"

// A friend's robot that comes to eat along. It stands under the node at which it eats, and walks in that node's space,
// so it follows a food that is tilted or sized. See FriendMivo.qml.
class FeedFriendMivo : public Component3D {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Animator, animator)
    SCENE_REF(quor_06_play::OZLEAppearance, appearance)
    SCENE_REF(quor_06_play::OZLEAttachment, attachment)
    SCENE_REF(quor_06_play::OZLEEye, eye)
    SCENE_REF(UINameController, nameTag)
    // It has arrived when the square of its distance is less than this.
    SCENE_FIELD(float, eatDist, 0.07f)

public:
    enum class State { Init, Moving, Goal, Eating };
    enum class MOVE_ROT_TYPE { IMM, NORMAL, LEFT, RIGHT };

    static constexpr QVector3D c_initPosOffset3D{0.75f, 0, -0.75f};
    static constexpr QVector3D c_initPosOffsetAR{-1, 0, 0};

    struct Visit {
        AppSync::Friend::UseUserItemTarget guest;
        QVector3D startOffset;
        double eatingSec = 0;
        PurchaseFeedDefine::ItemType itemType;
        FashionDataManager *fashions = nullptr;
    };

    // It stands at its start point, and faces its place.
    static FeedFriendMivo *make(QObject *place, const Visit &visit);

    // To its place, or with `init` back to where it came from.
    void StartMove(MOVE_ROT_TYPE rotType, bool init);
    // While it still walks, these two are kept for its arrival, where eating wins.
    void StartEat();
    void ReadyDance();
    void StartDance() { dance("DanceStart"); }
    // Both put it at its place at once.
    void StartEatSoon();
    void StartSitSoon();
    void CancelEatAnimationAndToSitLoop();
    Q_INVOKABLE void FeedEatEnd() { m_eatEnd = true; }
    void SetAudioMute(bool on);

    State GetState() const { return m_state; }
    bool IsMoved() const { return m_state == State::Goal; }
    bool IsDanceWait() const { return animator->state().name == "DanceWait"; }
    bool IsDanceEnd() const { return animator->state().name == "DanceEnd"; }
    bool IsEatingOrDrinkingAnimationPlaying() const;

protected:
    void update() override;

private:
    void face(QVector3D point);
    void placeAtDish();
    void arrive();
    void eat(const QString &triggerEnding);
    void stopEating();
    Task<> keepEating();
    void dance(const QString &trigger);

    Visit m_visit;
    State m_state = State::Init;
    QVector3D m_target;
    float m_turnRate = 0; // In degrees a second, while it still turns towards its target.
    bool m_eatReserveFlag = false, m_danceReserveFlag = false, m_eatEnd = false;
    TaskHandle m_eating;
};
