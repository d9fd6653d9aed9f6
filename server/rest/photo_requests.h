/*
 * Describes the photo server's requests and the records their answers are read into. An
 * API_REQUEST gives the request's name, its answer type, its arguments and the call built from
 * them; the braces after the path fill its {…} places in order. `void` stands where no record is
 * read. Photos go by cpid, face photos by etag and profile photos by ppid, and a new profile
 * photo's ppid comes back in UploadedProfilePhoto.
 */
#pragma once

#include "server/queue/declared_request.h"

struct get_photos_Data_photo_item {
    QString cpid, etag, shot_type;
    qint64 date_added = 0;
    QString date_taken; // yyyy:MM:dd HH:mm:ss
    int img_width = 0, img_height = 0;
    QStringList tags;
    QString frame_id;
    JSON_RECORD(cpid, etag, shot_type, date_added, date_taken, img_width, img_height, tags, frame_id)
};

struct get_photos_Data_response {
    int count = 0; // Of all the robot's photos, not of this page.
    QString count_max;
    qint64 date_modified = 0;
    QList<get_photos_Data_photo_item> items;
    JSON_RECORD(count, count_max, date_modified, items)
};

// The time is `updated_at` here but `uploadedAt` in UploadedProfilePhoto. Members carry the names
// used in the JSON, so the two spellings can't be unified.
struct ProfilePhoto {
    QString image; // Base64
    QString ppid, updated_at;
    JSON_RECORD(image, ppid, updated_at)
};

struct UploadedProfilePhoto {
    QString ppid, uploadedAt;
    JSON_RECORD(ppid, uploadedAt)
};

// Offset comes before limit in the arguments but after it in the query: (cdid, 2, 10) asks for
// limit=10&offset=2.
API_REQUEST(quorAPIRequest_GetPhotos, get_photos_Data_response, (QString cdid, int offset, int limit),
            Get(QUOR_PHOTO_SERVER, "/robots/{cdid}/photos", {cdid}).query("limit", limit).query("offset", offset));

// The whole answer of these two is the picture in Base64.
API_REQUEST(quorAPIRequest_GetPhotosThumbnail, void, (QString cdid, QString cpid, QString format, int size),
            Get(QUOR_PHOTO_SERVER, "/robots/{cdid}/photos/{cpid}/thumbnail", {cdid, cpid})
                .query("format", format)
                .query("size", size));

API_REQUEST(quorAPIRequest_GetFacePhotosThumbnail, void, (QString cdid, QString etag, QString format, int size),
            Get(QUOR_PHOTO_SERVER, "/robots/{cdid}/face_photos/{etag}/thumbnail", {cdid, etag})
                .query("format", format)
                .query("size", size));

API_REQUEST(
    quorAPIRequest_PatchPhotosCpid, get_photos_Data_photo_item, (QString cdid, QString cpid, QStringList tags),
    Patch(QUOR_PHOTO_SERVER, "/robots/{cdid}/photos/{cpid}", {cdid, cpid}).json({{"tags", tags}}).mayComeTwice());

// The body is a bare JSON array of cpids, such as ["photo-1","photo-2"], not an object with a
// member.
API_REQUEST(quorAPIRequest_DeleteRobotsPhotos, void, (QString cdid, QStringList cpids),
            Delete(QUOR_PHOTO_SERVER, "/robots/{cdid}/photos", {cdid}).json(cpids));

// Size stands before ppid here, unlike the path; both orders matter when calling.
API_REQUEST(quorAPIRequest_GetRobotProfilePhotos, ProfilePhoto, (QString cdid, int size, QString ppid),
            Get(QUOR_PHOTO_SERVER, "/robots/{cdid}/profile_photos/{ppid}", {cdid, ppid}).query("size", size));

// The picture goes up as raw bytes, though ProfilePhoto brings it back as Base64.
API_REQUEST(quorAPIRequest_PostRobotProfilePhotos, UploadedProfilePhoto, (QString cdid, QByteArray image),
            Post(QUOR_PHOTO_SERVER, "/robots/{cdid}/profile_photos", {cdid}).jpeg(image).mayComeTwice());

API_REQUEST(quorAPIRequest_PutRobotProfilePhotos, UploadedProfilePhoto, (QString cdid, QString ppid, QByteArray image),
            Put(QUOR_PHOTO_SERVER, "/robots/{cdid}/profile_photos/{ppid}", {cdid, ppid}).jpeg(image).mayComeTwice());

// Takes no ppid: the path names the robot's whole set of profile photos.
API_REQUEST(quorAPIRequest_DeleteRobotProfilePhotos, void, (QString cdid),
            Delete(QUOR_PHOTO_SERVER, "/robots/{cdid}/profile_photos", {cdid}));
