/*
 * Brings the guest's robot into the kitchen, passes the start and end of eating on to it, and lets
 * it walk out again, while the camera glides between a view of one robot and of two. update()
 * sends the guest away by itself as soon as the screen has no shared meal any more. The task of
 * walking out also serves as state: while it runs, the guest no longer counts as being at the
 * dish.
 */
#include "feeding/guests/feed_guests.h"

#include "feeding/meal/feed_meal.h"
#include "feeding/scene/feed_mode_manager.h"

#include <QEasingCurve>

namespace {

constexpr double FRIEND_MIVO_MOVE_OUT_TIMEOUT = 10;
constexpr double glideSeconds = 1.2;

} // namespace

bool FeedGuests::IsFriendMivo3DDisp() const
{
    return screen->IsFeedTogether() && screen->GetTargetInfoFromTogetherInfo();
}

bool FeedGuests::IsFriendMivoARDisp() const
{
    return IsFriendMivo3DDisp() && screen->TogetherInfo()->isRemote == 1;
}

FeedFriendMivo::Visit FeedGuests::visitFrom(QVector3D startOffset) const
{
    // What is left of the meal, for a guest who joins late: of 60 seconds with 45 gone it eats for
    // 15, and after 70 for none.
    const double secondsLeft = screen->GetAREatingSec(*screen->dishDataResponse) - screen->meal->feedARModelStepTimer;
    return {*screen->GetTargetInfoFromTogetherInfo(), startOffset, std::max(0.0, secondsLeft), screen->GetPutItemType(),
            screen->m_fashionDataManager};
}

void FeedGuests::DispFriend3DMivo()
{
    if (!IsFriendMivo3DDisp() || !FeedState::hasFood(screen->nowDishState))
        return;
    // The last meal's guest may still be on its way out.
    if (m_leaving.isRunning()) {
        // The walk is stopped first, as it would otherwise go on waiting for a robot that is gone.
        m_leaving.stop();
        remove();
    }
    if (friend3DMivo) {
        for (FeedFriendMivo *robot : SceneTree::all<FeedFriendMivo>(world().sceneRoot()))
            robot->CancelEatAnimationAndToSitLoop();
        return;
    }
    SetCameraWithFriend();
    friend3DMivo = FeedFriendMivo::make(friendTargetPoint, visitFrom(FeedFriendMivo::c_initPosOffset3D));
    friend3DMivo->StartMove(FeedFriendMivo::MOVE_ROT_TYPE::IMM, false);
    // The guest is still walking here, so it keeps this in mind and eats on arrival.
    if (screen->meal->isEating())
        friend3DMivo->StartEat();
}

void FeedGuests::HideFriend3DMivo()
{
    // update() asks for this in every frame without a shared meal, so a walk that has begun must
    // not start again.
    if (friend3DMivo && !m_leaving.isRunning())
        m_leaving = run(walkOut());
}

Task<> FeedGuests::walkOut()
{
    friend3DMivo->SetAudioMute(true);
    friend3DMivo->StartMove(FeedFriendMivo::MOVE_ROT_TYPE::LEFT, true);
    // After ten seconds it is removed even if it hasn't got there.
    co_await until([this] { return friend3DMivo->IsMoved(); }, FRIEND_MIVO_MOVE_OUT_TIMEOUT);
    remove();
    glideTo(*m_viewpointAlone);
}

void FeedGuests::remove()
{
    world().destroy(std::exchange(friend3DMivo, nullptr)->object());
}

void FeedGuests::StartEat()
{
    for (FeedFriendMivo *robot : SceneTree::all<FeedFriendMivo>(world().sceneRoot())) {
        // A guest on its way out is left alone, but the robots of the camera view still eat.
        if (robot != friend3DMivo || !m_leaving.isRunning())
            robot->StartEat();
    }
}

// One that hasn't even arrived would otherwise eat from the empty dish, and never join the dance.
void FeedGuests::endEating()
{
    if (friend3DMivo && friend3DMivo->GetState() == FeedFriendMivo::State::Eating)
        friend3DMivo->FeedEatEnd();
    else if (friend3DMivo)
        friend3DMivo->CancelEatAnimationAndToSitLoop();
}

void FeedGuests::SetCameraWithFriend()
{
    // Kept from the first time only. A guest who comes while the camera is still gliding back
    // would otherwise save a view from halfway.
    if (!m_viewpointAlone)
        m_viewpointAlone = viewpoint();
    constexpr float roomForTwo = 1.45f;
    glideTo({Transform3D::of(sharedLookout)->position(), QVector3D(-0.568f, 0.28f, 0) * roomForTwo});
}

FeedGuests::Viewpoint FeedGuests::viewpoint() const
{
    const QVector3D from = Transform3D::of(lookout)->position();
    return {from, default3DCamera->transform()->position() - from};
}

void FeedGuests::glideTo(Viewpoint to)
{
    // The new glide starts from where the camera is now, so breaking off the old one causes no
    // jump.
    m_glide.stop();
    m_glide = run(glide(viewpoint(), to));
}

Task<> FeedGuests::glide(Viewpoint from, Viewpoint to)
{
    const QEasingCurve easing(QEasingCurve::InOutSine);
    for (double passed = 0; passed < glideSeconds; co_await nextFrame()) {
        // The curve takes progress beyond 1 as 1, so the last step lands exactly on the target
        // however long the frame was. After 0.6 of the 1.2 seconds the share is 0.5.
        const auto share = float(easing.valueForProgress((passed += world().clock().delta()) / glideSeconds));
        Transform3D::of(lookout)->setPosition(from.lookout + (to.lookout - from.lookout) * share);
        const QVector3D offset = from.offset + (to.offset - from.offset) * share;
        feedModeCameraGesture->SetPositionByOffsetFromTarget(offset.x(), offset.y(), offset.z());
    }
}

void FeedGuests::update()
{
    if (!screen->TogetherInfo())
        HideFriend3DMivo();
}

#include "moc_feed_guests.cpp"
