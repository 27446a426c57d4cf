#pragma once

// Opens the shop at this tab.
struct ShopSceneParams {
    int tab;  // a ShopTab
    static constexpr const char* scene = "ShopScene";
    static constexpr int kRequiredMap = 4;  // the same as for its button on the world map
};
