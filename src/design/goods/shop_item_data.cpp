#include "shop_item_data.h"

#include "design/table.h"
#include "vip_service.h"

#include <cmath>

void ShopItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("price", price);
    row.Read("price_previous", previousPrice);
    row.ReadIfFilled("product_id", productID);  // empty if sold for a currency
    row.Read("quantity_previous", previousQuantity);
    row.Read("vip_point", vipPoint);
    const bool hasBonusPoints = vipPoint > 0 && ItemType() != ::ItemType::VipPoint;  // else they are the item itself
    if (productID.empty() && (hasBonusPoints || price != std::floor(price)))
        row.ThrowError("product_id", "the store's product, since only money brings VIP points and has cents");
    row.Read("unlock_price", unlockPrice);
    isChampion = row.Cell("champion") == "1";
    row.Read("limit_number_in_day", dailyLimit);
    row.Read("limit_total_number", totalLimit);
    row.Read("time_reset_next_buy", timeResetNextBuy);
    row.Read("day_number_receive", cardDays);
    row.Read("spent_type", currency);
    currencyPrice = int(std::nearbyint(price));
    row.Read("spent_quantity", currencyPrice);
    if (productID.empty() && price > 0 && currencyPrice < 1)
        row.ThrowError("spent_quantity", "a price, since the goods are not free");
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
    for (const VipBuffType buff : buffs)  // only WithBuff includes the base quantity
        quantity += int(std::nearbyint(VipService::IsLevelIndependent(buff)
                                           ? VipService::GetExtraValue(float(this->quantity), buff)
                                           : VipService::WithBuff(float(this->quantity), buff)));
    return {id, quantity, Type()};
}

int ShopItemData::GetDiscountPercent() const {
    return previousPrice > 0 ? int((previousPrice - price) * 100 / previousPrice) : 0;
}

std::string ShopItemData::GetLocalPrice() const {
    const std::string localPrice = findLocalPrice ? findLocalPrice(productID) : std::string();
    // The store reports $0.01 for test products.
    return localPrice.empty() || localPrice == "$0.01" ? "$" + Engine::WriteText(MoneyPrice()) : localPrice;
}

std::string ShopItemData::GetPreviousLocalPrice() const {
    const std::string text = GetLocalPrice();
    if (text == "$" + Engine::WriteText(MoneyPrice())) return "$" + Engine::WriteText(previousPrice);
    constexpr const char* digits = "0123456789";
    const size_t first = text.find_first_of(digits), last = text.find_last_of(digits);
    if (first == text.npos) return text;
    const auto scale = [&](const std::string& part) {
        double value = 0;
        for (const char c : part)
            if (c >= '0' && c <= '9') value = value * 10 + (c - '0');
        return std::to_string((long long)std::nearbyint(value * PreviousPriceRatio()));
    };
    // Keep the cents, which are the digits after the last separator, unless that gives the same price.
    const std::string number = text.substr(first, last + 1 - first);
    const size_t cents = std::min(number.find_last_not_of(digits), number.size());
    std::string scaled = scale(number.substr(0, cents)) + number.substr(cents);
    if (scaled == number && cents < number.size()) {
        const size_t decimals = number.size() - cents - 1;
        scaled = scale(number);
        if (scaled.size() <= decimals) scaled.insert(0, decimals + 1 - scaled.size(), '0');
        scaled.insert(scaled.size() - decimals, 1, number[cents]);
    }
    return text.substr(0, first) + scaled + text.substr(last + 1);
}

void ShopUnlockHeroItemData::ParseData(const Row& row) {
    ShopItemData::ParseData(row);
    row.Read("purchase_price", purchasePrice);
    if (purchasePrice > 0 && productID.empty())
        row.ThrowError("product_id", "the store's product, since it costs money");
    row.Read("map_unlock_id", mapUnlockId);
}

void ShopExchangeItemData::ParseData(const Row& row) {
    id = row.ReadRequired<int>("item_id");
    row.Read("spent_type", currency);
    row.Read("spent_quantity", currencyPrice);
    row.Read("limit_total_number", totalLimit);
}

void ShopExchangeItemData::AddData(const Row& row) {
    auto gift = std::make_shared<BaseItemData>();
    gift->ParseData(row);
    gifts.push_back(gift);
}

Gifts ShopExchangeItemData::GetGifts() const {
    Gifts result;
    for (const auto& gift : gifts) GiftKind::Add(result, *gift);
    return result;
}
