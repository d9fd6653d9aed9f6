#pragma once

#include <QByteArray>
#include <QList>
#include <QMap>
#include <QString>

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <vector>

class Secret;

// Makes a plain struct a record: something that can be written as JSON, read from it and compared.
//
//     struct Volume {
//         QString name;                         // a null QString is absent, "" is the empty text
//         int steps = 10;                       // always written; keeps its default when absent
//         std::optional<int> percent;           // may be absent; so may any list or record in an optional
//         QList<Preset> presets;                // absent reads as empty
//         QMap<QString, QString> titles;
//         QString default_;                     // a trailing underscore is dropped: "default"
//         QString eTag;
//         JSON_RECORD(name, steps, percent, presets, titles, default_, Json::named("E-Tag", eTag))
//     };
//
// Members are written in the order of the list. They may also be enumerations (as their number), a Secret, a
// Json::Value (anything), a Json::OrderedMap, or static constants, which are written and never read.
// The list is a template so that a record costs the compiler nothing until a file writes or reads it.
// `==` writes both as JSON: not for every frame, nor to search a long list.
#define JSON_RECORD(...) JSON_RECORD_AFTER(, #__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__)

// For a record that derives from another: the members of `Base` come first.
#define JSON_DERIVED_RECORD(Base, ...)                                                                                 \
    JSON_RECORD_AFTER(Base::describeMembers(members);, #__VA_ARGS__ __VA_OPT__(, ) __VA_ARGS__)

#define JSON_RECORD_AFTER(inherited, ...)                                                                              \
    using IsJsonRecord = void;                                                                                         \
    template <class Members> void describeMembers(Members &members) const                                              \
    {                                                                                                                  \
        inherited members.add(__VA_ARGS__);                                                                            \
    }                                                                                                                  \
    template <Json::Record Other> bool operator==(const Other &other) const                                            \
    {                                                                                                                  \
        return Json::equal(*this, other);                                                                              \
    }

namespace Json {

class Object;
class Value;

template <class T>
concept Record = requires
{
    typename T::IsJsonRecord;
};

// A JSON object whose members keep the order of the text; a QMap sorts them.
template <class T> using OrderedMap = QList<std::pair<QString, T>>;

struct Member;

// All that the writer and the reader know of a C++ type, so that neither has to be a template.
struct Type {
    enum Kind {
        Bool,
        Signed,
        Unsigned,
        Real,
        Text,
        Bytes,
        Literal,
        SecretText,
        Any,
        AnyObject,
        Optional,
        List,
        Map,
        Record
    };
    using Visitor = std::function<void(const QString &key, const void *item)>;

    Kind kind;
    size_t size = 0;
    const std::vector<Member> &(*members)() = nullptr;

    // Optionals, lists and maps.
    const Type &(*item)() = nullptr;
    void (*clear)(void *container) = nullptr;
    void *(*add)(void *container, const QString &key) = nullptr;
    void (*forEach)(const void *container, const Visitor &visit) = nullptr;
    const void *(*held)(const void *optional) = nullptr;
};

struct Member {
    QByteArray name;
    const Type *type = nullptr;
    size_t offset = 0;
    const void *constant = nullptr; // set for a static member, which has no offset
};

template <class T> const Type &typeOf();

template <class T> struct Named {
    const char *name;
    const T &member;
};

// In a member list: a member whose JSON name is no C++ name.
template <class T> Named<T> named(const char *name, const T &member)
{
    return {name, member};
}

namespace Detail {

bool equal(const Type &type, const void *a, const void *b);

// Learns the layout of a record from one sample of it.
class MemberList {
public:
    MemberList(const void *sample, size_t size);

    template <class... Ts> void add(const char *spelling, const Ts &...members)
    {
        addAll(spelling, {entry(members)...});
    }

    std::vector<Member> members;

private:
    struct Entry {
        const Type *type;
        const void *address;
        const char *name;
    };

    template <class T> static Entry entry(const T &member) { return {&typeOf<T>(), &member, nullptr}; }

    template <class T> static Entry entry(const Named<T> &named) { return {&typeOf<T>(), &named.member, named.name}; }

    void addAll(const char *spelling, std::initializer_list<Entry> entries);

    const void *m_sample;
    size_t m_size;
};

template <class T> const std::vector<Member> &membersOf()
{
    static const std::vector<Member> members = [] {
        const T sample{};
        MemberList list(&sample, sizeof(T));
        sample.describeMembers(list);
        return std::move(list.members);
    }();
    return members;
}

template <class T>
concept OptionalLike = std::is_same_v<T, std::optional<typename T::value_type>>;
template <class T>
concept Pointer = std::is_same_v<T, std::shared_ptr<typename T::element_type>>;
template <class T>
concept SortedMap = std::is_same_v<T, QMap<typename T::key_type, typename T::mapped_type>>;
template <class T>
concept PairList = std::is_same_v<T, OrderedMap<typename T::value_type::second_type>>;
template <class T>
concept Sequence =
    std::is_same_v<T, QList<typename T::value_type>> || std::is_same_v<T, std::vector<typename T::value_type>>;

template <class Container, class Item> constexpr Type containerType(Type::Kind kind)
{
    return {.kind = kind, .item = &typeOf<Item>, .clear = [](void *c) { *static_cast<Container *>(c) = Container(); }};
}

template <class T, class Item> constexpr Type optionalType()
{
    Type type = containerType<T, Item>(Type::Optional);
    type.add = [](void *container, const QString &) -> void * {
        T &optional = *static_cast<T *>(container);
        if constexpr (Pointer<T>)
            optional = std::make_shared<Item>();
        else
            optional = Item();
        return &*optional;
    };
    type.held = [](const void *container) -> const void * {
        const T &optional = *static_cast<const T *>(container);
        return optional ? &*optional : nullptr;
    };
    return type;
}

template <class T> constexpr Type listType()
{
    Type type = containerType<T, typename T::value_type>(Type::List);
    type.add = [](void *list, const QString &) -> void * {
        return &static_cast<T *>(list)->emplace_back(typename T::value_type());
    };
    type.forEach = [](const void *list, const Type::Visitor &visit) {
        for (const auto &item : *static_cast<const T *>(list))
            visit({}, &item);
    };
    return type;
}

template <class T> constexpr Type sortedMapType()
{
    using Key = typename T::key_type;
    using Item = typename T::mapped_type;
    Type type = containerType<T, Item>(Type::Map);
    type.add = [](void *map, const QString &key) -> void * {
        if constexpr (std::is_integral_v<Key>)
            return &*static_cast<T *>(map)->insert(Key(key.toLongLong()), Item());
        else
            return &*static_cast<T *>(map)->insert(key, Item());
    };
    type.forEach = [](const void *container, const Type::Visitor &visit) {
        const T &map = *static_cast<const T *>(container);
        for (auto entry = map.begin(); entry != map.end(); ++entry) {
            if constexpr (std::is_integral_v<Key>)
                visit(QString::number(entry.key()), &entry.value());
            else
                visit(entry.key(), &entry.value());
        }
    };
    return type;
}

template <class T> constexpr Type orderedMapType()
{
    using Item = typename T::value_type::second_type;
    Type type = containerType<T, Item>(Type::Map);
    type.add = [](void *map, const QString &key) -> void * {
        return &static_cast<T *>(map)->emplace_back(key, Item()).second;
    };
    type.forEach = [](const void *map, const Type::Visitor &visit) {
        for (const auto &[key, item] : *static_cast<const T *>(map))
            visit(key, &item);
    };
    return type;
}

template <class T> constexpr Type describe()
{
    if constexpr (Json::Record<T>)
        return {.kind = Type::Record, .members = &membersOf<T>};
    else if constexpr (std::is_same_v<T, QString>)
        return {Type::Text};
    else if constexpr (std::is_same_v<T, bool>)
        return {Type::Bool};
    else if constexpr (std::is_enum_v<T>)
        return describe<std::underlying_type_t<T>>();
    else if constexpr (std::is_integral_v<T>)
        return {std::is_signed_v<T> ? Type::Signed : Type::Unsigned, sizeof(T)};
    else if constexpr (std::is_floating_point_v<T>)
        return {Type::Real, sizeof(T)};
    else if constexpr (std::is_same_v<T, QByteArray>)
        return {Type::Bytes};
    else if constexpr (std::is_same_v<T, const char *>)
        return {Type::Literal};
    else if constexpr (std::is_same_v<T, Secret>)
        return {Type::SecretText};
    else if constexpr (std::is_same_v<T, Value>)
        return {Type::Any};
    else if constexpr (std::is_same_v<T, Object>)
        return {Type::AnyObject};
    else if constexpr (OptionalLike<T>)
        return optionalType<T, typename T::value_type>();
    else if constexpr (Pointer<T>)
        return optionalType<T, typename T::element_type>();
    else if constexpr (SortedMap<T>)
        return sortedMapType<T>();
    else if constexpr (PairList<T>)
        return orderedMapType<T>();
    else if constexpr (Sequence<T>)
        return listType<T>();
    else
        static_assert(sizeof(T) == 0, "This type has no JSON form: see JSON_RECORD for those that have.");
}

} // namespace Detail

template <class T> const Type &typeOf()
{
    static constexpr Type type = Detail::describe<T>();
    return type;
}

// Whether all listed members are the same. An absent text differs from an empty one.
template <Record T> bool equal(const T &a, const T &b)
{
    return Detail::equal(typeOf<T>(), &a, &b);
}

} // namespace Json
