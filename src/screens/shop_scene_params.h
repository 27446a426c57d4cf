#pragma once

// Opens the shop at this tab.
struct ShopSceneParams {
    int tab;  // a ShopTab
    static constexpr const char* scene = "ShopScene";
    static constexpr int kRequiredMap = 4;  // counted from 1; winning it unlocks the shop. As in world_map.xml
};
