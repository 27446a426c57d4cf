#pragma once
#include "player/heroes/codex_entry.h"
#include "section.h"

// What the codex shows: enemies of the maps that the player has won, and towers he has built.
class CodexProgress : public Section {
public:
    std::vector<CodexEntry> enemies;   // by id
    std::map<int, CodexEntry> towers;  // by ConfigStatics::CodexTowerKey

    CodexProgress() : Section("guide") {}
    void DescribeSaved(SavedFields& saved) override { saved("en", enemies), saved("00", towers); }
    void InitData() override;
    void ApplyStored(Record* stored) override;
    void RefreshData() override;

    bool IsEnemyUnlocked(int id) const;
    bool IsTowerUnlocked(int towerType, int towerId) const;
    void UnlockEnemiesOfWonMaps();
    void UnlockTower(int towerType, int towerId);  // it has been built
    void UnlockAllEnemies();
    void UnlockAllTowers();

private:
    void UnlockFirst();
};
