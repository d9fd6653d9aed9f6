#include "engine/support/save_whole.h"
#include "standin/cloud.h"
#include "standin/services/cloud_pictures.h"
#include "standin/services/cloud_services.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QRegularExpression>

namespace standin {
namespace {

using File = Cloud::StaticFile;

// Files that differ only by language are written once, in both: the first pattern that fits names the source.
std::optional<File> translated(const Cloud &cloud, const QString &path)
{
    const std::pair<const char *, const char *> sources[] = {
        {R"(^static/texts/(\w+)/json/items/v\d/(en-US|ja-JP|timezones)\.json$)", R"(texts/\1.json)"},
        {R"(^public/mobileapp/shop/banner/shop_banner_(jp|us)\.json$)", "banners/shop.json"},
        {R"(^public/mobileapp/movie_info/mymivotv_movie_(jp|us)\.json$)", "banners/tv_movies.json"},
        {R"(^mymivotv(_us)?\.json$)", "banners/tv_pictures.json"},
    };
    for (const auto &[pattern, source] : sources) {
        const QRegularExpression expression(pattern);
        if (!path.contains(expression))
            continue;
        auto file = cloud.staticFile(QString(path).replace(expression, source));
        const bool isEnglish = path.endsWith("us.json", Qt::CaseInsensitive);
        if (file)
            file->bytes = toText(inLanguage(fromText(file->bytes), isEnglish ? "en" : "ja")).toUtf8();
        return file;
    }
    return std::nullopt;
}

std::optional<File> drawn(const Cloud &cloud, const QString &path)
{
    const auto name = QRegularExpression(R"(^pictures/([\w-]+)(/banner)?\.png$)").match(path);
    const QImage picture = name.hasMatch() ? drawPicture(name.captured(1), {960, 540}) : QImage();
    if (picture.isNull())
        return std::nullopt;
    return File{encoded(picture, "png"), cloud.staticFile("motifs.json")->modifiedAt};
}

// What the package tool has built from packages/, the same for every platform.
std::optional<File> packed(const Cloud &, const QString &path)
{
    const auto match =
        QRegularExpression(R"(^public/mobileapp/baseline_assetbundle/(\w+)_v2022/assetbundles/\w+/(.+)$)").match(path);
    QFile file(QCoreApplication::applicationDirPath() + "/packages/" + match.captured(1) + '/' + match.captured(2));
    if (!match.hasMatch() || path.contains("..") || !file.open(QIODevice::ReadOnly))
        return std::nullopt;
    return File{file.readAll(), double(file.fileTime(QFile::FileModificationTime).toSecsSinceEpoch())};
}

struct EventFile {
    const char *path;
    const char *withoutEvents;
};

const EventFile eventFiles[] = {
    {"public/mobileapp/baseline_assetbundle/seasonality_v2022/raw/seasonality/master.json",
     R"({"events": [], "specialEvents": []})"},
    {"public/mobileapp/mivo_challenge_info/EventInfo.json", R"({"events": []})"},
};

const EventFile *eventFileAt(const QString &path)
{
    const auto found = std::ranges::find_if(eventFiles, [&](const EventFile &each) { return path == each.path; });
    return found == std::end(eventFiles) ? nullptr : found;
}

// Seasons and challenges, once the data set "seasons" is loaded. A copy to edit is made where there is none.
std::optional<File> celebrated(const Cloud &cloud, const QString &path)
{
    const EventFile *known = eventFileAt(path);
    if (!known)
        return std::nullopt;
    if (!cloud.data("hasEvents").flag())
        return File{known->withoutEvents};

    const QString name = path.section('/', -1);
    const auto builtIn = cloud.staticFile("events/" + name);
    if (cloud.editableFolder.isEmpty())
        return builtIn;
    QFile copy(cloud.editableFolder + '/' + name);
    if (!copy.exists()) {
        QSaveFile first(copy.fileName());
        if (QDir().mkpath(cloud.editableFolder) && first.open(QIODevice::WriteOnly))
            saveWhole(first, builtIn->bytes);
    }
    if (!copy.open(QIODevice::ReadOnly))
        return builtIn;
    return File{copy.readAll(), double(copy.fileTime(QFile::FileModificationTime).toSecsSinceEpoch())};
}

QString contentType(const QString &path)
{
    const QMap<QString, QString> types{
        {"json", "application/json; charset=UTF-8"}, {"png", "image/png"}, {"jpg", "image/jpeg"}, {"mp4", "video/mp4"}};
    return types.value(path.section('.', -1), "application/octet-stream");
}

Response serveFile(const Call &call)
{
    const QString path = QUrl::fromPercentEncoding(call.path.section('/', 3).toUtf8()); // below the base
    if (path.isEmpty())
        return Response::failure(403, "FORBIDDEN", "The root can't be listed.");
    if (path.contains("/assetbundles/")
        && (call.headers.contains("authorization") || call.headers.contains("x-api-key")))
        return Response::refusal("a package is fetched without \"Authorization\" and \"x-api-key\"");

    auto file = call.cloud.staticFile(path);
    for (const auto make : {translated, drawn, packed, celebrated})
        file = file ? file : make(call.cloud, path);
    if (!file)
        return Response::failure(404);

    // A file with the cloud's own address in it is another one on another port.
    const bool holdsAddress = file->bytes.contains("{cloud}");
    const QString lastModified = httpDate(file->modifiedAt - (holdsAddress ? QUrl(call.cloud.origin()).port() : 0));
    const bool isUnchanged = call.headers["if-modified-since"] == lastModified;
    Response response(isUnchanged ? QByteArray() : file->bytes, contentType(path), isUnchanged ? 304 : 200);
    response.headers.insert("Last-Modified", lastModified);
    const QString freshness = eventFileAt(path) || holdsAddress ? "public, max-age=0" : "public, max-age=600";
    response.headers.insert("Cache-Control", call.data("cacheControl").value().toString(freshness));
    return response;
}

} // namespace

Routes staticRoutes()
{
    return {
        {"GET static/{path...}", serveFile, "", "", Access::GuestAndKey},
        {"GET public/mobileapp/baseline_assetbundle/{directory}/raw/{path...}", serveFile, "", "", Access::GuestAndKey},
        {"GET public/mobileapp/mivo_challenge_info/{path...}", serveFile, "", "", Access::GuestAndKey},
        {"GET public/mobileapp/shop/banner/{path...}", serveFile, "", "", Access::Public},
        {"GET public/mobileapp/movie_info/{path...}", serveFile, "", "", Access::Public},
        {"GET {path...}", serveFile, "*", "", Access::Anyone},
    };
}

Routes communityRoutes()
{
    return {{"GET {path...}", serveFile, "", "", Access::Public}};
}

} // namespace standin
