#pragma once
#include "features/sales/sale_data.h"

// Two sales on the shop's crystal tab: lower prices, or more crystals in each pack.
class CrystalSaleData : public SaleData {
public:
    CrystalSaleData() : SaleData("event_crystal_sale", EventType(54)) {}
};
class SpecialOfferData : public SaleData {
public:
    SpecialOfferData() : SaleData("event_special_offer", EventType(49)) {}
};
