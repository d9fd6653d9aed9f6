/*
 * Wraps a std::map so that lookups never insert and entries come in the order of the enumeration's
 * values. Keys, values and iteration all follow that order, so the lists from Keys() and Values()
 * match index by index.
 */
#pragma once

#include <QList>
#include <map>

// A map keyed by an enumeration. A key that is absent reads as an empty value.
template <class Key, class Value>
requires std::is_enum_v<Key>
class EnumDictionary {
public:
    EnumDictionary() = default;
    // If a key is listed twice, the first entry stays, unlike with Add.
    EnumDictionary(std::initializer_list<std::pair<const Key, Value>> entries) : m_entries(entries) {}

    // Replaces what the key held.
    void Add(Key key, Value value) { m_entries.insert_or_assign(key, std::move(value)); }
    void Clear() { m_entries.clear(); }

    bool ContainsKey(Key key) const { return m_entries.contains(key); }

    const Value &operator[](Key key) const
    {
        // One shared empty value, so a reference can be returned for an absent key; ContainsKey
        // tells that case from a stored empty value.
        static const Value none{};
        const auto entry = m_entries.find(key);
        return entry == m_entries.end() ? none : entry->second;
    }

    QList<Key> Keys() const { return column<Key, 0>(); }
    QList<Value> Values() const { return column<Value, 1>(); }

    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

private:
    template <class T, size_t index> QList<T> column() const
    {
        QList<T> items;
        for (const auto &entry : m_entries)
            items.append(std::get<index>(entry));
        return items;
    }

    std::map<Key, Value> m_entries;
};
