#pragma once
class SaleBundleItemData;

// Decides when a pack of the shop's table is on offer. The player must also meet the conditions on the pack's card. A
// feature registers the rule for its pack in its own source file:
//     static const ShopPackRule inShop(BeginnerPack::kRow, BeginnerPack::IsOpen);
// A pack without a rule is on offer if it contains heroes and the player has none of them. Champion packs follow
// ChampionPacks instead.
struct ShopPackRule {
    enum Place { ON_SHELF, OWN_SCREEN };  // in the shop, or only on a screen of its own
    ShopPackRule(int row, bool (*isOpen)(), Place place = ON_SHELF);
    static bool IsOpen(const SaleBundleItemData& pack);
    static bool IsOnShelf(const SaleBundleItemData& pack);  // whether the shop shows it now
};
