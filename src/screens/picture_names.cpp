#include "picture_names.h"

#include "base/types/rune_type.h"
#include "design/goods/gifts.h"
#include "design/goods/hero_skin_items.h"
#include "item_icon.h"
#include "picture/animator.h"

#include <map>

static constexpr const char* kUnknown = "Icons/items/unknown";

std::string TemplateNames::Tower(int id, int level, int branch) {
    return "Towers/tower_" + std::to_string(id) + "_" + std::to_string(level) + "_" + std::to_string(branch);
}

std::string TemplateNames::Hero(int id, int skinId) {
    return "Heros/hero_" + std::to_string(id) + "_" + std::to_string(skinId);
}

// The figure that a template shows, such as "Figures/bram".
static std::string FigureOf(const std::string& name) {
    const Node* original = World::Get().templates.Get(name);
    const Animator* animator = original ? original->GetInChildren<Animator>() : nullptr;
    return animator && !animator->figure.empty() ? animator->figure : kUnknown;
}

static std::string PortraitOf(const std::string& name) {
    const std::string figure = FigureOf(name), folder = "Figures/";
    return figure.starts_with(folder) ? "Portraits/" + figure.substr(folder.size()) : figure;
}

// Only items that belong to no feature. Features register their icons themselves.
static const ItemIcon commonIcons[] = {
    {ItemType::Gem, "Icons/gem"},  // the same icon as on the currency counters
    {ItemType::Crystal, "Icons/crystal"},
    {ItemType::StarHell, "UI/star_violet"},
    {ItemType::RuneKeyOpen, "Icons/items/rune_key"},
    {ItemType::VipPoint, "Icons/items/favour"},
    {ItemType::ANCIENT_COIN, "Icons/items/ancient_coin"},
    {ItemType::SILVER_DUST, "Icons/items/silver_dust"},
    {ItemType::GOLD_DUST, "Icons/items/gold_dust"},
    {ItemType::GiftRandom, "Icons/items/gift_chest"},
    {ItemType::AllHeroNotUnlocked, "Icons/hero"},
    {ItemType::CarnivalHeroSelected, "Icons/items/hero_choice"},
    {ItemType::HeroSelectedSpecial, "Icons/items/hero_choice"},
    {ItemType::RewardVideo, "Icons/video"},
};

// Icons have a check mark if the player chooses the item, and a question mark if chance decides.
static std::string SpecialItemIcon(SpecialItemType type) {
    switch (type) {
        case SpecialItemType::PowerUpPack:
            return "Icons/items/item_set";
        case SpecialItemType::PowerUpRandom:
            return "Icons/items/item_surprise";
        case SpecialItemType::SecretChest:
        case SpecialItemType::EventNewYearRunePU:  // this and the next two: not always a rune
        case SpecialItemType::EventNewYearRuneKey:
        case SpecialItemType::EventNewYearRuneGem:
            return "Icons/items/secret_chest";
        case SpecialItemType::SelectedHeroTavishLaunch:
            return "Icons/items/hero_choice";
        case SpecialItemType::EventNewYearWheelSelected:
            return "Icons/items/gift_choice";
        case SpecialItemType::EventNewYearRandomHeroPieceIAP:
        case SpecialItemType::EventNewYearRandomHeroPieceStory:
            return "Icons/items/hero_shards";
        case SpecialItemType::EventNewYearRuneCrystal:  // contains wheel tickets
            return "Icons/items/wheel_ticket";
        case SpecialItemType::Rune4StarPower:
            return PictureNames::RuneIcon(int(RuneType::Power));
        default:
            return SpecialItem::Get(type).isChosen ? "Icons/items/rune_choice" : PictureNames::RuneIcon(-1);
    }
}

