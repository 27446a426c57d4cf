#include "reward_texts.h"

#include "base/types/upgrade_type.h"
#include "design/goods/hero_skin_items.h"
#include "design/goods/random_gift_data.h"
#include "design/goods/rune_item.h"
#include "design/goods/rune_item_data.h"
#include "design/goods/rune_tables.h"
#include "design/goods/rune_type_chance_data.h"
#include "design/texts/phrases.h"
#include "design/texts/stat_texts.h"
#include "player/rewards.h"
#include "reward_details_scene.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/button.h"

#include <cmath>

static std::string JoinLines(const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines) text += (text.empty() ? "" : "\n") + line;
    return text;
}

// For these types the quantity is a level or a number of days.
static bool IsAlwaysSingle(ItemType type) {
    using enum ItemType;
    return type == CrystalMineLevel || type == Invest || type == MINI_MONTHLY_CARD || type == SUPER_MONTHLY_CARD;
}

std::string RewardTexts::Title(const BaseItem& item) {
    // Three packs count as three, not as the items inside.
    const int count = IsAlwaysSingle(item.ItemType()) ? 1 : std::min(item.quantity, CountItems(item));
    return Phrases::GetItemName(item) + (count > 1 ? " x" + std::to_string(count) : "");
}

// ---- Chances

static std::string WithChance(const std::string& thing, float probability) {
    return Phrases::GetText("about/chance", {thing, std::round(probability * 1000) / 10});
}

// Random runes are named after their stars.
static BaseItem ItemOf(const RandomGiftData& outcome) {
    if (outcome.ItemType() != ItemType::Rune) return BaseItem(outcome);
    const int rank = outcome.value - SpecialItem::GetRuneStar(SpecialItemType::RandomRune3Star);
    return {int(SpecialItemType::RandomRune3Star) + std::max(rank, 0), 1, int(ItemType::SpecialItem)};
}

std::string RewardTexts::Chances(const RandomGiftData& gift) {
    float totalWeight = 0;
    for (const auto& outcome : gift.children) totalWeight += outcome->weight;
    std::vector<std::string> lines;
    for (const auto& outcome : gift.children) {
        const int minimum = outcome->minimum, maximum = std::max(outcome->maximum - 1, minimum);
        std::string number = maximum > 1 ? " " + std::to_string(minimum) : "";
        if (maximum > std::max(minimum, 1)) number += "-" + std::to_string(maximum);
        const std::string name =
            Phrases::GetItemName(ItemOf(outcome->children.empty() ? *outcome : *outcome->children[0]));
        lines.push_back(WithChance(name + number, outcome->weight / totalWeight));
    }
    return JoinLines(lines);
}

// ---- Descriptions

static std::string AboutRune(const RuneItem& rune) {
    std::vector<std::string> lines{Phrases::GetDescription(rune)};
    if (const auto kind = Tables::runes[rune.id])
        for (const StatChange& bonus : kind->GetBonus(rune.star, rune.level))
            lines.push_back(StatTexts::ShortText(bonus));
    return JoinLines(lines);
}

static std::string AboutTower(const std::string& row) {
    std::vector<std::string> lines{Phrases::GetText("tower/tower_description_" + row)};
    for (const char* skill : {"_0", "_1"})
        lines.push_back(Phrases::GetText("tower/tower_skill_name_" + row + skill) + ": " +
                        Phrases::GetText("tower/tower_skill_description_" + row + skill));
    return JoinLines(lines);
}

static std::string AboutSpecialItem(const BaseItem& item) {
    std::vector<std::string> lines;
    switch (const auto type = SpecialItemType(item.id)) {
        case SpecialItemType::PowerUpPack:
        case SpecialItemType::Rune3Power3Wisdom:
            for (const auto& thing : Rewards::MergeEqual(Draw({item.Clone()})))
                lines.push_back(RewardTexts::Title(*thing));
            return JoinLines(lines);
        case SpecialItemType::Rune4StarPower:
            return RewardTexts::About(*Draw({item.Clone()}).at(0));
        case SpecialItemType::PowerUpRandom:
            for (int id = 0; id < int(PowerType::LandMine); ++id)  // a random item is never a land mine
                lines.push_back(WithChance(Phrases::GetText("shop/item_name" + std::to_string(id)),
                                           1.f / int(PowerType::LandMine)));
            return JoinLines(lines);
        default:
            if (SpecialItem::Get(type).isChosen) return Phrases::GetText("about/choice");
    }
    const std::string detailsKey = "event/details_item_18_" + std::to_string(item.id);
    if (Ui::Get().texts.Has(detailsKey)) return Phrases::GetText(detailsKey);
    const auto rates = Tables::runeTypeChances[0];
    return rates && RuneStarOf(item) >= 0 ? Phrases::GetText("shop/rune_type_drop_rates", {rates->chances.at(0)})
                                          : Phrases::GetDescription(item);
}

