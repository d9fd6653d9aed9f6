#pragma once

#include "feeding/scene/feed_part.h"
#include "friends/history/history_popup.h"

// The feeding screen's way into the meal history, and from there to a friend's profile.
class FeedHistory : public FeedPart {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RiRode::History::HistoryPopupController, popup)

public:
    Q_INVOKABLE void OnOpenHistory() { run(open()); }
    bool IsOpenHistory() const { return popup->IsOpen(); }

private:
    Task<> open();
    Task<bool> leaveForProfile(QString cdid);
};
