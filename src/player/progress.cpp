#include "progress.h"

#include "base/build_settings.h"
#include "base/types/item_type.h"
#include "base_user.h"
#include "design/base_data.h"
#include "design/config_statics.h"
#include "design/units/base_hero_data.h"
#include "design/upgrades/upgrade_item_data.h"
#include "money.h"

constexpr int N = ConfigMap::MaxNumberStarNormal, M = ConfigMap::MaxNumberStarNightmare,
              C = ConfigMap::MaxNumberStarChallenge;
constexpr int REQUIRE_SIDE_MAP_ID = 39;

static bool IsSkipped(int heroId) { return std::ranges::count(ConfigStatics::LIST_HERO_ID_SKIP, heroId) > 0; }

template<class List>
static auto* At(List& list, int index) {
    return index >= 0 && size_t(index) < list.size() ? &list[size_t(index)] : nullptr;
}

void Progress::DescribeSaved(SavedFields& saved) {
    saved("he", Heroes), saved("ma", Maps), saved("it", Items), saved("up", TowerUpgrades);
    saved("po", PowerUpUpgrades), saved("lm", isUnlockLandMine), saved("ul", unlockPowerUpUpgrade);
    saved("00", UnlockTowerUpgradeStarPurple), saved("01", TowerUpgradesStarPurple);
    saved("02", hadShowAnimationSideMap), saved("0", hasClaimPremiumReward), saved("1", hasViewVipNotice);
    saved.WriteOnly("HadShowAnimationSideMap", HadShowAnimationSideMap());
}

void Progress::InitData() {
    const BaseData& design = BaseData::Instance();
    hasClaimPremiumReward = hasViewVipNotice = false;

    Heroes.clear();
    for (int id = 0; id < design.configHero.MaxNumberHero; ++id) {
        HeroItem& hero = Heroes.emplace_back(id, int(ItemType::Hero));
        hero.InitData();
        if (const auto row = design.GetLocalData<BaseHeroData>(LocalDataType::Hero, id))
            hero.SortIndex = row->SortIndex;
        hero.SetUnlock(id == 0);
        if (IsSkipped(id)) hero.EnableAllSkill();
    }
    Maps.clear();
    for (int id = 0; id < design.configMap.MaxNumberMap; ++id) Maps.emplace_back(id);
    Items.clear();
    for (int id = 0; id < design.configItem.MaxNumberItem; ++id) Items.emplace_back(id, 2, 0);

    ResetUpgrade();
    unlockPowerUpUpgrade.assign(5, false);
    UnlockTowerUpgradeStarPurple.assign(5, false);
}

void Progress::ResetUpgrade() {
    for (auto* tree : {&TowerUpgrades, &PowerUpUpgrades, &TowerUpgradesStarPurple}) {
        tree->clear();
        for (int id = 0; id < 5; ++id) tree->emplace_back(id);
    }
}

void Progress::InsertData(Record* stored) {
    const auto* info = dynamic_cast<Progress*>(stored);
    if (!info) return;
    InsertEach(Heroes, info->Heroes);
    InsertEach(Maps, info->Maps);
    // Their place tells who they are. A damaged number would send others through maps that do not exist.
    for (size_t i = 0; i < Heroes.size(); ++i) Heroes[i].Id = int(i);
    for (size_t i = 0; i < Maps.size(); ++i) Maps[i].Id = int(i);
    InsertEach(Items, info->Items);
    InsertEach(TowerUpgrades, info->TowerUpgrades);
    InsertEach(PowerUpUpgrades, info->PowerUpUpgrades);
    InsertEach(TowerUpgradesStarPurple, info->TowerUpgradesStarPurple);
    for (size_t i = 0; i < std::min(unlockPowerUpUpgrade.size(), info->unlockPowerUpUpgrade.size()); ++i)
        unlockPowerUpUpgrade[i] = info->unlockPowerUpUpgrade[i];
    for (size_t i = 0; i < std::min(UnlockTowerUpgradeStarPurple.size(), info->UnlockTowerUpgradeStarPurple.size());
         ++i)
        UnlockTowerUpgradeStarPurple[i] = info->UnlockTowerUpgradeStarPurple[i];
    isUnlockLandMine = info->isUnlockLandMine;
    hadShowAnimationSideMap = info->hadShowAnimationSideMap;
    hasClaimPremiumReward = info->hasClaimPremiumReward;
    hasViewVipNotice = info->hasViewVipNotice;
}

void Progress::CheckHackHero() {
    const int limit = BuildSettings::Instance().LimitMaxLevelHero;
    for (size_t i = 0; i < Heroes.size(); ++i) {
        HeroItem& hero = Heroes[i];
        if (hero.Level > limit) {
            LogError("Heroes level is exceed max level, id=" + std::to_string(i) +
                     ", level=" + std::to_string(hero.Level));
            hero.Level = limit;
        }
        hero.CheckHackSkill();
    }
}

// Heroes

HeroItem* Progress::GetHeroItem(int heroId) { return At(Heroes, heroId); }

bool Progress::CheckUnlockHero(int heroId) {
    const HeroItem* hero = GetHeroItem(heroId);
    return hero && hero->IsUnlock();
}

bool Progress::CheckUnlockHeroes(const std::vector<std::shared_ptr<BaseItem>>& list) {
    return std::ranges::any_of(
        list, [&](const auto& item) { return item->ItemType() == ItemType::Hero && CheckUnlockHero(item->Id); });
}

std::vector<HeroItem*> Progress::GetListHero() {
    std::vector<HeroItem*> list;
    for (HeroItem& hero : Heroes)
        if (!IsSkipped(hero.Id)) list.push_back(&hero);
    return list;
}

