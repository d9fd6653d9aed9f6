/*
 * Turns the phone into a box of kibble: a shake opens it, tipping it upside down pours a serving
 * into the robot's dish, and a shake while it is open sends the robot a message. The state goes
 * from None to DetectionOnly when the setting is on, and to Show while the box is open. On each
 * update the sensors feed the pour and shake detectors, which share the counters that
 * ClearDetectionInfo resets. The fixed update steers the pellets by the phone's acceleration,
 * plays their sounds and removes those that fall out.
 */
#include "feeding/shake/shake_box.h"

#include "core/analytics/action_log_controller.h"
#include "core/prefs/player_pref_manager.h"
#include "core/state/global_params.h"
#include "core/texts/text_manager.h"
#include "engine/phone/motion_sensors.h"
#include "engine/support/chance.h"
#include "feeding/menu/item_actions.h"
#include "feeding/quick/item_shortcut.h"
#include "feeding/scene/feed_mode_manager.h"
#include "server/device/device_messages.h"
#include "server/shop/feed_utility.h"
#include "ui/loading/loading_icon.h"
#include "ui/popups/dialog_managers.h"
#include "ui/screen/focus_group.h"
#include "ui/sound/sound_manager.h"

using enum eStringID;

namespace {

constexpr int c_furufuruObjectNum = 80;
constexpr int c_furufuruObjectNumMin = 20;
constexpr double c_shakeIntarvalTimeThreshold = 0.5;
constexpr int c_shakeNumThreshold = 3;
constexpr double c_keepFeedAngleTimeThreshold = 2;
constexpr float c_keepFeedAngleThreshold = 60;
constexpr float c_fruufuruCoverAngle = 120;
constexpr float c_karikariSeAngle = 90;
constexpr int SE_MAX = 3;
constexpr double rustlePause = 0.2;
constexpr float audibleMove = 0.01f;
constexpr auto FURUFURU_APP_ID = "com.pluv.mivo.push.base.bt.furufuru1001";
constexpr auto FURUFURU_BEHAVIOUR_ID = "6d12541f-56cf-4633-b4e5-d462799257e6";
constexpr int backKeyId = 1071005;

MotionSensors::Readings sensors()
{
    return MotionSensors::Instance().read();
}

// 180 upright, 90 lying flat, 0 upside down.
float tiltAngle()
{
    return Space::angle(Space::up, sensors().gravity);
}

void report(const QString &event)
{
    ActionLogController::Instance().SendAction_FeedTransition({"FeedFurufuruPopup", event});
}

} // namespace

bool FeedFurufuruPopupController::hasGyroscope()
{
    return sensors().hasGyroscope;
}

Task<> FeedFurufuruPopupController::ProcForFurufuruShowError(QString text)
{
    co_await SimplePopupNormalManager::Instance().Tell({.descCenter = text});
}

// Does nothing unless the dish is vacant, so a setting changed at another time is taken up by a
// later call.
void FeedFurufuruPopupController::UpdateFurufuruEnable()
{
    if (screen->nowDishState == FeedState::DishState::VACANT)
        SetActiveRoot(PlayerPref_Manager::GetBool(settingKey));
}

void FeedFurufuruPopupController::SetActiveRoot(bool on)
{
    // Has to come before the state is set, because hiding an open box puts the state back to
    // DetectionOnly and would undo a switch to None.
    Hide();
    ClearDetectionInfo();
    m_state = on ? State::DetectionOnly : State::None;
}

void FeedFurufuruPopupController::ClearDetectionInfo()
{
    m_feedAngleTimer = m_shakeTimer = m_shakeCount = 0;
}

bool FeedFurufuruPopupController::IsEnableCheckFurufuru() const
{
    // An open box must not be covered by anything itself; while it is closed, the room has to be
    // in sight.
    const bool isInSight =
        isOpen ? !AccessibleUIGroupRoot::covers(qobject_cast<QQuickItem *>(furufuruBoxRoot)) : screen->isRoomInSight();
    return isInSight && screen->nowDishState == FeedState::DishState::VACANT && !Util::Utility::IsShowLoadingIcon()
           && !screen->userItemListShortcutController->IsOpen() && !screen->belongings->isUpdatingUserItemList()
           && !screen->isFriendTutorial;
}

