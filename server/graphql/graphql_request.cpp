#include "server/graphql/graphql_request.h"

quorAPIRequest_AppSyncBase::quorAPIRequest_AppSyncBase(QString query, Json::Object variables)
    : m_query(std::move(query)), m_variables(std::move(variables))
{
    for (const char *id : {"cuid", "cdid"}) {
        if (!m_variables[id].isString())
            m_variables.remove(id);
    }
}

std::optional<QByteArray> quorAPIRequest_AppSyncBase::Body() const
{
    return Util::ShrinkJson::ToJson({{"query", m_query}, {"variables", m_variables}});
}

quorAPIRequest_AppSyncSubscription::quorAPIRequest_AppSyncSubscription(QString url, QString cdid, QString query,
                                                                       Json::Object variables)
    : quorAPIRequest_AppSyncBase(std::move(query), std::move(variables)), m_url(std::move(url)), m_cdid(std::move(cdid))
{}

Json::Object AppSync::Detail::variablesOf(const Signature &signature, std::initializer_list<Json::Value> arguments)
{
    Json::Object variables;
    for (const Json::Value &argument : arguments)
        variables.set(QLatin1String(QByteArrayView(signature.variable(variables.size()).name)), argument);
    return variables;
}
