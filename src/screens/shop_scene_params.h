#pragma once

// Opens the shop at this tab.
struct ShopSceneParams {
    int tab;  // a ShopTab
    static constexpr const char* scene = "ShopScene";
    static constexpr int kRequiredMap =
        4;  // winning it unlocks the shop; counted from 1, like the same number in world_map.xml
};
