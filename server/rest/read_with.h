#pragma once

#include "core/json/json.h"

// For a record's fromAnswer(), when without this member a screen would show what nobody has said, such as "off".
template <class Record> std::optional<Record> readWith(const char *member, const QByteArray &answer)
{
    const auto told = Json::read<Json::Object>(answer);
    return told && !(*told)[member].isNull() ? Json::read<Record>(answer) : std::nullopt;
}
