#pragma once

#include "photos/album/album_layout.h"
#include "photos/frames/photo_frame_loader.h"
#include "ui/lists/row_model.h"

// The album's scrolling list and its thumbnails. Only what is in sight has a cell, and cells are used again.
class quor_1011_1012_hontai_photo_list_viewer_Content_Manager : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(AlbumGridManager)
    SCENE_REF(QQuickItem, m_scrollRect)
    SCENE_REF(PhotoFrameLoader, photoFrameLoader)
    // Of { index, x, y, image, frame, isSelected, isSent, name }; an idle cell's index is -1.
    VIEW_ROWS(photoCells)
    // Of { index, y, text }.
    VIEW_ROWS(monthCells)
    VIEW_STATE(int, contentHeight, 0)
    // The month at the top.
    VIEW_STATE(QString, datePickerText, {})

public:
    static constexpr int mostThumbnailsKept = 300;
    // More would keep a list that is flung busy with what it has long passed.
    static constexpr int mostLoadsAtOnce = 12;

    void Setup(const PhotoMonths &months);
    // The owner's place stays for the photos that come next.
    void Clear();
    // Marks the photos that have been entered into the open challenge, which has these tags.
    void markEntries(const QStringList &eventTags);
    const Photos &photos() const { return m_layout.photos; }
    QStringList monthTexts() const;
    void SetVerticalNormalizedPosition(int month);
    // Only if the owner uses the keyboard.
    void moveFocusTo(int photo);
    // After a change to the photos' marks or frames.
    void redraw();

    QImage GetLoadTex(const QString &cpid) const { return m_LoadTexMap.value(cpid); }
    // Ends when the thumbnails under way have.
    Task<> StopAllThumbnailCoroutine();
    bool isLoadingThumbnails() const { return m_requestThumbnailCoroutineCount > 0; }
    void resumeThumbnails() { m_isPaused = false; }

    bool IsShowPhotoFrame = true;

protected:
    void awake() override;
    void update() override;

private:
    // Which of a model's rows serves which photo or month.
    struct CellPool {
        void show(int index, RowModel::Row values);
        void releaseAllBut(const QSet<int> &indexes);

        RowModel &cells;
        QHash<int, int> busy;
        QList<int> idle;
    };

    void showRows(AlbumLayout::Range rows);
    RowModel::Row looksOf(const Photo &photo) const;
    void loadNextThumbnails();
    Task<> loadThumbnail(QString cpid);
    void dropFarThumbnails();

    AlbumLayout m_layout;
    AlbumLayout::Range m_inSight, m_shown;
    CellPool m_photoPool{photoCells}, m_monthPool{monthCells};
    QStringList m_ICEventTags;

    QHash<QString, QImage> m_LoadTexMap;
    QHash<QString, int> m_indexOfPhoto;
    // A thumbnail that failed stays here, and isn't asked for again until the list is new.
    QSet<QString> m_processed;
    int m_requestThumbnailCoroutineCount = 0;
    bool m_isPaused = false;
    qreal m_placeToReturnTo = 0;
};
using AlbumGrid = quor_1011_1012_hontai_photo_list_viewer_Content_Manager;
