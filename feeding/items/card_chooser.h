#pragma once

#include "core/json/json_record.h"
#include "ui/popups/simple_popup.h"

class MessageCardDataManager;

// The list from which the owner picks a card for a message food. It begins with the card that the food had last time.
class ItemUseMsgCardSelectPopupController : public PopupController {
    Q_OBJECT
    QML_ELEMENT
    VIEW_STATE(QStringList, titles, {})
    VIEW_STATE(int, checkedIndex, -1)

public:
    struct MsgCardSelectedData {
        struct Food {
            QString foodId, cardId;
            JSON_RECORD(foodId, cardId)
        };

        QList<Food> foods;
        JSON_RECORD(foods)
    };

    static void SaveMsgCardSelectedDate(const QString &foodId, const QString &cardId);
    static MsgCardSelectedData LoadMsgCardSelectedDate();

    // Offers the cards that are in date and on the phone.
    void Setup(const MessageCardDataManager &manager, const QString &itemId);
    bool IsAnyChecked() const { return checkedIndex >= 0; }
    QString GetSelectedCardId() const { return m_cardIds.value(checkedIndex); }

    Q_INVOKABLE void ShowMsgCardPopup() { run(m_PopupManager->Ask()); }
    Q_INVOKABLE void choose(int index);

private:
    QStringList m_cardIds;
};
