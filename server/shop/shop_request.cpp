/*
 * Binds requests to the shop server and supplies the language for their paths. Get, Post and Put
 * add only QUOR_PURCHASE_SERVER to those of DeclaredRequest.
 */
#include "server/shop/shop_request.h"

#include "core/texts/text_manager.h"

QString Util::APIUtility::GetLanguageStr(bool isUpper)
{
    const QString word = quor00_TextManager::GetSystemLanguageToSimple();
    return isUpper ? word.toUpper() : word;
}

// With "&" and upper case, a Japanese system gives "&language=JA".
QString Util::APIUtility::GetLanguageParam(const QString &prefix, bool isUpper)
{
    return prefix + "language=" + GetLanguageStr(isUpper);
}

RequestForm quorAPIRequest_PurchaseBase::Get(const QString &path, const QStringList &ids)
{
    return DeclaredRequest::Get(QUOR_PURCHASE_SERVER, path, ids);
}

RequestForm quorAPIRequest_PurchaseBase::Post(const QString &path, const QStringList &ids)
{
    return DeclaredRequest::Post(QUOR_PURCHASE_SERVER, path, ids);
}

RequestForm quorAPIRequest_PurchaseBase::Put(const QString &path, const QStringList &ids)
{
    return DeclaredRequest::Put(QUOR_PURCHASE_SERVER, path, ids);
}
