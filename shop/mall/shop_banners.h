#pragma once

#include "engine/scene/component.h"
#include "server/rest/banner_requests.h"

#include <QImage>

using ShopBanner = quorAPIRequest_GetRirodeShopBanner::ResponseBody::Information;

// The banners above the floors. They turn without an end: a copy of the last stands before the first, and one of the
// first after the last. See BannerCarousel.qml.
class quor_1077_shop_contents_banner_controller : public Component {
    Q_OBJECT
    QML_NAMED_ELEMENT(Quor1077ShopContentsBannerController)
    SCENE_FIELD(qreal, bannerWidth, 810)
    // The copies too. Each has its `text`, and the number of its `builtInImage` or 0.
    VIEW_STATE(QVariantList, banners, {})
    VIEW_STATE(int, picturesLoaded, 0)
    VIEW_STATE(int, selected, 1)
    // Which banner is in the middle; between two while they move.
    VIEW_STATE(qreal, position, 1)

public:
    static constexpr double BANNER_CHANGE_SECONDS = 6;
    static constexpr qreal FLICK_LEN = 64;
    static constexpr auto IMAGE_CACHE_DIR = "shop_banner_contents_image";
    static constexpr double TIMEOUT_SEC = 60;

    // The file's banners from the first that is open to the last that is, and then the two built-in ones.
    static QList<ShopBanner> bannersToShow(const QList<ShopBanner> &file, const QDateTime &now);

    Q_INVOKABLE QImage pictureOf(int child) const { return m_pictures.value(m_children.value(child).banner_image_url); }
    Q_INVOKABLE void OnClickBanner(int child);
    Q_INVOKABLE void OnBeginDrag(qreal x);
    Q_INVOKABLE void OnDrag(qreal x);
    Q_INVOKABLE void OnEndDrag(qreal x);
    Q_INVOKABLE void moveTo(int child);

    std::function<void(const ShopBanner &)> openShop;

protected:
    void start() override { run(setUp()); }
    void update() override;

private:
    struct Drag {
        qreal x, position;
    };

    Task<> setUp();
    Task<> loadPicture(QString address);
    Task<> glide(qreal from);
    int lastChild() const { return int(m_children.size()) - 1; }

    QList<ShopBanner> m_children;
    QHash<QString, QImage> m_pictures;
    std::optional<Drag> m_drag;
    TaskHandle m_move;
    double m_timer = 0;
};
