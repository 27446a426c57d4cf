#include "item_views.h"

#include "base/types/item_type.h"
#include "design/goods/gifts.h"
#include "design/texts/phrases.h"

REGISTER_COMPONENT(ItemTypeBaseItemUI)
REGISTER_COMPONENT(ItemViewBPLevelUI)
REGISTER_COMPONENT(ItemTypeEventMiniItemUI)
REGISTER_COMPONENT(ItemTypeHeroItemUI)
REGISTER_COMPONENT(ItemTypeTimeRemainUI)
REGISTER_COMPONENT(ItemTypeOnceTextItemUI)

using Items = std::vector<std::shared_ptr<BaseItem>>;

// Several things that can be shown as one; else none.
static std::shared_ptr<BaseItem> Combined(const Items& items) {
    if (items.size() < 2) return items.empty() ? nullptr : items[0];
    if (std::ranges::all_of(items, [](const auto& item) { return item->ItemType() == ItemType::Power; }))
        return std::make_shared<BaseItem>(int(SpecialItemType::PowerUpPack), 1, int(ItemType::SpecialItem));
    LogError("[Item] not implement: " + std::to_string(items.size()) + " different things");
    return nullptr;
}

void ItemTypeBaseItemUI::SetData(const std::any& data) {
    std::shared_ptr<BaseItem> item;
    const auto* several = std::any_cast<Items>(&data);
    if (const auto* one = std::any_cast<std::shared_ptr<BaseItem>>(&data)) item = *one;
    else if (several) item = Combined(*several);
    else LogError("[ItemView] not implement: " + std::string(data.type().name()));
    if (!item) return;
    img->Show(*item);
    int all = 0;
    if (several)
        for (const auto& part : *several) all += CountThings(*part);
    if (quantityLb) quantityLb->WritePlain(several ? std::to_string(all) : Words(*item));
}

std::string ItemTypeBaseItemUI::Words(const BaseItem& item) const {
    return item.ItemType() == ItemType::SUPER_FORTUNE ? "" : std::to_string(CountThings(item));
}

std::string ItemTypeEventMiniItemUI::Words(const BaseItem& item) const { return Phrases::GetDescription(item); }

std::string ItemTypeHeroItemUI::Words(const BaseItem& item) const {
    return Phrases::GetText("hero/hero_name" + std::to_string(item.id));
}

void ItemTypeTimeRemainUI::SetData(const std::any& data) {
    if (const auto* seconds = std::any_cast<int64_t>(&data)) timeRemainUI->SetTimeRemain(*seconds);
    else if (const auto* time = std::any_cast<ItemTypeTimeRemainData>(&data))
        timeRemainUI->SetTimeRemain(time->timeRemain, time->timeRemainFormat, time->detailsWhenEndTime);
}

void ItemTypeOnceTextItemUI::SetData(const std::any& data) {
    if (const auto* text = std::any_cast<std::string>(&data)) quantityLb->Write(*text);
}
