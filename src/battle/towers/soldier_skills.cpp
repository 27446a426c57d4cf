#include "soldier_skills.h"

#include "base/sound/sound_manager.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/armor_up_effect.h"
#include "battle/statuses/berserk_effect.h"
#include "battle/units/base_unit.h"
#include "design/table.h"

REGISTER_COMPONENT(BerserkSkill)
REGISTER_COMPONENT(DefenseUpSkill)
REGISTER_COMPONENT(SelfHealingSkill)
REGISTER_COMPONENT(MagicBonusDamageSkill)
REGISTER_COMPONENT(BleedSkill)

void BerserkSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    damageIncrease[level] = row.ReadRequired<float>("damage_bonus_percent") / 100;
    attackSpeedIncrease[level] = row.ReadRequired<float>("atk_speed_bonus_percent") / 100;
    armorReduction[level] = row.ReadRequired<float>("armor_penalty_percent") / 100;
    duration[level] = row.ReadRequired<float>("duration");
}

void BerserkSkill::PlaySkill(int level, BaseUnit& caster) {
    SoundManager::PlaySound(sound);
    auto* rage = EffectSpawner::GetEffect<BerserkEffect>(effect);
    rage->SetBerserkData(&caster, damageIncrease[level], attackSpeedIncrease[level], armorReduction[level],
                         duration[level]);
    rage->Init();
}

void DefenseUpSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.ReadRequired<float>("duration");
    armorAdded[level] = row.ReadRequired<float>("armor_bonus");
}

void DefenseUpSkill::PlaySkill(int level, BaseUnit& caster) {
    SoundManager::PlaySound(sound);
    auto* shield = EffectSpawner::GetEffect<ArmorUpEffect>(effect);
    shield->SetArmorUpData(&caster, armorAdded[level], armorAdded[level], duration[level]);
    shield->Init();
}

void SelfHealingSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    healAmount[level] = row.ReadRequired<float>("heal");
}

void SelfHealingSkill::PlaySkill(int level, BaseUnit& caster) {
    SoundManager::PlaySound(sound);
    caster.Heal(healAmount[level]);
    Effect::Show(effect, caster.Position());
}

void MagicBonusDamageSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    armorPercent[level] = row.ReadRequired<float>("armor_percent");
}

void BleedSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.ReadRequired<float>("duration");
    damage[level] = row.ReadRequired<float>("damage");
}
