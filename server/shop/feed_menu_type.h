#pragma once

// The feeding screen's menus. GlobalParams keeps the one to open first as its number.
enum class MenuType { Unknown = -1, ItemList, Present, Stamp };
