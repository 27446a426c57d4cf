#include "localize_utils.h"

#include "profile/base_item.h"
#include "shop/reward_utils.h"

std::string LocalizeUtils::GetText(const std::string& key, const std::vector<TextValue>& values) {
    return Ui::Get().texts.Get(key, values);
}

static std::string KeyOf(const BaseItem& item) {
    switch (item.ItemType()) {
        case ItemType::Gem:
            return "quest/gem_name";
        case ItemType::Power:
            return "shop/item_name" + std::to_string(item.Id);
        case ItemType::Crystal:
            return "worldmap/crystal_name";
        case ItemType::Rune:
            return "rune/runename_" + std::to_string(item.Id);
        case ItemType::RuneKeyOpen:
            return "worldmap/rune_open_key";
        case ItemType::ANCIENT_COIN:
            return "worldmap/ancient_coin";
        case ItemType::VALENTINES_HEART:
            return "event/valentine_event_heart";
        case ItemType::DAILY_FORTUNE_CO4LA:
            return "event/daily_fortune_lucky_leaf";
        default:
            break;
    }
    const int type = RewardUtils::IsTypeHeroSkin(item.ItemType()) ? int(ItemType::DuviSkin) : item.Type;
    return "reward/item_name_" + std::to_string(type) + "_" + std::to_string(item.Id);
}

std::string LocalizeUtils::GetItemName(const BaseItem& item, bool isShowQuantity) {
    return GetText(KeyOf(item)) + (isShowQuantity ? " x" + std::to_string(item.Quantity) : "");
}
