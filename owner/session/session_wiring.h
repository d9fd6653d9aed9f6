#pragma once

// Has errors, requests and tokens reach the owner's session. Each start of the app begins with it.
void connectSession();
