#include "offer_data.h"

#include "design/table.h"
#include "rune_item.h"

void SaleOneTimeOfferItemData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.Read("item_id", id);
    row.Read("profit", profit);
}

void SaleOneTimeOfferItemData::AddData(const Row& row) {
    auto gift = std::make_shared<RuneGiftListData>();
    gift->ParseData(row);
    itemList.push_back(gift);
}

static std::shared_ptr<BaseItem> Rune(const RuneGiftListData& gift) {
    auto rune = std::make_shared<RuneItem>();
    rune->CopyFromData(gift);
    return rune;
}

Gifts SaleOneTimeOfferItemData::GetGifts() const {
    Gifts gifts;
    for (const auto& gift : itemList)
        if (gift->ItemType() == ::ItemType::Rune) gifts.push_back(::Rune(*gift));
        else GiftKind::Add(gifts, *gift);
    return gifts;
}
