/*
 * Fetches an album page by page, turns each item of an answer into a shared Photo and sorts them
 * by the time they were taken. MakePhotoContentDataList then cuts such a sorted list into months.
 * Both steps depend on modifiedDate, which takingTime leaves invalid for a text it can't read.
 */
#include "photos/records/photo_records.h"

#include "server/legacy/quor_processor.h"
#include "server/queue/api_controller.h"
#include "server/rest/photo_requests.h"

namespace {

// "yyyy:MM:dd HH:mm:ss". Qt's own parser would take most of a second for a full album.
QDateTime takingTime(const QString &text)
{
    // The last slice below ends at 17 + 2 = 19, so this length keeps them all inside the text.
    if (text.size() != 19)
        return {};
    const auto number = [&](int from, int digits) {
        bool isNumber = false;
        const int value = QStringView(text).sliced(from, digits).toInt(&isNumber);
        return isNumber ? value : -1;
    };
    // QDate takes negative years but has no year 0, so an unreadable year is raised from -1 to 0
    // to make the date invalid.
    const QDate date(std::max(number(0, 4), 0), number(5, 2), number(8, 2));
    const QTime time(number(11, 2), number(14, 2), number(17, 2));
    return date.isValid() && time.isValid() ? QDateTime(date, time, Qt::UTC) : QDateTime();
}

QDate monthOf(const Photo &photo)
{
    const QDate day = photo->modifiedDate.date();
    // For the 17th this adds 1 - 17 = -16 days, which gives the 1st. An invalid date stays
    // invalid, so undated photos share one month.
    return day.addDays(1 - day.day());
}

bool isNewer(const Photo &a, const Photo &b)
{
    // Of two undated photos neither is newer, which keeps this a proper order for sorting.
    return a->modifiedDate.isValid() && (!b->modifiedDate.isValid() || a->modifiedDate > b->modifiedDate);
}

} // namespace

quor_hontai_photo_data::quor_hontai_photo_data(const get_photos_Data_photo_item &item)
    : cpid(item.cpid),
      modifiedDate(takingTime(item.date_taken)),
      img_width(item.img_width),
      img_height(item.img_height),
      tags(item.tags),
      FrameID(item.frame_id)
{}

bool quor_hontai_photo_data::IsICSent(const QStringList &eventTags) const
{
    // all_of is true for an empty list, so a challenge without tags has to be ruled out first.
    return !eventTags.isEmpty()
           && std::ranges::all_of(eventTags, [this](const QString &tag) { return tags.contains(tag); });
}

void quor_hontai_photo_content_data::AddPhotoData(const Photo &photo)
{
    // The first photo alone sets the month; the caller sees to it that the rest belong to it.
    if (photoDataList.isEmpty())
        date = monthOf(photo);
    photoDataList.append(photo);
}

PhotoMonths MakePhotoContentDataList(const Photos &photos)
{
    PhotoMonths months;
    for (const Photo &photo : photos) {
        // Compared with the last month only, so photos out of order would make the same month
        // appear twice.
        if (months.isEmpty() || months.last().date != monthOf(photo))
            months.emplaceBack();
        months.last().AddPhotoData(photo);
    }
    return months;
}

Task<PhotoAPIUtility::Album> PhotoAPIUtility::RequestApiGetPhotoList(QString cdid)
{
    constexpr int pageSize = CONST_API_MAX_COUNT_GET_PHOTO_DATA;
    constexpr int mostPages = 20; // A server that ignores the offset would never come to an end.
    quorProcessor &processor = quorProcessor::GetInstance();
    Album album;
    for (int page = 0; page < mostPages; ++page) {
        const LegacyResult result = co_await processor.call(
            quorProcessor::get_photos, {.cdid = cdid, .limit = pageSize, .offset = page * pageSize});
        processor.lowerPassFlag(quorProcessor::get_photos);
        album.isAnswered = result.isAnswered();
        if (!album.isAnswered)
            break;
        // Moves the page out and leaves an empty response behind in the processor.
        const get_photos_Data_response answer = std::exchange(processor.get_photos_Data_response_raw, {});
        for (const get_photos_Data_photo_item &item : answer.items)
            album.photos.append(std::make_shared<quor_hontai_photo_data>(item));
        // With a count of 20000 the first page brings 15000 photos and the second, from offset
        // 15000, the other 5000. An empty page ends it too, whatever the count says.
        if (answer.items.isEmpty() || album.photos.size() >= answer.count)
            break;
    }
    std::ranges::stable_sort(album.photos, isNewer);
    co_return album;
}
