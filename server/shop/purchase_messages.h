#pragma once

#include "server/queue/api_controller.h"
#include "server/shop/shop_status.h"

// The words for the shop's failures. They come from the static server, so that the shop's operators can change them.
class PurchaseStaticMessageManager {
public:
    struct MessageData {
        QString message;
        QString description;
        JSON_RECORD(message, description)
    };

    static PurchaseStaticMessageManager &Instance();

    // The table stays as it is when the file can't be had or read.
    Task<> UpdateMessage();
    bool HasMessage(const QString &messageCode) const { return dictMessage.contains(messageCode); }
    // A general text for a code that the table lacks.
    QString GetMessage(const QString &messageCode) const;
    // One popup for each kind of partial error; without any, one for a status block that tells of no success.
    // Ends when the last has closed.
    Task<> CheckAndShowErrorPopup(const quorAPIResponse_PurchaseBase &response) const;

private:
    Task<> showInTurn(QStringList messageCodes) const;

    QMap<QString, MessageData> dictMessage;
};

namespace Shop {

// The answer, if it tells of success. Otherwise the owner hears why: from the shop, or from the general dialog.
template <class Answer> Task<std::optional<Answer>> readOrExplain(ApiProc proc)
{
    const std::optional<Answer> answer = proc->read<Answer>();
    if (answer && answer->IsSuccess())
        co_return answer;
    if (answer)
        co_await PurchaseStaticMessageManager::Instance().CheckAndShowErrorPopup(*answer);
    else
        co_await quorAPIController::ProcGeneralErrorDialog(proc);
    co_return std::nullopt;
}

} // namespace Shop
