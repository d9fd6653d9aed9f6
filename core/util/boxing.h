#pragma once

#include <QHashFunctions>

// One value in a box that converts to and from it.
template <class T> struct Boxing {
    Boxing(T value) : Value(std::move(value)) {}
    operator const T &() const { return Value; }

    bool Equals(const Boxing &other) const { return Value == other.Value; }
    size_t GetHashCode() const { return qHash(Value); }

    T Value;
};
