#pragma once

#include "engine/support/secret.h"

#include <functional>
#include <memory>
#include <optional>

// The system's safe place for secrets. Its jobs are done in the order in which they were given.
class Keyring {
public:
    virtual ~Keyring() = default;

    // Waits for the answer, so it is only for the moment before the app's window opens.
    virtual std::optional<Secret> read(const QString &key) = 0;
    // `done` is called later, and not at all once the keyring is destroyed.
    virtual void write(const QString &key, const Secret &value, std::function<void(bool written)> done) = 0;
    virtual void remove(const QString &key) = 0;
};

// Installations with different data folders keep their secrets apart.
std::unique_ptr<Keyring> desktopKeyring(const QString &dataFolder);
