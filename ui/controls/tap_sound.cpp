#include "ui/controls/tap_sound.h"

void TapSound::play(int) const {}

#include "moc_tap_sound.cpp"
