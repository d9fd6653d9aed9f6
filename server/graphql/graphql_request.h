#pragma once

#include "server/graphql/graphql_document.h"
#include "server/graphql/graphql_envelope.h"
#include "server/queue/api_request.h"

// A GraphQL operation. Variables without a value are left out of the body.
class quorAPIRequest_AppSyncBase : public IquorAPIRequest {
public:
    quorAPIConst::QUOR_API_TYPE Type() const override { return quorAPIConst::POST; }
    std::optional<QByteArray> Body() const override;
    QString Cdid() const override { return m_variables["cdid"].toString(); }
    QString Cuid() const override { return m_variables["cuid"].toString(); }

protected:
    quorAPIRequest_AppSyncBase(QString query, Json::Object variables);

private:
    QString m_query;
    Json::Object m_variables;
};

// Sets a subscription up; only AppSyncManager sends it.
class quorAPIRequest_AppSyncSubscription : public quorAPIRequest_AppSyncBase {
public:
    using ResponseBody = AppSync::SubscriptionResponseBody;

    quorAPIRequest_AppSyncSubscription(QString url, QString cdid, QString query, Json::Object variables);

    QString URL() const override { return m_url; }
    QString Cdid() const override { return m_cdid; }
    QString Cuid() const override { return {}; }

private:
    QString m_url;
    QString m_cdid;
};

namespace AppSync {

namespace Detail {

// What a caller passes for a variable of that GraphQL type.
template <Signature signature, size_t index> auto argumentFor()
{
    constexpr std::string_view declared = signature.variable(index).type;
    constexpr bool isRequired = declared.ends_with('!');
    constexpr std::string_view type = declared.substr(0, declared.find('!'));

    if constexpr (type.ends_with("Input") || type.ends_with("Param"))
        return Json::Value(); // An input record, or a list of them.
    else if constexpr (type.starts_with('['))
        return std::conditional_t<isRequired, QStringList, std::optional<QStringList>>();
    else if constexpr (type == "Int")
        return std::conditional_t<isRequired, int, std::optional<int>>();
    else if constexpr (type == "Boolean")
        return std::conditional_t<isRequired, bool, std::optional<bool>>();
    else if constexpr (type == "AWSTimestamp")
        return double();
    else
        return QString(); // Ids, texts, dates and the names of enumerations' members.
}

Json::Object variablesOf(const Signature &signature, std::initializer_list<Json::Value> arguments);

template <Kind kind, class Root, Signature signature, class = std::make_index_sequence<signature.variableCount()>>
class Operation;

template <Kind kind, class Root, Signature signature, size_t... index>
class Operation<kind, Root, signature, std::index_sequence<index...>> : public quorAPIRequest_AppSyncBase {
public:
    explicit Operation(const decltype(argumentFor<signature, index>()) &...arguments)
        : quorAPIRequest_AppSyncBase(Document<kind, Root, signature>::text(),
                                     variablesOf(signature, {Json::Value(arguments)...}))
    {}
};

} // namespace Detail

// The request class of one operation, made from its signature alone. The constructor takes the variables in their
// order; `{}` leaves an optional one out:
//
//     const ApiProc proc = co_await send(quorAPIRequest_AppSyncVorlithQueryListPeople(cdid, {}));
//     const auto answer = proc->read<AppSync::Vorlith::QueryResponse>();
//     if (answer && answer->isAccepted()) ... answer->data->listPeople ...
template <quorAPIConst::Server server, Kind kind, class Root, Signature signature>
struct OperationRequest : Detail::Operation<kind, Root, signature> {
    using ResponseBody = Envelope<Root>;
    using Detail::Operation<kind, Root, signature>::Operation;

    QString URL() const override { return addressOf(server); }
    bool mayComeTwice() const override { return kind == Kind::Query; }
};

} // namespace AppSync
