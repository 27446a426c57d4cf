#include "can_acquire.h"

#include "design/goods/sale_bundle_item_data.h"
#include "profile.h"
#include "progress.h"

bool CanAcquire(const BaseItem& item) {
    Progress& progress = Profile<Progress>();
    if (item.ItemType() == ItemType::HeroSelectedSpecial) return !progress.GetHeroesForSale().empty();
    if (item.ItemType() == ItemType::SpecialItem && item.id == int(SpecialItemType::SelectedHeroTavishLaunch))
        return !progress.GetHeroesForSale({int(HeroType::Tavish)}).empty();
    return !UniqueItem::IsAlreadyOwned(BaseItemData(item.id, item.quantity, item.type));
}

bool CanAcquireAll(const Gifts& items) {
    return !items.empty() && std::ranges::all_of(items, [](const auto& item) { return CanAcquire(*item); });
}

bool CanAcquireAll(const ShopItemData& row) {
    if (const auto* bundle = dynamic_cast<const SaleBundleItemData*>(&row))
        return std::ranges::all_of(bundle->itemList, [](const auto& item) { return CanAcquire(BaseItem(*item)); });
    const Gifts gifts = row.GetGifts();
    return gifts.empty() || CanAcquireAll(gifts);
}
