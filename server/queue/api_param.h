/*
 * Keeps the session's credentials in one shared record and declares the header builders.
 * CreateHeader takes the token type from that record, but the token itself from its caller.
 */
#pragma once

#include "engine/support/secret.h"

#include <QMap>

// The credentials of the session: shared<quorAPIParam>().
struct quorAPIParam {
    QString tokenType;
    Secret federatedToken;
    Secret ssid;
    Secret idToken;
    Secret refreshToken;
    QString cuid;
};

using HeaderMap = QMap<QString, QString>;

namespace quorAPIUtility {

HeaderMap CreateHeader(bool need_authorization, bool need_x_api_key, const Secret &token_id);
HeaderMap CreateHeaderForAccountsYUX();
HeaderMap CreateHeaderForS2SToken();

} // namespace quorAPIUtility
