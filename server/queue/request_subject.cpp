/*
 * Tells from the address and the owner's id whether a request concerns a robot; photo server
 * addresses never do.
 */
#include "server/queue/request_subject.h"

bool isAskedOfRobot(const IquorAPIRequest &request)
{
    const QString address = request.URL();
    const bool namesRobot = address.contains("/robots/") || address.contains("/devices/");
    return namesRobot && request.Cuid().isEmpty()
           && !address.startsWith(quorAPIConst::addressOf(quorAPIConst::QUOR_PHOTO_SERVER));
}
