#include "standin/cloud.h"

#include "engine/support/config.h"
#include "engine/support/log.h"
#include "engine/support/loopback.h"
#include "standin/host/graphql_service.h"
#include "standin/services/cloud_services.h"

#include <QFile>

namespace standin {
namespace {

struct Service {
    const char *setting; // under "servers" in the configuration
    const char *base;
    Routes (*routes)();
};

constexpr auto controlBase = "/control";

// The first entry whose base begins the path wins, so a base that begins another one must stand
// after it. An entry with a null setting is served, but the constructor writes no "servers"
// address for it.
constexpr Service services[] = {
    {"QUOR_AUTH_SERVER", "/devices/v2", deviceRoutes},
    {"QUOR_AUTH_YUX_SERVER", "/auth/v1", signInRoutes},
    {"QUOR_ACCOUNTS_YUX_SERVER", "/accounts/v1", accountsRoutes},
    {"QUOR_AWSIOT_YUX_SERVER", "/iot/v1", shadowRoutes},
    {"QUOR_SERVIC_LINK_YUX_SERVER", "/link/v1", capabilityRoutes},
    {"QUOR_SERVER", "/gateway/v2", [] { return userRoutes() + robotRoutes() + contentRoutes(); }},
    {"QUOR_INITIALIZATION_SERVER", "/initialization/v1", initializationRoutes},
    {"QUOR_CONTRACT_SERVER", "/contract/v1", contractRoutes},
    {"QUOR_PHOTO_SERVER", "/photo/user-v2", photoRoutes},
    {"QUOR_VIDEO_SERVER", "/video/v1", videoRoutes},
    {"QUOR_APP_VERSION_SERVER", "/app/v1", appVersionRoutes},
    {"QUOR_STATIC_SERVER", "/files/v1/", staticRoutes},
    {"QUOR_COMMUNITY_SERVER", "/community/mymivotv/", communityRoutes},
    {"QUOR_VORLITH_SERVER", "/vorlith/graphql", patrolRoutes},
    {"QUOR_NORVALE_SERVER", "/norvale/graphql", dishRoutes},
    {"QUOR_HELMSPIRE_SERVER", "/helmspire/graphql", [] { return graphQl({}); }}, // the app never asks it anything
    {"QUOR_FRIEND_SERVER", "/friend/graphql", friendRoutes},
    {"QUOR_PURCHASE_SERVER", "/shop/v1", shopRoutes},
    {"S2S_TOKEN_URL", "/s2s/v2/oauth/token", serverTokenRoutes},
    {"PUSH_SERVER", "/push/v1", pushRoutes},
    {nullptr, "/site", siteRoutes},
    {nullptr, controlBase, controlRoutes},
};

Response route(const Call &call)
{
    for (const Service &service : services) {
        const QString base = service.base;
        // "/gateway/v2/users/owner-1/settings" leaves "/users/owner-1/settings" for the service. A
        // base that ends in a slash, like "/files/v1/", leaves a rest that begins without one.
        if (call.path.startsWith(base))
            return serve(service.routes(), call.path.mid(base.size()), call);
    }
    return call.path == "/favicon.ico" ? Response::failure(404)
                                       : Response::refusal("no service has this base path", 404);
}

// A foreign page in the developer's browser can reach the loopback port too, by its address or under its own name.
bool comesFromThisMachine(const Request &request)
{
    // The Host header must name this machine, so a foreign name that leads to the loopback port is
    // turned down. An Origin must then equal that host; a request without one passes, because the
    // origin itself is the default.
    const QString origin = "http://" + request.headers["host"];
    return isLoopback(QUrl(origin)) && request.headers.value("origin", origin) == origin;
}

// What would then say nothing at all names them, like GraphQL. A file stays as it is.
void leaveOutEmpties(Response &response, bool isGraphQl)
{
    const QJsonValue answer = fromText(response.body);
    if (!answer.isObject() || response.headers.contains("Last-Modified"))
        return;
    const QJsonValue told = withoutEmpties(answer, isGraphQl);
    // The second pass starts from the whole answer again, because the first has already dropped
    // the names that are now wanted.
    response.body = toText(told == QJsonValue(Object()) ? withoutEmpties(answer, true) : told).toUtf8();
}

// A robot that is "like" another of its file lists only how it differs.
Object spelledOut(Object robots)
{
    // The keys come sorted, so in a chain a model must sort before the robots that are like it:
    // mivo-3 may be like mivo-2, which is like mivo-1.
    for (const QString &cdid : robots.keys()) {
        Object robot = robots[cdid].toObject();
        if (const QJsonValue model = robot.take("like"); model.isString())
            robots[cdid] = merged(robots[model.toString()].toObject(), robot);
    }
    return robots;
}

} // namespace

Cloud::Cloud(quint16 wishedPort)
    : m_tokens(Config::text("credentials.QUOR_API_KEY"), Config::text("credentials.accountsClient")),
      m_host(wishedPort, std::bind_front(&Cloud::receive, this), this)
{
    // The hosts are members and exist by now, so their real ports can be written. The
    // configuration is shared: a second Cloud overwrites these addresses and draws later calls to
    // itself.
    for (const Service &service : services) {
        if (service.setting)
            Config::set(QString("servers.") + service.setting, origin() + service.base);
    }
    for (const QString &site : Config::value("web.sites").toObject().keys())
        Config::set("web.sites." + site, origin() + "/site/" + site);
    Config::set("web.blockList", List{QUrl(origin()).authority() + "/site/maker/account/"});
    Config::set("servers.NTPHosts", List{m_ntp.host()});
    Config::set("diagnosis", Object{{"host", "localhost"},
                                    {"primaryResolver", "127.0.0.1"},
                                    {"secondaryResolver", "127.0.0.1"},
                                    {"port", m_dns.localPort()}});
}

void Cloud::load(const QStringList &dataSets)
{
    for (const QString &name : dataSets) {
        const QJsonValue content = fromText(builtInFile("data/" + name + ".json").value_or(""));
        if (!content.isObject())
            qWarning("The stand-in cloud has no readable data set \"%s\"", qPrintable(name));
        Object set = withDates(content, m_clock.now()).toObject();
        if (set.contains("robots"))
            set["robots"] = spelledOut(set["robots"].toObject());
        m_data.merge(set);
    }
}

QStringList Cloud::allDataSets()
{
    // The app's memory hashes these files in this order, so a changed list makes it drop what it
    // saved and load afresh.
    return {"maker",   "owner",         "robots", "spare_robot", "books",  "contents",
            "friends", "neighbourhood", "news",   "patrol",      "photos", "shop"};
}

void Cloud::putStaticFile(const QString &path, const QByteArray &bytes)
{
    // HTTP dates have whole seconds, so a second change within one second could pass for the old
    // file. The new date is therefore at least one second later: after 100.0, a change at 100.3 is
    // dated 101.
    const double before = staticFile(path).value_or(StaticFile()).modifiedAt;
    m_staticFiles.insert(path, {bytes, std::max(m_clock.now(), before + 1)});
}

std::optional<Cloud::StaticFile> Cloud::staticFile(const QString &path) const
{
    if (m_staticFiles.contains(path))
        return m_staticFiles[path];
    // A path with ".." counts as not found, so that it cannot lead out of files/ to the other
    // built-in folders.
    const auto bytes = path.contains("..") ? std::nullopt : builtInFile("files/" + path);
    if (!bytes)
        return std::nullopt;
    // Built-in files have no date. One made from the content changes when the file does, which is all a cache needs.
    constexpr double startOf2024 = 1'704'067'200;
    // The checksum has 16 bits, so it adds at most 65,535 seconds, about 18 hours.
    return StaticFile{*bytes, startOf2024 + qChecksum(*bytes)};
}

QList<Request> Cloud::requests(const QString &pattern) const
{
    QList<Request> matching = m_requests;
    matching.removeIf([&](const Request &request) { return !request.matches(pattern); });
    return matching;
}

void Cloud::forgetRequests(qsizetype keep)
{
    // With 350 requests and 300 to keep, the oldest 50 go. With fewer than that, max() turns the
    // negative count into 0.
    m_requests.remove(0, std::max<qsizetype>(m_requests.size() - keep, 0));
}

QString Cloud::newId(const QString &kind)
{
    // The counter lies in the data tree, so it is saved with the rest and goes on after a restart.
    // All kinds share it.
    data("lastId").add(1);
    return kind + '-' + QString::number(data("lastId").integer());
}

void Cloud::receive(Request request, const HttpHost::Send &send)
{
    const Call call{request, *this, {}};
    // Leaves before the switches and the log, so the control page still works while a switch fails
    // or holds everything else.
    if (request.path.startsWith(controlBase))
        return send(comesFromThisMachine(request) ? route(call) : Response::failure(403, "FOREIGN", "Another site."));

    Response response = switches.takeHandler(request).value_or(route)(call);
    if (!response.headers.contains("Date"))
        response.headers.insert("Date", httpDate(m_clock.now()));
    // The port can differ from run to run, so data files write "{cloud}" for the address. Other
    // content types, such as films, keep their bytes.
    if (response.headers.value("Content-Type").startsWith("application/json"))
        response.body.replace("{cloud}", origin().toUtf8());
    if (switches.leavesOutEmpties)
        leaveOutEmpties(response, request.path.endsWith("/graphql"));
    if (!response.complaint.isEmpty()) {
        m_complaints.append(request.summary() + ": " + response.complaint);
        Log::warning("Stand-in cloud: " + m_complaints.last());
    }
    request.status = response.status;
    if (!request.matches("GET /push/ /messages$")) // A phone asks so often that it would bury the rest.
        m_requests.append(request);
    // The answer may go out long after this method has returned, so the callback holds copies of
    // both.
    switches.deliver(request, m_clock, [send, response] { send(response); });
}

std::optional<QByteArray> builtInFile(const QString &path)
{
    QFile file(":/Mivo/Standin/" + path);
    return file.open(QIODevice::ReadOnly) ? std::optional(file.readAll()) : std::nullopt;
}

} // namespace standin
