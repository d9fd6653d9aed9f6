/*
 * Gives the shop's requests a common base and a macro that declares them, each with the record of
 * its answer as ResponseBody.
 */
#pragma once

#include "server/queue/declared_request.h"

namespace Util::APIUtility {

// "en" or "ja".
QString GetLanguageStr(bool isUpper = false);
// `prefix` is "?" or "&".
QString GetLanguageParam(const QString &prefix, bool isUpper = false);

} // namespace Util::APIUtility

// A request to the shop server, declared like any other (see API_REQUEST).
class quorAPIRequest_PurchaseBase : public DeclaredRequest {
public:
    using DeclaredRequest::DeclaredRequest;

    static QString GetLanguageStr() { return Util::APIUtility::GetLanguageStr(); }

protected:
    // Protected, yet open to SHOP_REQUEST, whose arguments are evaluated inside the constructor of
    // a derived struct. Only Get may go without ids.
    static RequestForm Get(const QString &path, const QStringList &ids = {});
    static RequestForm Post(const QString &path, const QStringList &ids);
    static RequestForm Put(const QString &path, const QStringList &ids);
};

// `parameters` is the constructor's whole parameter list with its parentheses, and the arguments
// after it may use those names. The semicolon comes from the place of use.
#define SHOP_REQUEST(Name, Answer, parameters, ...)                                                                    \
    struct Name : quorAPIRequest_PurchaseBase {                                                                        \
        using ResponseBody = Answer;                                                                                   \
        explicit Name parameters : quorAPIRequest_PurchaseBase(__VA_ARGS__) {}                                         \
    }
