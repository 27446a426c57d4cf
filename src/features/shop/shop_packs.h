#pragma once
class SaleBundleItemData;

// When a pack of the shop's table stands open, besides the conditions that its card tells. Whoever has a rule for one
// says so in his own source file:
//     static const ShopPackRule inShop(BeginnerPack::kRow, BeginnerPack::IsOpen);
// The others, champions apart, are for those who have none of their heroes; one without heroes is for nobody.
struct ShopPackRule {
    enum Place { ON_SHELF, OWN_SCREEN };  // where players find it: in the shop, or on a screen of its own
    ShopPackRule(int row, bool (*isOpen)(), Place place = ON_SHELF);
    static bool IsOpen(const SaleBundleItemData& pack);
    static bool IsOnShelf(const SaleBundleItemData& pack);  // now
};
