#pragma once
#include "sale_data.h"

// A sale on the world map: a button with the time that is left, and its screen comes by itself to players who
// know the game a little, when it is its turn (see AutoOfferLimiter).
//     static const SaleOnMap onMap("FlashSaleScene", "WorldMap/FlashSale", Flash);
struct SaleOnMap {
    struct Options {
        bool needsStore = true;          // all of it costs money
        bool (*isEligible)() = nullptr;  // this player; none: everybody
        bool isPopup = false;            // and no screen
        int autoOpenAfterMap = 15;       // it comes by itself once this map, counted from 1, has been won; 0: never
    };
    using GetSale = SaleData* (*)();
    SaleOnMap(const char* scene, const char* button, GetSale sale, Options options);
    SaleOnMap(const char* scene, const char* button, GetSale sale) : SaleOnMap(scene, button, sale, Options()) {}
};
