#pragma once

#include "engine/tasks/task.h"

#include <QString>

namespace Util::Utility {

QString GetPhotoSavePath();
// Waits up to ten seconds for a picture that is being written, and tells the album about it. False if it never came.
Task<bool> CheckExistFileCoroutine(QString folderPath, QString fileName);
void PlayShutterSound();

} // namespace Util::Utility
