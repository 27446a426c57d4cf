#include "base/sound/sound_manager.h"
#include "base/time_freeze.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/fear.h"
#include "battle/map_controller.h"
#include "battle/missiles/bullet_spawner.h"
#include "ids/bullet_id.h"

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
        std::erase_if(m_enemies, [](const auto& unit) { return !unit; });  // keeps the dead: a boss may rise again
        m_enemies.emplace_back(enemy);
        if (enemy->IsType(UnitType::BOSS) && !Battle::Current().IsDecided()) SoundManager::PlayMusic(music);
    }

    bool IsLastBoss(const BaseEnemy& enemy) const {
        return enemy.IsType(UnitType::BOSS) && std::ranges::none_of(m_enemies, [](const auto& unit) {
                   return unit && !unit->isDead && unit->IsType(UnitType::BOSS);
               });
    }
    void HandleEnemyEscaped(BaseEnemy* enemy) {
        if (IsLastBoss(*enemy)) PlayMapMusic();
    }
    void HandleEnemyKilled(BaseEnemy* enemy, BaseUnit*) {
        if (enemy && IsLastBoss(*enemy)) Start(ReactingToDeath());
    }
    static void PlayMapMusic() {
        if (!Battle::Current().IsDecided()) SoundManager::PlayMusic(Battle::Current().map->musicSound);
    }

    Routine ReactingToDeath() {
        m_timeFreeze.SetFrozen(true);
        co_await TimeFreeze::WaitSeconds(freezeTime);
        m_timeFreeze.SetFrozen(false);
        PlayMapMusic();  // not if the boss's death has won the battle
        if (auto* fear = BulletSpawner::GetBullet<Fear>(BulletId::FEAR)) fear->Init(m_enemies, fleeTime);
    }

    std::vector<PooledRef<BaseEnemy>> m_enemies;
    TimeFreeze m_timeFreeze;
};
REGISTER_COMPONENT(BossDeathReaction)
