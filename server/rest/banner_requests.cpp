#include "server/rest/banner_requests.h"

quorAPIRequest_GetRirodeShopBanner::quorAPIRequest_GetRirodeShopBanner(UserRegion::Region region)
    : DeclaredRequest(Get(QUOR_STATIC_SERVER, QString(JSON_SERVER_DATA_ENV_PATH) + "shop_banner_{region}.json",
                          {region == UserRegion::US ? "us" : "jp"})
                          .headers(JsonOnly))
{}

quorAPIRequest_GetRirodeTv::quorAPIRequest_GetRirodeTv(UserRegion::Region region, bool isMovie)
    : DeclaredRequest(
        fileOf(region == UserRegion::US ? (isMovie ? US_MOVIE : US_NORMAL) : (isMovie ? JP_MOVIE : JP_NORMAL))
            .headers(JsonOnly))
{}

RequestForm quorAPIRequest_GetRirodeTv::fileOf(TYPE type)
{
    switch (type) {
    case JP_NORMAL: return Get(QUOR_COMMUNITY_SERVER, "mymivotv.json");
    case US_NORMAL: return Get(QUOR_COMMUNITY_SERVER, "mymivotv_us.json");
    case JP_MOVIE: return Get(QUOR_STATIC_SERVER, "public/mobileapp/movie_info/mymivotv_movie_jp.json");
    case US_MOVIE: break;
    }
    return Get(QUOR_STATIC_SERVER, "public/mobileapp/movie_info/mymivotv_movie_us.json");
}
