/*
 * Remembers in one shared record when the last silence ended, and cuts waits to 5 seconds at most
 * for what follows within 0.3 seconds or once an outage has been told.
 */
#include "server/queue/answer_patience.h"

#include "engine/scene/world.h"

namespace {

constexpr double atOnce = 0.3;
constexpr double afterSilence = 5;

struct Silence {
    // Infinitely long ago, so no wait is cut before the first silence.
    double endedAt = -qInf();
};

} // namespace

void noteSilence()
{
    shared<Silence>().endedAt = world().clock().real();
}

double patienceNow(double usual)
{
    return world().clock().real() - shared<Silence>().endedAt < atOnce ? std::min(usual, afterSilence) : usual;
}

double patienceUnder(const ErrorsToldOnce &errors, double usual)
{
    const bool isOutageKnown = errors.haveToldOf(ErrorPopup_Manager::ErrorState::eTimeoutServer);
    return isOutageKnown ? std::min(usual, afterSilence) : usual;
}
