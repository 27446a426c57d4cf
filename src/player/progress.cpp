#include "progress.h"

#include "base/build_settings.h"
#include "base/types/item_type.h"
#include "design/config_statics.h"
#include "design/game_tables.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "profile.h"

constexpr int N = ConfigMap::MaxNumberStarNormal, M = ConfigMap::MaxNumberStarNightmare,
              C = ConfigMap::MaxNumberStarChallenge;
constexpr int REQUIRE_SIDE_MAP_ID = 39;

template<class List>
static auto* At(List& list, int index) {
    return index >= 0 && size_t(index) < list.size() ? &list[size_t(index)] : nullptr;
}

void Progress::DescribeSaved(SavedFields& saved) {
    saved("he", heroes), saved("ma", maps), saved("it", items), saved("up", towerUpgrades);
    saved("po", powerUpUpgrades), saved("lm", isUnlockLandMine), saved("ul", unlockPowerUpUpgrade);
    saved("00", unlockTowerUpgradeStarPurple), saved("01", towerUpgradesStarPurple);
    saved("02", m_hadShowAnimationSideMap), saved("0", hasClaimPremiumReward), saved("1", hasViewVipNotice);
    saved.WriteOnly("HadShowAnimationSideMap", HadShowAnimationSideMap());
}

void Progress::InitData() {
    const GameTables& design = GameTables::Instance();
    hasClaimPremiumReward = hasViewVipNotice = false;

    heroes.clear();
    for (int id = 0; id < design.configHero.maxNumberHero; ++id) {
        HeroItem& hero = heroes.emplace_back(id, int(ItemType::Hero));
        hero.InitData();
        if (const auto row = Tables::heroes[id]) hero.sortIndex = row->sortIndex;
        hero.SetUnlock(id == 0);
        if (id == ConfigStatics::HERO_ID_SKIP) hero.EnableAllSkill();
    }
    maps.clear();
    for (int id = 0; id < design.configMap.maxNumberMap; ++id) maps.emplace_back(id);
    items.clear();
    for (int id = 0; id < design.configItem.maxNumberItem; ++id) items.emplace_back(id, 2, 0);

    ResetUpgrade();
    unlockPowerUpUpgrade.assign(5, false);
    unlockTowerUpgradeStarPurple.assign(5, false);
}

void Progress::ResetUpgrade() {
    for (auto* tree : {&towerUpgrades, &powerUpUpgrades, &towerUpgradesStarPurple}) {
        tree->clear();
        for (int id = 0; id < 5; ++id) tree->emplace_back(id);
    }
}

void Progress::InsertData(Record* stored) {
    const auto* info = dynamic_cast<Progress*>(stored);
    if (!info) return;
    InsertEach(heroes, info->heroes);
    InsertEach(maps, info->maps);
    // Their place tells who they are. A damaged number would send others through maps that do not exist.
    for (size_t i = 0; i < heroes.size(); ++i) heroes[i].id = int(i);
    for (size_t i = 0; i < maps.size(); ++i) maps[i].id = int(i);
    InsertEach(items, info->items);
    InsertEach(towerUpgrades, info->towerUpgrades);
    InsertEach(powerUpUpgrades, info->powerUpUpgrades);
    InsertEach(towerUpgradesStarPurple, info->towerUpgradesStarPurple);
    for (size_t i = 0; i < std::min(unlockPowerUpUpgrade.size(), info->unlockPowerUpUpgrade.size()); ++i)
        unlockPowerUpUpgrade[i] = info->unlockPowerUpUpgrade[i];
    for (size_t i = 0; i < std::min(unlockTowerUpgradeStarPurple.size(), info->unlockTowerUpgradeStarPurple.size());
         ++i)
        unlockTowerUpgradeStarPurple[i] = info->unlockTowerUpgradeStarPurple[i];
    isUnlockLandMine = info->isUnlockLandMine;
    m_hadShowAnimationSideMap = info->m_hadShowAnimationSideMap;
    hasClaimPremiumReward = info->hasClaimPremiumReward;
    hasViewVipNotice = info->hasViewVipNotice;
}

void Progress::Inherit(const Section& replaced) {
    const auto cut = [](auto& list, const auto& here) { list.resize(std::min(list.size(), here.size())); };
    const auto& here = static_cast<const Progress&>(replaced);
    cut(heroes, here.heroes), cut(maps, here.maps), cut(items, here.items);
}

void Progress::CheckHackHero() {
    const int limit = BuildSettings::Instance().limitMaxLevelHero;
    for (size_t i = 0; i < heroes.size(); ++i) {
        HeroItem& hero = heroes[i];
        if (hero.level > limit) {
            LogError("Heroes level is exceed max level, id=" + std::to_string(i) +
                     ", level=" + std::to_string(hero.level));
            hero.level = limit;
        }
        hero.CheckHackSkill();
    }
}

// Heroes

HeroItem* Progress::GetHeroItem(int heroId) { return At(heroes, heroId); }

