/*
 * Fetches the shop's banners, keeps the row of them turning and opens what a tapped one leads to.
 * Once the list has come, the row is laid out with a copy at each end, and the pictures follow one
 * by one. The timer, the end of a drag and the scene all move the row through moveTo(), which
 * alone changes the selection and starts the glide. Until there is a list, the row stays empty and
 * doesn't move.
 */
#include "shop/mall/shop_banners.h"

#include "core/analytics/action_log_controller.h"
#include "core/files/image_utility.h"
#include "core/region/web_pages.h"
#include "engine/tasks/answer.h"
#include "server/queue/api_controller.h"
#include "server/rest/banner_period.h"
#include "server/static/binary_download.h"
#include "ui/accessibility/spoken_place.h"
#include "ui/errors/tell_error.h"
#include "ui/guidance/confirm_open_url.h"

using Carousel = quor_1077_shop_contents_banner_controller;

namespace {

constexpr double moveSeconds = 5.0 / 60;

// A period that can't be read counts as closed. The opening moment belongs to the period, the
// closing moment doesn't.
bool isOpen(const ShopBanner &banner, const QDateTime &now)
{
    const auto period = BannerPeriod::of(banner.open_period);
    if (!period)
        Log::warning("[ShopBanner] The period of " + banner.id + " can't be read");
    return period && period->contains(now) && period->close != now;
}

ShopBanner builtIn(int number, const QString &link)
{
    ShopBanner banner;
    banner.id = QString::number(number);
    banner.banner_image_id = number;
    banner.banner_link_url = link;
    return banner;
}

} // namespace

QList<ShopBanner> Carousel::bannersToShow(const QList<ShopBanner> &file, const QDateTime &now)
{
    // Only the ends are trimmed: of open, closed, open all three stay, the closed one too.
    QList<ShopBanner> shown = file;
    while (!shown.isEmpty() && !isOpen(shown.first(), now))
        shown.removeFirst();
    while (!shown.isEmpty() && !isOpen(shown.last(), now))
        shown.removeLast();
    return shown << builtIn(1, URL::URL_FEED_HELP()) << builtIn(2, URL::URL_FRIEND_HELP());
}

Task<> Carousel::setUp()
{
    const ApiProc proc = co_await send(quorAPIRequest_GetRirodeShopBanner(UserRegion::GetCurrRegion()));
    if (!proc->IsSuccess()) {
        // Only the words: the dialog itself would start the app over, and the floors are open without banners.
        if (const auto error = quorAPIController::GetErrorState(proc))
            co_await tellError(ErrorPopup_Manager::textOf(*error));
        co_return;
    }
    const auto file = proc->read<quorAPIRequest_GetRirodeShopBanner::ResponseBody>();
    if (!file || !file->information)
        co_return;

    const QList<ShopBanner> shown = bannersToShow(*file->information, world().clock().local());
    // Five banners make seven children: the copy of the last at 0, the banners at 1 to 5, and the
    // copy of the first at 6. The built-in ones see to it that there is a first and a last.
    m_children = QList{shown.last()} + shown + QList{shown.first()};
    QVariantList views;
    for (const ShopBanner &banner : std::as_const(m_children)) {
        const QString &address = banner.banner_image_url;
        views.append(QVariantMap{{"text", banner.text},
                                 {"builtInImage", address.isEmpty() ? banner.banner_image_id.value_or(0) : 0}});
        if (!address.isEmpty() && !m_pictures.contains(address)) {
            // The empty entry goes in before the loading starts, so a copy or another banner with
            // the same address doesn't load it again.
            m_pictures.insert(address, {});
            run(loadPicture(address));
        }
    }
    banners = views;
}

Task<> Carousel::loadPicture(QString address)
{
    using namespace Util::Utility;
    const QString folder = cacheFolderFor(address, IMAGE_CACHE_DIR);
    const QString file = MakeImageCachePath(address, folder);
    // The cache is tried first; a file that is absent or can't be read as a picture leads to a
    // download. Reading and decoding are left to a worker to keep the screen moving.
    QImage picture = co_await onWorker([file] { return ReadTextureFromFile(file); });
    if (picture.isNull()) {
        if (const auto bytes = co_await LoadBinaryCoroutine(address, folder, TIMEOUT_SEC))
            picture = co_await onWorker([data = *bytes] { return MakeTexture(data); });
    }
    // After a failure this is still an empty picture, and it isn't tried again for this row. The
    // count goes up all the same.
    m_pictures[address] = picture;
    picturesLoaded = picturesLoaded + 1;
}

void Carousel::OnClickBanner(int child)
{
    const ShopBanner banner = m_children.value(child);
    ActionLogController::Instance().SendAction_DepartmentStoreBannerTransition({"DepartmentStoreBanner/", banner.id});
    if (banner.banner_link_url.isEmpty())
        openShop(banner);
    else
        openWebPage(banner.banner_link_url);
}

void Carousel::update()
{
    if (m_children.isEmpty() || m_drag || SpokenPlace::isWithin(item())) // A screen reader would read out each banner.
        return;
    m_timer += world().clock().delta();
    if (m_timer >= BANNER_CHANGE_SECONDS)
        moveTo(selected + 1);
}

void Carousel::OnBeginDrag(qreal x)
{
    // A glide that went on would write the position against the finger.
    m_move.stop();
    m_drag = {x, position};
}

void Carousel::OnDrag(qreal x)
{
    // With a width of 810, a finger that moves 405 to the left shifts the row by half a banner.
    // The row stops at the copies.
    if (m_drag && !m_children.isEmpty())
        position = std::clamp<qreal>(m_drag->position + (m_drag->x - x) / bannerWidth, 0, lastChild());
}

void Carousel::OnEndDrag(qreal x)
{
    const auto drag = std::exchange(m_drag, std::nullopt);
    if (!drag)
        return;
    // Exactly half way still counts as the lower banner: 1.5 gives 1, and 1.6 gives 2.
    const int nearest = int(std::ceil(position - 0.5));
    // A short drag that hasn't reached the next banner still turns the row if it is 64 long: 100
    // of 810 is only an eighth of a banner, yet it moves on by one.
    const bool isFlick = nearest == selected && std::abs(x - drag->x) >= FLICK_LEN;
    moveTo(!isFlick ? nearest : x < drag->x ? nearest + 1 : nearest - 1);
}

// On the way to a copy, the row jumps by one round to where it looks the same, and goes to the banner itself.
void Carousel::moveTo(int child)
{
    if (m_children.isEmpty())
        return;
    // The number of banners without the copies. With seven children it is 5: going to 6 selects 1
    // and jumps back by 5, going to 0 selects 5 and jumps ahead by 5.
    const int round = lastChild() - 1;
    const int jump = child >= lastChild() ? -round : child < 1 ? round : 0;
    selected = child + jump;
    // However the move came about, the next banner gets its full six seconds.
    m_timer = 0;
    m_move.stop();
    m_move = run(glide(position + jump));
}

Task<> Carousel::glide(qreal from)
{
    // The first pass, at time 0, puts the row at its starting place after the jump. The small
    // margin keeps rounding in the summed frame times from adding a frame.
    for (double time = 0; time < moveSeconds - 1e-6; time += world().clock().delta()) {
        position = std::lerp(from, qreal(selected), time / moveSeconds);
        co_await nextFrame();
    }
    // The loop ends before the share reaches 1, so the exact place is set here.
    position = selected;
}

#include "moc_shop_banners.cpp"
