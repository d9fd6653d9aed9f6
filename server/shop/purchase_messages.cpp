/*
 * Turns the shop's message codes into texts and shows them as popups. A table from the static
 * server replaces the stored one only once it has been parsed, and GetMessage looks codes up in
 * it. For a failed answer the codes are gathered first and then shown one after another.
 */
#include "server/shop/purchase_messages.h"

#include "core/texts/text_manager.h"
#include "engine/scene/world.h"
#include "engine/support/log.h"
#include "server/static/static_files.h"
#include "ui/errors/error_popup.h"

PurchaseStaticMessageManager &PurchaseStaticMessageManager::Instance()
{
    return shared<PurchaseStaticMessageManager>();
}

Task<> PurchaseStaticMessageManager::UpdateMessage()
{
    const auto file = co_await Util::APIUtility::RequestStaticServerWithCache(
        quor00_TextManager::GetSystemLanguagePurchaseSystemMessageJsonProxy());
    if (!file.text)
        co_return;
    QString error;
    if (const auto table = file.read<QMap<QString, MessageData>>(&error))
        dictMessage = *table;
    else
        Log::debug("[PurchaseStaticMessageManager] Failed to parse json\n" + error);
}

QString PurchaseStaticMessageManager::GetMessage(const QString &messageCode) const
{
    return HasMessage(messageCode) ? dictMessage[messageCode].message
                                   : textOf(eStringID::QUOR_STR_ERR_FOOD_TOP_UNKNOWN_ERR);
}

Task<> PurchaseStaticMessageManager::CheckAndShowErrorPopup(const quorAPIResponse_PurchaseBase &response) const
{
    QStringList codes;
    for (const auto &error : response.GetChildErrorInfos()) {
        if (error.IsNeedErrorPopup() && !codes.contains(error.messageCode))
            codes.append(error.messageCode);
    }
    // Also reached when there are child errors but none asks for a popup. Without a status block
    // the code is empty, and GetMessage words it like any other code.
    if (codes.isEmpty() && !response.IsSuccess())
        codes.append(response.statusInfo.value_or(quorAPIResponse_PurchaseBase::StatusInfo()).messageCode);
    return showInTurn(codes);
}

// The list is taken by value because CheckAndShowErrorPopup is no coroutine: its own `codes` is
// gone while the popups are still awaited.
Task<> PurchaseStaticMessageManager::showInTurn(QStringList messageCodes) const
{
    // Tested again before each popup, since the manager may be destroyed while one is open.
    const QPointer popup = Util::Utility::GetErrorPopupManager();
    for (const QString &code : messageCodes) {
        if (popup)
            co_await popup->Tell(ErrorPopup_Manager::eGeneric, GetMessage(code));
    }
}
