/*
 * Gives requests the current user token, a comparison and a short name for logs.
 */
#include "server/queue/api_request.h"

#include "engine/scene/world.h"

Secret IquorAPIRequest::GetUserToken()
{
    return shared<quorAPIParam>().idToken;
}

bool IquorAPIRequest::isSameAs(const IquorAPIRequest &other) const
{
    // A missing body and an empty one count as different.
    return Type() == other.Type() && URL() == other.URL() && Body() == other.Body();
}

QString IquorAPIRequest::summary() const
{
    return quorAPIConst::REQUEST_METHOD_NAME(Type()) + ' ' + URL().section('?', 0, 0);
}
