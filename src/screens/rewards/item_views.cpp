#include "item_views.h"

#include "base/types/item_type.h"
#include "design/goods/gifts.h"
#include "design/goods/rune_item.h"
#include "design/texts/phrases.h"

REGISTER_COMPONENT(CountedItemView)
REGISTER_COMPONENT(PassLevelView)
REGISTER_COMPONENT(GiftLineView)
REGISTER_COMPONENT(NamedItemView)
REGISTER_COMPONENT(HeroItemView)
REGISTER_COMPONENT(RemainingTimeView)
REGISTER_COMPONENT(TextItemView)

// Returns a single item that represents all `items`, or null.
static std::shared_ptr<BaseItem> Combined(const Gifts& items) {
    if (items.size() < 2) return items.empty() ? nullptr : items[0];
    if (std::ranges::all_of(items, [](const auto& item) { return item->ItemType() == ItemType::Power; }))
        return std::make_shared<BaseItem>(int(SpecialItemType::PowerUpPack), 1, int(ItemType::SpecialItem));
    LogError("[Item] not implement: " + std::to_string(items.size()) + " different things");
    return nullptr;
}

void CountedItemView::SetData(const ItemViewData& data) {
    std::shared_ptr<BaseItem> item;
    const auto* several = std::get_if<Gifts>(&data);
    if (const auto* one = std::get_if<std::shared_ptr<BaseItem>>(&data)) item = *one;
    else if (several) item = Combined(*several);
    else LogWrongData();
    if (!item) return;
    img->Show(*item);
    int all = 0;
    if (several)
        for (const auto& part : *several) all += CountItems(*part);
    if (quantityLb) quantityLb->SetPlainText(several ? std::to_string(all) : LabelText(*item));
}

std::string CountedItemView::LabelText(const BaseItem& item) const {
    if (const auto* rune = dynamic_cast<const RuneItem*>(&item); rune && rune->level > 0 && rune->quantity == 1)
        return "+" + std::to_string(rune->level);
    return item.ItemType() == ItemType::SUPER_FORTUNE ? "" : std::to_string(CountItems(item));
}

// The name beside the number. The number counts single items, so packs get the name of their content.
static std::string NameInLine(const BaseItem& item) {
    if (item.ItemType() == ItemType::Gem) return Phrases::GetText("quest/gems_name");
    if (item.ItemType() == ItemType::VipPoint) return Phrases::GetText("reward/vip_point");
    if (item.ItemType() != ItemType::SpecialItem) return Phrases::GetItemName(item);
    switch (SpecialItemType(item.id)) {
        case SpecialItemType::RandomRune5Star:
            return Phrases::GetText("shop/salebundle_random_rune", {5});
        case SpecialItemType::SelectedRune5Star:
            return Phrases::GetText("shop/rune_star_selection", {5});
        case SpecialItemType::EventNewYearRandomRune3To5StarIAP:
            return Phrases::GetText("shop/shop_ancient_1");
        case SpecialItemType::PowerUpPack:
            return Phrases::GetText("reward/reward_details_1_0");
        default:
            return Phrases::GetItemName(item);
    }
}

void GiftLineView::SetData(const ItemViewData& data) {
    CountedItemView::SetData(data);
    if (const auto* item = std::get_if<std::shared_ptr<BaseItem>>(&data)) lbName->SetText(NameInLine(**item));
}

std::string NamedItemView::LabelText(const BaseItem& item) const { return Phrases::GetDescription(item); }

std::string HeroItemView::LabelText(const BaseItem& item) const {
    return Phrases::GetText("hero/hero_name" + std::to_string(item.id));
}

void RemainingTimeView::SetData(const ItemViewData& data) {
    const auto* time = std::get_if<RemainingTime>(&data);
    if (time) timeRemainUI->StartCountdown(time->seconds, time->format, time->endedFormat);
    else LogWrongData();
}

void TextItemView::SetData(const ItemViewData& data) {
    if (const auto* text = std::get_if<std::string>(&data)) quantityLb->SetText(*text);
    else LogWrongData();
}
