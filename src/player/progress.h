#pragma once
#include "base/types/upgrade_type.h"
#include "design/upgrades/upgrade_levels.h"
#include "map_item.h"
#include "player/heroes/hero_item.h"
#include "section.h"
#include "upgrade.h"

enum class StarType { NORMAL, HARD, CHALLENGE };  // a map's first, second and third three stars

// How far the player has come: heroes, stars, power items, upgrades. Lists are ordered by id and as long as the design
// says. Whoever changes something marks the section.
class Progress : public Section {
public:
    std::vector<HeroItem> heroes;
    std::vector<MapItem> maps;
    std::vector<BaseItem> items;                                           // power items by PowerType
    std::vector<Upgrade> towerUpgrades;                                    // by UpgradeType, paid with normal stars
    std::vector<Upgrade> powerUpUpgrades;                                  // by PowerType, nightmare stars
    std::vector<Upgrade> towerUpgradesStarPurple;                          // by UpgradeType, hell stars
    std::vector<bool> unlockPowerUpUpgrade, unlockTowerUpgradeStarPurple;  // lines of the last two that are open
    bool isUnlockLandMine = false;
    bool hasClaimPremiumReward = false, hasViewVipNotice = false;

    static inline Engine::Event<int, int> HeroJoined, ItemsCame;  // id, quantity

    Progress() : Section("info") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void InsertData(Record* stored) override;
    void Inherit(const Section& replaced) override;  // how long lists are: the rest is a newer game's
    void RefreshData() override { CheckHackHero(); }

    // Heroes. None for an id that does not exist. Lists and counts leave out the one whom a power item calls.
    HeroItem* GetHeroItem(int heroId);
    bool CheckUnlockHero(int heroId);
    bool CheckUnlockHero(HeroType heroType) { return CheckUnlockHero(int(heroType)); }
    std::vector<HeroItem*> GetListHero();
    std::vector<HeroItem*> GetListSortedHero();                                                // as screens show them
    std::vector<HeroItem*> GetListHeroNotUnlock(const std::vector<int>& heroesIdIgnore = {});  // for sale
    int GetNumberUnlockHero() const;
    int CountHeroesAbove(int level) const;
    int GetHeroSkinSelectedId(int id);

    // Maps
    MapItem* GetMap(int id);
    bool HasWonMap(int mapId) const;                                      // from 0
    int LastWonMap() const;                                               // -1: none
    MapItem* GetMapCurrent();                                             // that one, or the first
    bool IsFirstVictory(int mapId, DifficultyType difficultyType) const;  // ask before the victory is stored
    MapPlayData CalculateMapIdCanPlay(StarType starType) const;

    int GetNormalStar() const { return GetNumberStar(StarType::NORMAL); }
    int GetNightmareStar() const { return GetNumberStar(StarType::HARD); }
    int GetChallengeStar() const { return GetNumberStar(StarType::CHALLENGE); }
    int GetNumberStar(StarType starType) const;
    static int GetNumberStar(int star, StarType starType);  // of one map
    static StarType GetStarMode(int star);

    bool HadShowAnimationSideMap() const { return m_hadShowAnimationSideMap > 0; }
    void SetHadShowAnimationSideMap(int value) { m_hadShowAnimationSideMap = value; }
    bool CanShowAnimationSideMap() const;

    // Power items and upgrades
    BaseItem* GetItem(int itemId);
    void UnlockLandMine() { isUnlockLandMine = true; }
    int GetTowerUpgradeLevel(UpgradeType type) const { return LevelOf(towerUpgrades, type); }
    int GetTowerUpgradeStarPurpleLevel(UpgradeType type) const { return LevelOf(towerUpgradesStarPurple, type); }
    int GetPowerUpgradeLevel(PowerType item) const { return LevelOf(powerUpUpgrades, UpgradeType(item)); }
    UpgradeLevels LevelsOf(UpgradeType line) const {
        return {GetTowerUpgradeLevel(line), GetTowerUpgradeStarPurpleLevel(line)};
    }
    bool CheckCompleteUpgradeSilverStar() const { return IsComplete(towerUpgrades); }
    bool CheckCompleteUpgradeGoldStar() const { return IsComplete(powerUpUpgrades); }
    bool CheckCompleteUpgradePurpleStar() const { return IsComplete(towerUpgradesStarPurple); }
    void ResetUpgrade();

    void ClaimPremiumReward() { hasClaimPremiumReward = true; }
    void ViewVipNotice() { hasViewVipNotice = true; }

private:
    void CheckHackHero();
    static int LevelOf(const std::vector<Upgrade>& tree, UpgradeType type);
    static bool IsComplete(const std::vector<Upgrade>& tree);
    int m_hadShowAnimationSideMap = 0;
};
