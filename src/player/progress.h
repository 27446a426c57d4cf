#pragma once
#include "base/types/upgrade_type.h"
#include "design/upgrades/upgrade_levels.h"
#include "map_item.h"
#include "player/heroes/hero_item.h"
#include "section.h"
#include "upgrade.h"

enum class StarType { NORMAL, HARD, CHALLENGE };  // normal, nightmare and hell stars: three of each on every map

// How far the player has come: heroes, maps, power items and upgrades. The lists are indexed by id. Saved games cannot
// change their length. After a change, the caller must save this section.
class Progress : public Section {
public:
    std::vector<HeroItem> heroes;
    std::vector<MapItem> maps;
    std::vector<BaseItem> powerItems;          // by PowerType
    std::vector<Upgrade> towerUpgrades;        // by UpgradeType, bought with normal stars
    std::vector<Upgrade> powerItemUpgrades;    // by PowerType, bought with nightmare stars
    std::vector<Upgrade> purpleTowerUpgrades;  // by UpgradeType, bought with hell stars
    std::vector<bool> unlockedPowerItemUpgrades, unlockedPurpleTowerUpgrades;  // unlocked lines of the two lists above
    bool isLandMineUnlocked = false;
    bool hasClaimedPremiumReward = false, hasSeenVipNotice = false;

    static inline Engine::Event<int, int> HeroUnlocked, ItemsReceived;  // id, quantity

    Progress() : Section("info") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;
    void ApplyStored(Record* stored) override;
    // Drops heroes, maps and items that only newer versions of the game know. UnknownParts keeps them.
    void MergeReplaced(const Section& replaced) override;
    void RefreshData() override { ClampHeroLevels(); }

    // Heroes. Pointers are null for unknown ids. Lists and counts leave out the hero that a power item summons.
    HeroItem* GetHeroItem(int heroId);
    bool IsHeroUnlocked(int heroId);
    bool IsHeroUnlocked(HeroType heroType) { return IsHeroUnlocked(int(heroType)); }
    std::vector<HeroItem*> GetHeroes();
    std::vector<HeroItem*> GetSortedHeroes();                                              // as screens list them
    std::vector<HeroItem*> GetHeroesForSale(const std::vector<int>& ignoredHeroIds = {});  // not owned and for sale
    int CountUnlockedHeroes() const;
    int CountHeroesAbove(int level) const;
    int GetSelectedSkin(int id);

    // Maps. Ids start at 0.
    MapItem* GetMap(int id);
    bool HasWonMap(int mapId) const;
    int LastWonMap() const;     // -1 if none
    MapItem* GetFurthestMap();  // the last won map, or the first map if none is won
    bool IsFirstVictory(int mapId, DifficultyType difficultyType) const;  // call before the victory is stored
    MapSelection NextMapToPlay(StarType starType) const;

    int CountNormalStars() const { return CountStars(StarType::NORMAL); }
    int CountNightmareStars() const { return CountStars(StarType::HARD); }
    int CountHellStars() const { return CountStars(StarType::CHALLENGE); }
    int CountStars(StarType starType) const;
    static int CountStars(int stars, StarType starType);  // on one map
    static StarType CurrentStarType(int stars);

    // After the victory on the last map, an animation reveals the side maps on the world map.
    bool HasShownSideMapAnimation() const { return m_sideMapAnimationShown > 0; }
    void SetSideMapAnimationShown(int value) { m_sideMapAnimationShown = value; }
    bool ShouldShowSideMapAnimation() const;

    // Power items and upgrades
    BaseItem* GetPowerItem(int itemId);
    void UnlockLandMine() { isLandMineUnlocked = true; }
    int GetTowerUpgradeLevel(UpgradeType type) const { return LevelOf(towerUpgrades, type); }
    int GetPurpleTowerUpgradeLevel(UpgradeType type) const { return LevelOf(purpleTowerUpgrades, type); }
    int GetPowerItemUpgradeLevel(PowerType item) const { return LevelOf(powerItemUpgrades, UpgradeType(item)); }
    UpgradeLevels LevelsOf(UpgradeType line) const {
        return {GetTowerUpgradeLevel(line), GetPurpleTowerUpgradeLevel(line)};
    }
    bool HasAllSilverUpgrades() const { return IsComplete(towerUpgrades); }
    bool HasAllGoldUpgrades() const { return IsComplete(powerItemUpgrades); }
    bool HasAllPurpleUpgrades() const { return IsComplete(purpleTowerUpgrades); }
    void ResetUpgrades();

private:
    void ClampHeroLevels();
    static int LevelOf(const std::vector<Upgrade>& tree, UpgradeType type);
    static bool IsComplete(const std::vector<Upgrade>& tree);
    int m_sideMapAnimationShown = 0;
};
