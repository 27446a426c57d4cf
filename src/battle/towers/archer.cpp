#include "archer.h"

#include "archer_skills.h"
#include "archer_tower.h"
#include "battle/missiles/arrow.h"
#include "battle/missiles/explode_arrow.h"
#include "battle/units/hit.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(Archer)

void Archer::OnCreate() {
    BaseUnit::OnCreate();
    myTower = GetNode().GetInParents<BaseTower>();
}

// Two archers on a tower face away from each other until they have a target.
void Archer::OnEnable() { SetFacingRight(GetNode().LocalPosition().x > 0); }

const UnitSkill& Archer::TowerSkill(int index) const {
    static const UnitSkill none;
    return myTower && index < int(myTower->mySkills.size()) ? myTower->mySkills[size_t(index)] : none;
}

static float ClipLength(const UnitAnimation& animation, std::string_view name) {
    for (const Animator::Clip& clip : animation.clip)
        if (clip.name == name) return clip.length;
    return 0;
}

void Archer::BeginAttack(BaseUnit& enemy, float interval) {
    AimAt(enemy);
    if (!myAnim) return;
    myAnim->attackSpeed = interval > 0 ? std::max(ClipLength(*myAnim, "attack") / interval, 1.f) : 1;
    myAnim->SetTrigger(ChooseAttackClip());
}

void Archer::Attack() {
    if (!target) return;
    const float damage = RollRangedDamage();
    ArcherTower* tower = myTower ? myTower->As<ArcherTower>() : nullptr;
    if (tower && tower->RollStrongerShot(AttackType::RANGED, damage)) {
        constexpr float kFlightTime = 0.5f;
        if (auto* shot = SpawnArrow<Arrow>(BulletId::ARCHER_UPGRADE_ARROW_BULLET))
            shot->Init(tower->StrongerShotDamage(damage, *target), kFlightTime, this, target,
                       Bind<&Archer::HandleOnStrongerShotHit>(this), false);
        return tower->BoostAttackSpeed();
    }
    if (auto* shot = SpawnArrow<Arrow>(arrow)) shot->Init(damage, flightTime, this, target);
}

void Archer::HandleOnStrongerShotHit(BaseUnit* victim) {
    if (victim) Effect::Show(EffectId::EXPLODE_PURPLE, victim->EffectPoint());
}

void Archer::ExplodeAttack() {
    const UnitSkill& unitSkill = TowerSkill(0);
    const auto* skill = unitSkill.FindUnlocked<ExplodeArrowSkill>();
    if (!skill || !target) return;
    if (auto* shot = SpawnArrow<ExplodeArrow>(BulletId::ARROW_EXPLOSION))
        shot->Init(skill->damage[unitSkill.level], skill->radius[unitSkill.level], flightTime, this, target);
}

float Archer::DamageBeforeArmor(const Hit& hit) {
    if (!hit.victim || hit.damageType != DamageType::PHYSICS) return hit.damage;
    return PiercingDamage(hit.damage, hit.victim->armor, armorPenetration);
}
