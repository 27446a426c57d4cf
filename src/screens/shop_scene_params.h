#pragma once

// Opens the shop at this tab.
struct ShopSceneParams {
    int tab;  // a ShopTab
    static constexpr const char* scene = "ShopScene";
    // Winning this map unlocks the shop. Counted from 1, like the same number in world_map.xml.
    static constexpr int kRequiredMap = 4;
};
