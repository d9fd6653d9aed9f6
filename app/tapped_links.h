#pragma once

class World;

// The stand-in's control page leaves a link in "standIn.tappedLink". It reaches the app as on a phone, where the owner
// taps it in another app and so brings this one back to the front.
void followTappedLinks(World &world);
