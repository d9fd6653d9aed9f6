#pragma once

#include "server/queue/declared_request.h"

// Opens a session of the web sign-in or sign-up.
struct quorAPIRequest_PostSigninSession : DeclaredRequest {
    struct ResponseBody {
        QString uri; // The page to open, unless it holds "status=" and a number: that is a failure.
        Secret ssid;
        JSON_RECORD(uri, ssid)
    };

    explicit quorAPIRequest_PostSigninSession(bool isSignUpMode);
};

// The server-to-server token. Without its credentials, which only a developer build can have, the request fails.
struct quorAPIRequest_PostS2SToken : DeclaredRequest {
    struct ResponseBody {
        Secret access_token;
        int expires_in = 0;
        QString token_type;
        JSON_RECORD(access_token, expires_in, token_type)
    };

    quorAPIRequest_PostS2SToken();
    QString URL() const override;
};
