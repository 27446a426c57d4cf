#include "battle_rules.h"

#include "base/device.h"
#include "base/random.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/wave_controller.h"
#include "battle/towers/base_tower.h"
#include "battle/units/base_skill.h"
#include "ids/effect_id.h"
#include "player/codex_progress.h"
#include "player/player_settings.h"
#include "player/profile.h"

REGISTER_COMPONENT(BattleRules)

void BattleRules::AddEventHandlers() {
    BattleEvents::NewEnemySpawned.Add<&BattleRules::HandleNewEnemySpawned>(this);
    BattleEvents::EnemyEscaped.Add<&BattleRules::HandleEnemyEscaped>(this);
    BattleEvents::EnemyKilled.Add<&BattleRules::HandleEnemyKilled>(this);
    BattleEvents::NewTowerBuilt.Add<&BattleRules::HandleNewTowerBuilt>(this);
    BattleEvents::SellTower.Add<&BattleRules::HandleSellTower>(this);
    BattleEvents::UpgradeSkill.Add<&BattleRules::HandleTowerUpgradeSkill>(this);
}

void BattleRules::HandleNewEnemySpawned(BaseEnemy* enemy) {
    Battle& battle = Battle::Current();
    ++battle.activeEnemyCount;
    battle.waveController->CountEnemy(enemy->id, 1);
    Profile<CodexProgress>().UnlockEnemy(enemy->id);
}

void BattleRules::RemoveFromCount(const BaseEnemy& enemy) {
    Battle& battle = Battle::Current();
    --battle.activeEnemyCount;
    battle.waveController->CountEnemy(enemy.id, -1);
}

bool BattleRules::IsWon() const {
    const Battle& battle = Battle::Current();
    return battle.activeEnemyCount < 1 && battle.hasSpawnedAll;
}

void BattleRules::HandleEnemyEscaped(BaseEnemy* enemy) {
    RemoveFromCount(*enemy);
    if (Profile<PlayerSettings>().IsShakeOn()) Device::Vibrate();
    Battle& battle = Battle::Current();
    battle.resources.SetLives(battle.resources.Lives() - enemy->livesLost);
    if (battle.resources.Lives() < 1) battle.Decide(false);
    else if (IsWon()) battle.Decide(true);
}

void BattleRules::HandleEnemyKilled(BaseEnemy* enemy, BaseUnit*) {
    if (!enemy) return;
    RemoveFromCount(*enemy);
    if (Battle::Current().paysForKills && enemy->goldDrop > 0) {
        Battle::Current().resources.AddGold(enemy->goldDrop);
        BattleEvents::GoldEarned.Raise(enemy->goldDrop, enemy->EffectPoint());
    }
    DropGems(*enemy);
    EffectSpawner::GetEffect(EffectId::ENEMY_DEAD_EXPLODE)->Init(enemy->Position());
    if (IsWon()) Battle::Current().Decide(true);
}

void BattleRules::DropGems(const BaseEnemy& enemy) {
    const GameMode mode = Battle::Current().setup.mode;
    if (mode == GameMode::PvP || mode == GameMode::HERO_DEFENSE || mode == GameMode::NONE) return;
    if (Random::Range(0, 100) >= enemy.gemDropChance) return;
    const int gems = Random::Range(enemy.gemDrop - 2, enemy.gemDrop + 2);
    if (gems <= 0) return;
    Battle::Current().resources.AddGems(gems);
    BattleEvents::GemsEarned.Raise(gems, enemy.EffectPoint());
}

void BattleRules::HandleNewTowerBuilt(BaseTower* tower) {
    Battle::Current().resources.AddGold(-tower->cost);
    Profile<CodexProgress>().UnlockTower(tower->id, tower->TableRow());
    SoundManager::PlaySound("battle/tower_build");
    tower->buildTowerVoices.PlayVoice();
}

void BattleRules::HandleSellTower(BaseTower* tower) {
    Battle::Current().resources.AddGold(tower->GetSellCost());
    SoundManager::PlaySound("battle/tower_sell");
    EffectSpawner::GetEffect(EffectId::BUILD_TOWER)->Init(tower->Position());
}

void BattleRules::HandleTowerUpgradeSkill(BaseSkill* skill, int level) {
    Battle::Current().resources.AddGold(-skill->GetPrice(level));
    SoundManager::PlayUISound(UiSound::BUY);
}
