#pragma once

#include "engine/scene/component.h"
#include "photos/records/photo_records.h"
#include "server/legacy/legacy_call.h"

// The sharp pictures of the photo in view and its neighbours, and the originals that have been fetched for them.
// It works while it is enabled, and forgets a photo that is more than three away.
class PhotoDetailImageLoader : public Component {
    Q_OBJECT
    QML_ELEMENT

public:
    static constexpr int MaxParallelLoadingCount = 3;
    using Projection = ePhotoOriginalProjectionType;

    void Setup(const Photos &photos, bool isPhotoFrameMode, int index);
    void UpdateIndex(int index) { currentIndex = index; }
    QImage GetTexture(const QString &cpid) const { return m_pictures.value(cpid); }
    QByteArray GetOriginalPhotoByteCache(const QString &cpid, Projection type) const
    {
        return m_originals.value(cpid).value(type);
    }
    void SetOriginalPhotoCache(const QString &cpid, Projection type, const QByteArray &bytes)
    {
        m_originals[cpid][type] = bytes;
    }

signals:
    void OnImageLoaded(const QString &cpid);

protected:
    void update() override;

private:
    QStringList idsAround(std::initializer_list<int> offsets) const;
    Task<> Load(QString cpid);

    Photos photoDataList;
    bool m_loadsOnlyOne = false;
    int currentIndex = 0;
    QSet<QString> m_loading;
    QHash<QString, QImage> m_pictures; // Null for one that failed, which isn't tried again while it is near.
    QHash<QString, QMap<Projection, QByteArray>> m_originals;
};
