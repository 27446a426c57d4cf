#include "upgrade_effects.h"

#include "archer.h"
#include "archer_tower.h"
#include "base/random.h"
#include "battle/battle_events.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/armor_reduce_effect.h"
#include "battle/towers/soldiers/soldier.h"
#include "design/upgrades/tower_upgrade_data.h"
#include "design/upgrades/upgrade_tables.h"
#include "elf_sentinel_tower.h"
#include "golem_tower.h"
#include "ids/effect_id.h"
#include "mage.h"
#include "mage_tower.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_COMPONENT(UpgradeEffects)

constexpr int kStunLevel = 4, kMaxLevel = 5;  // upgrade levels

static int LevelOf(UpgradeType type) { return Profile<Progress>().GetTowerUpgradeLevel(type); }

template<class T>
static const T& RowOf(UpgradeType type) {
    static const T none;
    const auto row = std::dynamic_pointer_cast<const T>(Tables::silverUpgrades[int(type)]);
    return row ? *row : none;  // Tables keeps the row alive
}

static bool RollPercent(float percent) { return Random::Roll(percent / 100); }
static bool IsAlive(const BaseUnit* unit) { return unit && !unit->IsDeadOrDying(); }

void UpgradeEffects::OnCreate() {
    BattleEvents::TowerObjectCreated.Add<&UpgradeEffects::HandleTowerObjectCreated>(this);
    BattleEvents::SoldierObjectCreated.Add<&UpgradeEffects::HandleSoldierObjectCreated>(this);
}

void UpgradeEffects::HandleTowerObjectCreated(BaseTower* tower) {
    if (!tower) return;
    if (auto* archers = tower->As<ArcherTower>()) {
        for (Archer* archer : archers->myArchers) UpgradeArcher(*archer);
    } else if (auto* sentinels = tower->As<ElfSentinelTower>()) {
        if (sentinels->myArcher) UpgradeArcher(*sentinels->myArcher);
    } else if (auto* mages = tower->As<MageTower>(); mages && mages->myMage) {
        const int level = LevelOf(UpgradeType::Mage);
        mages->myMage->resistancePenetration =
            RowOf<UpgradeMageTowerData>(UpgradeType::Mage).GetResistanceIgnore(level);
        if (level >= kMaxLevel) mages->myMage->onDealDamage.Add<&UpgradeEffects::ReduceArmor>(this);
    } else if (tower->As<GolemTower>()) {
        const int level = LevelOf(UpgradeType::Golem);
        if (level >= kStunLevel) tower->onDealDamage.Add<&UpgradeEffects::StunAttack>(this);
        if (level >= kMaxLevel) tower->onDealDamage.Add<&UpgradeEffects::AddMagicDamage>(this);
    }
}

void UpgradeEffects::UpgradeArcher(Archer& archer) {
    const int level = LevelOf(UpgradeType::Archer);
    archer.armorPenetration = RowOf<UpgradeArcherTowerData>(UpgradeType::Archer).GetArmorIgnore(level);
    if (level >= kMaxLevel) archer.onDealDamage.Add<&UpgradeEffects::PoisonAttack>(this);
}

void UpgradeEffects::HandleSoldierObjectCreated(Soldier* soldier) {
    if (soldier && LevelOf(UpgradeType::Barrack) >= kMaxLevel)
        soldier->maxLifeSteal += RowOf<UpgradeBarrackTowerData>(UpgradeType::Barrack).lifeSteal / 100;
}

// The poison has no attacker: its own damage must not poison again.
void UpgradeEffects::PoisonAttack(const Hit& hit) {
    const auto& row = RowOf<UpgradeArcherTowerData>(UpgradeType::Archer);
    if (IsAlive(hit.victim) && row.poisonTime > 0 && RollPercent(row.poisonChance))
        Afflict::Poison(*hit.victim, row.poisonDamage / row.poisonTime, row.poisonTime);
}

void UpgradeEffects::ReduceArmor(const Hit& hit) {
    if (hit.damageType != DamageType::MAGIC || !IsAlive(hit.victim)) return;
    const auto& row = RowOf<UpgradeMageTowerData>(UpgradeType::Mage);
    constexpr float kPermanent = 0;
    auto* effect = EffectSpawner::GetEffect<ArmorReduceEffect>(EffectId::ARMOR_REDUCE);
    effect->SetArmorReduceData(hit.victim, row.armorReduce, row.stack, kPermanent);
    effect->Init();
}

void UpgradeEffects::StunAttack(const Hit& hit) {
    const auto& row = RowOf<UpgradeGolemTowerData>(UpgradeType::Golem);
    if (IsAlive(hit.victim) && RollPercent(row.stunChance)) Afflict::Stun(*hit.victim, row.stunDuration);
}

void UpgradeEffects::AddMagicDamage(const Hit& hit) {
    if (hit.damageType != DamageType::PHYSICS || !IsAlive(hit.victim)) return;
    const float part = RowOf<UpgradeGolemTowerData>(UpgradeType::Golem).magicDamagePercent / 100;
    hit.victim->ReceiveAttack(
        {hit.victim->health * part, DamageType::MAGIC, AttackType::DAMAGE_OVER_TIME, hit.attacker});
}
