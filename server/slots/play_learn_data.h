/*
 * Holds four touch counters that convert to and from JSON, and raises the one a contact type
 * selects, stopping at the largest int.
 */
#pragma once

#include "core/json/json_record.h"
#include "engine/support/log.h"

#include <array>

namespace quor_06_play {

// The values index the array in IncrementContactCount(), so both must keep the same order.
enum class ContactType { Tap, Stroke, Ball, Bone };

// How often the owner has touched the virtual robot, and played with it.
struct PlayLearnData {
    struct Contact {
        int count = 0;
        JSON_RECORD(count)
    };
    struct Contacts {
        Contact tap, stroke, ball, bone;
        JSON_RECORD(tap, stroke, ball, bone)
    };

    Contacts contacts;
    JSON_RECORD(contacts)

    static std::shared_ptr<PlayLearnData> CreateDefault() { return std::make_shared<PlayLearnData>(); }

    void IncrementContactCount(ContactType type)
    {
        const std::array all{&contacts.tap, &contacts.stroke, &contacts.ball, &contacts.bone};
        // A negative value cast to this type turns into a huge size_t, so one comparison catches
        // both ends.
        if (size_t(type) >= all.size())
            return Log::error("Invalid contact type.");
        int &count = all[size_t(type)]->count;
        // Adds 1 or 0: at the maximum the comparison is false and the count stays put instead of
        // overflowing.
        count += count < std::numeric_limits<int>::max();
    }
};

} // namespace quor_06_play
