/*
 * Shows a long list of photos with few cells and few images in memory. Setup lays the list out,
 * and update then works out each frame which rows are near the view, gives them cells and starts
 * loads for missing thumbnails. A finished load stores its image, fills the photo's cell if it has
 * one and drops the images farthest away. Cells and layout are tied together by photo indexes, so
 * a new list has to release all cells first.
 */
#include "photos/album/album_grid.h"

#include "core/time/date_utility.h"
#include "engine/scene/world.h"
#include "photos/records/picture_store.h"

#include <QQuickWindow>

namespace {

QString monthText(QDate month)
{
    return month.isValid() ? Util::DateUtility::ToYYYYMM(month.year(), month.month()) : QString("—");
}

} // namespace

void AlbumGrid::CellPool::show(int index, RowModel::Row values)
{
    values.insert("index", index);
    if (idle.isEmpty()) {
        // The count is read before the append, which makes it the new cell's row.
        busy.insert(index, cells.count());
        cells.append({values});
    } else {
        cells.change(busy[index] = idle.takeFirst(), values);
    }
}

void AlbumGrid::CellPool::releaseAllBut(const QSet<int> &indexes)
{
    // keys() returns a copy, so entries can be taken out of the hash during the loop.
    for (const int index : busy.keys()) {
        if (!indexes.contains(index)) {
            idle.append(busy.take(index));
            cells.change(idle.last(), {{"index", -1}});
        }
    }
}

void AlbumGrid::awake()
{
    connect(photoFrameLoader, &PhotoFrameLoader::frameCame, this, &AlbumGrid::redraw);
}

void AlbumGrid::Setup(const PhotoMonths &months)
{
    m_layout = AlbumLayout(months);
    m_indexOfPhoto.clear();
    for (int index = 0; const Photo &photo : photos())
        m_indexOfPhoto.insert(photo->cpid, index++);
    // Only photos that still have an image count as done, so a new list gives failed ones another
    // chance.
    m_processed = {m_LoadTexMap.keyBegin(), m_LoadTexMap.keyEnd()};
    m_isPaused = false;

    contentHeight = m_layout.height();
    const qreal lowest = std::max<qreal>(0, m_layout.height() - m_scrollRect->height());
    // The place is used once and cut to the new list. With a height of 2000 and a view of 800, a
    // place of 1500 becomes 1200.
    m_scrollRect->setProperty("contentY", std::min(std::exchange(m_placeToReturnTo, 0), lowest));
    // Indexes now mean other photos, so every cell is released. The next update fills them again.
    showRows({});
}

void AlbumGrid::Clear()
{
    // Setup resets the stored place, so it is worked out beforehand. A second Clear finds the list
    // at 0, and the larger value keeps the place from the first.
    const qreal place = std::max(m_placeToReturnTo, m_scrollRect->property("contentY").toReal());
    Setup({});
    m_placeToReturnTo = place;
}

void AlbumGrid::markEntries(const QStringList &eventTags)
{
    m_ICEventTags = eventTags;
    redraw();
}

QStringList AlbumGrid::monthTexts() const
{
    QStringList texts;
    std::ranges::transform(m_layout.months, std::back_inserter(texts), monthText);
    return texts;
}

void AlbumGrid::SetVerticalNormalizedPosition(int month)
{
    if (const qreal lowest = m_layout.height() - m_scrollRect->height(); lowest > 0)
        m_scrollRect->setProperty("contentY", std::min<qreal>(m_layout.topOfMonth(month), lowest));
}

void AlbumGrid::moveFocusTo(int photo)
{
    const QQuickWindow *window = m_scrollRect->window();
    // The window's content item has the focus when no other item does. The index may also lie past
    // the end after photos were deleted.
    if (photo >= photos().size() || window->activeFocusItem() == window->contentItem())
        return;
    if (!m_photoPool.busy.contains(photo)) {
        // This finds the first row that starts after the photo, so the one before it holds the
        // photo. With rows starting at 0, 3 and 6, photo 4 gives the row at 3. A header shares its
        // index with the row below it, and the step back lands on the lower of the two.
        const auto below = std::ranges::upper_bound(m_layout.rows, photo, {}, &AlbumLayout::Row::firstPhoto);
        m_scrollRect->setProperty("contentY", std::prev(below)->top);
        // The cell must exist before it can be found by name, so this doesn't wait for the next
        // frame.
        update();
    }
    world().find<QQuickItem>("Photo" + QString::number(photo))->forceActiveFocus(Qt::TabFocusReason);
}

