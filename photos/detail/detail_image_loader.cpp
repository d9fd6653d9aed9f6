/*
 * Loads the sharp pictures around the photo in view, the nearest first. Each update starts at most
 * one load and drops what is no longer near, so a change of index takes effect with the next
 * update.
 */
#include "photos/detail/detail_image_loader.h"

#include "photos/records/picture_store.h"

void PhotoDetailImageLoader::Setup(const Photos &photos, bool isPhotoFrameMode, int index)
{
    photoDataList = photos;
    m_loadsOnlyOne = isPhotoFrameMode;
    currentIndex = index;
}

QStringList PhotoDetailImageLoader::idsAround(std::initializer_list<int> offsets) const
{
    QStringList ids;
    for (const int offset : offsets) {
        // An index beyond either end gives a null photo and is skipped: at index 0, the offsets 0,
        // 1, -1, 2, -2 leave photos 0, 1 and 2.
        if (const Photo photo = photoDataList.value(currentIndex + offset))
            ids.append(photo->cpid);
    }
    return ids;
}

void PhotoDetailImageLoader::update()
{
    const QStringList wanted = m_loadsOnlyOne ? idsAround({0}) : idsAround({0, 1, -1, 2, -2});
    const auto next = std::ranges::find_if(
        wanted, [this](const QString &cpid) { return !m_loading.contains(cpid) && !m_pictures.contains(cpid); });
    if (next != wanted.end() && m_loading.size() < MaxParallelLoadingCount)
        run(Load(*next));

    const QStringList near = idsAround({-3, -2, -1, 0, 1, 2, 3});
    m_pictures.removeIf([&](decltype(m_pictures)::iterator entry) { return !near.contains(entry.key()); });
    m_originals.removeIf([&](decltype(m_originals)::iterator entry) { return !near.contains(entry.key()); });
}

Task<> PhotoDetailImageLoader::Load(QString cpid)
{
    m_loading.insert(cpid);
    const QImage picture = co_await detailStore.load(cpid);
    m_loading.remove(cpid);
    // If the owner has moved far away during the load, the next update removes the picture again.
    m_pictures.insert(cpid, picture);
    if (!picture.isNull())
        emit OnImageLoaded(cpid);
}

#include "moc_detail_image_loader.cpp"
