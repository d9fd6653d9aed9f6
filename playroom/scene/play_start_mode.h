#pragma once

namespace quor_06_play {

// Under FlashManager::Key::PlayStartMode. The photo screens set PhotoStand when they lead back to the stand.
enum class PlayStartMode { Normal, PhotoStand };

} // namespace quor_06_play
