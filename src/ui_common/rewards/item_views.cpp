#include "item_views.h"

#include "frame/path_utils.h"
#include "meta/runes/rune_item.h"
#include "profile/base_user.h"
#include "profile/info.h"
#include "types/special_item_type.h"
#include "ui_common/localize_utils.h"

REGISTER_COMPONENT(ItemTypeBaseItemUI)
REGISTER_COMPONENT(ItemViewBPLevelUI)
REGISTER_COMPONENT(ItemTypeEventMiniItemUI)
REGISTER_COMPONENT(ItemTypeHeroItemUI)
REGISTER_COMPONENT(ItemTypeHeroPieceItemUI)
REGISTER_COMPONENT(ItemTypeOnceTextItemUI)

using Items = std::vector<std::shared_ptr<BaseItem>>;

// Several power items are shown as a pack of them. Nothing else can be shown as one.
static std::shared_ptr<BaseItem> Combined(const Items& items) {
    if (items.size() < 2) return items.empty() ? nullptr : items[0];
    if (std::ranges::all_of(items, [](const auto& item) { return item->ItemType() == ItemType::Power; }))
        return std::make_shared<BaseItem>(int(SpecialItemType::PowerUpPack), 1, int(ItemType::SpecialItem));
    LogError("[Item] not implement: " + std::to_string(items.size()) + " different things");
    return nullptr;
}

void ItemTypeBaseItemUI::SetData(const std::any& data) {
    std::shared_ptr<BaseItem> item;
    if (const auto* one = std::any_cast<std::shared_ptr<BaseItem>>(&data)) item = *one;
    else if (const auto* several = std::any_cast<Items>(&data)) item = Combined(*several);
    else LogError("[ItemView] not implement: " + std::string(data.type().name()));
    if (item) Show(*item);
}

void ItemTypeBaseItemUI::ShowQuantity(const std::string& text) {
    if (quantityLb) quantityLb->WritePlain(text);
}

void ItemTypeBaseItemUI::Show(const BaseItem& item) {
    img->sprite = PathUtils::GetIcon(item.ItemType(), item.Id);
    const auto* rune = dynamic_cast<const Data::RuneItem*>(&item);
    if (rim) rim->GetNode().SetActive(rune != nullptr);
    if (rim && rune) rim->sprite = PathUtils::RuneBg(rune->Star);
    ShowQuantity(item.ItemType() == ItemType::SUPER_FORTUNE ? "" : std::to_string(item.Quantity));
}

void ItemViewBPLevelUI::Show(const BaseItem& item) {
    ItemTypeBaseItemUI::Show(item);
    ShowQuantity("+" + std::to_string(item.Quantity));
}

void ItemTypeEventMiniItemUI::Show(const BaseItem& item) {
    ItemTypeBaseItemUI::Show(item);
    ShowQuantity(LocalizeUtils::GetItemName(item, true));
}

void ItemTypeHeroItemUI::Show(const BaseItem& item) {
    img->sprite = PathUtils::HeroIcon(item.Id, Profile<Info>().GetHeroSkinSelectedId(item.Id));
    ShowQuantity(LocalizeUtils::GetText("hero/hero_name" + std::to_string(item.Id)));
}

void ItemTypeHeroPieceItemUI::Show(const BaseItem& item) {
    ItemTypeHeroItemUI::Show(item);
    ShowQuantity(std::to_string(item.Quantity));
}

void ItemTypeOnceTextItemUI::SetData(const std::any& data) {
    if (const auto* text = std::any_cast<std::string>(&data)) quantityLb->Write(*text);
}
