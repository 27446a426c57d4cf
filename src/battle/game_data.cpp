#include "game_data.h"

#include "base/random_utils.h"
#include "design/config_statics.h"
#include "player/base_user.h"
#include "player/shop/shop_data.h"
#include "start_game_data.h"

namespace Gameplay {

GameData& GameData::Instance() {
    if (!s_instance) s_instance = std::make_unique<GameData>();
    return *s_instance;
}

void GameData::Reset() { s_instance = nullptr; }

void GameData::ClearListEnemy() {
    listLock.clear();
    m_enemyWaves.clear();
    m_listEnemy.clear();
    usedGate.clear(), enemyID.clear(), enemyNum.clear();
}

void GameData::AddEnemy(int wave, int no, float time, int id, int gate, float healthIncrease, float damageIncrease,
                        float armorIncrease, float resistanceIncrease, float moveSpeedIncrease, int lane) {
    const int count = int(m_enemyWaves.size());
    if (wave < 0 || wave > count || id < 0 || gate < 0 || gate >= kMaxGates)
        return LogError("wave " + std::to_string(wave) + ", enemy " + std::to_string(id) + ", gate " +
                        std::to_string(gate) + ": no such thing, or waves are missing before it");
    if (wave == count) m_enemyWaves.emplace_back();
    m_enemyWaves[size_t(wave)].AddEnemy({wave, no, time, id, gate, healthIncrease, damageIncrease, armorIncrease,
                                         resistanceIncrease, moveSpeedIncrease, lane});
    TotalWave = std::max(TotalWave, wave + 1);
    ++m_listEnemy[id];
}

void GameData::CalculateLimitWaveDisplay() {
    if (m_limitWaveDisplay == 0) m_limitWaveDisplay = TotalWave;
}

void GameData::Init() {
    SetCurrentWave(0);
    SetCurrentHealth(TotalHealth);
    SetGold(StartGold);
    m_gem = m_gemBonus = 0;
    m_itemUses = StartGameData::numberItem;
}

void GameData::SetCurrentHealth(int health) {
    m_currentHealth = std::clamp(health, 0, std::max(TotalHealth, 0));
    OnHealthChange.Raise();
}

void GameData::SetGold(int gold) {
    m_gold = std::max(gold, 0);
    OnGoldChange.Raise();
}

void GameData::SetCurrentWave(int wave) {
    m_currentWave = wave;
    OnWaveChange.Raise();
}

const EnemyWave* GameData::GetEnemyWave(int wave) const {
    return wave >= 0 && wave < int(m_enemyWaves.size()) ? &m_enemyWaves[size_t(wave)] : nullptr;
}

std::vector<EnemySpawnInfo> GameData::GetListEnemyStartInfoByWave(int wave) const {
    const EnemyWave* found = GetEnemyWave(wave);
    return found ? found->GetAllEnemiesOfWave() : std::vector<EnemySpawnInfo>();
}

std::vector<EnemySpawnInfo> GameData::GetListEnemyStartInfoByWave(int wave, int gate) const {
    const EnemyWave* found = GetEnemyWave(wave);
    const auto* spawns = found ? found->GetEnemySpawns(gate) : nullptr;
    return spawns ? *spawns : std::vector<EnemySpawnInfo>();
}

std::vector<int> GameData::GetListEnemyMap() const {
    std::vector<int> ids;
    for (const auto& [id, count] : m_listEnemy) ids.push_back(id);
    return ids;
}

// The most dangerous of the next wave at this gate.
EnemyIconType GameData::GetIconTypeEnemy(int gate) const {
    EnemyIconType icon = EnemyIconType::Normal;
    for (const EnemySpawnInfo& spawn : GetListEnemyStartInfoByWave(m_currentWave, gate)) {
        if (std::ranges::count(ConfigStatics::listBossEnemyId, spawn.id)) return EnemyIconType::Boss;
        if (std::ranges::count(ConfigStatics::listFlyEnemyId, spawn.id)) icon = EnemyIconType::Fly;
    }
    return icon;
}

void GameData::CalculateGemBonus(bool isVictory) {
    m_gemBonus = isVictory ? RandomUtils::Range(MinBonusGem, MaxBonusGem + 1) : 0;
}

// A trial shows what a hero can do: all towers are there. The violet branch of a line must have been bought.
bool GameData::CheckTowerUnlock(int id, int level, int branch) const {
    if (StartGameData::selectedMode == GameMode::HERO_TRIAL) return true;
    constexpr int kLines = 4;
    if (id < kLines && branch == ConfigStatics::TOWER_BRANCH_INDEX_2 && !Profile<ShopData>().CheckUnlockTowerPurple(id))
        return false;
    return std::ranges::find(listLock, TowerInfo{id, level, branch}) == listLock.end();
}

void GameData::CreateWaveStatistic(int wave) {
    usedGate.clear(), enemyID.clear(), enemyNum.clear();
    for (const EnemySpawnInfo& spawn : GetListEnemyStartInfoByWave(wave)) {
        if (std::ranges::find(usedGate, spawn.gate) == usedGate.end()) usedGate.push_back(spawn.gate);
        const size_t place = size_t(std::ranges::find(enemyID, spawn.id) - enemyID.begin());
        if (place == enemyID.size()) enemyID.push_back(spawn.id), enemyNum.push_back(0);
        ++enemyNum[place];
    }
}

}  // namespace Gameplay
