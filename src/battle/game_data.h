#pragma once
#include "design/tower_info.h"
#include "enemy_wave.h"
#include "engine/event.h"

#include <map>
#include <memory>

namespace Gameplay {

enum class EnemyIconType { Normal, Fly, Boss };

constexpr int kMaxGates = 50;

// The numbers of the running battle: lives, gold, gems, waves. A new one for each battle; the reader of the map's
// table fills it, then Init sets the start. Whoever shows a number listens to its event.
class GameData {
public:
    static GameData& Instance();
    static void Reset();  // the next access makes a new one

    static inline Event<> OnGoldChange, OnHealthChange, OnWaveChange;

    // Set by the reader of the map's table.
    std::vector<TowerInfo> listLock;
    int rate2Star = 0, rate3Star = 0;  // lives that must be left
    int TotalHealth = 0, StartGold = 0;
    int TotalWave = 0;
    int TimeShowButtonNextWave = 0, TimeAutoNextWave = 0;  // seconds
    int MinBonusGem = 0, MaxBonusGem = 0;                  // for a victory
    void ClearListEnemy();
    void AddEnemy(int wave, int no, float time, int id, int gate, float healthIncrease, float damageIncrease,
                  float armorIncrease, float resistanceIncrease, float moveSpeedIncrease, int lane);
    void SetLimitWaveDisplay(int wave) { m_limitWaveDisplay = wave; }
    void CalculateLimitWaveDisplay();  // all waves, unless the table says fewer

    void Init();
    int CurrentHealth() const { return m_currentHealth; }
    void SetCurrentHealth(int health);
    int Gold() const { return m_gold; }
    void SetGold(int gold);
    int ItemUses() const { return m_itemUses; }  // how many power items may still be used
    void SetItemUses(int uses) { m_itemUses = uses; }
    int CurrentWave() const { return m_currentWave; }  // how many have begun: also the index of the next
    void SetCurrentWave(int wave);
    int Gem() const { return m_gem + m_gemBonus; }
    void SetGem(int gem) { m_gem = gem; }
    void CalculateGemBonus(bool isVictory);
    int TotalWaveDisplay() const { return std::min(m_limitWaveDisplay, TotalWave); }
    int CurrentWaveDisplay() const { return std::min(m_limitWaveDisplay, m_currentWave); }

    const EnemyWave* GetEnemyWave(int wave) const;  // or none
    std::vector<EnemySpawnInfo> GetListEnemyStartInfoByWave(int wave) const;
    std::vector<EnemySpawnInfo> GetListEnemyStartInfoByWave(int wave, int gate) const;
    std::vector<int> GetListEnemyMap() const;        // the ids of all that will come
    EnemyIconType GetIconTypeEnemy(int gate) const;  // what comes next there

    // Of the wave that was looked at last: its gates, and how many come of each enemy.
    std::vector<int> usedGate, enemyID, enemyNum;
    void CreateWaveStatistic(int wave);

    bool CheckTowerUnlock(int id, int level, int branch) const;  // may it be built here?

private:
    int GetBonusGem() const;
    std::vector<EnemyWave> m_enemyWaves;
    std::map<int, int> m_listEnemy;  // how many of each id the map has
    int m_limitWaveDisplay = 0;
    int m_currentHealth = 0, m_gold = 0, m_currentWave = 0, m_gem = 0, m_gemBonus = 0;
    int m_itemUses = 0;
    static inline std::unique_ptr<GameData> s_instance;
};

}  // namespace Gameplay
