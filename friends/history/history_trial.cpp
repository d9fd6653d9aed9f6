/*
 * Opens the scene's history popup with the OnlyMe filter, and spawns the popup first if the scene
 * has none.
 */
#include "friends/history/history_trial.h"

#include "engine/scene/world.h"
#include "friends/history/history_popup.h"

void RiRode::History::HistoryTest::OnInstantiateHistory()
{
    auto *popup = world().findByType<HistoryPopupController>();
    if (!popup)
        popup = world().spawn<HistoryPopupController>("HistoryPopup_Canvas");
    popup->open(History::SubCategoryFilter::OnlyMe);
}

#include "moc_history_trial.cpp"
