/*
 * Turns a stream of marker sightings, one per call, into a verdict on whether the pose can be
 * used. The previous pose and two counters of steady calls carry over between calls, so judge()
 * has to see the sightings of one marker in order.
 */
#include "feeding/ar/marker_tracker.h"

namespace {

constexpr float AR_IMAGE_TRANS_POS_MARGIN = 0.01f;
constexpr float AR_IMAGE_TRANS_ROT_MARGIN = 1;
constexpr int steadyFramesNeeded = 5;

bool staysSteady(int &frames, bool isSteady)
{
    // One restless call sets the count back to zero; the cap keeps a long steady run at five,
    // where it goes on passing.
    frames = isSteady ? std::min(frames + 1, steadyFramesNeeded) : 0;
    return frames == steadyFramesNeeded;
}

} // namespace

MarkerFollower::Verdict MarkerFollower::judge(const Marker &marker)
{
    if (marker.state == Marker::State::None || (marker.state == Marker::State::Limited && marker.hasReason)) {
        isTrackingOkPrev = false;
        m_steadyTracked = m_steadyLimited = 0;
        return Verdict::Lost;
    }
    // A limited pose counts only after full tracking has been accepted since the last loss.
    if (marker.state == Marker::State::Limited && !isTrackingOkPrev)
        return Verdict::Unsteady;

    const QVector3D position = marker.pose.position;
    // Each position is measured against the one just before, not against the start of the steady
    // run, so a slow drift still passes.
    const bool staysPut = (std::exchange(arImagePosPrev, position) - position).length() < AR_IMAGE_TRANS_POS_MARGIN;
    if (marker.state == Marker::State::Limited)
        return staysSteady(m_steadyLimited, staysPut) ? Verdict::Accepted : Verdict::Unsteady;

    const QVector3D angles = Space::eulerAngles(marker.pose.rotation);
    const bool keepsFacing =
        SubEuler(std::exchange(arImageRotPrev, angles), angles).length() < AR_IMAGE_TRANS_ROT_MARGIN;
    if (!staysSteady(m_steadyTracked, staysPut && keepsFacing))
        return Verdict::Unsteady;
    isTrackingOkPrev = true;
    return Verdict::Accepted;
}

QVector3D MarkerFollower::SubEuler(QVector3D a, QVector3D b)
{
    QVector3D difference = a - b;
    for (int axis = 0; axis < 3; ++axis) {
        // Angles of 359 and 1 differ by 358, which becomes 2. Only the size matters to judge(),
        // which takes the length.
        if (const float size = std::abs(difference[axis]); size > 180)
            difference[axis] = 360 - size;
    }
    return difference;
}