std::string PictureNames::GetIcon(ItemType type, int id) {
    if (const std::string* icon = ItemIcon::Find(type)) return *icon;
    const HeroType hero = IsHeroSkin(type) ? HeroOfSkin(type) : HeroType::None;
    if (hero != HeroType::None) return "Icons/items/skin_" + std::to_string(int(hero));
    switch (type) {
        case ItemType::Power:
            return "Icons/items/power_" + std::to_string(id);
        case ItemType::Rune:
            return RuneIcon(id);
        case ItemType::SpecialItem:
            return SpecialItemIcon(SpecialItemType(id));
        case ItemType::Hero:
        case ItemType::EventNewYearHeroPiece:
            return HeroIcon(id);
        case ItemType::UnlockTowerPurple:
            return TowerIcon(id, 3, 2);
        default:
            return kUnknown;
    }
}

std::string PictureNames::GetFrame(ItemType type, int star) {
    static const char* const frames[] = {"UI/item_common", "UI/item_uncommon", "UI/item_rare", "UI/item_epic",
                                         "UI/item_legendary"};
    static const std::map<ItemType, int> rarities{{ItemType::Gem, 2},         {ItemType::Crystal, 1},
                                                  {ItemType::Power, 1},       {ItemType::RuneKeyOpen, 2},
                                                  {ItemType::Hero, 4},        {ItemType::UnlockTowerPurple, 4},
                                                  {ItemType::VipPoint, 3},    {ItemType::ANCIENT_COIN, 3},
                                                  {ItemType::SpecialItem, 3}, {ItemType::GiftRandom, 3}};
    if (type == ItemType::HeroSelectedSpecial || type == ItemType::CarnivalHeroSelected) type = ItemType::Hero;
    if (type == ItemType::Rune) return frames[std::clamp(star, 0, 4)];
    if (IsHeroSkin(type)) return frames[3];
    const auto found = rarities.find(type);
    return frames[found == rarities.end() ? 0 : found->second];
}

// Another player's skin may come from a newer version of the game. The hero then has the usual look.
static std::string KnownLook(int heroId, int skinId) {
    const std::string name = TemplateNames::Hero(heroId, skinId);
    return World::Get().templates.Has(name) ? name : TemplateNames::Hero(heroId, 0);
}

std::string PictureNames::HeroIcon(int heroId, int skinId) { return PortraitOf(KnownLook(heroId, skinId)); }
std::string PictureNames::HeroLargeIcon(int heroId, int skinId) { return FigureOf(KnownLook(heroId, skinId)); }
std::string PictureNames::HeroSkillIcon(int heroId, int skillIndex) {
    return "Icons/skills/hero_" + std::to_string(heroId) + "_" + std::to_string(skillIndex);
}
std::string PictureNames::TowerIcon(int id, int level, int branch) {
    return FigureOf(TemplateNames::Tower(id, level, branch));
}
std::string PictureNames::RuneIcon(int kind) {
    return kind < 0 ? "Icons/runes/back" : "Icons/runes/rune_" + std::to_string(kind);
}
std::string PictureNames::RuneRim(int star) { return "Icons/runes/rim_" + std::to_string(star); }

std::string PictureNames::StatIcon(StatType stat) {
    static const std::map<StatType, const char*> names{
        {StatType::HEALTH, "heart"},        {StatType::MOVE_SPEED, "speed"},      {StatType::ATTACK_SPEED, "fast"},
        {StatType::ARMOR, "shield"},        {StatType::RESISTANCE, "resistance"}, {StatType::DAMAGE, "sword"},
        {StatType::CRIT_RATE, "crit"},      {StatType::CRIT_DAMAGE, "crit"},      {StatType::LIFE_STEAL, "heart"},
        {StatType::ATTACK_RANGE, "target"}, {StatType::HP_REGEN, "regeneration"}, {StatType::TIME_RESPAWN, "replay"},
        {StatType::SKILL_COOLDOWN, "clock"}};
    return std::string("Icons/") + names.at(stat);
}

// The icon changes every five levels. Number 0 is for level 25 and above.
std::string PictureNames::MineIcon(int level) {
    const int step = level < 5 ? 1 : level < 25 ? level / 5 * 5 : 0;
    return "UI/mine/icon_crystal_lv_" + std::to_string(step);
}
