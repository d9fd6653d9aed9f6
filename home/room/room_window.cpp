#include "home/room/room_window.h"

#include "playroom/backgrounds/bg_scene_info.h"

using namespace quor_06_play;

void RoomWindowView::start()
{
    run([this]() -> Task<> {
        for (;; co_await seconds(60))
            picture = pictureOfNow();
    });
}

QString RoomWindowView::pictureOfNow()
{
    // The weather is drawn by the play room, for the day. Until then it is fair.
    const BgSceneInfo room{BackgroundSceneSelector::MasterData().GetNowTimeSlotEachMasterData(),
                           BackgroundMasterData::weatherOfToday()};
    return room.SceneName().replace("1006_play_room01", "home_window");
}

#include "moc_room_window.cpp"
