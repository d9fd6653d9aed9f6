/*
 * Fills the gaps of a record in place, going down through its members and optionals. Lists and
 * other kinds stay as they are.
 */
#include "server/shop/charge_settings.h"

void ChargeSettings::fillDefaults(const Json::Type &type, void *value)
{
    if (type.kind == Json::Type::Text) {
        if (auto &text = *static_cast<QString *>(value); text.isNull())
            text = "";
    } else if (type.kind == Json::Type::Optional) {
        // A missing value is created first and then filled, so an absent Stamp ends with the name
        // "" and both numbers 0.
        fillDefaults(type.item(), type.held(value) ? const_cast<void *>(type.held(value)) : type.add(value, {}));
    } else if (type.kind == Json::Type::Record) {
        for (const Json::Member &member : type.members())
            fillDefaults(*member.type, static_cast<char *>(value) + member.offset);
    }
}