std::string RewardTexts::About(const BaseItem& item) {
    static const std::map<ItemType, const char*> textKeys{
        {ItemType::Gem, "about/gem"},
        {ItemType::Crystal, "about/crystal"},
        {ItemType::RuneKeyOpen, "about/key"},
        {ItemType::VipPoint, "about/favour"},
        {ItemType::TournamentEnergy, "about/energy"},
        {ItemType::SILVER_DUST, "about/dust"},
        {ItemType::GOLD_DUST, "about/dust"},
        {ItemType::SnowFlakes, "about/token"},
        {ItemType::AutumnFestivalMooncake, "about/token"},
        {ItemType::AutumnFestivalLantern, "event/autumn_festival_rule"},
        {ItemType::HALLOWEEN_CANDY, "about/token"},
        {ItemType::VoveRozoraze, "about/token"},
        {ItemType::POOL_PARTY_EXP, "about/step"},
        {ItemType::POOL_PARTY_LEVEL, "about/step"},
        {ItemType::BP_SEASON_2_EXP, "about/step"},
        {ItemType::BP_SEASON_2_LEVEL, "about/step"},
        {ItemType::POOL_PARTY_BP, "event/battle_pass_notification"},
        {ItemType::BP_SEASON_2_PREMIUM, "event/battle_pass_notification"},
        {ItemType::GREAT_WAR_BATTLE_PASS, "reward/greatwar_battle_pass_info"},
        {ItemType::VUDEZED_BATTLE_PASS, "event/battle_pass_notification"},
        {ItemType::DAILY_FORTUNE_CO4LA, "about/clover"},
        {ItemType::PREMIUM_CHECK_IN_1, "popup/premium_checkin_desc_0"},
        {ItemType::PREMIUM_CHECK_IN_2, "popup/premium_checkin_desc_1"},
        {ItemType::NewYearWheelTicket, "event/details_item_18_12"},
        {ItemType::HeroSelectedSpecial, "about/choice"},
        {ItemType::CarnivalHeroSelected, "about/choice"},
        {ItemType::ANCIENT_COIN, "shop/shop_ancient_description"},
        {ItemType::GEM_BOOSTER, "event/gem_booster_info"},
        {ItemType::RoyalBadge, "event/battle_order_info"},
        {ItemType::VALENTINES_HEART, "event/valentine_event_shop_info"},
        {ItemType::VUDEZED_STAR, "event/vudezed_exchange_info"},
        {ItemType::EventNewYearHeroPiece, "event/new_year_exchange_hero_piece_info"},
    };
    if (const auto chances = FindChances(item)) return Chances(*chances);
    if (const auto* rune = dynamic_cast<const RuneItem*>(&item)) return AboutRune(*rune);
    const std::string id = std::to_string(item.id);
    switch (item.ItemType()) {
        case ItemType::Hero:
            return Phrases::GetText("hero/hero_details" + id);
        case ItemType::Power:
            return Phrases::GetText("shop/item_details" + id);
        case ItemType::UnlockTowerPurple:
            return AboutTower(id + "_5");
        case ItemType::SpecialItem:
            return AboutSpecialItem(item);
        case ItemType::CrystalMineLevel:
            return JoinLines({Phrases::GetText("reward/level_up_crystal_mine_to") + " " + std::to_string(item.quantity),
                              Phrases::GetText("about/mine")});
        case ItemType::Invest:
        case ItemType::MINI_MONTHLY_CARD:
        case ItemType::SUPER_MONTHLY_CARD:
            return Phrases::GetText("about/days", {item.quantity});
        default:
            const auto text = textKeys.find(item.ItemType());
            if (text != textKeys.end()) return Phrases::GetText(text->second);
            return IsHeroSkin(item.ItemType()) ||
                           Ui::Get().texts.Has("reward/reward_details_" + std::to_string(item.type) + "_0")
                       ? Phrases::GetDescription(item)
                       : "";
    }
}

// ---- Touches

void RewardTexts::ShowDetails(const BaseItem& item) { ScreenStack::Instance().PopUp(RewardDetails{item.Clone()}); }
void RewardTexts::ShowDetails(const Gifts& gifts) {
    if (gifts.size() == 1) ShowDetails(*gifts[0]);
    else ScreenStack::Instance().PopUp(Message{Phrases::GetDescription(gifts), Phrases::GetText("label/gifts")});
}

bool RewardTexts::CanBeTouched(const Node& cell) {
    for (const Node* node = cell.Parent(); node; node = node->Parent())
        if (const Button* button = node->Get<Button>(); button && button->IsEnabled()) return false;
    return true;
}
