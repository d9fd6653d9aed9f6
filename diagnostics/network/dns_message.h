#pragma once

#include <QStringList>

#include <optional>

// As much of DNS as it takes to see whether a resolver answers.
namespace Dns {

enum Type : quint8 { Address = 1, NameServer = 2, CanonicalName = 5, Pointer = 12, MailExchange = 15, Address6 = 28 };

// For a Pointer, `qName` is an address. Nothing when it is none.
std::optional<QByteArray> CreateRequestMessage(const QString &qName, quint8 qType);
// The name under which an address is looked up backwards. Empty for a text that is no address.
QString ConvertToArpaAddress(const QString &ipString);
// A text for each answer record. They begin at `startPos`, the length of the query. Nothing when they can't be read.
std::optional<QStringList> GetAnswersFromResponse(const QByteArray &data, qsizetype startPos);

} // namespace Dns
