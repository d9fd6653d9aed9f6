#pragma once

#include "core/region/user_region.h"
#include "server/queue/declared_request.h"

struct quorAPIRequest_GetRirodeShopBanner : DeclaredRequest {
    static constexpr auto JSON_SERVER_DATA_ENV_PATH = "public/mobileapp/shop/banner/";

    struct ResponseBody {
        struct Information {
            QString id, banner_link_url;
            QList<int> item_type_ids;
            QStringList item_product_ids;
            QString text;
            std::optional<int> banner_image_id;
            QString banner_image_url;
            QStringList open_period;
            JSON_RECORD(id, banner_link_url, item_type_ids, item_product_ids, text, banner_image_id, banner_image_url,
                        open_period)
        };

        QString updated_at;
        std::optional<QList<Information>> information;
        JSON_RECORD(updated_at, information)
    };

    explicit quorAPIRequest_GetRirodeShopBanner(UserRegion::Region region);
};

// The banners of the home screen's TV: one file with pictures and one with movies.
struct quorAPIRequest_GetRirodeTv : DeclaredRequest {
    enum TYPE { JP_NORMAL, JP_MOVIE, US_NORMAL, US_MOVIE };

    struct ResponseBody {
        struct Information {
            QString id, reference;
            std::optional<bool> open_with_browser;
            QString text;
            std::optional<int> category_id;
            QString category_image, category_movie;
            QStringList open_period;
            std::optional<bool> remove_by_tap;
            JSON_RECORD(id, reference, open_with_browser, text, category_id, category_image, category_movie,
                        open_period, remove_by_tap)
        };

        QString updated_at, target_version, locale;
        QList<Information> information;
        JSON_RECORD(updated_at, target_version, locale, information)
    };

    quorAPIRequest_GetRirodeTv(UserRegion::Region region, bool isMovie);

private:
    static RequestForm fileOf(TYPE type);
};
