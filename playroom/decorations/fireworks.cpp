/*
 * Lets off fireworks by the local clock and gives them their sound. Each component starts a
 * coroutine in start() and waits there instead of counting in update(). The random show keeps one
 * firework at a time: when that object is destroyed, as FireworksAudioPlayer does to its own
 * object after its timer, the pointer to it empties and the next can be placed.
 */
#include "playroom/decorations/fireworks.h"

#include "core/time/date_utility.h"
#include "engine3d/effects/particle_effect.h"
#include "engine3d/templates/template_component.h"
#include "playroom/events/room_resources.h"
#include "robot3d/robot/random_lot_box.h"
#include "ui/sound/sound_manager.h"

namespace quor_06_play {
namespace {

using Util::DateUtility::GetLocalDateTime;

const TemplateComponent<FireworksRandomAndContinueForDuration> show("FireworksRandomAndContinueForDuration",
                                                                    {"prefabs", "assetBundleName", "startAt", "endAt"});
const TemplateComponent<FireworksAudioPlayer>
    sounds("FireworksAudioPlayer", {"effectsRoot", "volumeAdjustFactor", "particleSystemPrefixes", "autoDestroyTimer"});

} // namespace

QString FireworksStarter::GetResourcesPath(const QString &stage, const QString &type)
{
    return QString("prefab/1006_play/3D/arrangement/summer/Fireworks/Fireworks_%1_%2").arg(stage, type);
}

Task<> FireworksStarter::letOff()
{
    const QDate today = GetLocalDateTime().date();
    if (today.year() != 2018 || today.month() != 8)
        co_return;
    // Days 1 to 10 are "1st", 11 to 20 "2nd", and the rest of the month "3rd".
    const QString stage = today.day() < 11 ? "1st" : today.day() < 21 ? "2nd" : "3rd";

    // Nine times, 22:00 included; the three full hours get the "rare" kind.
    for (QTime time(20, 0); time <= QTime(22, 0); time = time.addSecs(15 * 60)) {
        const QDateTime due(today, time);
        // Times already past are not made up for: a start at 20:20 begins with 20:30.
        if (due <= GetLocalDateTime())
            continue;
        co_await until([&] { return due < GetLocalDateTime(); });
        RoomResources::place(RoomResources::thing(GetResourcesPath(stage, time.minute() == 0 ? "rare" : "normal")));
    }
}

bool FireworksRandomAndContinueForDuration::IsForDuration() const
{
    const auto begin = Util::DateUtility::Parse(startAt), end = Util::DateUtility::Parse(endAt);
    const QDateTime now = GetLocalDateTime();
    // Both ends belong to the period. If either cannot be read, there is no show.
    return begin && end && *begin <= now && now <= *end;
}

void FireworksRandomAndContinueForDuration::start()
{
    run([this]() -> Task<> {
        // Looks once a second whether the last firework is gone. One still burning at the end of
        // the period is left to finish. An empty list ends the loop at once, so the draw below has
        // something to choose from.
        for (QPointer<QObject> firework; !prefabs.isEmpty(); co_await seconds(1)) {
            if (!firework && IsForDuration())
                firework = RoomResources::place(RoomResources::thing(*RandomUtility::anyOf(prefabs), assetBundleName),
                                                object());
        }
    });
}

void FireworksAudioPlayer::start()
{
    const auto sources = object()->findChildren<AudioSource *>(Qt::FindDirectChildrenOnly);
    for (QObject *burst : SceneTree::children(effectsRoot)) {
        const auto *effect = SceneTree::get<ParticleEffect>(burst);
        // The first fitting prefix wins, so a longer one must stand before a shorter one that it
        // begins with. With {"Big", "Small"}, the burst "Small_2" gets the second AudioSource.
        const auto prefix = std::ranges::find_if(
            particleSystemPrefixes, [=](const QString &each) { return burst->objectName().startsWith(each); });
        if (effect && prefix != particleSystemPrefixes.end())
            run(soundAfter(effect->startDelay(), sources.value(prefix - particleSystemPrefixes.begin())));
    }
    // Zero or less leaves the object in place.
    if (autoDestroyTimer <= 0)
        return;
    run([this]() -> Task<> {
        co_await seconds(autoDestroyTimer);
        world().destroy(object());
    });
}

Task<> FireworksAudioPlayer::soundAfter(double delay, QPointer<AudioSource> source)
{
    co_await seconds(delay);
    // Empty if the list had no source at that place, or if the source went during the delay.
    if (!source)
        co_return;
    source->setVolume(volumeAdjustFactor * soundManager::GetSeVolume());
    source->playOneShot(source->clip());
}

} // namespace quor_06_play

#include "moc_fireworks.cpp"
