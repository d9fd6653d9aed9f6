#pragma once

#include "core/json/json_record.h"

namespace quor_06_play {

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
};

} // namespace quor_06_play
