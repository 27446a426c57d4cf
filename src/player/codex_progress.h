#pragma once
#include "player/heroes/codex_entry.h"
#include "section.h"

// Which codex entries are unlocked: the enemies that the player has met, and the towers that they have built.
class CodexProgress : public Section {
public:
    std::vector<CodexEntry> enemies;   // by id
    std::map<int, CodexEntry> towers;  // by ConfigStatics::CodexTowerKey

    CodexProgress() : Section("guide") {}
    void DescribeSaved(SavedFields& saved) override { saved("en", enemies), saved("00", towers); }
    void InitData() override;
    void ApplyStored(Record* stored) override;
    void RefreshData() override;
    void ClearData() override;  // and empties the codex

    bool IsEnemyUnlocked(int id) const;
    bool IsTowerUnlocked(int towerType, int tableRow) const;
    void UnlockEnemiesOfWonMaps();
    void UnlockEnemy(int id);                       // called when the enemy enters a battle
    void UnlockTower(int towerType, int tableRow);  // called when the tower is built
    void UnlockAllEnemies();
    void UnlockAllTowers();

private:
    void UnlockFirstEntries();
};
