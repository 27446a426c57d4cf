#include "item_view_ui.h"

#include "base/types/item_type.h"
#include "design/goods/hero_skin_items.h"
#include "reward_texts.h"
#include "ui/button.h"

REGISTER_COMPONENT(ItemViewUI)

ItemViewType ItemViewUI::ViewTypeOf(const BaseItem& item) {
    switch (item.ItemType()) {
        case ItemType::Hero:
            return ItemViewType::HERO;
        case ItemType::Rune:
            return ItemViewType::RUNE;
        case ItemType::EventNewYearHeroPiece:
            return ItemViewType::NEW_YEAR_HERO_PIECE;
        case ItemType::TournamentHeroBanned:
            return ItemViewType::HERO_BANNED;
        case ItemType::UnlockTowerPurple:
            return ItemViewType::BASIC_ICON_1;
        case ItemType::POOL_PARTY_LEVEL:
        case ItemType::BP_SEASON_2_LEVEL:
            return ItemViewType::BattlePassLevel;
        default:
            return item.ItemType() == ItemType::RoyalBadge || IsHeroSkin(item.ItemType())
                       ? ItemViewType::SKIN_ICON
                       : ItemViewType::BASIC_EVENT_ICON;
    }
}

void ItemViewUI::SetData(const std::shared_ptr<BaseItem>& item, OnClick onClick) {
    if (item) return ShowAs(item, ViewTypeOf(*item), std::move(onClick));
    m_data = {};
    m_onClick = {};
    UpdateTouchable();
    if (m_view) m_view->GetNode().Destroy();
}

void ItemViewUI::ShowAs(const ItemViewData& data, ItemViewType type, OnClick onClick) {
    m_data = data;
    m_onClick = std::move(onClick);
    UpdateTouchable();
    if (GetItemViewType() != type) CreateView(type);
    if (m_view) m_view->SetData(m_data);
}

void ItemViewUI::CreateView(ItemViewType type) {
    if (m_view) m_view->GetNode().Destroy();
    const Node* original = view;
    if (!original) original = World::Get().templates.Get("UI/ItemView/ItemView_" + std::to_string(int(type)));
    if (original) m_view = Instantiate(*original, &GetNode()).Get<IItemView>();
    if (m_view) m_view->SetItemViewType(type);
}

const BaseItem* ItemViewUI::Item() const {
    const auto* item = std::get_if<std::shared_ptr<BaseItem>>(&m_data);
    return item ? item->get() : nullptr;
}

void ItemViewUI::UpdateTouchable() {
    if (Button* button = Get<Button>())
        button->SetEnabled(m_onClick || (Item() && RewardTexts::CanBeTouched(GetNode())));
}

void ItemViewUI::OnClickBtn() {
    if (const OnClick onClick = m_onClick) onClick(m_data);
    else Explain();
}

bool ItemViewUI::Explain() const {
    const BaseItem* item = Item();
    if (item) RewardTexts::ShowDetails(*item);
    return item;
}
