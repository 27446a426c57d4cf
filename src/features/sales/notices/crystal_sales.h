#pragma once
#include "features/sales/sale_data.h"

// Two sales that happen in the shop itself: crystals cost less, or a pack brings more of them.
class CrystalSaleData : public SaleData {
public:
    CrystalSaleData() : SaleData("event_crystal_sale", EventType(54)) {}
};
class SpecialOfferData : public SaleData {
public:
    SpecialOfferData() : SaleData("event_special_offer", EventType(49)) {}
};
