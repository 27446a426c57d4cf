#include "shop_item_data.h"

#include "design/table.h"
#include "vip_service.h"

#include <cmath>

void ShopItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadGiven("price", price);
    row.ReadGiven("price_previous", pricePrevious);
    row.Read("product_id", productID);
    row.Read("quantity_previous", quantityPrevious);
    row.ReadGiven("vip_point", vipPoint);
    row.ReadGiven("unlock_price", unlockPrice);
    isChampion = row.Cell("champion") == "1";
    row.ReadGiven("limit_number_in_day", limitNumberInDay);
    row.ReadGiven("limit_total_number", limitTotalNumber);
    row.ReadGiven("time_reset_next_buy", timeResetNextBuy);
    row.ReadGiven("day_number_receive", dayNumberReceive);
    row.ReadGiven("spent_type", itemBuyType);
    itemBuyQuantity = int(std::nearbyint(price));
    row.ReadGiven("spent_quantity", itemBuyQuantity);
    row.Read("image_id", imageId);
    row.Read("order", order);
}

Gifts ShopItemData::GetGifts() const {
    Gifts gifts;
    AddGift(gifts, *this);
    return gifts;
}

std::shared_ptr<BaseItem> ShopItemData::GetVipPoint() const {
    return vipPoint > 0 ? std::make_shared<BaseItem>(0, int(vipPoint), int(::ItemType::VipPoint)) : nullptr;
}

BaseItem ShopItemData::GetGiftWithBonus(const std::vector<VipBuffType>& buffs) const {
    int quantity = 0;
    for (const VipBuffType buff : buffs)  // the kinds that no level brings give their extra alone
        quantity += int(std::nearbyint(VipService::CheckBuffTypeNotIncludeVip(buff)
                                           ? VipService::GetValueBonusOther(float(this->quantity), buff)
                                           : VipService::WithBuff(float(this->quantity), buff)));
    return {id, quantity, Type()};
}

int ShopItemData::GetSaleOffPercentDisplay() const {
    return pricePrevious > 0 ? int((pricePrevious - price) * 100 / pricePrevious) : 0;
}

std::string ShopItemData::GetLocalPrice() const {
    const std::string known = localPrice ? localPrice(productID) : std::string();
    return known.empty() || known == "$0.01" ? "$" + Engine::WriteText(MoneyPrice())
                                             : known;  // one cent: the store's test price
}

std::string ShopItemData::GetPreviousLocalPrice() const {
    const std::string text = GetLocalPrice();
    if (text == "$" + Engine::WriteText(MoneyPrice())) return "$" + Engine::WriteText(pricePrevious);
    constexpr const char* digits = "0123456789";
    const size_t first = text.find_first_of(digits), last = text.find_last_of(digits);
    if (first == text.npos) return text;
    // The cents stay: they follow the last sign that is no digit.
    const std::string number = text.substr(first, last + 1 - first);
    const size_t cents = std::min(number.find_last_not_of(digits), number.size());
    double whole = 0;
    for (const char c : number.substr(0, cents))
        if (c >= '0' && c <= '9') whole = whole * 10 + (c - '0');
    const std::string scaled = std::to_string((long long)std::nearbyint(whole * GetMultiplier()));
    return text.substr(0, first) + scaled + number.substr(cents) + text.substr(last + 1);
}

void ShopUnlockHeroItemData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.Read("purchase_price", purchasePrice);
    row.Read("map_unlock_id", mapUnlockId);
}

void ShopExchangeItemData::ParseData(const Row& row) {
    id = row.Need<int>("item_id");
    row.ReadGiven("spent_type", itemBuyType);
    row.ReadGiven("spent_quantity", spentQuantity);
    row.ReadGiven("limit_total_number", limitedTotalExchange);
}

void ShopExchangeItemData::AddData(const Row& row) {
    auto gift = std::make_shared<BaseItemData>();
    gift->ParseData(row);
    giftExchanges.push_back(gift);
}

Gifts ShopExchangeItemData::GetGiftsExchange() const {
    Gifts gifts;
    for (const auto& gift : giftExchanges) GiftKind::Add(gifts, *gift);
    return gifts;
}

void InvestItemData::AddData(const Row& row) {
    BaseItemData::ParseData(row);
    gifts.emplace_back(id, quantity, Type());
}
