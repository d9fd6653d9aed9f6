#pragma once

#include "engine/tasks/task.h"
#include "server/rest/photo_requests.h"

// One photo of the robot's album. The list, its cells and the detail view share it.
struct quor_hontai_photo_data {
    explicit quor_hontai_photo_data(const get_photos_Data_photo_item &item);

    // Whether it has been entered into the challenge that has these tags.
    bool IsICSent(const QStringList &eventTags) const;

    QString cpid;
    // As the robot's clock showed it, whatever the zone. Invalid when the server's text can't be read.
    QDateTime modifiedDate;
    int img_width, img_height;
    QStringList tags;
    QString FrameID;
    bool Selected = false;
};
using Photo = std::shared_ptr<quor_hontai_photo_data>;
using Photos = QList<Photo>;

// The photos of one month.
struct quor_hontai_photo_content_data {
    void AddPhotoData(const Photo &photo);

    Photos photoDataList;
    QDate date; // The first of the month.
};
using PhotoMonths = QList<quor_hontai_photo_content_data>;

// Of photos that are in order.
PhotoMonths MakePhotoContentDataList(const Photos &photos);

namespace PhotoAPIUtility {

constexpr int CONST_API_MAX_COUNT_GET_PHOTO_DATA = 15000;

struct Album {
    Photos photos; // Newest first, and those without a date last.
    bool isAnswered = false;
};

// Page by page. A failure shows its popup, and leaves the pages that came before it.
Task<Album> RequestApiGetPhotoList(QString cdid);

} // namespace PhotoAPIUtility
