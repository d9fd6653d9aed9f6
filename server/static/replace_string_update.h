#pragma once

#include "engine/scene/world.h"

// Fetches the operators' replacements for the app's texts. ReplaceStringManager keeps them.
class ReplaceStringUpdate : public Service<ReplaceStringUpdate> {
public:
    // Starts a refresh unless one is running.
    void UpdateString();
    Task<> WaitWhileUpdating();

private:
    Task<> refresh();

    bool m_updating = false;
};
