#include "gifts.h"

#include "base/build_settings.h"
#include "base/log.h"
#include "base/types/upgrade_type.h"
#include "random_item_data.h"
#include "rune_item.h"

template<class Function>
static std::map<int, Function>& All() {
    static std::map<int, Function> all;
    return all;
}

bool Contains(const Gifts& gifts, ItemType type) {
    return std::ranges::any_of(gifts, [&](const auto& gift) { return gift->ItemType() == type; });
}

// ---- Promises

Gifts Draw(const Gifts& promised) {
    Gifts things;
    const auto add = [&](const Gifts& more) { things.insert(things.end(), more.begin(), more.end()); };
    for (const auto& gift : promised)
        if (const auto chances = ChancesOf(*gift))
            for (int i = 0; i < gift->quantity; ++i) add(chances->GetRandomGift());
        else if (gift->ItemType() == ItemType::SpecialItem)
            add(SpecialItem::GetGifts(SpecialItemType(gift->id), gift->quantity));
        else things.push_back(gift);
    return things;
}

int CountThings(const BaseItem& gift) {
    if (gift.ItemType() != ItemType::SpecialItem) return gift.quantity;
    switch (SpecialItemType(gift.id)) {
        case SpecialItemType::PowerUpPack:
            return gift.quantity * int(PowerType::None);
        case SpecialItemType::Rune3Power3Wisdom:
            return gift.quantity * 6;
        case SpecialItemType::Rune5Star:  // its quantity names the kind
            return 1;
        default:
            return gift.quantity;
    }
}

int StarOf(const BaseItem& gift) {
    if (const auto* rune = dynamic_cast<const RuneItem*>(&gift)) return rune->star;
    return gift.ItemType() == ItemType::SpecialItem ? SpecialItem::GetStarRune(SpecialItemType(gift.id)) : -1;
}

// ----

GiftKind::GiftKind(ItemType type, Make make) { All<Make>()[int(type)] = std::move(make); }

void GiftKind::Add(Gifts& gifts, const BaseItemData& row, const ShopItemData* bundle) {
    const auto found = All<Make>().find(row.Type());
    if (found == All<Make>().end()) return AddGift(gifts, row);
    found->second(gifts, row, bundle);
}

SpecialItem::SpecialItem(SpecialItemType type, Make make) { All<Make>()[int(type)] = std::move(make); }

bool SpecialItem::IsChosenLater(SpecialItemType type) {
    switch (type) {
        case SpecialItemType::SelectedRune5Star:
        case SpecialItemType::SelectedRune4Star:
        case SpecialItemType::SelectedRune5StarLevel5:
        case SpecialItemType::SelectedRune5StarLevel10:
        case SpecialItemType::SelectedRune5StarLevel15:
        case SpecialItemType::SelectedHeroTavishLaunch:
        case SpecialItemType::EventNewYearWheelSelected:
            return true;
        default:
            return false;
    }
}

Gifts SpecialItem::GetGifts(SpecialItemType type, int quantity, const ShopItemData* bundle) {
    Gifts gifts;
    const auto found = All<Make>().find(int(type));
    if (found != All<Make>().end()) found->second(gifts, quantity, bundle);
    else if (!IsChosenLater(type)) Log::Error("[SpecialItem] Not implement: " + std::to_string(int(type)));
    if (gifts.empty() && IsChosenLater(type)) AddGift(gifts, int(type), quantity, ItemType::SpecialItem);
    return gifts;
}

int SpecialItem::GetStarRune(SpecialItemType type) {
    const int most = BuildSettings::Instance().limitMaxStarRune;
    switch (type) {
        case SpecialItemType::Rune5Star:
        case SpecialItemType::RandomRune5Star:
        case SpecialItemType::SelectedRune5Star:
        case SpecialItemType::SelectedRune5StarLevel5:
        case SpecialItemType::SelectedRune5StarLevel10:
        case SpecialItemType::SelectedRune5StarLevel15:
        case SpecialItemType::Rune3Power3Wisdom:
            return most;
        case SpecialItemType::RandomRune4Star:
        case SpecialItemType::SelectedRune4Star:
        case SpecialItemType::Rune4StarPower:
            return most - 1;
        case SpecialItemType::RandomRune3Star:
            return most - 2;
        default:
            return -1;
    }
}

OwnedKind::OwnedKind(ItemType type, IsOwned isOwned) { All<IsOwned>()[int(type)] = std::move(isOwned); }

bool OwnedKind::Check(const BaseItemData& row) {
    const auto found = All<IsOwned>().find(row.Type());
    return found != All<IsOwned>().end() && found->second(row);
}
