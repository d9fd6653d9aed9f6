/*
 * Plays a button's sound by its number; None stays silent.
 */
#include "ui/controls/tap_sound.h"

#include "ui/sound/sound_manager.h"

void TapSound::play(int key) const
{
    if (key != None)
        Util::Utility::Play_SE(key);
}

#include "moc_tap_sound.cpp"
