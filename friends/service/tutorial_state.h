#pragma once

#include "engine/tasks/task.h"
#include "server/graphql/friend_records.h"

// Where the friends tutorial stands. It leads over the friends, feeding, home and robot-link screens; each hands the
// phase on with SetTutorialPhaseToGlobalParams(), and the next takes it with GetAndClearTutorialPhase().
namespace quor_1072_friend_SM {

enum class TutorialPhase {
    Finished = -1,
    Zero,       // No friend yet: search, and a meal.
    OneNeedApi, // The meal is over, and the service doesn't know of the friendship yet.
    One,        // The second friend waits at home.
    Two,
    LinkageSetting,
};

// Stands in for the time that a request would take.
constexpr double TutorialDummyWaitSec = 0.5;

struct TutorialProgress {
    static TutorialProgress &get();

    TutorialPhase m_tutorialPhase = TutorialPhase::Finished;
    bool m_isFirstTutorial = false; // Not one that was started again from the help.
    QList<AppSync::Friend::RobotProfile> m_tutorialRobotProfileList;
};

TutorialPhase tutorialPhase();
bool isTutorial();
bool isFirstTutorial();
void SetTutorialPhase(TutorialPhase phase);
void SetTutorialPhaseToGlobalParams(TutorialPhase phase);
TutorialPhase GetAndClearTutorialPhase();

AppSync::Friend::RobotProfile GetTutorialProfile_First();
AppSync::Friend::RobotProfile GetTutorialProfile_Second();
QList<AppSync::Friend::RobotProfile> GetTutorialProfile_MatchingList();
bool IsDisplayTutorialFirstFriend();
QList<AppSync::Friend::RobotFriend> GetTutorialDummyFriendList(int count);

// Nothing when the service couldn't be asked; the owner has then been told.
Task<std::optional<bool>> RequestIsTutorialFinishedWithCacheCoroutine(QString cdid);

} // namespace quor_1072_friend_SM
