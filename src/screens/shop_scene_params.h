#pragma once

// Opens the shop with this tab.
struct ShopSceneParams {
    int tab;  // a ShopTab
    static constexpr const char* scene = "ShopScene";
    static constexpr int kRequiredMap = 4;  // as on its button on the world map
};
