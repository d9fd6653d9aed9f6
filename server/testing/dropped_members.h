#pragma once

#include "core/json/json.h"

#include <QStringList>

// The names of the members that an answer has and its record lacks. Reading forgives a misspelt name; this doesn't.
inline QStringList droppedMembers(const Json::Value &sent, const Json::Value &kept)
{
    QStringList dropped;
    for (const auto &[name, value] : sent.toObject()) {
        if (kept.toObject().contains(name))
            dropped += droppedMembers(value, kept[name]);
        else
            dropped += name;
    }
    for (qsizetype index = 0; index < sent.toArray().size(); ++index)
        dropped += droppedMembers(sent.toArray()[index], kept.toArray().value(index));
    dropped.sort();
    dropped.removeDuplicates();
    return dropped;
}
