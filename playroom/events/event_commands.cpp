/*
 * Turns the JSON commands of an event into callables, in two stages. BuildCommand picks a builder
 * from a table by type; the builder reads its args at once, so that malformed ones show up while
 * the file is read, and returns a closure. Objects of the scene are looked up when the closure
 * runs, which lets a built command run at one visit after another. Commands that hold others build
 * them through BuildCommand too. Listeners, moved things and switched objects leave an undo step
 * in the shared RoomChanges.
 */
#include "playroom/events/event_commands.h"

#include "core/time/limited_time_event_utility.h"
#include "engine3d/ways/nav_surface.h"
#include "playroom/behaviour/called_states.h"
#include "playroom/behaviour/ozle_controller.h"
#include "playroom/broker/event_senders.h"
#include "playroom/broker/event_timer.h"
#include "playroom/events/event_conditions.h"
#include "playroom/events/event_providers.h"
#include "playroom/events/room_changes.h"
#include "playroom/events/room_resources.h"
#include "playroom/toys/item_shoot.h"
#include "robot3d/robot/random_lot_box.h"
#include "ui/images/bitmap.h"

namespace LimitedTimeEvent {
namespace {

using namespace quor_06_play;
using namespace ProviderBuilderSelector;
using CommandBuilderSelector::BuildCommand;

// Optional commands are kept as an empty Command, and calling an empty std::function throws, so
// commands are run through here.
void execute(const Command &command)
{
    if (command)
        command();
}

// For fields that may be null. BuildCommand would take a null as well, but it would log a warning
// and return a dummy in place of an empty Command.
Command commandOrNone(StrictJson json)
{
    return json.isNull() ? nullptr : BuildCommand(json);
}

// Stands in where there is nothing to do. The info goes into the log when the command runs, not
// when it is built.
Command DummyCommand(const QString &info = {})
{
    return [info] { Log::debug("DummyCommand[" + info + "].Execute"); };
}

// The handler ends with the season, or with the scene.
template <class Event, class Handler> void listen(Event event, Handler handler)
{
    // The stored connection names this one handler, so the undo step leaves other listeners of the
    // same signal alone. If the connection is already gone, disconnecting it again does nothing.
    EventBroker *broker = EventBroker::Find();
    const auto connection = QObject::connect(broker, event, broker, std::move(handler));
    shared<RoomChanges>().add([connection] { QObject::disconnect(connection); });
}

bool isNamed(const Component *component, const QString &name)
{
    return component->object()->objectName() == name;
}

void replanWays()
{
    if (NavSurface *floor = NavSurface::find())
        floor->invalidate();
}

// Has to be called before the thing is moved, since it records the parent that the thing has at
// this moment. The QPointers turn null when either object is deleted, and the undo step then does
// nothing.
void notePlaceOf(QObject *thing)
{
    shared<RoomChanges>().add([thing = QPointer(thing), place = QPointer(SceneTree::parent(thing))] {
        if (thing && place)
            SceneTree::reparent(thing, place);
    });
}

// Logs an empty result but still returns it, so the caller has to check before using it.
template <class T> T provideOrLog(const Provider<T> &provider, const char *command)
{
    const T thing = provider.Provide();
    if (!thing)
        Log::error(QString("[%1] %2 provides null.").arg(command, provider.name));
    return thing;
}

Command AddTappedToggleEventHandlerCommand(StrictJson args)
{
    // Both inner commands are built once, here, and the toggle's new value picks one at each tap.
    // With toggleOffCommand null, switching off does nothing.
    return [name = args["senderName"].text(), on = BuildCommand(args["toggleOnCommand"]),
            off = commandOrNone(args["toggleOffCommand"])] {
        listen(&EventBroker::OnTappedToggle, [=](const TappedToggleEventSender *sender, bool value) {
            if (isNamed(sender, name))
                execute(value ? on : off);
        });
    };
}

// The two names are not interchangeable: the collider that reports has to be senderName and the
// one it met otherName. The names are compared at each signal, so the things may appear after the
// handler was added.
auto whenTheyMeet(StrictJson args)
{
    return [senderName = args["senderName"].text(), otherName = args["otherName"].text(),
            command = BuildCommand(args["command"])](const Collider *sender, const Collider *other) {
        if (isNamed(sender, senderName) && isNamed(other, otherName))
            execute(command);
    };
}

Command AddTriggerEnterEventHandlerCommand(StrictJson args)
{
    return [handler = whenTheyMeet(args)] { listen(&EventBroker::OnTriggerEntered, handler); };
}

Command AddTriggerStayAndStoppedEventHandlerCommand(StrictJson args)
{
    // A limit below 1 counts as 1. With limitNum 2 the command runs when the signal reports stop 1
    // or 2, and not at stop 3.
    return [handler = whenTheyMeet(args), limitNum = std::max(args["limitNum"].integer(), 1)] {
        listen(&EventBroker::OnTriggerStayAndStopped, [=](const Collider *sender, const Collider *other, int stops) {
            if (stops <= limitNum)
                handler(sender, other);
        });
    };
}

Command TimerOnTimeTodayCommand(StrictJson args)
{
    // The format is strict: "25:00:00" gives an invalid QTime, which is reported as a problem of
    // the file.
    const QTime timeOfDay = QTime::fromString(args["time"].text(), "HH:mm:ss");
    args["time"].expect(timeOfDay.isValid(), "a time of day");
    // The date is taken when the command is built, not when it runs, so a command built on one day
    // keeps that day's date.
    const QDateTime time(LimitedTimeEventUtility::GetLocalDateTime().date(), timeOfDay);
    const Command command = BuildCommand(args["command"]);
    return [=] {
        EventTimer::Find()->RegisterOnTime(time);
        // The signal is shared by the registered times, so the handler compares the time raised
        // with its own. Without this, another command's timer would set this one off.
        listen(&EventBroker::OnTimerOnTime, [=](const QDateTime &raised) {
            if (raised == time)
                execute(command);
        });
    };
}

Command RandomWithWeightCommand(StrictJson args)
{
    if (args.isNull() || args["commandWithWeights"].isNull())
        return DummyCommand("RandomWithWeightCommand");
    // Weights have to be written as integers; 1.0 makes the file malformed.
    const auto entries = args["commandWithWeights"].each([](StrictJson entry) {
        return RandomLotCandidate(float(entry["weight"].integer()), BuildCommand(entry["command"]));
    });
    // The lot is drawn at each run, so one built command may do different things at different
    // visits. An empty list is caught before the draw and does nothing.
    return [entries] {
        if (!entries.isEmpty())
            execute(RandomLotBox(entries).Lot());
    };
}

Command ConditionedCommand(StrictJson args)
{
    // The condition is built once but judged at each run. When it fails and falseCommand is null,
    // execute gets an empty command and nothing happens.
    return [holds = ConditionBuilderSelector::BuildCondition(args["condition"]),
            ifTrue = BuildCommand(args["trueCommand"]),
            ifFalse = commandOrNone(args["falseCommand"])] { execute(holds() ? ifTrue : ifFalse); };
}

Command MultiCommand(StrictJson args)
{
    // The commands run in the order of the list, so a later one can use what an earlier one put
    // into the scene.
    return [commands = args["commands"].each(BuildCommand)] { std::ranges::for_each(commands, execute); };
}

Command SetActiveObjectCommand(StrictJson args)
{
    return [name = args["objName"].text(), flag = args["flag"].flag()] {
        QObject *object = world().find(name);
        if (!object)
            return Log::error(QString("[SetActiveObjectCommand] %1 is not found.").arg(name));
        // The old state is read here, before the switch below; read afterwards, the undo step
        // would only repeat the new state.
        shared<RoomChanges>().add([object = QPointer(object), wasActive = SceneObject::isActive(object)] {
            SceneObject::setActive(object, wasActive);
        });
        SceneObject::setActive(object, flag);
        // The object may stand in the way or have just cleared it, so the ways over the floor have
        // to be worked out again.
        replanWays();
    };
}

Command ArrangeRoomItemCommand(StrictJson args)
{
    return [nodeName = args["nodeName"].text(), provider = BuildComponentProvider(args["provider"])] {
        QObject *node = RoomResources::find(nodeName);
        if (!node)
            return Log::error(QString("[ArrangeRoomItemCommand] %1 node not found.").arg(nodeName));
        QObject *thing = provideOrLog(provider, "ArrangeRoomItemCommand");
        // A thing that holds the node can't be hung beneath it, as the tree would then close on
        // itself. Such a command is dropped without a log line.
        if (!thing || SceneTree::subtree(thing).contains(node))
            return;
        // Noted before the move, or the undo step would put the thing back where it has just been
        // hung.
        notePlaceOf(thing);
        SceneTree::reparent(thing, node);
        // Something without a collider blocks no way, so the floor is left as it is.
        if (SceneTree::first<Collider>(thing))
            replanWays();
    };
}

Command AttachMivoAccessoryCommand(StrictJson args)
{
    return [nodeName = args["nodeName"].text(), provider = BuildComponentProvider(args["provider"])] {
        auto *attachment = world().findByType<OZLEAttachment>();
        // Looked for before the provider is asked, so that nothing is newly made when there is no
        // robot to wear it.
        if (!attachment)
            return Log::error("[AttachMivoAccessoryCommand] failed to get OZLEAttachment.");
        QObject *thing = provideOrLog(provider, "AttachMivoAccessoryCommand");
        if (!thing || SceneTree::subtree(thing).contains(attachment->GetItemAttachNode(nodeName)))
            return;
        // Both undo steps are registered before the accessory is attached: its former parent has
        // to be read while it still hangs there. The release step does nothing once the attachment
        // itself is gone.
        notePlaceOf(thing);
        shared<RoomChanges>().add([attachment = QPointer(attachment), thing = QPointer(thing)] {
            if (attachment)
                attachment->ReleaseAccessory(thing);
        });
        attachment->AttachAccessory(nodeName, thing, OZLEAttachment::AccGroup::Seasonality);
    };
}

Command ReplaceMivoItemCommand(StrictJson args)
{
    // The names are also the last part of a scene object's name: Ball leads to
    // ItemShootButton_Ball.
    enum class ReplaceItemType { Ball, Bone };
    if (args.isNull())
        return DummyCommand("ReplaceMivoItemCommand");
    return [button = "ItemShootButton_" + enumName(args["itemType"].enumeration<ReplaceItemType>()),
            toys = BuildAssetProvider<Prefab>(args["itemProvider"]),
            icons = BuildAssetProvider<QImage>(args["itemIconProvider"]),
            captions = StringProvider(args["itemStringIdName"].text())] {
        // The toy, its picture and its caption are replaced independently, so a missing picture
        // doesn't keep the new toy from being thrown. A toy is taken only if its PlayableItem has
        // a physics body; otherwise the button keeps the one it has.
        const Prefab toy = toys.Provide();
        if (!toy)
            Log::error("Item object is null.");
        else if (toy.ask<Item::PlayableItem>([](const auto &it) { return it.PhysicsBody() != nullptr; }) != true)
            Log::debug("PlayableItem component is not set");
        else if (auto *logic = world().find<ItemButton>(button))
            logic->shootItemPrefab = toy;

        if (const QImage icon = icons.Provide(); icon.isNull())
            Log::error("Item sprite is null.");
        else if (auto *image = world().find<Bitmap>(button + "/Image"))
            image->setImage(icon);

        if (const QString caption = captions.Provide(); caption.isEmpty())
            Log::error("Item string is null.");
        else if (QObject *label = world().find(button + "/Text"))
            label->setProperty("text", caption);
    };
}

Command ReplaceStrokingHandCommand(StrictJson args)
{
    if (args.isNull())
        return DummyCommand("ReplaceStrokingHandCommand");
    return [icons = BuildAssetProvider<QImage>(args["iconProvider"])] {
        auto *hand = world().find<Bitmap>("StrokingHand/ef_tex_icon_02");
        if (!hand)
            return Log::error("StrokingHand object is null.");
        const QImage icon = icons.Provide();
        if (icon.isNull())
            return Log::error("Icon sprite is null.");
        hand->setImage(icon);
    };
}

Command SetMivoFootStepSECommand(StrictJson args)
{
    if (args.isNull())
        return DummyCommand("SetMivoFootStepSECommand");
    return [provider = BuildAssetProvider<SoundClip>(args["provider"])] {
        const auto *robot = world().findByType<OZLEController>();
        // The provider is asked even when there is no robot, so a missing sound is logged in
        // either case.
        if (const SoundClip sound = provideOrLog(provider, "SetMivoFootStepSECommandBuilder"); sound && robot)
            robot->FootStep->SetSE(sound);
    };
}

Command SetLockMivoAnimationCommand(StrictJson args)
{
    if (args.isNull() || args["names"].isNull())
        return DummyCommand("SetLockMivoAnimationCommand");
    // One command both locks and unlocks, by its flag. An unknown mode name is a problem of the
    // file and is found while building.
    return [modes = args["names"].each(&StrictJson::enumeration<OZLEAnimationMode>), locks = args["flag"].flag()] {
        auto *animation = world().find<OZLEAnimation>("OZLE_play");
        if (!animation)
            return Log::error("[SetLockMivoAnimationCommand] OZLEAnimation is not found.");
        for (const OZLEAnimationMode mode : modes)
            locks ? animation->LockAnimation(mode) : animation->UnlockAnimation(mode);
    };
}

Command CancelMivoCurrentStateCommand(StrictJson)
{
    return [] {
        if (auto *robot = world().findByType<OZLEController>())
            robot->Cancel.SetCancel(OZLECancel::All);
    };
}

Command PlayMivoSpecialAnimationCommand(StrictJson args)
{
    if (args.isNull() || args["destinationTarget"].isNull())
        return DummyCommand("PlayMivoSpecialAnimationCommand");
    // Tells a field that was left null from one that is set. A set field is still read strictly: a
    // distance of 1.0 passes, while 1 does not.
    const auto unlessNull = [](StrictJson json, auto build) {
        return json.isNull() ? std::nullopt : std::optional(std::invoke(build, json));
    };
    const double distance = unlessNull(args["destinationTarget"]["distance"], &StrictJson::real).value_or(0);
    const auto destination = unlessNull(args["destinationTarget"]["provider"], BuildComponentProvider);
    const auto lookTarget = unlessNull(args["lookTargetProvider"], BuildComponentProvider);
    const auto clips = unlessNull(args["clipsProvider"], BuildDataProvider);
    const StrictJson whenStart = args["commandWhenStart"];
    const Command startCommand = whenStart.isNull() ? nullptr : BuildCommand(whenStart["command"]);
    const QString tag = whenStart.isNull() ? "" : whenStart["tagForEvent"].text();

    return [=] {
        auto *robot = world().findByType<OZLEController>();
        if (!robot)
            return Log::error("[PlayMivoSpecialAnimationCommand] cannot find ozleController");
        // Without a destination provider the goal stays null and the animation goes ahead. A
        // provider that is there but finds nothing stops the command before anything has been
        // changed.
        QObject *goal = destination ? destination->Provide() : nullptr;
        if (destination && !goal)
            return Log::error("[PlayMivoSpecialAnimationCommand] cannot find destinationTarget");

        if (startCommand) { // Only the latest is waited for.
            // With no receiver and no slot named, this drops each listener of the signal, whoever
            // connected it. Their undo steps stay in RoomChanges and later find nothing to
            // disconnect.
            QObject::disconnect(EventBroker::Find(), &EventBroker::OnOzleSpecialAnimationStart, nullptr, nullptr);
            listen(&EventBroker::OnOzleSpecialAnimationStart, [=](const QString &started) {
                if (started == tag)
                    execute(startCommand);
            });
        }
        // The order matters: the parameters first, then the flag, and last the cancelling, so that
        // everything is in place when the robot drops what it is doing. The distance is held
        // within 1000 either way, so 2500 becomes 1000.
        robot->SetParams(SpecialAnimationParams{
            goal, float(std::clamp(distance, -1e3, 1e3)), lookTarget ? lookTarget->Provide() : nullptr,
            clips ? robot->Animation->CreateSpecialAnimationOverrides(clips->Provide()) : AnimationClipOverrides(),
            tag});
        robot->Animation->ShouldPlaySpecialAnimation = true;
        robot->Cancel.SetCancel(OZLECancel::All);
    };
}

// A new command needs a row here to be found. The names are compared exactly, including case.
const std::pair<QStringView, Command (*)(StrictJson args)> builders[] = {
    {u"AddTappedToggleEventHandler", AddTappedToggleEventHandlerCommand},
    {u"AddTriggerEnterEventHandler", AddTriggerEnterEventHandlerCommand},
    {u"AddTriggerStayAndStoppedEventHandler", AddTriggerStayAndStoppedEventHandlerCommand},
    {u"ArrangeRoomItem", ArrangeRoomItemCommand},
    {u"AttachMivoAccessory", AttachMivoAccessoryCommand},
    {u"CancelMivoCurrentState", CancelMivoCurrentStateCommand},
    {u"Conditioned", ConditionedCommand},
    {u"Multi", MultiCommand},
    {u"PlayMivoSpecialAnimation", PlayMivoSpecialAnimationCommand},
    {u"RandomWithWeight", RandomWithWeightCommand},
    {u"ReplaceMivoItem", ReplaceMivoItemCommand},
    {u"ReplaceStrokingHand", ReplaceStrokingHandCommand},
    {u"SetActiveObject", SetActiveObjectCommand},
    {u"SetLockMivoAnimation", SetLockMivoAnimationCommand},
    {u"SetMivoFootStepSE", SetMivoFootStepSECommand},
    {u"TimerOnTimeToday", TimerOnTimeTodayCommand},
};

} // namespace

// A null command gets the type "null", which matches no row, so it ends as a dummy with a warning
// like an unknown type. Neither makes the file malformed.
Command CommandBuilderSelector::BuildCommand(StrictJson json)
{
    const QString type = json.isNull() ? "null" : json["commandType"].text();
    // The key has to be there even for a command that reads no args, though its value may be null.
    const StrictJson args = json.isNull() ? json : json["args"];
    for (const auto &[name, build] : builders) {
        if (type == name)
            return build(args);
    }
    Log::warning("Not supported command: " + type);
    return DummyCommand();
}

} // namespace LimitedTimeEvent
