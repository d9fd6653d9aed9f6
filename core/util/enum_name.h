#pragma once

#include <QString>

#include <array>
#include <optional>
#include <string_view>
#include <utility>

// The names of an `enum class`'s members, for those that servers, files and logs know by name. It sees the members
// from -1 to 126.
namespace EnumNames {

constexpr int first = -1;
constexpr int count = 128;

// The compiler spells this function "... [value = Colour::Red]", or "... [value = (Colour)7]" for no member.
template <auto value> consteval std::string_view nameOf()
{
    std::string_view spelling = __PRETTY_FUNCTION__;
    spelling.remove_suffix(1);
    spelling.remove_prefix(spelling.find_last_of(" :)") + 1);
    return spelling[0] == '-' || (spelling[0] >= '0' && spelling[0] <= '9') ? std::string_view() : spelling;
}

template <class Enum, int... index>
consteval std::array<std::string_view, count> namesOf(std::integer_sequence<int, index...>)
{
    return {nameOf<Enum(first + index)>()...};
}

template <class Enum> constexpr auto all = namesOf<Enum>(std::make_integer_sequence<int, count>());

} // namespace EnumNames

// The number, for a value that is no member.
template <class Enum> QString enumName(Enum value)
{
    const auto index = size_t(qint64(value) - EnumNames::first);
    const std::string_view name = index < EnumNames::count ? EnumNames::all<Enum>[index] : std::string_view();
    return name.empty() ? QString::number(qint64(value)) : QString::fromLatin1(name.data(), qsizetype(name.size()));
}

template <class Enum> std::optional<Enum> enumFromName(QStringView name)
{
    for (int index = 0; index < EnumNames::count; ++index) {
        const std::string_view candidate = EnumNames::all<Enum>[index];
        if (!candidate.empty() && name == QLatin1String(candidate.data(), qsizetype(candidate.size())))
            return Enum(EnumNames::first + index);
    }
    return std::nullopt;
}
