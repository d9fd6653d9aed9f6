#pragma once

#include "engine/scene/world.h"

#include <map>
#include <typeindex>

struct SignOutResets {
    std::map<std::type_index, std::function<void()>> byType;
};

// Like shared<T>(), for what belongs to the owner who is signed in: a sign-out puts a fresh T in its place.
template <class T> T &untilSignOut()
{
    shared<SignOutResets>().byType.try_emplace(typeid(T), [] { shared<T>() = T(); });
    return shared<T>();
}
