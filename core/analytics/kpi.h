#pragma once

// Where a screen view came from: the middle of a name such as "1009101/901/".
namespace KPI {
constexpr auto NEWS = "901";
constexpr auto BANNER = "902";
constexpr auto PUSH = "903";
constexpr auto WAKEUP = "904";
constexpr auto FEED = "905";
constexpr auto MAP = "906";
} // namespace KPI
