/*
 * Makes a friend's robot and moves it between walking, standing, eating and dancing. StartMove()
 * sets a target, update() turns and walks the body while a walking motion plays, and arrive() then
 * starts whatever was asked for on the way. Eating runs as a task of its own that ends the motion
 * after enough plays. Whatever starts something else has to call stopEating() first, or that task
 * would later change the state underneath it.
 */
#include "feeding/guests/friend_mivo.h"

#include "engine/scene/world.h"
#include "friends/service/friend_names.h"
#include "robot3d/robot/ozle_audio.h"
#include "shop/catalogue/feed_models.h"

namespace {

constexpr float c_speedCoe = 0.25f;
constexpr float moveRotateSpd = 90;
constexpr float moveRotateFinishMargin = 5;

// The turn about the up axis from one direction to another, in degrees.
float turnBetween(QVector3D from, QVector3D to)
{
    // Height is ignored and the result lies between -180 and 180. From +z to +x gives 90, from +z
    // to -x gives -90.
    return qRadiansToDegrees(std::atan2(from.z() * to.x() - from.x() * to.z(), from.x() * to.x() + from.z() * to.z()));
}

} // namespace

FeedFriendMivo *FeedFriendMivo::make(QObject *place, const Visit &visit)
{
    auto *robot = world().spawn<FeedFriendMivo>("FriendMivo", place);
    robot->m_visit = visit;
    robot->transform()->setLocalPosition(visit.startOffset);
    // The direction is worked out from the position, so this has to follow setLocalPosition().
    robot->face({});
    robot->appearance->InitModelMaterial(visit.guest.bodyColor);
    robot->appearance->SetEyeColor(visit.guest.eyeSkinId);
    robot->nameTag->SetName(quor_1072_friend_SM::GetMivoName(visit.guest.name, visit.guest.nameEn, true));
    // It stays silent until ReadyDance().
    robot->SetAudioMute(true);

    QList<FashionDataManager::WornItem> worn;
    for (const auto &accessory : visit.guest.accessories)
        worn.append({accessory.itemId, accessory.itemType});
    if (!worn.isEmpty()) {
        robot->attachment->DispAccessoryByGroup(quor_06_play::OZLEAttachment::AccGroup::Fashion);
        robot->run(visit.fashions->PutOn(worn, robot->attachment));
    }
    return robot;
}

void FeedFriendMivo::face(QVector3D point)
{
    transform()->setLocalEulerAngles({0, turnBetween(Space::forward, point - transform()->localPosition()), 0});
}

void FeedFriendMivo::StartMove(MOVE_ROT_TYPE rotType, bool init)
{
    // A new walk drops any meal or dance that was still waiting for the last arrival.
    stopEating();
    m_danceReserveFlag = false;
    m_state = State::Moving;
    m_target = init ? m_visit.startOffset : QVector3D();
    const float ahead =
        turnBetween(transform()->localRotation() * Space::forward, m_target - transform()->localPosition());
    // NORMAL takes the shorter way: a target at -30 degrees turns it left, one at 30 turns it
    // right.
    const bool turnsLeft = rotType == MOVE_ROT_TYPE::LEFT || (rotType == MOVE_ROT_TYPE::NORMAL && ahead < 0);
    m_turnRate = rotType == MOVE_ROT_TYPE::IMM ? 0 : turnsLeft ? -moveRotateSpd : moveRotateSpd;
    if (rotType == MOVE_ROT_TYPE::IMM)
        face(m_target);
    // An end left over from an earlier walk could cut this one short.
    animator->resetTrigger("MoveEnd");
    animator->setTrigger("MoveStart");
}

void FeedFriendMivo::update()
{
    const QString motion = animator->state().name;
    // The body moves only while the animator shows a walking motion, so it doesn't slide along
    // while it still stands.
    if (m_state != State::Moving || (motion != "StandToMove" && motion != "MoveToTarget" && motion != "MoveToStand"))
        return;
    Transform3D &body = *transform();
    const auto seconds = float(world().clock().delta());
    const QVector3D way = m_target - body.localPosition();
    if (m_turnRate != 0) {
        // A long frame must not carry it past its direction, or its target.
        const float margin = std::max(moveRotateFinishMargin, moveRotateSpd * seconds);
        // At 60 frames a second a step is 1.5 degrees and the margin stays at 5. A frame of 0.2
        // seconds turns 18 degrees, so the margin grows to 18, and the robot faces its target
        // instead of swinging past it.
        if (std::abs(turnBetween(body.localRotation() * Space::forward, way)) < margin) {
            face(m_target);
            m_turnRate = 0;
        } else {
            body.setLocalRotation(Space::angleAxis(m_turnRate * seconds, Space::up) * body.localRotation());
        }
    }
    // It walks at half speed while it turns: 0.0125 instead of 0.025 in a tenth of a second.
    const float step = std::min((m_turnRate != 0 ? c_speedCoe / 2 : c_speedCoe) * seconds, way.length());
    body.setLocalPosition(body.localPosition() + body.localRotation() * Space::forward * step);
    // With the default of 0.07 it stops about 0.26 from the target, not on it.
    if ((m_target - body.localPosition()).lengthSquared() < eatDist)
        arrive();
}

