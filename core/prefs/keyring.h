#pragma once

#include "engine/support/secret.h"

#include <functional>
#include <memory>
#include <optional>

// The system's safe place for secrets. Its jobs are done in the order in which they were given. All answers come later,
// and not at all once the keyring is destroyed.
class Keyring {
public:
    virtual ~Keyring() = default;

    // An empty secret when it holds none of that key, and none when it doesn't say, as while it is locked.
    virtual void read(const QString &key, std::function<void(std::optional<Secret>)> answer) = 0;
    virtual void write(const QString &key, const Secret &value, std::function<void(bool written)> done) = 0;
    virtual void remove(const QString &key) = 0;
};

// Installations with different data folders keep their secrets apart.
std::unique_ptr<Keyring> desktopKeyring(const QString &dataFolder);
