#pragma once
class SaleBundleItemData;

// When a pack of the shop's table stands open, besides the conditions that its card tells. Whoever has a rule for one
// says so in his own source file:
//     static const ShopPack forBeginners(0, [] { return Profile<BeginPack>().IsOpen(); });
// The others are for those who have none of its heroes.
struct ShopPack {
    ShopPack(int row, bool (*isOpen)());
    static bool IsOpen(const SaleBundleItemData& pack);
};