void FeedFurufuruPopupController::update()
{
    if (m_state == State::None || !IsEnableCheckFurufuru())
        return;
    // The cover shows from a tilt of 120 up to upright. Below it, one pellet is added per update
    // while 20 or fewer are left. An angle above 90 between left and gravity means that gravity
    // pulls to the right, so the left side is uppermost.
    if (isOpen) {
        SceneObject::setActive(furufuruCover, tiltAngle() >= c_fruufuruCoverAngle);
        // New ones come in on the side that is uppermost.
        if (m_pellets.size() <= c_furufuruObjectNumMin)
            MakeKarikari(Space::angle(-Space::right, sensors().gravity) > 90 ? leftRefillArea : rightRefillArea);
    }
    // While a serving is on its way nothing is detected, or a phone still held upside down would
    // start a second one.
    if (m_putFeed.isRunning())
        return PlayKarikariSE();
    detectPouring(tiltAngle());
    detectShake(sensors().acceleration);
}

void FeedFurufuruPopupController::detectPouring(float tiltAngle)
{
    // Time adds up only while the tilt stays below 60; one update at 60 or more starts it over.
    // After 1 of the 2 seconds pouring is 0.5, and it is capped at 1.
    m_feedAngleTimer = tiltAngle < c_keepFeedAngleThreshold ? m_feedAngleTimer + world().clock().delta() : 0;
    pouring = isOpen ? std::min(m_feedAngleTimer / c_keepFeedAngleTimeThreshold, 1.0) : 0;
    if (m_feedAngleTimer <= c_keepFeedAngleTimeThreshold)
        return;
    // Clearing comes after pouring was set, so that stays at 1 while the serving runs. With the
    // box closed the hold is just forgotten.
    ClearDetectionInfo();
    if (isOpen)
        m_putFeed = run(PutFeedCoroutine());
}

// A shake is four changes of direction in quick succession.
void FeedFurufuruPopupController::detectShake(QVector3D acceleration)
{
    // Half a second without a change of direction ends the series, and the count starts again from
    // 0.
    if (m_shakeTimer > 0 && (m_shakeTimer -= world().clock().delta()) <= 0)
        m_shakeCount = 0;
    // A negative product means that the new reading points more than 90 degrees away from the last
    // one. The exchange stores the new reading in either case, so neighbouring readings are
    // compared each time.
    if (QVector3D::dotProduct(std::exchange(m_accel, acceleration), acceleration) >= 0)
        return;
    m_shakeTimer = c_shakeIntarvalTimeThreshold;
    if (++m_shakeCount <= c_shakeNumThreshold)
        return;
    m_shakeCount = 0;
    // Shaking on while a refusal is still on screen doesn't put up another.
    if (isOpen)
        SendMessageToMivo();
    else if (const QString reason = reasonToRefuse(); reason.isEmpty())
        Show();
    else if (!m_refusal.isRunning())
        m_refusal = run(ProcForFurufuruShowError(reason));
}

// An empty result means that the box may open. If the item list hasn't been fetched yet, a fetch
// is started but the shake isn't held up for it; PutFeedCoroutine updates the list again before it
// pours. Kibble missing from the list is no reason to refuse either, only a count of 0 or less.
QString FeedFurufuruPopupController::reasonToRefuse()
{
    if (!hasGyroscope())
        return textOf(QUOR_STR_ERR_FOOD_FUN_CONF_FOOD_DEVICE_SHAKE);
    if (const RobotInfo robot = app().GetCurrentRobotInfo(); robot.hospitalized)
        return textOf(QUOR_STR_ERR_GENERAL_IN_HOSPITAL).replace("[MIVO_NAME]", robot.name);
    if (!screen->belongings->UserItemListResponse)
        run(screen->belongings->UpdateUserItemCoroutine({}));
    else if (const auto kibble = screen->belongings->find(ITEM_ID_KARIKARI); kibble && kibble->num <= 0)
        return textOf(QUOR_STR_ERR_FOOD_FUN_CONF_FEED_SHORTAGE)
            .replace("[FEED_NAME]", FeedUtility::nameInOneLine(kibble->name));
    return {};
}

void FeedFurufuruPopupController::Show()
{
    soundManager::SetBgmVolumeTemporary(0);
    m_state = State::Show;
    isOpen = true;
    m_backEntry.emplace(backKeyId, [this] { Hide(); });
    SceneObject::setActive(furufuruBoxRoot, true);
    for (int pellet = 0; pellet < c_furufuruObjectNum; ++pellet)
        MakeKarikari(startArea);
    report("Show");
}

