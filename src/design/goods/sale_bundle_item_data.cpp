#include "sale_bundle_item_data.h"

#include "design/table.h"

void SaleBundleItemData::AddData(const Row& row) {
    auto item = std::make_shared<ShopItemData>();
    item->ParseData(row);
    itemList.push_back(item);
}

Gifts SaleBundleItemData::GetGifts() const {
    Gifts gifts;
    for (const auto& item : itemList) GiftKind::Add(gifts, *item);
    return gifts;
}

Rows<ShopItemData> SaleBundleItemData::ItemsOfType(::ItemType type) const {
    Rows<ShopItemData> items;
    std::ranges::copy_if(itemList, std::back_inserter(items),
                         [type](const auto& item) { return item->ItemType() == type; });
    return items;
}

bool SaleBundleItemData::HasMetConditions() const {
    return std::ranges::all_of(conditions, [](const auto& condition) { return condition->IsMet(); });
}

std::shared_ptr<const SaleBundleConditionData> SaleBundleItemData::FindCondition(SaleBundleConditionType type) const {
    for (const auto& condition : conditions)
        if (condition->conditionType == type) return condition;
    return nullptr;
}

std::string SaleBundleItemData::GetAllConditionDetails() const {
    std::string lines;
    for (const auto& condition : conditions)
        if (const std::string text = condition->GetConditionDetails(); !text.empty())
            lines += (lines.empty() ? "" : "\n") + text;
    return lines;
}

static Gifts NotOwned(const Rows<ShopItemData>& items) {
    Gifts gifts;
    for (const auto& item : items)
        if (!UniqueItem::IsAlreadyOwned(*item)) GiftKind::Add(gifts, *item);
    return gifts;
}

void CustomBundleItemData::ParseData(const Row& row) {
    SaleBundleItemData::ParseData(row);
    bundleName = row.ReadRequired<std::string>("name_bundle");
    row.Read("profit", profit);
    row.Read("limit_item_select", selectLimit);
}

Gifts CustomBundleItemData::GetGifts() const { return NotOwned(itemList); }

void ThreeCardsPackData::ParseData(const Row& row) {
    SaleBundleItemData::ParseData(row);
    row.Read("discount", discount);
    row.Read("limit_item_select", selectLimit);
}

Gifts ThreeCardsPackData::GetGifts() const { return NotOwned(itemList); }

void UnlockHeroSkinItemData::ParseData(const Row& row) {
    SaleBundleItemData::ParseData(row);
    row.Read("is_lock", isLocked);
    exclusiveEventType.clear();
    row.ReadList("exclusive_event_type", exclusiveEventType, ';');
}

// These tables give the number of VIP points in the column vip_point, not in quantity.
Gifts SaleBundleSpecialItemData::GetGifts() const {
    Gifts gifts;
    for (const auto& item : itemList)
        if (item->ItemType() == ::ItemType::VipPoint) AddGift(gifts, 0, int(item->vipPoint), ::ItemType::VipPoint);
        else GiftKind::Add(gifts, *item);
    return gifts;
}

void SaleBundleStarterPackItemData::ParseData(const Row& row) {
    SaleBundleItemData::ParseData(row);
    row.Read("profit", profit);
}

void TavishBlessingBundleItem::ParseData(const Row& row) {
    SaleBundleItemData::ParseData(row);
    row.Read("discount", discount);
}

void SaleBundleCrystalMineRushItemData::ParseData(const Row& row) {
    SaleBundleItemData::ParseData(row);
    row.Read("crystal_mine_rush_level", rushLevel);
}

void ConditionalOfferData::ParseData(const Row& row) {
    SaleBundleItemData::ParseData(row);
    bundleName = row.ReadRequired<std::string>("name_bundle");
    row.Read("profit", profit);
    row.Read("trigger_bundle_type", condition);
    if (condition < OfferCondition::GetRune5Star || condition >= OfferCondition::GetNewHero)  // the last is unused
        row.ThrowError("trigger_bundle_type", "a number of OfferCondition");
}
