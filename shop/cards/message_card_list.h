#pragma once

#include "core/json/json_record.h"

// The cards that can go with a meal, and the parts that they are built of, as the package "messagecards/data" has them.

struct MessageCardList {
    struct MessageText {
        QString title_jp, title_en;
        QString text_jp;
        float text_jp_scale = 1;
        QString text_en;
        float text_en_scale = 1;
        QString text_history_jp, text_history_en;
        JSON_RECORD(title_jp, title_en, text_jp, text_jp_scale, text_en, text_en_scale, text_history_jp,
                    text_history_en)
    };

    struct MessageColor {
        float r = 0, g = 0, b = 0, a = 1;
        JSON_RECORD(r, g, b, a)
    };

    // Local times. An empty one leaves its side open.
    struct MessageDate {
        QString startedAt, endedAt;
        JSON_RECORD(startedAt, endedAt)
    };

    struct MessageCardPart {
        QString partId;
        QString attachNodeName;   // "food", or one of the anchors on the screen.
        bool messageFlag = false; // It carries the text.
        JSON_RECORD(partId, attachNodeName, messageFlag)
    };

    // With all three assets named, the card brings a food of its own.
    struct MessageCardFeedData {
        QString assetBundleName, assetName, arAssetName;
        QString food_name_jp, food_name_en;
        JSON_RECORD(assetBundleName, assetName, arAssetName, food_name_jp, food_name_en)
    };

    struct MessageCard {
        QString cardId;
        MessageText messageText;
        MessageColor messageColor;
        std::optional<MessageDate> messageDate;
        std::optional<QList<MessageCardPart>> parts;
        MessageCardFeedData messageFeedData;
        JSON_RECORD(cardId, messageText, messageColor, messageDate, parts, messageFeedData)
    };

    QList<MessageCard> cards;
    JSON_RECORD(cards)
};

struct MessageCardPartList {
    struct MessageCardPartBase {
        QString prefabName;
        JSON_RECORD(prefabName)
    };

    struct MessageCardPart {
        QString partId;
        QString assetBundleName;
        QString messageRootName; // The child under which the text goes.
        float messageScale = 1;  // The height of a line of it in the world.
        QList<MessageCardPartBase> parts;
        JSON_RECORD(partId, assetBundleName, messageRootName, messageScale, parts)
    };

    QList<MessageCardPart> datas;
    JSON_RECORD(datas)
};

namespace MessageCardPackage {

constexpr auto name = "messagecards/data";
constexpr auto cardList = "MessageCardList";
constexpr auto partList = "MessageCardPartList";

} // namespace MessageCardPackage
