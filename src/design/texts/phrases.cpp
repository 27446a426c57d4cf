#include "phrases.h"

#include "base/build_settings.h"
#include "design/goods/hero_skin_items.h"
#include "design/goods/rune_item.h"

#include <set>

std::string Phrases::GetText(const std::string& key, const std::vector<TextValue>& values) {
    return Ui::Get().texts.Get(key, values);
}

static std::string KeyOf(const BaseItem& item) {
    switch (item.ItemType()) {
        case ItemType::Gem:
            return "quest/gem_name";
        case ItemType::Power:
            return "shop/item_name" + std::to_string(item.id);
        case ItemType::Crystal:
            return "worldmap/crystal_name";
        case ItemType::Rune:
            return "rune/runename_" + std::to_string(item.id);
        case ItemType::RuneKeyOpen:
            return "worldmap/rune_open_key";
        case ItemType::ANCIENT_COIN:
            return "worldmap/ancient_coin";
        case ItemType::VALENTINES_HEART:
            return "event/valentine_event_heart";
        case ItemType::DAILY_FORTUNE_CO4LA:
            return "event/daily_fortune_lucky_leaf";
        case ItemType::PREMIUM_CHECK_IN_1:
            return "popup/premium_checkin_banner_text_0";
        case ItemType::PREMIUM_CHECK_IN_2:
            return "popup/premium_checkin_banner_text_1";
        default:
            break;
    }
    const int type = IsHeroSkin(item.ItemType()) ? int(ItemType::DuviSkin) : item.type;
    return "reward/item_name_" + std::to_string(type) + "_" + std::to_string(item.id);
}

std::string Phrases::GetItemName(const BaseItem& item, bool withQuantity) {
    return GetText(KeyOf(item)) + (withQuantity ? " x" + std::to_string(item.quantity) : "");
}

std::string Phrases::GetRuneValueName(StatValueType type) {
    static constexpr const char* kNames[]{"nameatk",        "namedef",       "nameresistance",      "namehp",
                                          "nameatk_speed",  "namecrit_rate", "namecrit_damage",     "name_lifesteal",
                                          "namehp_regen",   "respawn_name",  "skill_cooldown_name", "namedef",
                                          "nameresistance", "name_range",    "namemove_speed"};
    return size_t(type) < std::size(kNames) ? GetText(std::string("gameplay/") + kNames[size_t(type)]) : "";
}

// The values for texts such as "rank 5, +10". Players see ranks from 1.
static std::vector<TextValue> ValuesOf(const BaseItem& item, SpecialItemType special) {
    const int best = BuildSettings::Instance().limitMaxStarRune + 1;
    switch (special) {
        case SpecialItemType::RandomRune5Star:
        case SpecialItemType::SelectedRune5Star:
            return {item.quantity, 5};
        case SpecialItemType::SelectedRune5StarLevel5:
            return {item.quantity, best, "+5"};
        case SpecialItemType::SelectedRune5StarLevel10:
            return {item.quantity, best, "+10"};
        case SpecialItemType::SelectedRune5StarLevel15:
            return {item.quantity, best, "+15"};
        default:
            return {item.quantity};
    }
}

static std::vector<TextValue> ValuesOf(const BaseItem& item) {
    const std::string id = std::to_string(item.id);
    const auto* rune = dynamic_cast<const RuneItem*>(&item);
    switch (item.ItemType()) {
        case ItemType::Hero:
            return {Phrases::GetText("hero/hero_name" + id)};
        case ItemType::Rune:
            return {item.quantity, Phrases::GetText("rune/runename_" + id), rune ? rune->star + 1 : 1};
        case ItemType::SpecialItem:
            return ValuesOf(item, SpecialItemType(item.id));
        case ItemType::UnlockTowerPurple:
            return {Phrases::GetText("tower/tower_name_" + id + "_5")};
        default:
            break;
    }
    if (!IsHeroSkin(item.ItemType())) return {item.quantity};
    const std::string hero = std::to_string(int(HeroOfSkin(item.ItemType())));
    return {Phrases::GetText("hero/hero_skin_" + hero + "_" + id) + " (" + Phrases::GetText("hero/hero_name" + hero) +
            ")"};
}

std::string Phrases::GetDescription(const BaseItem& item, const std::vector<TextValue>& more) {
    std::vector<TextValue> values = ValuesOf(item);
    values.insert(values.end(), more.begin(), more.end());
    const int kind = IsHeroSkin(item.ItemType()) ? int(ItemType::DuviSkin) : item.type;
    const int id = item.ItemType() == ItemType::SpecialItem ? item.id : 0;
    return GetText("reward/reward_details_" + std::to_string(kind) + "_" + std::to_string(id), values);
}

std::string Phrases::GetDescription(const Gifts& gifts) {
    std::string lines;
    for (const auto& gift : gifts) lines += (lines.empty() ? "- " : "\n- ") + GetDescription(*gift);
    return lines;
}

std::string Phrases::GetTakenButtonText(const Gifts& gifts) {
    using enum ItemType;
    static const std::set<ItemType> kept = {Hero,
                                            UnlockTowerPurple,
                                            RemoveAd,
                                            POOL_PARTY_BP,
                                            BP_SEASON_2_PREMIUM,
                                            VUDEZED_BATTLE_PASS,
                                            GREAT_WAR_BATTLE_PASS};
    const bool isKept = std::ranges::any_of(
        gifts, [](const auto& gift) { return kept.contains(gift->ItemType()) || IsHeroSkin(gift->ItemType()); });
    return GetText(isKept ? "shop/owned" : "reward/greatwar_soldout");
}

std::string Phrases::GetTakenCount(int taken, int limit) {
    return GetText("worldmap/limit_format_name", {(taken < limit ? "<color=#37742a>" : "<color=#b8321f>") +
                                                  std::to_string(taken) + "/" + std::to_string(limit) + "</color>"});
}
