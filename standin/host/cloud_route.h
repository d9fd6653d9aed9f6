#pragma once

#include "standin/host/cloud_http.h"

namespace standin {

class Cloud;

// A request in the hands of its route.
struct Call : Request {
    Cloud &cloud;
    QMap<QString, QString> ids; // the {names} of the route's path, decoded

    QString id(const QString &name) const { return ids.value(name); }
    // A member of the body; for a GraphQL operation, a variable.
    QJsonValue operator[](const QString &member) const { return json[member]; }

    Data data(const QString &path) const;
    Data owner() const { return data("owner"); }
    Data robot() const { return data("robots")[id("cdid")]; }
    double now() const;
    double stamp() const;
};

using Handler = std::function<Response(const Call &)>;

// The headers that a route insists on. All but `Anyone` and `Server` include the two JSON headers.
enum class Access {
    Owner,       // the ID token; {cuid} and {cdid} must be the owner's
    OwnerAndKey, // and the API key
    OwnerUpload, // the ID token, with JPEG headers
    Guest,       // the ID token, unless signed out
    GuestAndKey,
    Public,
    Key,
    Client,      // the accounts client credential
    Server,      // the server-to-server credential and key, with a form
    ServerToken, // a server-to-server token
    Anyone,      // browsers and plain downloads
};

struct Route {
    // "GET /robots/{cdid}/brain". "{name...}" takes the rest of the path.
    QString call;
    Handler handler;
    // Shapes, see request_shape.h. Without one nothing may be sent; "*" leaves the check to the handler.
    QString query = {};
    QString body = {};
    Access access = Access::Owner;
};

using Routes = QList<Route>;

// Finds the route for a path below a service's base, checks the request against it and lets it answer.
Response serve(const Routes &routes, const QString &path, Call call);

// The record at a place with some members added, or 404 when there is none.
Response recordOr404(const Data &record, const Object &more = {});

} // namespace standin
