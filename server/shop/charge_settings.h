/*
 * Models the settings of automatic feeding and buying as two trees of nested optional records, one
 * for a robot and one for a user. RobotBody and UserBody are the roots, read from an answer's
 * text; the records below them take Init() and Equals() from Editable. After Init() with
 * `nullIsDefault`, the optionals in a tree hold values, so code can go down through it without
 * meeting an empty one.
 */
#pragma once

#include "server/shop/refused_answer.h"

// Automatic feeding and buying. Each of the two records is both the answer to reading and the body for writing.
namespace ChargeSettings {

// `value` must point to an object of exactly the type described, since its members are reached by
// their byte offsets.
void fillDefaults(const Json::Type &type, void *value);

// Gives each record its two operations.
template <class Record> struct Editable {
    // Becomes a copy of `source`, if there is one. With `nullIsDefault`, whatever is missing then becomes empty or 0.
    void Init(const std::optional<Record> &source, bool nullIsDefault)
    {
        // Valid only because each record passes itself as the template argument; naming another
        // type there would make this cast undefined.
        auto &self = static_cast<Record &>(*this);
        // With neither a source nor `nullIsDefault`, the record keeps what it had.
        if (source || nullIsDefault)
            self = source.value_or(Record());
        // Comes after the copy, so that gaps within the source are filled as well: a FeedCommand
        // with a cmd1ItemId but no isEnabled keeps the id and gets 0.
        if (nullIsDefault)
            fillDefaults(Json::typeOf<Record>(), &self);
    }
    // Relies on the record's own ==, and fills up neither side first.
    bool Equals(const Record &other) const { return static_cast<const Record &>(*this) == other; }
};

template <class Record> struct Body : Editable<Record> {
    static std::optional<Record> fromAnswer(const QByteArray &text) { return readUnlessRefused<Record>(text); }
};

struct AutoFeeding : Editable<AutoFeeding> {
    QString breakfastItemId;
    QString lunchItemId;
    QString snackItemId;
    QString dinnerItemId;
    JSON_RECORD(breakfastItemId, lunchItemId, snackItemId, dinnerItemId)
};

struct FeedCommand : Editable<FeedCommand> {
    std::optional<int> isEnabled;
    std::optional<int> feedCountLimitOfDay;
    std::optional<int> feedTotalCountLimit;
    QString cmd1ItemId;
    QString cmd2ItemId;
    QString cmd3ItemId;
    JSON_RECORD(isEnabled, feedCountLimitOfDay, feedTotalCountLimit, cmd1ItemId, cmd2ItemId, cmd3ItemId)
};

struct Stamp : Editable<Stamp> {
    QString name;
    std::optional<int> inkColor;
    std::optional<int> frameType;
    JSON_RECORD(name, inkColor, frameType)
};

struct RobotChargeSetting : Editable<RobotChargeSetting> {
    std::optional<AutoFeeding> autoFeeding;
    std::optional<FeedCommand> feedCommand;
    std::optional<Stamp> stamp;
    JSON_RECORD(autoFeeding, feedCommand, stamp)
};

struct Robot : Editable<Robot> {
    QString cdid;
    std::optional<RobotChargeSetting> settings;
    JSON_RECORD(cdid, settings)
};

// Init() without a source but with `nullIsDefault` builds the whole tree: the robot, its settings
// and the three records in them. The cdid is then "" and names no robot.
struct RobotBody : Body<RobotBody> {
    std::optional<Robot> robot;
    JSON_RECORD(robot)
};

struct FeedAutoCharge : Editable<FeedAutoCharge> {
    std::optional<int> isEnabled;
    std::optional<int> triggerNumber;
    std::optional<int> purchaseNumber;
    JSON_RECORD(isEnabled, triggerNumber, purchaseNumber)
};

struct CurrencyAutoCharge : Editable<CurrencyAutoCharge> {
    std::optional<int> isEnabled;
    std::optional<int> triggerNumber;
    QString purchaseProductId;
    JSON_RECORD(isEnabled, triggerNumber, purchaseProductId)
};

struct UserChargeSetting : Editable<UserChargeSetting> {
    std::optional<FeedAutoCharge> feedAutoCharge;
    std::optional<CurrencyAutoCharge> currencyAutoCharge;
    JSON_RECORD(feedAutoCharge, currencyAutoCharge)
};

struct User : Editable<User> {
    std::optional<UserChargeSetting> settings;
    JSON_RECORD(settings)
};

struct UserBody : Body<UserBody> {
    std::optional<User> user;
    JSON_RECORD(user)
};

} // namespace ChargeSettings

// Has neither Init() nor Equals(), so a missing time or method type stays null and has to be
// checked before use.
struct FeedHistories {
    struct History {
        QString historyId;
        std::optional<int> finishedTime;
        QString itemName;
        std::optional<int> feedMethodType;
        JSON_RECORD(historyId, finishedTime, itemName, feedMethodType)
    };

    QList<History> histories;
    JSON_RECORD(histories)
};
