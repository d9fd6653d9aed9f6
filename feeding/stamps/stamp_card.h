#pragma once

#include "server/shop/shop_answers.h"

#include <QVariantList>
#include <QtQml/qqmlregistration.h>

// One slot of a stamp card; StampCard.qml draws a list of them.
class StampCardStamp {
    Q_GADGET
    QML_ANONYMOUS
    Q_PROPERTY(int number MEMBER number CONSTANT)
    Q_PROPERTY(bool isFinal MEMBER isFinal CONSTANT)
    Q_PROPERTY(bool isStamped MEMBER isStamped CONSTANT)
    Q_PROPERTY(bool isFriend MEMBER isFriend CONSTANT)
    Q_PROPERTY(int newIndex MEMBER newIndex CONSTANT)

public:
    using Cards = quorAPIResponse_PurchaseGetUsersStampCards;

    static QVariantList slotsOf(const Cards::SelectedStampCard &card);
    static QVariantList slotsOf(const Cards::ActiveStamp &card);

    int number = 0;
    bool isFinal = false;
    bool isStamped = false;
    bool isFriend = false;
    int newIndex = -1; // Its place among the stamps that land now.
};
