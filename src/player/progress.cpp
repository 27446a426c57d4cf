#include "progress.h"

#include "base/build_settings.h"
#include "base/types/item_type.h"
#include "design/config_statics.h"
#include "design/game_tables.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "profile.h"

constexpr int kMaxNormalStars = ConfigMap::MaxNormalStars, kMaxNightmareStars = ConfigMap::MaxNightmareStars,
              kMaxHellStars = ConfigMap::MaxHellStars;
constexpr int SIDE_MAP_REQUIRED_MAP = 39;

template<class List>
static auto* FindAt(List& list, int index) {
    return index >= 0 && size_t(index) < list.size() ? &list[size_t(index)] : nullptr;
}

void Progress::DescribeSaved(SavedFields& saved) {
    saved("he", heroes), saved("ma", maps), saved("it", powerItems), saved("up", towerUpgrades);
    saved("po", powerItemUpgrades), saved("lm", isLandMineUnlocked), saved("ul", unlockedPowerItemUpgrades);
    saved("00", unlockedPurpleTowerUpgrades), saved("01", purpleTowerUpgrades);
    saved("02", m_sideMapAnimationShown), saved("0", hasClaimedPremiumReward), saved("1", hasSeenVipNotice);
    saved.WriteOnly("HadShowAnimationSideMap", HasShownSideMapAnimation());
}

void Progress::InitData() {
    const GameTables& design = GameTables::Instance();
    hasClaimedPremiumReward = hasSeenVipNotice = false;

    heroes.clear();
    for (int id = 0; id < design.configHero.heroCount; ++id) {
        HeroItem& hero = heroes.emplace_back(id, int(ItemType::Hero));
        hero.InitData();
        if (const auto row = Tables::heroes[id]) hero.sortIndex = row->sortIndex;
        hero.SetUnlocked(id == 0);
        if (id == ConfigStatics::SUMMONED_HERO_ID) hero.UnlockAllSkills();
    }
    maps.clear();
    for (int id = 0; id < design.configMap.mapCount; ++id) maps.emplace_back(id);
    powerItems.clear();
    for (int id = 0; id < design.configItem.itemCount; ++id) powerItems.emplace_back(id, 2, 0);

    ResetUpgrades();
    unlockedPowerItemUpgrades.assign(5, false);
    unlockedPurpleTowerUpgrades.assign(5, false);
}

void Progress::ResetUpgrades() {
    for (auto* tree : {&towerUpgrades, &powerItemUpgrades, &purpleTowerUpgrades}) {
        tree->clear();
        for (int id = 0; id < 5; ++id) tree->emplace_back(id);
    }
}

void Progress::ApplyStored(Record* stored) {
    const auto* other = dynamic_cast<Progress*>(stored);
    if (!other) return;
    ApplyStoredEach(heroes, other->heroes);
    ApplyStoredEach(maps, other->maps);
    // Heroes and maps are identified by their index, so repair damaged ids.
    for (size_t i = 0; i < heroes.size(); ++i) heroes[i].id = int(i);
    for (size_t i = 0; i < maps.size(); ++i) maps[i].id = int(i);
    ApplyStoredEach(powerItems, other->powerItems);
    ApplyStoredEach(towerUpgrades, other->towerUpgrades);
    ApplyStoredEach(powerItemUpgrades, other->powerItemUpgrades);
    ApplyStoredEach(purpleTowerUpgrades, other->purpleTowerUpgrades);
    for (size_t i = 0; i < std::min(unlockedPowerItemUpgrades.size(), other->unlockedPowerItemUpgrades.size()); ++i)
        unlockedPowerItemUpgrades[i] = other->unlockedPowerItemUpgrades[i];
    for (size_t i = 0; i < std::min(unlockedPurpleTowerUpgrades.size(), other->unlockedPurpleTowerUpgrades.size()); ++i)
        unlockedPurpleTowerUpgrades[i] = other->unlockedPurpleTowerUpgrades[i];
    isLandMineUnlocked = other->isLandMineUnlocked;
    m_sideMapAnimationShown = other->m_sideMapAnimationShown;
    hasClaimedPremiumReward = other->hasClaimedPremiumReward;
    hasSeenVipNotice = other->hasSeenVipNotice;
}

void Progress::MergeReplaced(const Section& replaced) {
    const auto cut = [](auto& list, const auto& current) { list.resize(std::min(list.size(), current.size())); };
    const auto& current = static_cast<const Progress&>(replaced);
    cut(heroes, current.heroes);
    cut(maps, current.maps);
    cut(powerItems, current.powerItems);
}

void Progress::ClampHeroLevels() {
    const int limit = BuildSettings::Instance().limitMaxLevelHero;
    for (size_t i = 0; i < heroes.size(); ++i) {
        HeroItem& hero = heroes[i];
        if (hero.level > limit) {
            LogError("A hero's level exceeds the limit, id=" + std::to_string(i) +
                     ", level=" + std::to_string(hero.level));
            hero.level = limit;
        }
        hero.ClampSkillLevels();
    }
}

// ---- Heroes

HeroItem* Progress::GetHeroItem(int heroId) { return FindAt(heroes, heroId); }

bool Progress::IsHeroUnlocked(int heroId) {
    const HeroItem* hero = GetHeroItem(heroId);
    return hero && hero->IsUnlocked();
}

