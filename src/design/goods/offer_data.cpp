#include "offer_data.h"

#include "design/table.h"
#include "rune_item.h"

void SaleOneTimeOfferItemData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.Read("item_id", Id);
    row.ReadGiven("profit", profit);
}

void SaleOneTimeOfferItemData::AddData(const Row& row) {
    auto gift = std::make_shared<GiftItemData>();
    gift->ParseData(row);
    itemList.push_back(gift);
}

static std::shared_ptr<BaseItem> Rune(const GiftItemData& gift) {
    auto rune = std::make_shared<Data::RuneItem>();
    rune->ParseFromData(gift);
    return rune;
}

Gifts SaleOneTimeOfferItemData::GetGifts() const {
    using enum ::ItemType;
    Gifts gifts;
    for (const auto& gift : itemList)
        if (gift->ItemType() == ::ItemType::Rune) gifts.push_back(::Rune(*gift));
        else GiftKind::Add(gifts, *gift, {SpecialItem, VipPoint, GiftRandom, AllHeroNotUnlocked, AllTowerNotUnlock});
    return gifts;
}

Gifts SaleOneTimeOfferItemData::GetRawGiftsItemsData(bool) const {
    Gifts gifts;
    for (const auto& gift : itemList)
        if (gift->ItemType() == ::ItemType::Rune) gifts.push_back(::Rune(*gift));
        else AddGift(gifts, *gift);
    if (!gifts.empty() && !Contains(gifts, ::ItemType::VipPoint))
        if (const auto points = GetVipPoint(); points && points->Quantity > 0) gifts.push_back(points);
    return gifts;
}
