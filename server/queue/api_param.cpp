/*
 * Builds the header maps for requests out of the session's token type and the fixed keys. Each
 * call reads them anew, so a map that was built earlier doesn't follow a change of the session.
 */
#include "server/queue/api_param.h"

#include "engine/scene/world.h"
#include "server/queue/api_const.h"

namespace quorAPIUtility {

HeaderMap CreateHeader(bool need_authorization, bool need_x_api_key, const Secret &token_id)
{
    const QString json = "application/json; charset=UTF-8";
    // QMap tells keys apart by case: only a header spelled in lower case like these replaces the
    // JSON type.
    HeaderMap headers{{"content-type", json}, {"accept", json}};
    if (need_authorization)
        headers["Authorization"] = shared<quorAPIParam>().tokenType + ' ' + token_id.reveal();
    if (need_x_api_key)
        headers["x-api-key"] = quorAPIConst::QUOR_API_KEY().reveal();
    return headers;
}

HeaderMap CreateHeaderForAccountsYUX()
{
    HeaderMap headers = CreateHeader(false, false, {});
    headers["Authorization"] = quorAPIConst::AccountsYUXAuthorization().reveal();
    return headers;
}

HeaderMap CreateHeaderForS2SToken()
{
    return {{"Content-Type", "application/x-www-form-urlencoded"},
            {"Authorization", "Basic " + quorAPIConst::S2SCredential().reveal()},
            {"x-api-key", quorAPIConst::S2SApiKey().reveal()}};
}

} // namespace quorAPIUtility
