#pragma once

// Which of Qt's events reach a screen reader, and the notices that it reads out by itself as they come up.
namespace SpokenEvents {

// What came up out of its sight.
void tellUncoveredNotices();
// To whoever presses Tab where that leads nowhere, as during a wait.
void tellWait();

} // namespace SpokenEvents
