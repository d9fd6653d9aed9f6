/*
 * Brings differing answers of the shop into common shapes: part statuses become child errors, and
 * used items from two sources become one ItemInfo.
 */
#include "server/shop/shop_answers.h"

#include "core/json/json.h"

namespace {

using ChildErrors = QList<quorAPIResponse_PurchaseBase::ChildErrorInfo>;
using ItemInfo = quorAPIResponse_PurchasePutUsersItemId::ItemInfo;

// Each part is passed on whatever its code, and a missing code becomes 0. The choice of those
// worth a popup is left to IsNeedErrorPopup.
ChildErrors errorsOf(const QList<ShopPartStatus> &parts)
{
    ChildErrors errors;
    for (const ShopPartStatus &part : parts)
        errors.append({part.code.value_or(0), part.msg_code});
    return errors;
}

// Fills ItemInfo by position, so the order must match its declaration. Several members are
// optional ints, and swapping two of them would still compile.
ItemInfo infoOf(const auto &use)
{
    return {use.purchaseId, use.isCancelable, use.itemKind, use.itemType, use.itemOpt, use.dishNum, use.together};
}

} // namespace

std::optional<quorAPIResponse_PurchaseGetUsersCurrency>
quorAPIResponse_PurchaseGetUsersCurrency::fromAnswer(const QByteArray &answer)
{
    auto balance = Json::read<quorAPIResponse_PurchaseGetUsersCurrency>(answer);
    // A failure is returned even without coins, so that the caller can still read its status.
    return balance && balance->IsSuccess() && !balance->currency ? std::nullopt : balance;
}

ChildErrors quorAPIResponse_PurchaseGetUsersChargeAvailabled::GetChildErrorInfos() const
{
    return status ? ChildErrors{{status->code.value_or(0), status->messageCode}} : ChildErrors();
}

ChildErrors quorAPIResponse_PurchasePostUsersItemProductId::GetChildErrorInfos() const
{
    return errorsOf(itemStatus);
}

ChildErrors quorAPIResponse_PurchasePutUsersPresent::GetChildErrorInfos() const
{
    return errorsOf(presentStatus);
}

ItemInfo quorAPIResponse_PurchasePutUsersItemId::FromFriend(const AppSync::Friend::UseUserItem &useUserItem)
{
    return infoOf(useUserItem);
}

ItemInfo quorAPIResponse_PurchasePutUsersItemId::FromPurchase(
    const quorAPIResponse_PurchaseGetUsersUserItemListPurchase::Item &item)
{
    return infoOf(item);
}
