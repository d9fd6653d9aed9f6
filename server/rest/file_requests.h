#pragma once

#include "server/queue/declared_request.h"

// Requests whose answer is a file, or of which only the status counts.

// `proxy` is the file's path, without a leading slash.
API_REQUEST(quorAPIRequest_GetStatic, void, (QString proxy, QString ifModifiedSince = {}, QString acceptEncoding = {}),
            Get(QUOR_STATIC_SERVER, "{proxy}", {proxy})
                .withApiKey()
                .header("If-Modified-Since", ifModifiedSince)
                .header("Accept-Encoding", acceptEncoding));

API_REQUEST(quorAPIRequest_GetDebugStaticServerData, void, (QString url),
            RequestForm(quorAPIConst::GET, url).headers(None));

API_REQUEST(quorAPIRequest_CheckDomain, void, (QString url), RequestForm(quorAPIConst::GET, url).headers(JsonOnly));

// A web page is fetched without the owner's token, so that is what comes unless asked otherwise.
API_REQUEST(quorAPIRequest_Common, void,
            (quorAPIConst::QUOR_API_TYPE type, QString url, std::optional<QByteArray> body = {},
             bool headerNeedAuth = false, bool headerNeedXApiKey = false),
            RequestForm(type, url).body(body).headers(headerNeedAuth
                                                          ? (headerNeedXApiKey ? UserTokenAndApiKey : UserToken)
                                                          : (headerNeedXApiKey ? ApiKeyOnly : JsonOnly)));
