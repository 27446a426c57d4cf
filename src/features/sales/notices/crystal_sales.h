#pragma once
#include "features/sales/sale_data.h"

// Two sales on the shop's crystal tab: lower prices, or more crystals in each pack.
class CheaperCrystalsData : public SaleData {
public:
    CheaperCrystalsData() : SaleData("event_crystal_sale", EventType(54)) {}
};
class MoreCrystalsData : public SaleData {
public:
    MoreCrystalsData() : SaleData("event_special_offer", EventType(49)) {}
    int ExtraPercent() const;  // as the server has announced, or else the usual value
};
