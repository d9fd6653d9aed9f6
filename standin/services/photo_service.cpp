#include "standin/cloud.h"
#include "standin/services/cloud_pictures.h"
#include "standin/services/cloud_services.h"

#include <QPainter>

namespace standin {
namespace {

constexpr QSize originalSize(1280, 1280);

Response asBase64(const QImage &picture, const QString &format)
{
    return picture.isNull() ? Response::failure(404) : Response(encoded(picture, format).toBase64(), "text/plain");
}

int askedSize(const Call &call)
{
    return std::clamp(call.parameter("size").toInt(), 16, 2048);
}

Object photoItem(const Data &photo)
{
    const QDateTime taken = QDateTime::fromSecsSinceEpoch(qint64(photo["takenAt"].number()));
    return {{"cpid", photo["cpid"].text()},
            {"etag", photo["cpid"].text()},
            {"shot_type", "auto"},
            {"date_added", taken.toSecsSinceEpoch()},
            {"date_taken", taken.toString("yyyy:MM:dd HH:mm:ss")},
            {"img_width", originalSize.width()},
            {"img_height", originalSize.height()},
            {"tags", photo["tags"].list()},
            {"frame_id", photo["frame_id"].value()}};
}

// An album may end in {"older": 300}, which stands for that many photos of the years before.
Data albumOf(const Call &call)
{
    const Data album = call.robot()["photos"];
    List photos = album.list();
    const int older = photos.isEmpty() ? 0 : photos.last()["older"].toInt();
    if (older == 0)
        return album;

    const QStringList motifs{"garden", "ball", "person", "snack", "window", "puppy", "night", "boy", "gift", "elder"};
    const QStringList frames{"party", "blossom", "snow"};
    photos.removeLast();
    for (int number = 1; number <= older; ++number) {
        const double daysAgo = 45 + 1100.0 * number / older;
        Object photo{{"cpid", QString("older-%1").arg(number)},
                     {"motif", motifs[(number + number / 7) % motifs.size()]},
                     {"takenAt", qint64(call.now() - daysAgo * 24 * 3600)}};
        if (number % 11 == 0)
            photo["frame_id"] = frames[number % frames.size()];
        photos.append(photo);
    }
    album.set(photos);
    return album;
}

std::optional<Data> photoOf(const Call &call)
{
    return albumOf(call).find("cpid", call.id("cpid"));
}

QString motifOf(const Call &call)
{
    const auto photo = photoOf(call);
    return photo ? (*photo)["motif"].text() : QString();
}

Response listPhotos(const Call &call)
{
    const QList<Data> photos = albumOf(call).children();
    const int limit = call.parameter("limit").toInt();
    List items;
    for (const Data &photo : photos.mid(call.parameter("offset").toInt(), limit > 0 ? limit : -1))
        items.append(photoItem(photo));
    return Object{
        {"count", photos.size()}, {"count_max", "500"}, {"date_modified", qint64(call.now())}, {"items", items}};
}

Response deletePhotos(const Call &call)
{
    const Data photos = albumOf(call);
    if (call.parameter("deleteAll") == "true")
        photos.remove();
    else if (!call.json.isArray())
        return Response::refusal("the body is not a JSON list");
    for (const QJsonValue cpid : call.json.toArray()) {
        if (const auto photo = photos.find("cpid", cpid))
            photo->remove();
    }
    return Object();
}

Response tagPhoto(const Call &call)
{
    const auto photo = photoOf(call);
    if (!photo)
        return Response::failure(404);
    (*photo)["tags"].set(call["tags"]);
    return photoItem(*photo);
}

QImage throughFishEye(const QImage &square)
{
    QImage picture(square.size(), QImage::Format_RGB32);
    if (picture.isNull())
        return picture;
    picture.fill(Qt::black);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.setBrush(square);
    painter.drawEllipse(picture.rect());
    return picture;
}

Response readThumbnail(const Call &call)
{
    return asBase64(throughFishEye(drawPicture(motifOf(call), {askedSize(call), askedSize(call)})),
                    call.parameter("format"));
}

// Says which part of a panorama the picture covers. A photo's "metadata" may ask for "attributes", or for "none".
QByteArray panoramaSegment(const QString &form)
{
    const std::pair<QString, int> numbers[] = {
        {"CroppedAreaImageWidthPixels", 1280}, {"CroppedAreaImageHeightPixels", 1280}, {"FullPanoWidthPixels", 3200},
        {"FullPanoHeightPixels", 1600},        {"CroppedAreaLeftPixels", 960},         {"CroppedAreaTopPixels", 160}};
    QString attributes, elements;
    for (const auto &[name, number] : numbers) {
        if (form == "attributes")
            attributes += QString(" GPano:%1='%2'").arg(name).arg(number);
        else
            elements += QString("<GPano:%1>%2</GPano:%1>").arg(name).arg(number);
    }
    const QString packet = "<x:xmpmeta xmlns:x='adobe:ns:meta/'>"
                           "<rdf:RDF xmlns:rdf='http://www.w3.org/1999/02/22-rdf-syntax-ns#'>"
                           "<rdf:Description xmlns:GPano='http://ns.google.com/photos/1.0/panorama/'%1>%2"
                           "</rdf:Description></rdf:RDF></x:xmpmeta>";
    const QByteArray content =
        QByteArray("http://ns.adobe.com/xap/1.0/") + '\0' + packet.arg(attributes, elements).toUtf8();
    const qsizetype length = content.size() + 2;
    return form == "none" ? QByteArray() : QByteArray("\xff\xe1") + char(length >> 8) + char(length) + content;
}

Response readOriginal(const Call &call)
{
    const QImage picture = drawPicture(motifOf(call), originalSize);
    if (picture.isNull() || call.parameter("projectionType") == "fish-eye")
        return asBase64(throughFishEye(picture), "jpeg");
    const QByteArray segment = panoramaSegment((*photoOf(call))["metadata"].text());
    return {encoded(picture, "jpeg").insert(2, segment).toBase64(), "text/plain"};
}

Response readFace(const Call &call)
{
    const auto person = call.robot().at("patrol/people").find("photoETag", call.id("etag"));
    const QString motif = person ? (*person)["looks"].value().toString("person") : "";
    return asBase64(drawPicture(motif, {askedSize(call), askedSize(call)}), call.parameter("format"));
}

Response readProfilePhoto(const Call &call)
{
    const Data profile = call.robot()["profile"];
    if (profile["profilePhotoId"].text() != call.id("ppid"))
        return Response::failure(404);
    return Object{{"image", profile["photo"].text()},
                  {"ppid", call.id("ppid")},
                  {"updated_at", isoTime(profile["profilePhotoUpdateAt"].number())}};
}

Response writeProfilePhoto(const Call &call)
{
    if (!call.body.startsWith("\xff\xd8"))
        return Response::refusal("the body is not a JPEG picture");
    const QString ppid = call.method == "PUT" ? call.id("ppid") : call.cloud.newId("profile-photo");
    call.robot()["profile"].merge(
        {{"profilePhotoId", ppid}, {"profilePhotoUpdateAt", call.stamp()}, {"photo", QString(call.body.toBase64())}});
    return Object{{"ppid", ppid}, {"uploadedAt", isoTime(call.now())}};
}

Response deleteProfilePhoto(const Call &call)
{
    if (!call.robot()["profile"]["profilePhotoId"].exists())
        return Response::failure(404);
    for (const char *member : {"profilePhotoId", "profilePhotoUpdateAt", "photo"})
        call.robot()["profile"][member].remove();
    return Object();
}

} // namespace

Routes photoRoutes()
{
    const QString thumbnail = "format:png|jpeg size:int";
    return {
        {"GET /robots/{cdid}/photos", listPhotos, "limit?:int offset?:int"},
        {"DELETE /robots/{cdid}/photos", deletePhotos, "deleteAll?:true|false", "*"},
        {"PATCH /robots/{cdid}/photos/{cpid}", tagPhoto, "", "tags:list"},
        {"GET /robots/{cdid}/photos/{cpid}/thumbnail", readThumbnail, thumbnail},
        {"GET /robots/{cdid}/photos/{cpid}/original", readOriginal, "projectionType:equirectangular|fish-eye"},
        {"GET /robots/{cdid}/face_photos/{etag}/thumbnail", readFace, thumbnail},
        {"GET /robots/{cdid}/profile_photos/{ppid}", readProfilePhoto, "size:int"},
        {"POST /robots/{cdid}/profile_photos", writeProfilePhoto, "", "*", Access::OwnerUpload},
        {"PUT /robots/{cdid}/profile_photos/{ppid}", writeProfilePhoto, "", "*", Access::OwnerUpload},
        {"DELETE /robots/{cdid}/profile_photos", deleteProfilePhoto},
    };
}

} // namespace standin
