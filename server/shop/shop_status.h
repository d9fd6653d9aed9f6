/*
 * Holds the status block of the shop's answers and the rules for judging it. An answer is
 * successful only if the block is there, isSuccess is 1 and the code is 0 or missing. Whether to
 * show a popup is a separate question that also depends on messageCode, so a failure can stay
 * silent.
 */
#pragma once

#include "core/json/json_record.h"

// The shop reports how an operation went inside an answer with status 200. Every answer begins with that report.
struct quorAPIResponse_PurchaseBase {
    // These values are compared with the number in the answer, so they can't be renumbered. `code`
    // is kept as an int, so a number that isn't listed is still read and matches none of these.
    enum StatusCode {
        Success = 0,
        Maintenance = 9001,
        OtherError = 9999,
        PurchaseNotExistProduct = 10001,
        PurchaseInvalidReceipt = 10051,
        PurchasePendingReceipt = 10052,
        PurchaseFreeCoinLimitOver = 10101,
        PurchaseCoinLimitOver = 10102,
        PurchaseAlreadyBuySubscription = 10201,
        CoinConsumeNotEnoughCoin = 11001,
        CoinConsumeNotMatchCoinNum = 11002,
        CoinConsumeNotMatchChargeFinioc = 11003,
        CoinConsumeDuplicatePurchaseId = 11004,
        ItemPurchaseBuyNumZero = 20001,
        ItemPurchaseNotExistProduct = 20002,
        ItemPurchaseCannotBuyFlagFalse = 20003,
        ItemPurchaseCannotBuyOutOfTerm = 20004,
        ItemPurchaseLimitByOwnItem = 20101,
        ItemPurchaseAlreadyOwn = 20111,
        ItemPurchaseItemLimitNumOver = 20112,
        ItemPurchaseItemLimitFrameOver = 20113,
        ItemUseItemUseError = 20201,
        ItemUseNotOwnItem = 20202,
        LoginBonusAlreadyGet = 21001,
        PresentCoinLimitOver = 21101,
        PresentNotExist = 21102,
        PresentAllExpired = 21103,
        PresentPartExpired = 21104,
        PresentItemLimitOver = 21111,
    };

    struct StatusInfo {
        std::optional<int> isSuccess;
        std::optional<int> code;
        QString messageCode;
        JSON_RECORD(isSuccess, code, messageCode)

        bool IsSuccess() const { return isSuccess == 1 && IsMatchStatusCode(Success); }
        // A missing code counts as 0, which is Success.
        bool IsMatchStatusCode(StatusCode statusCode) const { return code.value_or(0) == statusCode; }
        bool IsNeedErrorPopup() const { return !IsSuccess() && !messageCode.isEmpty(); }
    };

    // One failure in an operation on several things.
    struct ChildErrorInfo {
        int code = 0;
        QString messageCode;

        bool IsNeedErrorPopup() const { return code != 0 && !messageCode.isEmpty(); }
    };

    // Empty when the answer has no block; then no status code matches.
    std::optional<StatusInfo> statusInfo;
    JSON_RECORD(statusInfo)

    virtual ~quorAPIResponse_PurchaseBase() = default;
    bool IsSuccess() const { return statusInfo && statusInfo->IsSuccess(); }
    bool IsMatchStatusCode(StatusCode statusCode) const
    {
        return statusInfo && statusInfo->IsMatchStatusCode(statusCode);
    }
    // An answer about several things can override this to list the failures of single ones.
    virtual QList<ChildErrorInfo> GetChildErrorInfos() const { return {}; }
};