void FeedFurufuruPopupController::Hide()
{
    // Makes it harmless to call with the box closed, as SetActiveRoot may do, and keeps such calls
    // out of the log.
    if (!isOpen)
        return;
    soundManager::ResetBgmVolumeTemporary();
    m_state = State::DetectionOnly;
    isOpen = false;
    m_backEntry.reset();
    if (!isActive())
        return;
    for (const Pellet &pellet : std::exchange(m_pellets, {}))
        world().destroy(pellet.object);
    Util::Utility::Stop_SE();
    SceneObject::setActive(furufuruBoxRoot, false);
    report("Hide");
}

void FeedFurufuruPopupController::MakeKarikari(const QRectF &area)
{
    QObject *pellet = world().spawn("Karikari", karikariParent, {{"kind", Chance::range(0, 4)}});
    Transform3D *place = Transform3D::of(pellet);
    place->setLocalPosition(
        QVector3D(float(Chance::range(area.left(), area.right())), float(Chance::range(area.top(), area.bottom())), 0));
    place->setLocalEulerAngles({float(Chance::range(0.0, 360.0)), 0, float(Chance::range(0.0, 360.0))});
    m_pellets.append({pellet});
}

void FeedFurufuruPopupController::fixedUpdate()
{
    if (!isOpen)
        return;
    // Rounded, so that a hand that merely trembles lets the pellets come to rest.
    const QVector3D reading = sensors().acceleration * 100;
    // Steps of 0.01: a reading of 0.123 becomes 12, then 0.12, and a gravity of about 1.18.
    space->gravity = QVector3D(std::round(reading.x()), std::round(reading.y()), std::round(reading.z())) / 100 * 9.8f;

    for (Pellet &pellet : m_pellets) {
        const QVector3D position = Transform3D::of(pellet.object)->localPosition();
        // A new pellet has no last position and is compared with its present one, so it makes no
        // sound on its first pass.
        const QVector3D before = std::exchange(pellet.lastPosition, position).value_or(position);
        const bool isAudible = position.distanceToPoint(before) > audibleMove;
        if (!limitArea.contains(position.toPointF()))
            world().destroy(std::exchange(pellet.object, nullptr));
        else if (isAudible && rustleArea.contains(position.toPointF()))
            PlayZakuzakuSE();
        else if (isAudible && kibbleArea.contains(position.toPointF()))
            PlayKarikariSE();
    }
    // Fallen pellets are only marked with null in the loop and dropped here, since removing them
    // there would upset the iteration.
    m_pellets.removeIf([](const Pellet &pellet) { return !pellet.object; });
}

void FeedFurufuruPopupController::PlayZakuzakuSE()
{
    const double now = world().clock().real();
    // Rustling needs more than 0.2 seconds since the last rustle and fewer than three sounds
    // playing, or dozens of moving pellets would all sound at once.
    if (now - m_playZakuzakuTime <= rustlePause || Util::Utility::GetPlayingSeNum() >= SE_MAX)
        return;
    m_playZakuzakuTime = now;
    Util::Utility::Play_SE(Chance::range(0, 2) ? SE::DryFoodShake1 : SE::DryFoodShake2);
}

void FeedFurufuruPopupController::PlayKarikariSE()
{
    if (tiltAngle() < c_karikariSeAngle && Util::Utility::GetPlayingSeNum() < SE_MAX)
        Util::Utility::Play_SE(SE::DryFoodRattle);
}

void FeedFurufuruPopupController::SendMessageToMivo()
{
    quorAPIController::Instance().Request(
        quorAPIRequest_DevicesMessageApplicationPackageNominated(app().cdid(), FURUFURU_APP_ID, FURUFURU_BEHAVIOUR_ID));
}

// Updates the list first, so that the serving is based on the current stock. The box closes
// whether or not anything was poured, but only a successful serving is reported. Without kibble in
// the list, putIntoDish isn't called at all.
Task<> FeedFurufuruPopupController::PutFeedCoroutine()
{
    co_await screen->belongings->UpdateUserItemCoroutine({.isShowLoadingIcon = true});
    const auto kibble = screen->belongings->find(ITEM_ID_KARIKARI);
    const bool isPoured = kibble && co_await screen->actions->putIntoDish(*kibble, {});
    Hide();
    if (isPoured)
        report("PutFeed");
}

#include "moc_shake_box.cpp"