void FeedFriendMivo::arrive()
{
    // The state must change before StartEat() and ReadyDance(), which would otherwise only be
    // noted again for a next arrival.
    m_state = State::Goal;
    animator->setTrigger("MoveEnd");
    // The wish to dance is cleared even when eating wins, so it can't come up after a later walk.
    const bool dances = std::exchange(m_danceReserveFlag, false);
    if (std::exchange(m_eatReserveFlag, false))
        StartEat();
    else if (dances)
        ReadyDance();
}

void FeedFriendMivo::StartEat()
{
    // Before its first walk, or when it is eating already, this does nothing.
    if (m_state == State::Goal)
        eat("Start");
    else if (m_state == State::Moving)
        m_eatReserveFlag = true;
}

void FeedFriendMivo::StartEatSoon()
{
    placeAtDish();
    eat("StartSoon");
}

void FeedFriendMivo::StartSitSoon()
{
    placeAtDish();
    animator->play("ozleFeedSit");
    eye->PlayAutoBlink();
}

void FeedFriendMivo::placeAtDish()
{
    stopEating();
    m_state = State::Goal;
    // Puts it where a walk would have ended, on the side it came from: a start at {-1, 0, 0} gives
    // about {-0.26, 0, 0}.
    transform()->setLocalPosition(m_visit.startOffset.normalized() * std::sqrt(eatDist));
    face({});
}

void FeedFriendMivo::eat(const QString &triggerEnding)
{
    m_state = State::Eating;
    m_eatEnd = false;
    // An end still set from the last meal would stop this one at once.
    animator->resetTrigger("EatEnd");
    animator->setTrigger((m_visit.itemType == PurchaseFeedDefine::ItemType::Drink ? "Drink" : "Eat") + triggerEnding);
    m_eating = run(keepEating());
}

Task<> FeedFriendMivo::keepEating()
{
    using namespace FeedUtility;
    const int plays =
        playCount(m_visit.eatingSec, GetAnimationClipLength(*animator, GetMivoFeedAnimationClipName(m_visit.itemType)));
    // Until the eating motion itself is playing, the time read below would belong to the motion
    // before it.
    co_await until([this] { return IsEatingOrDrinkingAnimationPlaying(); });
    // The time counts whole plays, so with 3 plays it goes on until the time passes 3, unless
    // FeedEatEnd() comes first.
    co_await until([&] { return m_eatEnd || animator->state().normalizedTime > plays; });
    animator->setTrigger("EatEnd");
    m_state = State::Goal;
}

void FeedFriendMivo::stopEating()
{
    // Left running, the task would set the state to Goal in the middle of a walk.
    m_eating.stop();
    m_eatReserveFlag = false;
    for (const char *trigger : {"EatStart", "DrinkStart", "EatStartSoon", "DrinkStartSoon"})
        animator->resetTrigger(trigger);
}

void FeedFriendMivo::CancelEatAnimationAndToSitLoop()
{
    // This comes before the check, so that a robot still on its way forgets its meal too and
    // simply walks on.
    stopEating();
    if (m_state != State::Eating)
        return;
    m_state = State::Goal;
    animator->play("ozleFeedEatCancel");
    eye->PlayAutoBlink();
}

void FeedFriendMivo::ReadyDance()
{
    SetAudioMute(false);
    dance("DanceReady");
}

void FeedFriendMivo::dance(const QString &trigger)
{
    // During a walk the dance waits for arrive(). A robot that has never walked ignores it.
    if (m_state == State::Moving) {
        m_danceReserveFlag = true;
    } else if (m_state != State::Init) {
        // A dance breaks off a meal, whose task would otherwise still send its end to the
        // animator.
        stopEating();
        m_state = State::Goal;
        animator->setTrigger(trigger);
    }
}

bool FeedFriendMivo::IsEatingOrDrinkingAnimationPlaying() const
{
    return animator->state().name == "EatFood" || animator->state().name == "DrinkFeed";
}

void FeedFriendMivo::SetAudioMute(bool on)
{
    SceneTree::get<quor_06_play::OZLEAudio>(object())->SetAudioMute(on);
}

#include "moc_friend_mivo.cpp"
