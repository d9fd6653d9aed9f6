#pragma once

#include "server/queue/api_const.h"
#include "server/queue/api_param.h"

#include <concepts>
#include <memory>
#include <optional>

// What to send. It is asked afresh at every send, so a resend carries the token of that moment.
// Most requests are declared in a line with API_REQUEST (declared_request.h).
class IquorAPIRequest {
public:
    virtual ~IquorAPIRequest() = default;

    virtual quorAPIConst::QUOR_API_TYPE Type() const = 0;
    // Empty when there is no safe address to give; the request then fails with status 0.
    virtual QString URL() const = 0;
    virtual HeaderMap Header() const { return quorAPIUtility::CreateHeader(true, false, GetUserToken()); }
    virtual std::optional<QByteArray> Body() const { return {}; }
    virtual QString Cdid() const { return {}; }
    virtual QString Cuid() const { return {}; }
    virtual bool IsUseUserToken() const { return true; }
    // Whether a good answer to the latest request of this class also serves an identical later one.
    virtual bool IsUseCacheIfPossible() const { return false; }
    // Whether it does no harm when it comes twice. After a broken connection it is then sent once more.
    virtual bool mayComeTwice() const { return false; }

    static Secret GetUserToken();
    QString BodyString() const { return Body().value_or(""); }
    // Headers don't count.
    bool isSameAs(const IquorAPIRequest &other) const;
    // Method and address without the query: fit for a log.
    QString summary() const;
};

// A request of any class, as functions take it.
class AnyRequest : public std::shared_ptr<const IquorAPIRequest> {
public:
    AnyRequest() = default;
    template <std::derived_from<IquorAPIRequest> Request>
    AnyRequest(Request request) : shared_ptr(std::make_shared<Request>(std::move(request)))
    {}
};
