#include "can_use.h"

#include "design/goods/sale_bundle_item_data.h"
#include "profile.h"
#include "progress.h"

bool CanUse(const BaseItem& item) {
    Progress& progress = Profile<Progress>();
    if (item.ItemType() == ItemType::HeroSelectedSpecial) return !progress.GetListHeroNotUnlock().empty();
    if (item.ItemType() == ItemType::SpecialItem && item.id == int(SpecialItemType::SelectedHeroTavishLaunch))
        return !progress.GetListHeroNotUnlock({int(HeroType::Tavish)}).empty();
    return !OwnedKind::Check(BaseItemData(item.id, item.quantity, item.type));
}

bool CanUseAll(const Gifts& items) {
    return !items.empty() && std::ranges::all_of(items, [](const auto& item) { return CanUse(*item); });
}

bool CanUseAll(const ShopItemData& row) {
    if (const auto* bundle = dynamic_cast<const SaleBundleItemData*>(&row))
        return std::ranges::all_of(bundle->itemList, [](const auto& item) { return CanUse(BaseItem(*item)); });
    const Gifts gifts = row.GetGifts();
    return gifts.empty() || CanUseAll(gifts);
}
