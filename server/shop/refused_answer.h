#pragma once

#include "core/json/json.h"
#include "server/shop/shop_status.h"

// For the shop's answers that normally have no status block. One that has, and tells of a failure, counts as unread.
template <class Record> std::optional<Record> readUnlessRefused(const QByteArray &text)
{
    const auto status = Json::read<quorAPIResponse_PurchaseBase>(text);
    return status && status->statusInfo && !status->IsSuccess() ? std::nullopt : Json::read<Record>(text);
}
