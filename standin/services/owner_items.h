#pragma once

#include "standin/host/cloud_route.h"

namespace standin {

// What the shop server and the friend service share about the things that the owner has bought or been given.

constexpr int foodKind = 1;

// The product under which an item of the catalogue is sold.
Object productOf(const Data &item);
void giveItem(Cloud &cloud, const QString &itemId, int count);
// {itemList, the two transaction ids, timestamp}. The filter may hold itemId, itemType, itemKind, isGetAll and cdid.
Object ownedItems(Cloud &cloud, const Object &filter, const QString &language);

// A purchase or a use must quote the id that the last one left behind.
QString transactionId(Cloud &cloud, const QString &chain);
void endTransaction(Cloud &cloud, const QString &chain);

struct ItemUse {
    int code = 0; // the shop's status code
    Object record;
};
// Puts food into a robot's dish, or puts an accessory on it.
ItemUse useItem(Cloud &cloud, const QString &itemId, const Object &parameters);
// Takes a use back; food returns to the owner. False when it is too late.
bool cancelUse(Cloud &cloud, const QString &purchaseId);
// The owner tells the robot that it is time to eat. False when its settings, the stock or the dish forbid it.
bool feedByVoice(Cloud &cloud, const QString &cdid);

// True the first time that it is asked on a day.
bool isFirstToday(const Call &call, const QString &occasion);
void sendPresent(const Call &call, const Object &present);

// "SHOP-11001": the key of a status code's text in files/texts/errorCode.json.
QString messageCode(int code);

} // namespace standin
