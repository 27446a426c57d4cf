#include "battle_rules.h"

#include "base/chance.h"
#include "base/device.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/wave_controller.h"
#include "battle/towers/base_tower.h"
#include "battle/units/base_skill.h"
#include "ids/effect_id.h"
#include "player/guide.h"
#include "player/profile.h"
#include "player/setting.h"

REGISTER_COMPONENT(BattleRules)

void BattleRules::RegisterEvent() {
    BattleNews::NewEnemySpawned.Add<&BattleRules::HandleNewEnemySpawned>(this);
    BattleNews::EnemyPassGate.Add<&BattleRules::HandleEnemyPassGate>(this);
    BattleNews::UnitKillAnEnemy.Add<&BattleRules::HandleUnitKillAnEnemy>(this);
    BattleNews::NewTowerBuilt.Add<&BattleRules::HandleNewTowerBuilt>(this);
    BattleNews::SellTower.Add<&BattleRules::HandleSellTower>(this);
    BattleNews::UpgradeSkill.Add<&BattleRules::HandleTowerUpgradeSkill>(this);
}

void BattleRules::HandleNewEnemySpawned(BaseEnemy* enemy) {
    Battle& battle = Battle::Now();
    ++battle.activeEnemy;
    battle.waveController->CountEnemy(enemy->id, 1);
}

void BattleRules::LeaveBattle(const BaseEnemy& enemy) {
    Battle& battle = Battle::Now();
    --battle.activeEnemy;
    battle.waveController->CountEnemy(enemy.id, -1);
}

bool BattleRules::IsWon() const {
    const Battle& battle = Battle::Now();
    return battle.activeEnemy < 1 && battle.lastEnemy;
}

void BattleRules::HandleEnemyPassGate(BaseEnemy* enemy) {
    LeaveBattle(*enemy);
    if (Profile<Setting>().OnShake() == 1) Device::Vibrate();
    Battle& battle = Battle::Now();
    battle.purse.SetCurrentHealth(battle.purse.CurrentHealth() - enemy->cost);
    if (battle.purse.CurrentHealth() < 1) battle.Decide(false);
    else if (IsWon()) battle.Decide(true);
}

void BattleRules::HandleUnitKillAnEnemy(BaseEnemy* enemy, BaseUnit*) {
    if (!enemy) return;
    LeaveBattle(*enemy);
    if (Battle::Now().paysForKills && enemy->goldDrop > 0) {
        Battle::Now().purse.AddGold(enemy->goldDrop);
        BattleNews::GoldEarned.Raise(enemy->goldDrop, enemy->EffectPoint());
    }
    DropGems(*enemy);
    EffectSpawner::GetEffect(EffectId::ENEMY_DEAD_EXPLODE)->Init(enemy->Position());
    if (IsWon()) Battle::Now().Decide(true);
}

void BattleRules::DropGems(const BaseEnemy& enemy) {
    const GameMode mode = Battle::Now().setup.mode;
    if (mode == GameMode::PvP || mode == GameMode::HERO_DEFENSE || mode == GameMode::NONE) return;
    if (Chance::Range(0, 100) >= enemy.chanceDropGem) return;
    const int gems = Chance::Range(enemy.gemDrop - 2, enemy.gemDrop + 2);
    if (gems <= 0) return;
    Battle::Now().purse.AddGem(gems);
    BattleNews::GemsEarned.Raise(gems, enemy.EffectPoint());
}

void BattleRules::HandleNewTowerBuilt(BaseTower* tower) {
    Battle::Now().purse.AddGold(-tower->cost);
    Profile<Guide>().UnlockTower(tower->id, tower->GetTowerId());
    SoundManager::PlaySound("battle/tower_build");
    tower->buildTowerVoices.Speak();
}

void BattleRules::HandleSellTower(BaseTower* tower) {
    Battle::Now().purse.AddGold(tower->GetSellCost());
    SoundManager::PlaySound("battle/tower_sell");
    EffectSpawner::GetEffect(EffectId::BUILD_TOWER)->Init(tower->Position());
}

void BattleRules::HandleTowerUpgradeSkill(BaseSkill* skill, int level) {
    Battle::Now().purse.AddGold(-skill->GetPrice(level));
    SoundManager::PlayUISound(UiSound::BUY);
}