std::vector<HeroItem*> Progress::GetListSortedHero() {
    std::vector<HeroItem*> list = GetListHero();
    std::ranges::stable_sort(list, {}, &HeroItem::SortIndex);
    return list;
}

std::vector<HeroItem*> Progress::GetListHeroNotUnlock(const std::vector<int>& heroesIdIgnore) {
    std::vector<HeroItem*> list = GetListHero();
    std::erase_if(list, [&](const HeroItem* hero) {
        return hero->IsUnlock() || std::ranges::count(ConfigStatics::HERO_ID_NOT_BUY, hero->Id) ||
               std::ranges::count(heroesIdIgnore, hero->Id);
    });
    return list;
}

int Progress::GetNumberUnlockHero() const {
    return int(
        std::ranges::count_if(Heroes, [](const HeroItem& hero) { return hero.IsUnlock() && !IsSkipped(hero.Id); }));
}

int Progress::GetNumberHero() const {
    return Heroes.empty() ? 0 : int(Heroes.size() - ConfigStatics::LIST_HERO_ID_SKIP.size());
}

int Progress::GetNumberHeroMinimumLevel(int minimumLevel) const {
    return int(std::ranges::count_if(Heroes, [&](const HeroItem& hero) {
        return hero.Level > minimumLevel && hero.Id != ConfigStatics::HERO_ID_SKIP;
    }));
}

bool Progress::ExistHeroMinimumLevel(int level) const {
    return std::ranges::any_of(Heroes, [&](const HeroItem& hero) { return hero.Level >= level; });
}

int Progress::GetHeroSkinSelectedId(int id) {
    const HeroItem* hero = GetHeroItem(id);
    return hero ? hero->GetSkinSelectedId() : 0;
}

// Maps

MapItem* Progress::GetMap(int id) { return At(Maps, id); }

bool Progress::CheckUnlockMap(int mapId) const {
    const MapItem* map = At(Maps, mapId);
    return map && map->IsPassMap();
}

int Progress::GetMapIdCurrent() const {
    for (size_t i = Maps.size(); i-- > 0;)
        if (Maps[i].IsPassMap()) return Maps[i].Id;
    return -1;
}

MapItem* Progress::GetMapCurrent() { return GetMap(std::max(GetMapIdCurrent(), 0)); }

bool Progress::CheckFirstUnlockMap(int mapId, DifficultyType difficultyType) const {
    const MapItem* map = At(Maps, mapId);
    const int floor = difficultyType == DifficultyType::NORMAL      ? 0
                      : difficultyType == DifficultyType::NIGHTMARE ? N
                                                                    : M;
    return map && map->Star == floor;
}

MapPlayData Progress::CalculateMapIdCanPlay(StarType starType) const {
    const auto first = [&](int from, int to) {
        return std::ranges::find_if(Maps, [&](const MapItem& map) { return map.Star >= from && map.Star < to; });
    };
    if (starType == StarType::CHALLENGE)
        if (const auto map = first(M, C); map != Maps.end())
            return {map->Id, DifficultyType::HELL, GameMode::CHALLENGE};
    if (starType != StarType::NORMAL)
        if (const auto map = first(N, M); map != Maps.end())
            return {map->Id, DifficultyType::NIGHTMARE, GameMode::CAMPAIGN};
    const auto map = first(0, N);
    return {map != Maps.end() ? map->Id : std::max(int(Maps.size()) - 1, 0), DifficultyType::NORMAL,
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
    for (const MapItem& map : Maps) sum += GetNumberStar(map.Star, starType);
    return sum;
}

StarType Progress::GetStarMode(int star) {
    return star <= N ? StarType::NORMAL : star <= M ? StarType::HARD : StarType::CHALLENGE;
}

int Progress::GetMaxStar() { return BuildSettings::Instance().LimitNumberMap * N; }

int Progress::GetLimitNumberStar(StarType starType) const {
    return int(Maps.size()) * (starType == StarType::NORMAL ? N : M - N);
}

bool Progress::CanShowAnimationSideMap() const {
    return !HadShowAnimationSideMap() && CheckUnlockMap(REQUIRE_SIDE_MAP_ID);
}

// Power items and upgrades

BaseItem* Progress::GetItem(int itemId) { return At(Items, itemId); }

int Progress::LevelOf(const std::vector<Upgrade>& tree, UpgradeType type) {
    const Upgrade* upgrade = At(tree, int(type));
    return upgrade ? upgrade->Level : 0;
}

bool Progress::IsComplete(const std::vector<Upgrade>& tree) {
    return !tree.empty() &&
           std::ranges::all_of(tree, [](const Upgrade& upgrade) { return upgrade.Level == Upgrade::MAX_LEVEL; });
}

bool Progress::CheckCanUpgrade() {
    const Money& money = Profile<Money>();
    const auto canPay = [&](const std::vector<Upgrade>& tree, LocalDataType prices, int stars) {
        for (size_t i = 0; i < tree.size(); ++i) {
            const auto row = BaseData::Instance().GetLocalData<UpgradeItemData>(prices, int(i));
            for (int step = tree[i].Level; row && step < Upgrade::MAX_LEVEL; ++step)
                if (stars >= row->GetStarFromIndex(step)) return true;
        }
        return false;
    };
    return canPay(TowerUpgrades, LocalDataType::TowerUpgradeStar, money.StarUpgrade()) ||
           canPay(PowerUpUpgrades, LocalDataType::PowerUpUpgradeStar, money.NightmareStarUpgrade()) ||
           canPay(TowerUpgradesStarPurple, LocalDataType::TowerUpgradePurpleStar, money.HellStarUpgrade());
}

REGISTER_SECTION(Progress, .cloud = "i", .load = 40, .refresh = 30)
