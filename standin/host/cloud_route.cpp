#include "standin/host/cloud_route.h"

#include "standin/cloud.h"
#include "standin/host/request_shape.h"

namespace standin {
namespace {

using Ids = QMap<QString, QString>;

std::optional<Ids> match(const QString &pattern, const QString &path)
{
    const QStringList wanted = pattern.split('/');
    const QStringList given = path.split('/');
    Ids ids;
    for (qsizetype at = 0; at < wanted.size() && at < given.size(); ++at) {
        if (wanted[at].endsWith("...}")) {
            ids.insert(wanted[at].mid(1).chopped(4), QUrl::fromPercentEncoding(given.mid(at).join('/').toUtf8()));
            return ids;
        }
        if (wanted[at].startsWith('{'))
            ids.insert(wanted[at].mid(1).chopped(1), QUrl::fromPercentEncoding(given[at].toUtf8()));
        else if (wanted[at] != given[at])
            return std::nullopt;
    }
    return wanted.size() == given.size() ? std::optional(ids) : std::nullopt;
}

bool isAny(Access access, std::initializer_list<Access> kinds)
{
    return std::ranges::find(kinds, access) != kinds.end();
}

std::optional<Response> checkHeaders(const Call &call, Access access)
{
    using enum Access;
    const Tokens &tokens = call.cloud.tokens();
    const QString type = access == OwnerUpload ? "image/jpeg"
                         : access == Server    ? "application/x-www-form-urlencoded"
                                               : "application/json; charset=UTF-8";
    if (call.headers["content-type"] != type)
        return Response::refusal("the header \"content-type\" is not " + type);
    if (access != Server && call.headers["accept"] != type)
        return Response::refusal("the header \"accept\" is not " + type);
    if (isAny(access, {OwnerAndKey, GuestAndKey, Key}) && call.headers["x-api-key"] != tokens.apiKey())
        return Response::refusal("the header \"x-api-key\" is missing or wrong", 403);

    const QString authorization = call.headers["authorization"];
    if (isAny(access, {Public, Key}) && !authorization.isEmpty())
        return Response::refusal("the header \"Authorization\" must not be sent");
    if (access == Client && authorization != tokens.clientAuthorization())
        return Response::refusal("the header \"Authorization\" is not the accounts client credential", 403);
    if (access == Server && (!authorization.startsWith("Basic ") || call.headers["x-api-key"].isEmpty()))
        return Response::refusal("the server-to-server credential or its \"x-api-key\" is missing", 403);
    return std::nullopt;
}

std::optional<Response> checkShapes(const Call &call, const Route &route)
{
    if (const auto wrong = route.query == "*" ? std::nullopt : difference(call.query, route.query))
        return Response::refusal("the query " + *wrong);
    if (route.body.isEmpty())
        return call.body.isEmpty() ? std::nullopt : std::optional(Response::refusal("a body must not be sent"));
    if (const auto wrong = route.body == "*" ? std::nullopt : difference(call.json, route.body))
        return Response::refusal("the body " + *wrong);
    return std::nullopt;
}

// These failures are part of everyday life (an expired token, a robot that has left), so nobody complains of them.
std::optional<Response> checkRights(const Call &call, Access access)
{
    using enum Access;
    const QString token = call.headers["authorization"].section(' ', 1);
    const bool isSignedIn = isAny(access, {Guest, GuestAndKey}) && !token.isEmpty();
    if (!isSignedIn && !isAny(access, {Owner, OwnerAndKey, OwnerUpload, ServerToken}))
        return std::nullopt;

    const auto claims = call.cloud.tokens().read(access == ServerToken ? Tokens::Server : Tokens::Id, token);
    if (!claims || !call.headers["authorization"].startsWith("Bearer "))
        return Response::failure(401);
    if (access != ServerToken && call.ids.contains("cuid") && call.id("cuid") != claims->value("sub").toString())
        return Response::failure(403, "FORBIDDEN", "The token belongs to another user.");
    if (call.ids.contains("cdid") && !call.robot()["owned"].flag())
        return Response::failure(404, "NOT_FOUND", "The user has no such robot.");
    return std::nullopt;
}

Response serve(const Route &route, const Call &call)
{
    if (const auto refusal = route.access == Access::Anyone ? std::nullopt : checkHeaders(call, route.access))
        return *refusal;
    if (const auto refusal = checkShapes(call, route))
        return *refusal;
    if (!route.call.endsWith("...}") && call.ids.values().contains(QString()))
        return Response::failure(400, "EMPTY_ID", "An id in the path is empty.");
    if (const auto failure = checkRights(call, route.access))
        return *failure;
    return route.handler(call);
}

} // namespace

Data Call::data(const QString &path) const
{
    return cloud.data(path);
}

double Call::now() const
{
    return cloud.clock().now();
}

double Call::stamp() const
{
    return cloud.clock().stamp();
}

Response serve(const Routes &routes, const QString &path, Call call)
{
    QStringList otherMethods;
    for (const Route &route : routes) {
        const auto ids = match(route.call.section(' ', 1), path);
        if (!ids)
            continue;
        const QString method = route.call.section(' ', 0, 0);
        if (method == call.method) {
            call.ids = *ids;
            return serve(route, call);
        }
        otherMethods.append(method);
    }
    if (otherMethods.isEmpty())
        return Response::refusal("the service has no such path", 404);
    return Response::refusal("the method is not " + otherMethods.join(" or "), 405);
}

Response recordOr404(const Data &record, const Object &more)
{
    return record.exists() ? Response(merged(record.object(), more)) : Response::failure(404);
}

} // namespace standin
