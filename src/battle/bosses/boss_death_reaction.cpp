#include "base/sound/sound_manager.h"
#include "base/time_freeze.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/map_controller.h"

// Each boss starts the boss music. When the last living boss is killed, the battle freezes briefly, and then the other
// enemies flee for a moment.
class BossDeathReaction : public Component {
public:
    float freezeTime = 0.5f;  // real seconds
    float fleeTime = 3;       // seconds
    std::string music;
    FIELDS(Component, freezeTime, fleeTime, music)

protected:
    void OnStart() override {  // after the battle rules, whose handlers must run first
        BattleEvents::NewEnemySpawned.Add<&BossDeathReaction::HandleNewEnemySpawned>(this);
        BattleEvents::EnemyKilled.Add<&BossDeathReaction::HandleEnemyKilled>(this);
        BattleEvents::EnemyEscaped.Add<&BossDeathReaction::HandleEnemyEscaped>(this);
    }
    void OnDisable() override { m_timeFreeze.SetFrozen(false); }

private:
    void HandleNewEnemySpawned(BaseEnemy* enemy) {
        std::erase_if(m_troops, [](const auto& troop) { return !troop || troop->isDead; });
        m_troops.emplace_back(enemy);
        if (enemy->IsType(UnitType::BOSS) && !Battle::Current().IsDecided()) SoundManager::PlayMusic(music);
    }

    bool IsLastBoss(const BaseEnemy& enemy) const {
        return enemy.IsType(UnitType::BOSS) && std::ranges::none_of(m_troops, [](const auto& troop) {
                   return troop && !troop->isDead && troop->IsType(UnitType::BOSS);
               });
    }
    void HandleEnemyEscaped(BaseEnemy* enemy) {
        if (IsLastBoss(*enemy)) EndMusic();
    }
    void HandleEnemyKilled(BaseEnemy* enemy, BaseUnit*) {
        if (enemy && IsLastBoss(*enemy)) Start(FrighteningTroops());
    }
    static void EndMusic() {
        if (!Battle::Current().IsDecided()) SoundManager::PlayMusic(Battle::Current().map->musicSound);
    }

    Routine FrighteningTroops() {
        m_timeFreeze.SetFrozen(true);
        co_await TimeFreeze::WaitSeconds(freezeTime);
        m_timeFreeze.SetFrozen(false);
        EndMusic();  // by now the boss's death may have won the battle
        SetTroopsFleeing(true);
        co_await Seconds(fleeTime);
        SetTroopsFleeing(false);
    }

    void SetTroopsFleeing(bool shouldFlee) {
        for (const auto& troop : m_troops)
            if (BaseEnemy* enemy = troop; enemy && !enemy->isDead) enemy->SetFleeing(shouldFlee);
    }

    std::vector<PooledRef<BaseEnemy>> m_troops;
    TimeFreeze m_timeFreeze;
};
REGISTER_COMPONENT(BossDeathReaction)
