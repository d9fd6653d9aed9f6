#pragma once

// A test that opens a web page includes this, which lets the engine's own new-delete-type-mismatch pass in its program.
extern "C" [[gnu::used]] inline const bool loadsWebEngine = true;