void AlbumGrid::update()
{
    // A row's worth beyond each edge, since a flick moves the list later in the frame.
    constexpr int margin = AlbumLayout::PhotoElementHeight;
    const qreal top = m_scrollRect->property("contentY").toReal(), bottom = top + m_scrollRect->height();
    // The cells are touched only when the range of rows changes, not on each frame of a scroll.
    if (const auto rows = m_layout.rowsBetween(top - margin, bottom + margin);
        rows.first != m_shown.first || rows.end != m_shown.end)
        showRows(rows);
    m_inSight = m_layout.rowsBetween(top, bottom);
    if (m_inSight.first < m_inSight.end)
        datePickerText = monthText(m_layout.months[m_layout.rows[m_inSight.first].month]);
    if (!m_isPaused)
        loadNextThumbnails();
}

void AlbumGrid::showRows(AlbumLayout::Range range)
{
    m_shown = range;
    const QList<AlbumLayout::Row> rows = m_layout.rows.mid(range.first, range.end - range.first);
    QSet<int> months, photosShown;
    for (const AlbumLayout::Row &row : rows) {
        if (row.photoCount == 0)
            months.insert(row.month);
        for (int column = 0; column < row.photoCount; ++column)
            photosShown.insert(row.firstPhoto + column);
    }
    // Releasing comes first so that the rows coming into view can take over these cells. The other
    // way round the models would grow.
    m_monthPool.releaseAllBut(months);
    m_photoPool.releaseAllBut(photosShown);

    for (const AlbumLayout::Row &row : rows) {
        if (row.photoCount == 0 && !m_monthPool.busy.contains(row.month))
            m_monthPool.show(row.month, {{"y", row.top}, {"text", monthText(m_layout.months[row.month])}});
        for (int column = 0; column < row.photoCount; ++column) {
            const int index = row.firstPhoto + column;
            // A photo that stays in range keeps its cell as it is. Changed marks reach it through
            // redraw.
            if (m_photoPool.busy.contains(index))
                continue;
            RowModel::Row cell = looksOf(photos()[index]);
            cell.insert({{"x", column * AlbumLayout::PhotoElementWidth}, {"y", row.top}});
            m_photoPool.show(index, cell);
        }
    }
}

// Position and index are left out, so redraw can apply the result to a cell without moving it.
RowModel::Row AlbumGrid::looksOf(const Photo &photo) const
{
    return {
        {"image", GetLoadTex(photo->cpid)},
        {"frame", IsShowPhotoFrame ? photoFrameLoader->forScreen(photo->FrameID) : QImage()},
        {"isSelected", photo->Selected},
        {"isSent", photo->IsICSent(m_ICEventTags)},
        {"name", photo->modifiedDate.isValid() ? Util::DateUtility::ToYYYYMMDDhhmm(photo->modifiedDate) : QString()}};
}

void AlbumGrid::redraw()
{
    for (const auto &[index, cell] : m_photoPool.busy.asKeyValueRange())
        photoCells.change(cell, looksOf(photos()[index]));
}

void AlbumGrid::loadNextThumbnails()
{
    for (const int index : m_layout.loadingOrder(m_inSight)) {
        const QString &cpid = photos()[index]->cpid;
        if (m_requestThumbnailCoroutineCount < mostLoadsAtOnce && !m_processed.contains(cpid))
            run(loadThumbnail(cpid));
    }
}

// The id is taken by value because the list it came from may be replaced while the load is under
// way.
Task<> AlbumGrid::loadThumbnail(QString cpid)
{
    m_processed.insert(cpid);
    ++m_requestThumbnailCoroutineCount;
    const QImage thumbnail = co_await thumbnailStore.load(cpid);
    // This comes before the check for failure: a failed load that stayed counted would hold a
    // place for good and keep StopAllThumbnailCoroutine waiting.
    --m_requestThumbnailCoroutineCount;
    if (thumbnail.isNull())
        co_return;

    m_LoadTexMap.insert(cpid, thumbnail);
    // By the photo, not by the cell, which may serve another one by now.
    photoCells.change(m_photoPool.busy.value(m_indexOfPhoto.value(cpid, -1), -1), {{"image", thumbnail}});
    dropFarThumbnails();
}

void AlbumGrid::dropFarThumbnails()
{
    const int here = m_layout.rows.value(m_inSight.first).firstPhoto;
    // A photo no longer in the list gets the greatest distance, so its image goes first.
    const auto distance = [&](const QString &cpid) { return std::abs(m_indexOfPhoto.value(cpid, INT_MAX) - here); };
    while (m_LoadTexMap.size() > mostThumbnailsKept) {
        const QString farthest = std::ranges::max(m_LoadTexMap.keys(), {}, distance);
        m_LoadTexMap.remove(farthest);
        // Without this the photo would count as done and stay blank when the owner scrolls back to
        // it.
        m_processed.remove(farthest);
    }
}

Task<> AlbumGrid::StopAllThumbnailCoroutine()
{
    // Pausing first keeps update from starting new loads, which could hold the count above 0. The
    // pause lasts until resumeThumbnails or the next Setup.
    m_isPaused = true;
    co_await until([this] { return m_requestThumbnailCoroutineCount == 0; });
}

#include "moc_album_grid.cpp"
