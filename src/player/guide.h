#pragma once
#include "player/heroes/unit_item.h"
#include "section.h"

// What the codex shows: enemies of the maps that the player has won, and towers he has built.
class Guide : public Section {
public:
    std::vector<UnitItem> enemies;   // by id
    std::map<int, UnitItem> towers;  // by ConfigStatics::GetTowerIdUnlock

    Guide() : Section("guide") {}
    void DescribeSaved(SavedFields& saved) override { saved("en", enemies), saved("00", towers); }
    void InitData() override;
    void InsertData(Record* stored) override;
    void RefreshData() override;

    bool CheckUnlockEnemy(int id) const;
    bool CheckUnlockTower(int towerType, int towerId) const;
    void UnlockEnemiesOfWonMaps();
    void UnlockTower(int towerType, int towerId);  // it has been built
    void UnlockAllEnemy();
    void UnlockAllTower();

private:
    void UnlockFirst();
};
