#include "base/sound/sound_manager.h"
#include "base/standstill.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/enemies/base_enemy.h"
#include "battle/map_controller.h"

// A boss brings music of his own. When the last one falls, the game holds its breath, and then his troops run for a
// moment.
class BossFall : public Component {
public:
    float breath = 0.5f;  // real seconds
    float fright = 3;     // seconds
    std::string music;
    FIELDS(Component, breath, fright, music)

protected:
    void OnStart() override {  // after the rules, which say first whether the battle is decided
        BattleNews::NewEnemySpawned.Add<&BossFall::HandleNewEnemySpawned>(this);
        BattleNews::UnitKillAnEnemy.Add<&BossFall::HandleUnitKillAnEnemy>(this);
        BattleNews::EnemyPassGate.Add<&BossFall::HandleEnemyPassGate>(this);
    }
    void OnDisable() override { m_standstill.Hold(false); }

private:
    void HandleNewEnemySpawned(BaseEnemy* enemy) {
        std::erase_if(m_troops, [](const auto& one) { return !one || one->isDead; });
        m_troops.emplace_back(enemy);
        if (enemy->IsType(UnitType::BOSS) && !Battle::Now().IsDecided()) SoundManager::PlayMusicMap(music);
    }

    bool IsLastBoss(const BaseEnemy& enemy) const {
        return enemy.IsType(UnitType::BOSS) && std::ranges::none_of(m_troops, [](const auto& one) {
                   return one && !one->isDead && one->IsType(UnitType::BOSS);
               });
    }
    void HandleEnemyPassGate(BaseEnemy* enemy) {
        if (IsLastBoss(*enemy)) EndMusic();
    }
    void HandleUnitKillAnEnemy(BaseEnemy* enemy, BaseUnit*) {
        if (enemy && IsLastBoss(*enemy)) Start(FrighteningTroops());
    }
    static void EndMusic() {
        if (!Battle::Now().IsDecided()) SoundManager::PlayMusicMap(Battle::Now().map->musicSound);
    }

    Routine FrighteningTroops() {
        m_standstill.Hold(true);
        co_await Standstill::Moment(breath);
        m_standstill.Hold(false);
        EndMusic();  // not before: all others may fall with him
        Run(true);
        co_await Seconds(fright);
        Run(false);
    }

    void Run(bool isAway) {
        for (const auto& one : m_troops)
            if (BaseEnemy* enemy = one; enemy && !enemy->isDead) enemy->SetReverseMove(isAway);
    }

    std::vector<LifeRef<BaseEnemy>> m_troops;
    Standstill m_standstill;
};
REGISTER_COMPONENT(BossFall)