bool Progress::CheckUnlockHero(int heroId) {
    const HeroItem* hero = GetHeroItem(heroId);
    return hero && hero->IsUnlock();
}

std::vector<HeroItem*> Progress::GetListHero() {
    std::vector<HeroItem*> list;
    for (HeroItem& hero : heroes)
        if (hero.id != ConfigStatics::HERO_ID_SKIP) list.push_back(&hero);
    return list;
}

std::vector<HeroItem*> Progress::GetListSortedHero() {
    std::vector<HeroItem*> list = GetListHero();
    std::ranges::stable_sort(list, {}, &HeroItem::sortIndex);
    return list;
}

std::vector<HeroItem*> Progress::GetListHeroNotUnlock(const std::vector<int>& heroesIdIgnore) {
    std::vector<HeroItem*> list = GetListHero();
    std::erase_if(list, [&](const HeroItem* hero) {
        return hero->IsUnlock() || std::ranges::count(ConfigStatics::HERO_ID_NOT_BUY, hero->id) ||
               std::ranges::count(heroesIdIgnore, hero->id);
    });
    return list;
}

int Progress::GetNumberUnlockHero() const {
    return int(std::ranges::count_if(
        heroes, [](const HeroItem& hero) { return hero.IsUnlock() && hero.id != ConfigStatics::HERO_ID_SKIP; }));
}

int Progress::CountHeroesAbove(int level) const {
    return int(std::ranges::count_if(
        heroes, [&](const HeroItem& hero) { return hero.level > level && hero.id != ConfigStatics::HERO_ID_SKIP; }));
}

int Progress::GetHeroSkinSelectedId(int id) {
    const HeroItem* hero = GetHeroItem(id);
    return hero ? hero->GetSkinSelectedId() : 0;
}

// Maps

MapItem* Progress::GetMap(int id) { return At(maps, id); }

bool Progress::HasWonMap(int mapId) const {
    const MapItem* map = At(maps, mapId);
    return map && map->IsPassMap();
}

int Progress::LastWonMap() const {
    for (size_t i = maps.size(); i-- > 0;)
        if (maps[i].IsPassMap()) return maps[i].id;
    return -1;
}

MapItem* Progress::GetMapCurrent() { return GetMap(std::max(LastWonMap(), 0)); }

bool Progress::IsFirstVictory(int mapId, DifficultyType difficultyType) const {
    const MapItem* map = At(maps, mapId);
    const int floor = difficultyType == DifficultyType::NORMAL      ? 0
                      : difficultyType == DifficultyType::NIGHTMARE ? N
                                                                    : M;
    return map && map->star == floor;
}

MapPlayData Progress::CalculateMapIdCanPlay(StarType starType) const {
    const auto first = [&](int from, int to) {
        return std::ranges::find_if(maps, [&](const MapItem& map) { return map.star >= from && map.star < to; });
    };
    if (starType == StarType::CHALLENGE)
        if (const auto map = first(M, C); map != maps.end())
            return {map->id, DifficultyType::HELL, GameMode::CHALLENGE};
    if (starType != StarType::NORMAL)
        if (const auto map = first(N, M); map != maps.end())
            return {map->id, DifficultyType::NIGHTMARE, GameMode::CAMPAIGN};
    const auto map = first(0, N);
    return {map != maps.end() ? map->id : std::max(int(maps.size()) - 1, 0), DifficultyType::NORMAL,
            GameMode::CAMPAIGN};
}

int Progress::GetNumberStar(int star, StarType starType) {
    switch (starType) {
        case StarType::NORMAL:
            return std::min(star, N);
        case StarType::HARD:
            return std::clamp(star, N, M) - N;
        case StarType::CHALLENGE:
            return std::clamp(star, M, C) - M;
    }
    return 0;
}

int Progress::GetNumberStar(StarType starType) const {
    int sum = 0;
    for (const MapItem& map : maps) sum += GetNumberStar(map.star, starType);
    return sum;
}

StarType Progress::GetStarMode(int star) {
    return star <= N ? StarType::NORMAL : star <= M ? StarType::HARD : StarType::CHALLENGE;
}

bool Progress::CanShowAnimationSideMap() const { return !HadShowAnimationSideMap() && HasWonMap(REQUIRE_SIDE_MAP_ID); }

// Power items and upgrades

BaseItem* Progress::GetItem(int itemId) { return At(items, itemId); }

int Progress::LevelOf(const std::vector<Upgrade>& tree, UpgradeType type) {
    const Upgrade* upgrade = At(tree, int(type));
    return upgrade ? upgrade->level : 0;
}

bool Progress::IsComplete(const std::vector<Upgrade>& tree) {
    return !tree.empty() &&
           std::ranges::all_of(tree, [](const Upgrade& upgrade) { return upgrade.level == Upgrade::MAX_LEVEL; });
}

REGISTER_SECTION(Progress, .cloud = "i", .load = 40, .refresh = 30)
