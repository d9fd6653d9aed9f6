/*
 * Changes a room by the local time, in three ways. AutoDeactivate waits once and switches its
 * object off. The arranger goes through its lines in one coroutine, sleeping until each is due,
 * and remembers what it placed so that it can take it away. The picture changer looks at the clock
 * in each update(), holding the next slot and the seconds left for the present picture; its lines,
 * like the arranger's, are components that only carry data.
 */
#include "playroom/decorations/timed_decorations.h"

#include "core/time/date_utility.h"
#include "core/time/limited_time_event_utility.h"
#include "engine/support/log.h"
#include "engine3d/space/renderer.h"
#include "engine3d/templates/template_component.h"
#include "playroom/events/room_resources.h"
#include "ui/sound/sound_manager.h"

namespace quor_06_play {
namespace {

using LimitedTimeEvent::LimitedTimeEventUtility::GetLocalDateTime;

const TemplateComponent<AutoDeactivate> deactivate("AutoDeactivate", {"delay"});
const TemplateComponent<AutoArrengementByTime> arranger("AutoArrengementByTime");
const TemplateComponent<ArrangementTime> arrangement("ArrangementTime",
                                                     {"timeSpanStr", "parentNodeName", "prefab", "assetBundleName"});
const TemplateComponent<MaterialTextureChangeByTime> screen("MaterialTextureChangeByTime");
const TemplateComponent<DispScreenData> screenData("DispScreenData",
                                                   {"startTime", "dispSec", "texture", "assetBundleName", "clip"});

} // namespace

void AutoDeactivate::start()
{
    run([this]() -> Task<> {
        if (delay > 0)
            co_await seconds(delay);
        SceneObject::setActive(this, false);
    });
}

Task<> AutoArrengementByTime::arrange()
{
    // The day is read once, so the plan does not start again after midnight.
    const QDate today = GetLocalDateTime().date();
    const auto lines = SceneTree::all<ArrangementTime>(object());
    // The wait can last hours and a line may be destroyed meanwhile, hence the guarded copies and
    // the repeated checks of `line`.
    for (const QPointer<ArrangementTime> &line : QList<QPointer<ArrangementTime>>(lines.begin(), lines.end())) {
        const QTime time = line ? QTime::fromString(line->timeSpanStr, "HH:mm:ss") : QTime();
        if (line && !time.isValid())
            Log::debug("[AutoArrengementByTime/TimeConfig] ParseError start : " + line->timeSpanStr);
        const QDateTime due(today, time);
        // At 12:00 with lines for 11:00, 13:00 and 12:30, the first is skipped, the second
        // awaited, and the third has passed by then.
        if (!time.isValid() || due <= GetLocalDateTime())
            continue;

        co_await until([&] { return due < GetLocalDateTime(); });
        QObject *parent =
            !line || line->parentNodeName.isEmpty() ? object() : RoomResources::find(line->parentNodeName);
        if (line && parent)
            m_arranged.append(RoomResources::place(RoomResources::thing(line->prefab, line->assetBundleName), parent));
    }
}

void AutoArrengementByTime::removed()
{
    // Things placed under another parent would not go with this object by themselves.
    for (QObject *thing : std::as_const(m_arranged))
        world().destroy(thing);
}

void MaterialTextureChangeByTime::start()
{
    const QDateTime now = GetLocalDateTime();
    for (DispScreenData *data : SceneTree::all<DispScreenData>(object())) {
        const auto begin = Util::DateUtility::Parse(data->startTime);
        if (!begin)
            continue;
        m_slots.append({*begin, data});
        // A picture of 60 seconds that began 20 seconds ago has 40 left.
        const double timeLeft = data->dispSec - double(begin->msecsTo(now)) / 1000;
        // Joins the first listed picture already under way, without its sound, since its beginning
        // has passed.
        if (!*isShowing && *begin < now && timeLeft > 0) {
            SetDispScreenData(data, false);
            // Must follow the call above, which sets the full duration.
            m_timeLeft = timeLeft + 1;
        }
    }
    chooseNext(now);
}

void MaterialTextureChangeByTime::update()
{
    // The time runs only while a picture shows. Clearing comes before the check for the next slot,
    // so one that begins in this same frame is not wiped.
    if (*isShowing && (m_timeLeft -= world().clock().delta()) < 0)
        SetDispScreenData(nullptr, false);
    if (!m_next)
        return;
    if (const QDateTime now = GetLocalDateTime(); m_next->begin < now) {
        // Replaces a picture that is still showing. If the line is gone by now, its pointer is
        // null and the screen is cleared.
        SetDispScreenData(m_next->data, true);
        chooseNext(now);
    }
}

void MaterialTextureChangeByTime::chooseNext(const QDateTime &now)
{
    // Takes the first in list order, not the earliest. Of two slots with the same beginning only
    // the first is shown, as both have passed when the next is chosen.
    const auto next = std::ranges::find_if(m_slots, [&](const Slot &slot) { return slot.begin >= now; });
    m_next = next == m_slots.end() ? std::nullopt : std::optional(*next);
}

void MaterialTextureChangeByTime::SetDispScreenData(const DispScreenData *data, bool isSE)
{
    isShowing = data != nullptr;
    m_timeLeft = data ? data->dispSec : 0;
    if (const Renderer *renderer = Renderer::of(object())) {
        // An empty image takes the last picture off.
        renderer->material().setTexture(Material3D::mainTexture,
                                        data ? RoomResources::picture(data->texture, data->assetBundleName) : QImage());
    }
    if (data && data->clip && isSE) {
        data->clip->setVolume(soundManager::GetSeVolume());
        data->clip->play();
    }
}

} // namespace quor_06_play

#include "moc_timed_decorations.cpp"
