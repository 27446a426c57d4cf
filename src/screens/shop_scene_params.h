#pragma once

// Opens the shop at this tab.
struct ShopSceneParams {
    int tab;  // a ShopTab
    static constexpr const char* scene = "ShopScene";
    // The shop unlocks when this map, counted from 1, is won. The buttons in shop.xml and world_map.xml repeat it.
    static constexpr int kRequiredMap = 4;
};
