#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_list.h"
#include "ui/images/bitmap.h"

class quorAPIProc;

// Loads an image in the background and shows one of three looks: loading, failed, or the image. It has no cache.
// Every change of state ends the load that is running. ImageLooks.qml has the usual looks.
class AsyncImageBase : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(QQuickItem, loadingIconRoot)
    SCENE_REF(QQuickItem, failedIconRoot)
    SCENE_REF(QQuickItem, successRoot)
    SCENE_REF(Bitmap, successImage)
    // These take the size of what is shown, scaled down to maxSize. A side of 0 or less has no limit.
    SCENE_LIST(QQuickItem, resizeTargetList)
    SCENE_FIELD(QSizeF, maxSize, QSizeF(0, 0))

public:
    enum class eState { None, Loading, Failed, Success };
    using OnDownloaded = std::function<void(const std::optional<QByteArray> &)>;
    using OnResize = std::function<void(eState, QSizeF)>;
    using APIProcToTexture = std::function<QImage(const quorAPIProc &)>;

    // A web address, a file in the cache folder, or the name of a built-in picture.
    void StartLoading(const QString &path, double minLoadingSec = 0, OnDownloaded onDownloaded = {});
    void StartLoading(std::shared_ptr<quorAPIProc> apiProc, APIProcToTexture apiProcToTexture,
                      double minLoadingSec = 0);
    void StopLoading();
    void SetImage(const QByteArray &image);
    void Reset() { SetState(restingState()); }
    void SetOnResizeListener(OnResize listener) { onResize = std::move(listener); }

    eState state() const { return m_state; }
    bool isLoading() const { return m_state == eState::Loading; }
    void SetState(eState nextState, const QImage &texture = {});
    void AfterLoad(const QImage &texture) { SetState(texture.isNull() ? eState::Failed : eState::Success, texture); }
    void StopCoroutine() { std::exchange(coroutine, {}).stop(); }

protected:
    static constexpr double downloadTimeout = 20;

    void awake() override { Reset(); }
    virtual eState restingState() const = 0;
    virtual Task<QImage> download(QString url, OnDownloaded onDownloaded) = 0;

private:
    void begin(Task<QImage> load, double minLoadingSec);
    Task<> showAfter(Task<QImage> load, double minLoadingSec);
    Task<QImage> LoadImageByPath(QString path, OnDownloaded onDownloaded);
    QSizeF shownSize() const;

    eState m_state = eState::None;
    TaskHandle coroutine;
    OnResize onResize;
};

// Rests in the loading look. Takes any picture that comes, whatever its HTTP status, and reports failed downloads too.
class AsyncImageManager : public AsyncImageBase {
    Q_OBJECT
    QML_ELEMENT

protected:
    eState restingState() const override { return eState::Loading; }
    Task<QImage> download(QString url, OnDownloaded onDownloaded) override;
};

// Rests showing nothing. Reports only the downloads that succeeded.
class AsyncRawImageManager : public AsyncImageBase {
    Q_OBJECT
    QML_ELEMENT

protected:
    eState restingState() const override { return eState::None; }
    Task<QImage> download(QString url, OnDownloaded onDownloaded) override;
};
