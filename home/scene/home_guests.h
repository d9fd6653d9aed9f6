#pragma once

#include "engine/tasks/task.h"

#include <QPointF>
#include <QSizeF>
#include <QString>

namespace AppSync::Friend {
struct RobotFriendProfile;
}

// What other features do on the home screen. A feature joins by putting a component that implements its interface
// into the scene; home finds it by type, and leaves out the steps of one that isn't there.
namespace HomeGuest {

class FriendCard {
public:
    using Profile = AppSync::Friend::RobotFriendProfile;
    enum Mode { BecomeFriend = 2, FeedFriend = 3 };

    // The friend service's whole answer, from which the card names a friend's home.
    virtual void SetupHomeAreas(const QString &answer) = 0;
    // Ends when the card has opened.
    virtual Task<> ShowCoroutine(Profile profile, Mode mode, std::function<void()> onCancel,
                                 std::function<void()> onOk) = 0;
    virtual void Hide() = 0;
    virtual bool IsOpen() const = 0;

protected:
    ~FriendCard() = default;
};

class FriendsTutorial {
public:
    enum Phase { Finished = -1, Two = 3 };
    static constexpr double TutorialDummyWaitSec = 0.5;

    struct Cursor {
        QString text;
        QPointF anchor, position;
        QSizeF size;
        QPointF arrowOffset;
        qreal messageOffsetY = 0;
    };

    virtual int GetAndClearTutorialPhase() = 0;
    virtual void SetTutorialPhaseToGlobalParams(int phase) = 0;
    virtual FriendCard::Profile GetTutorialProfile_Second() const = 0;
    // With its title.
    virtual QString GetMivoName(const FriendCard::Profile &profile) const = 0;
    virtual void ShowCursor(const Cursor &cursor) = 0;

protected:
    ~FriendsTutorial() = default;
};

} // namespace HomeGuest
