#pragma once
class SaleBundleItemData;

// Decides when a pack of the shop's table is on offer. The player must also meet the conditions on the pack's card. A
// feature registers the rule for its pack in its own source file:
//     static const ShopPackRule inShop(BeginnerPack::kRow, BeginnerPack::IsOpen);
// A pack without a rule is offered to players who have none of its heroes, and never if it contains no hero. Champion
// packs follow ChampionPacks instead.
struct ShopPackRule {
    enum Place { ON_SHELF, OWN_SCREEN };  // in the shop, or only on a screen of its own
    ShopPackRule(int row, bool (*isOpen)(), Place place = ON_SHELF);
    static bool IsOpen(const SaleBundleItemData& pack);
    static bool IsOnShelf(const SaleBundleItemData& pack);  // whether the shop shows it now
};
