#pragma once

#include "shop/coins/shop_calls.h"

// A screen's copy of the owner's coins. Only the shop server counts: what can't be read stays blank, never old.
class CoinBalance : public Component {
    Q_OBJECT
    QML_ELEMENT
    // Paid and free coins together.
    VIEW_STATE(QString, coinText, {})

public:
    // Whether a balance is held afterwards. With `isUseCache`, one that is held already will do.
    Task<bool> UpdateCurrencyCoroutine(bool isUseCache, bool isShowLoadingIcon, bool isShowUpdateErrorDialog);
    // What is shown stays until the next update.
    void ClearUserCurrencyResponse();
    // For an answer that has the counts, but not the days on which free coins run out.
    void SetUserCurrencyResponseOnlyCurrencyInfo(int currency, int currencyFree);
    // Takes over what somebody else has read, or failed to read.
    void set(const std::optional<Shop::Balance> &balance);

    // Both are 0 without a balance.
    Shop::Coins coins() const;

    std::optional<Shop::Balance> UserCurrencyResponse;
    // The free coins' lots must be read before they are shown.
    bool isNeedUpdateCurrencyHistory = true;

signals:
    void updated();

private:
    void UpdateAllCoin();
};
