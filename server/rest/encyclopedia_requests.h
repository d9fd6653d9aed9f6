#pragma once

#include "core/texts/text_manager.h"
#include "server/queue/declared_request.h"
#include "server/rest/read_with.h"
#include "server/shop/refused_answer.h"

// The food collection of a robot.

struct ZukanItemFood {
    QString itemId;
    bool hasObtained = false;
    int eatenLevel = 0;
    JSON_RECORD(itemId, hasObtained, eatenLevel)
};

struct ZukanItemFoodDetail : ZukanItemFood {
    QString itemName, itemDescription;
    int itemKind = 0, itemType = 0, itemSubType = 0, eatenCount = 0;
    QString eatenFirst, eatenLatest;
    int obtainedCurrent = 0, obtainedTotal = 0;
    QString obtainedFirst, obtainedLatest;
    QStringList obtainedPlaces;
    JSON_DERIVED_RECORD(ZukanItemFood, itemName, itemDescription, itemKind, itemType, itemSubType, eatenCount,
                        eatenFirst, eatenLatest, obtainedCurrent, obtainedTotal, obtainedFirst, obtainedLatest,
                        obtainedPlaces)
};

struct EncyclopediaFoods {
    QString cuid, cdid, region;
    std::optional<QList<ZukanItemFood>> items;
    JSON_RECORD(cuid, cdid, region, items)

    static std::optional<EncyclopediaFoods> fromAnswer(const QByteArray &text)
    {
        return readUnlessRefused<EncyclopediaFoods>(text);
    }
};

struct EncyclopediaFood {
    QString cuid, cdid, region, lang;
    ZukanItemFoodDetail foodDetail;
    JSON_RECORD(cuid, cdid, region, lang, foodDetail)

    static std::optional<EncyclopediaFood> fromAnswer(const QByteArray &text)
    {
        return readWith<EncyclopediaFood>("foodDetail", text);
    }
};

API_REQUEST(quorAPIRequest_GetEncyclopediaFoodsList, EncyclopediaFoods, (QString cuid, QString cdid),
            Get(QUOR_PURCHASE_SERVER, "/users/{cuid}/robots/{cdid}/encyclopediaFoods", {cuid, cdid})
                .query("region", UserRegion::GetCurrRegionForApiParam()));

API_REQUEST(quorAPIRequest_GetEncyclopediaFoodsDetail, EncyclopediaFood, (QString cuid, QString cdid, QString itemId),
            Get(QUOR_PURCHASE_SERVER, "/users/{cuid}/robots/{cdid}/encyclopediaFoods/{itemId}", {cuid, cdid, itemId})
                .query("language", quor00_TextManager::GetSystemLanguageToSimple()));
