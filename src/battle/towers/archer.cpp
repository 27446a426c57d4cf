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

// Back to back, until there is somebody to look at.
void Archer::OnEnable() { SetFlip(GetNode().LocalPosition().x > 0); }

const LearntSkill& Archer::SkillOfTower(int index) const {
    static const LearntSkill none;
    return myTower && index < int(myTower->mySkills.size()) ? myTower->mySkills[size_t(index)] : none;
}

Vec3 Archer::FirePoint() const { return Position() + Vec3(IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y); }

static float LengthOf(const UnitAnimation& animation, std::string_view name) {
    for (const Animator::Clip& clip : animation.clip)
        if (clip.name == name) return clip.length;
    return 0;
}

void Archer::BeginAttack(BaseUnit& enemy, float interval) {
    target = &enemy;
    SetFlip(enemy.Position().x > Position().x);
    if (!myAnim) return;
    myAnim->attackSpeed = interval > 0 ? std::max(LengthOf(*myAnim, "attack") / interval, 1.f) : 1;
    myAnim->SetTrigger(ChooseShot());
}

void Archer::Attack() {
    if (!target) return;
    const float damage = GetRangedDamageRandom();
    ArcherTower* tower = myTower ? myTower->As<ArcherTower>() : nullptr;
    if (tower && tower->RollStrongerShot(AttackType::RANGED, damage)) {
        constexpr float kFlightPurple = 0.5f;
        if (auto* shot = Loose<Arrow>(BulletId::ARCHER_UPGRADE_ARROW_BULLET))
            shot->Init(tower->GetDamageModify(damage, *target), kFlightPurple, this, target,
                       Bind<&Archer::HandleOnArrowPurpleFlyFinish>(this), false);
        return tower->ApplyAffectAttackUpgradePurple();
    }
    if (auto* shot = Loose<Arrow>(arrow)) shot->Init(damage, flight, this, target);
}

void Archer::HandleOnArrowPurpleFlyFinish(BaseUnit* victim) {
    if (victim) Effect::Show(EffectId::EXPLODE_PURPLE, victim->EffectPoint());
}

void Archer::ExplodeAttack() {
    const LearntSkill& learnt = SkillOfTower(0);
    const auto* skill = learnt.Learnt<ExplodeArrowSkill>();
    if (!skill || !target) return;
    if (auto* shot = Loose<ExplodeArrow>(BulletId::ARROW_EXPLOSION))
        shot->Init(skill->damage[learnt.level], skill->aoe[learnt.level], flight, this, target);
}

float Archer::DamageBeforeArmour(const Hit& hit) {
    if (!hit.victim || hit.type != DamageType::PHYSICS) return hit.damage;
    return Piercing(hit.damage, hit.victim->armor, armorPenetrate);
}
