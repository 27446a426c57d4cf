#pragma once

// Opens the shop with this tab.
struct ShopVisit {
    int tab;  // a ShopTab
    static constexpr const char* scene = "ShopScene";
};