std::vector<HeroItem*> Progress::GetHeroes() {
    std::vector<HeroItem*> list;
    for (HeroItem& hero : heroes)
        if (hero.id != ConfigStatics::SUMMONED_HERO_ID) list.push_back(&hero);
    return list;
}

std::vector<HeroItem*> Progress::GetSortedHeroes() {
    std::vector<HeroItem*> list = GetHeroes();
    std::ranges::stable_sort(list, {}, &HeroItem::sortIndex);
    return list;
}

std::vector<HeroItem*> Progress::GetHeroesForSale(const std::vector<int>& ignoredHeroIds) {
    std::vector<HeroItem*> list = GetHeroes();
    std::erase_if(list, [&](const HeroItem* hero) {
        return hero->IsUnlocked() || std::ranges::count(ConfigStatics::HEROES_NOT_FOR_SALE, hero->id) ||
               std::ranges::count(ignoredHeroIds, hero->id);
    });
    return list;
}

int Progress::CountUnlockedHeroes() const {
    return int(std::ranges::count_if(
        heroes, [](const HeroItem& hero) { return hero.IsUnlocked() && hero.id != ConfigStatics::SUMMONED_HERO_ID; }));
}

int Progress::CountHeroesAbove(int level) const {
    return int(std::ranges::count_if(heroes, [&](const HeroItem& hero) {
        return hero.level > level && hero.id != ConfigStatics::SUMMONED_HERO_ID;
    }));
}

int Progress::GetSelectedSkin(int id) {
    const HeroItem* hero = GetHeroItem(id);
    return hero ? hero->SelectedSkin() : 0;
}

// ---- Maps

MapItem* Progress::GetMap(int id) { return FindAt(maps, id); }

bool Progress::HasWonMap(int mapId) const {
    const MapItem* map = FindAt(maps, mapId);
    return map && map->IsWon();
}

int Progress::LastWonMap() const {
    for (size_t i = maps.size(); i-- > 0;)
        if (maps[i].IsWon()) return maps[i].id;
    return -1;
}

MapItem* Progress::GetFurthestMap() { return GetMap(std::max(LastWonMap(), 0)); }

bool Progress::IsFirstVictory(int mapId, DifficultyType difficultyType) const {
    const MapItem* map = FindAt(maps, mapId);
    const int floor = difficultyType == DifficultyType::NORMAL      ? 0
                      : difficultyType == DifficultyType::NIGHTMARE ? kMaxNormalStars
                                                                    : kMaxNightmareStars;
    return map && map->stars == floor;
}

MapSelection Progress::NextMapToPlay(StarType starType) const {
    const auto first = [&](int from, int to) {
        return std::ranges::find_if(maps, [&](const MapItem& map) { return map.stars >= from && map.stars < to; });
    };
    if (starType == StarType::CHALLENGE)
        if (const auto map = first(kMaxNightmareStars, kMaxHellStars); map != maps.end())
            return {map->id, DifficultyType::HELL, GameMode::CHALLENGE};
    if (starType != StarType::NORMAL)
        if (const auto map = first(kMaxNormalStars, kMaxNightmareStars); map != maps.end())
            return {map->id, DifficultyType::NIGHTMARE, GameMode::CAMPAIGN};
    const auto map = first(0, kMaxNormalStars);
    return {map != maps.end() ? map->id : std::max(int(maps.size()) - 1, 0), DifficultyType::NORMAL,
            GameMode::CAMPAIGN};
}

int Progress::CountStars(int stars, StarType starType) {
    switch (starType) {
        case StarType::NORMAL:
            return std::min(stars, kMaxNormalStars);
        case StarType::HARD:
            return std::clamp(stars, kMaxNormalStars, kMaxNightmareStars) - kMaxNormalStars;
        case StarType::CHALLENGE:
            return std::clamp(stars, kMaxNightmareStars, kMaxHellStars) - kMaxNightmareStars;
    }
    return 0;
}

int Progress::CountStars(StarType starType) const {
    int sum = 0;
    for (const MapItem& map : maps) sum += CountStars(map.stars, starType);
    return sum;
}

StarType Progress::CurrentStarType(int stars) {
    return stars <= kMaxNormalStars      ? StarType::NORMAL
           : stars <= kMaxNightmareStars ? StarType::HARD
                                         : StarType::CHALLENGE;
}

bool Progress::ShouldShowSideMapAnimation() const {
    return !HasShownSideMapAnimation() && HasWonMap(SIDE_MAP_REQUIRED_MAP);
}

// ---- Power items and upgrades

BaseItem* Progress::GetPowerItem(int itemId) { return FindAt(powerItems, itemId); }

int Progress::LevelOf(const std::vector<Upgrade>& tree, UpgradeType type) {
    const Upgrade* upgrade = FindAt(tree, int(type));
    return upgrade ? upgrade->level : 0;
}

bool Progress::IsComplete(const std::vector<Upgrade>& tree) {
    return !tree.empty() &&
           std::ranges::all_of(tree, [](const Upgrade& upgrade) { return upgrade.level == Upgrade::MAX_LEVEL; });
}

REGISTER_SECTION(Progress, .cloud = "i", .load = 40, .refresh = 30)
