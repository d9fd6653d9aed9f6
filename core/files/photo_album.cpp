#include "core/files/photo_album.h"

#include "core/files/file_utility.h"
#include "core/state/global_params.h"

namespace Util::Utility {

QString GetPhotoSavePath()
{
    const auto *state = GlobalParams::HasInstance() ? &app() : nullptr;
    // The digits are the same for every robot: owners' photos already live under that name.
    return phone().picturesFolder() + (state && state->FindRobotInfo(state->cdid()) ? "/mivo000" : "/mivo");
}

Task<bool> CheckExistFileCoroutine(QString folderPath, QString fileName)
{
    constexpr double patience = 10;
    const QString path = folderPath + '/' + fileName;
    const bool appeared = co_await until([&] { return IsExistFile(path); }, patience);
    if (appeared)
        phone().scanMedia(path);
    co_return appeared;
}

void PlayShutterSound()
{
    phone().playShutterSound();
}

} // namespace Util::Utility
