#pragma once

#include "core/texts/text_manager.h"
#include "engine/tasks/task.h"
#include "ui/errors/error_popup.h"

// The words and popups that the security screens share. Each task ends when its popup has closed.
namespace Security {

QString currentRobot();
// With the current robot's name for "[MIVO_NAME]".
QString text(eStringID id);
QString textAbout(eStringID id, const QString &personName);
// What the name takes the place of in a text: who is called "おかあさん" gets no second さん.
QString markFor(const QString &personName);

Task<> showError(ErrorPopup_Manager::ErrorState state);
Task<> showError(eStringID message);
Task<> showError(QString message);
// The plain popup of the request queue, with OK alone.
Task<> showNotice(eStringID title);

// Whether the robot reports back within 30 seconds. The owner has been told when it doesn't.
Task<bool> robotAnswers();

} // namespace Security
