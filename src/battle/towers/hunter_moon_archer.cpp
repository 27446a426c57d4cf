#include "hunter_moon_archer.h"

#include "archer_skills.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/parabola_ball_bullet.h"
#include "hunter_of_the_moon_archer_tower.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(HunterMoonArcher)

std::string HunterMoonArcher::ChooseAttackClip() {
    const UnitSkill& unitSkill = TowerSkill(0);
    const auto* skill = unitSkill.FindUnlocked<HunterExplodeArrowSkill>();
    const auto* tower = myTower ? myTower->As<HunterOfTheMoonArcherTower>() : nullptr;
    return skill && tower && skill->RollExplosion(unitSkill.level, tower->otherArcherTowerCount) ? "skill0" : "attack";
}

float HunterMoonArcher::DamageBeforeArmor(const Hit& hit) {
    const UnitSkill& unitSkill = TowerSkill(1);
    const auto* skill = unitSkill.FindUnlocked<HunterDoubleArrowSkill>();
    const float damage = Archer::DamageBeforeArmor(hit);  // keeps the effect of upgrades
    return skill ? skill->DamageOfArcher(unitSkill.level, archerIndex, damage) : damage;
}

void HunterMoonArcher::LobExplosiveArrow() {
    if (!target) return;
    constexpr float kFlightTime = 0.8f;
    if (auto* shot = SpawnArrow<ParabolaBallBullet>(BulletId::HUNTER_ARROW_EXPLOSION)) {
        shot->shooter = this;
        shot->target = target;
        shot->Init(kFlightTime, target->FutureEffectPoint(kFlightTime),
                   Bind<&HunterMoonArcher::HandleOnFlyFinish>(this));
    }
}

void HunterMoonArcher::HandleOnFlyFinish(BaseBullet* bullet) {
    const UnitSkill& unitSkill = TowerSkill(0);
    const auto* skill = unitSkill.FindUnlocked<HunterExplodeArrowSkill>();
    if (!skill) return;
    const BaseUnit* enemy = bullet->target;
    const bool isInAir = enemy && enemy->IsType(UnitType::FLY);
    const Vec3 centre = isInAir ? enemy->Position() : bullet->GetNode().Position();
    if (isInAir) Effect::Show(EffectId::HUNTER_EXPLODE_PURPLE_FLY, enemy->EffectPoint());
    else Effect::Show(EffectId::HUNTER_EXPLODE_PURPLE_GROUND, centre).FillCircle(skill->radius[unitSkill.level]);
    // The bonus is a fraction of the damage that the target itself deals.
    const float bonusDamage = target ? skill->damageFraction[unitSkill.level] * target->maxDamage : 0;
    const float damage = bonusDamage + RollRangedDamage();
    if (auto* blast = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
        blast->Init(skill->radius[unitSkill.level], {.damage = damage, .position = centre, .shooter = this});
}
