#pragma once
#include "sale_data.h"

// Puts a sale on the world map: a button with the remaining time, and a screen that opens by itself for players who
// have won enough maps, if AutoOfferLimiter allows it.
//     static const SaleOnMap onMap("FlashSaleScene", "WorldMap/FlashSale", Flash);
struct SaleOnMap {
    struct Options {
        bool needsStore = true;          // hides the sale if the game cannot sell for money
        bool (*isEligible)() = nullptr;  // null: all players are eligible
        bool isPopup = false;            // opens as a popup, not as a full screen
        int autoOpenOrder = 0;           // among the world map's popups; 0: never opens by itself
        int autoOpenAfterMap = 15;       // opens by itself once this map, counted from 1, is won
    };
    using GetSale = SaleData* (*)();
    SaleOnMap(const char* scene, const char* button, GetSale sale, Options options);
    SaleOnMap(const char* scene, const char* button, GetSale sale) : SaleOnMap(scene, button, sale, Options()) {}
};
