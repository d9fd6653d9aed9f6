/*
 * Turns a path, an API call or raw bytes into a picture and shows the look that fits. Both
 * StartLoading() forms go through begin(), which enters the loading look and runs showAfter();
 * that waits for the picture and the minimum time, then ends in AfterLoad(). All changes pass
 * through SetState(), which first stops the running load, so a late result can't replace a newer
 * one. A null QImage stands for failure on the whole path.
 */
#include "server/images/async_image_manager.h"

#include "core/files/file_utility.h"
#include "core/files/image_utility.h"
#include "core/util/approach.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "engine/support/resources.h"
#include "engine/tasks/answer.h"
#include "server/queue/api_proc.h"
#include "server/queue/plain_request.h"
#include "server/static/binary_download.h"

using namespace Util::Utility;

namespace {

Task<QImage> decode(std::optional<QByteArray> bytes)
{
    // Missing bytes become an empty array, so an absent body and an empty one take the same road.
    // The lambda owns its data, as the worker may outlive the caller's copy.
    return onWorker([data = bytes.value_or(QByteArray())] { return MakeTexture(data); });
}

Task<QImage> LoadImageByQuorAPIProc(ApiProc apiProc, AsyncImageBase::APIProcToTexture apiProcToTexture)
{
    // A null call skips the wait and gives a null image, which ends in the failed look.
    if (apiProc)
        co_await apiProc->WaitUntilDone();
    co_return apiProc && apiProc->IsSuccess() ? apiProcToTexture(*apiProc) : QImage();
}

QSizeF within(QSizeF size, QSizeF limit)
{
    // The width is fitted first and the height then works on that result. 600x400 within 300x100
    // becomes 300x200, then 150x100.
    if (limit.width() > 0)
        size = AdjustWidthWithinMaxSize(size, limit.width());
    return limit.height() > 0 ? AdjustHeightWithinMaxSize(size, limit.height()) : size;
}

} // namespace

void AsyncImageBase::StartLoading(const QString &path, double minLoadingSec, OnDownloaded onDownloaded)
{
    begin(LoadImageByPath(path, std::move(onDownloaded)), minLoadingSec);
}

void AsyncImageBase::StartLoading(ApiProc apiProc, APIProcToTexture apiProcToTexture, double minLoadingSec)
{
    begin(LoadImageByQuorAPIProc(std::move(apiProc), std::move(apiProcToTexture)), minLoadingSec);
}

void AsyncImageBase::StopLoading()
{
    if (isLoading())
        SetState(eState::Failed);
}

void AsyncImageBase::SetImage(const QByteArray &image)
{
    // Decodes at once on the calling thread, unlike the loads, and ends any load in progress.
    AfterLoad(MakeTexture(image));
}

void AsyncImageBase::SetState(eState nextState, const QImage &texture)
{
    // When a load finishes, this stops the very task that is calling. AfterLoad() therefore has to
    // stay the last step of showAfter().
    StopCoroutine();
    m_state = nextState;
    successImage->setImage(m_state == eState::Success ? texture : QImage());
    SceneObject::setActive(loadingIconRoot, m_state == eState::Loading);
    SceneObject::setActive(failedIconRoot, m_state == eState::Failed);
    SceneObject::setActive(successRoot, m_state == eState::Success);

    // Measured after setImage(), because shownSize() reads the new picture in the success state.
    const QSizeF size = within(shownSize(), maxSize);
    for (QQuickItem *target : std::as_const(resizeTargetList)) {
        target->setSize(size);
        target->setImplicitWidth(size.width());
        target->setImplicitHeight(size.height());
    }
    // Last, since the listener may start another load and so re-enter SetState().
    if (onResize)
        onResize(m_state, size);
}

QSizeF AsyncImageBase::shownSize() const
{
    switch (m_state) {
    case eState::Loading: return loadingIconRoot->size();
    case eState::Failed: return failedIconRoot->size();
    default: return successImage->image().size();
    }
}

void AsyncImageBase::begin(Task<QImage> load, double minLoadingSec)
{
    SetState(eState::Loading);
    // A load that ends at once tells the listener, who may start the next one.
    if (const TaskHandle started = run(showAfter(std::move(load), minLoadingSec)); started.isRunning())
        coroutine = started;
}

Task<> AsyncImageBase::showAfter(Task<QImage> load, double minLoadingSec)
{
    // Taken before the load, so loading time counts: with a minimum of 0.5 s, a 0.3 s load waits
    // 0.2 s more and a 2 s load doesn't wait. Failures are held back too.
    const double earliest = world().clock().now() + minLoadingSec;
    const QImage texture = co_await load;
    co_await until([&] { return world().clock().now() >= earliest; });
    AfterLoad(texture);
}

Task<QImage> AsyncImageBase::LoadImageByPath(QString path, OnDownloaded onDownloaded)
{
    // Only this branch passes onDownloaded on; cached and built-in pictures never call it.
    if (IsUrlPath(path))
        return download(path, std::move(onDownloaded));
    if (IsTemporaryCachePath(path))
        return onWorker([path] { return ReadTextureFromFile(path); });
    return onWorker(
        [file = Resources::find(path, Resources::pictureEndings)] { return file.isEmpty() ? QImage() : QImage(file); });
}

Task<QImage> AsyncImageManager::download(QString url, OnDownloaded onDownloaded)
{
    const HttpAnswer answer = co_await plainRequest("GET", url, downloadTimeout);
    const QImage texture = co_await decode(answer.body);
    Log::debug("AsyncImageManager.LoadImageByPath " + (texture.isNull() ? "failed " + answer.error : QString("done")));
    // Runs before showAfter() has waited out the minimum time, so the state is still Loading here.
    if (onDownloaded)
        onDownloaded(texture.isNull() ? std::nullopt : answer.body);
    co_return texture;
}

Task<QImage> AsyncRawImageManager::download(QString url, OnDownloaded onDownloaded)
{
    const std::optional<QByteArray> bytes = co_await LoadBinaryCoroutineCore(url, downloadTimeout);
    const QImage texture = co_await decode(bytes);
    if (onDownloaded && !texture.isNull())
        onDownloaded(bytes);
    co_return texture;
}

#include "moc_async_image_manager.cpp"
