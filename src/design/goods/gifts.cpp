#include "gifts.h"

#include "base/build_settings.h"
#include "base/log.h"
#include "random_gift_data.h"
#include "rune_item.h"

template<class Function>
static std::map<int, Function>& All() {
    static std::map<int, Function> all;
    return all;
}

bool Contains(const Gifts& gifts, ItemType type) {
    return std::ranges::any_of(gifts, [&](const auto& gift) { return gift->ItemType() == type; });
}

Gifts Draw(const Gifts& gifts) {
    Gifts drawn;
    const auto add = [&](const Gifts& more) { drawn.insert(drawn.end(), more.begin(), more.end()); };
    for (const auto& gift : gifts)
        if (const auto chances = FindChances(*gift))
            for (int i = 0; i < gift->quantity; ++i) add(chances->GetRandomGift());
        else if (gift->ItemType() == ItemType::SpecialItem)
            add(SpecialItem::Draw(SpecialItemType(gift->id), gift->quantity));
        else drawn.push_back(gift);
    return drawn;
}

int CountItems(const BaseItem& gift) {
    if (gift.ItemType() != ItemType::SpecialItem) return gift.quantity;
    const auto type = SpecialItemType(gift.id);
    // The quantity of Rune5Star is a RuneType.
    return type == SpecialItemType::Rune5Star ? 1 : gift.quantity * SpecialItem::Get(type).itemCount;
}

int RuneStarOf(const BaseItem& gift) {
    if (const auto* rune = dynamic_cast<const RuneItem*>(&gift)) return rune->star;
    return gift.ItemType() == ItemType::SpecialItem ? SpecialItem::GetRuneStar(SpecialItemType(gift.id)) : -1;
}

GiftKind::GiftKind(ItemType type, Make make) { All<Make>()[int(type)] = std::move(make); }

void GiftKind::Add(Gifts& gifts, const BaseItemData& row) {
    const auto found = All<Make>().find(row.Type());
    if (found == All<Make>().end()) return AddGift(gifts, row);
    found->second(gifts, row);
}

SpecialItem::SpecialItem(SpecialItemType type, Kind kind) { All<Kind>()[int(type)] = std::move(kind); }

const SpecialItem::Kind& SpecialItem::Get(SpecialItemType type) {
    static const Kind unknown;
    const auto found = All<Kind>().find(int(type));
    return found == All<Kind>().end() ? unknown : found->second;
}

Gifts SpecialItem::Draw(SpecialItemType type, int quantity) {
    Gifts gifts;
    const Kind& kind = Get(type);
    if (kind.make) kind.make(gifts, quantity);
    else if (kind.isChosen) AddGift(gifts, int(type), quantity, ItemType::SpecialItem);
    else Log::Error("[SpecialItem] Not implement: " + std::to_string(int(type)));
    return gifts;
}

int SpecialItem::GetRuneStar(SpecialItemType type) {
    const int below = Get(type).starsBelowHighest;
    return below < 0 ? -1 : BuildSettings::Instance().limitMaxStarRune - below;
}

UniqueItem::UniqueItem(ItemType type, IsOwned isOwned) { All<IsOwned>()[int(type)] = std::move(isOwned); }

bool UniqueItem::IsAlreadyOwned(const BaseItemData& row) {
    const auto found = All<IsOwned>().find(row.Type());
    return found != All<IsOwned>().end() && found->second(row);
}
