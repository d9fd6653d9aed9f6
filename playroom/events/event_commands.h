#pragma once

#include "playroom/events/strict_json.h"

#include <memory>

namespace LimitedTimeEvent {

struct BaseCommand;
using Command = std::shared_ptr<const BaseCommand>;

// One verb of an event. It does its work at once, and holds nothing of a scene: it runs again at the next visit.
struct BaseCommand {
    std::function<void()> Execute;
    // Only a command that stands for another has it. It may give none.
    std::function<Command()> choose;
    bool isAttachMivoAccessory = false;
};

// What the command would come down to if it ran now; none if to nothing.
Command GetRealCommand(const Command &command);

namespace CommandBuilderSelector {
// One of an unknown type does nothing.
Command BuildCommand(StrictJson json);
} // namespace CommandBuilderSelector

} // namespace LimitedTimeEvent
