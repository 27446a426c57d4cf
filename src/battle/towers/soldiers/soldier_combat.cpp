#include "base/random.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldier_skills.h"
#include "battle/units/clip_events.h"
#include "battle/units/detection_range.h"
#include "battle/units/health_bar_module.h"
#include "ids/effect_id.h"
#include "soldier.h"

// A soldier's combat: choosing a target, approaching it, dealing and taking damage, and skills.

void Soldier::OnUnitLeftRange(BaseUnit* enemy) {
    if (target.Get() == enemy) CancelCombat();
}

// Soldiers ignore enemies beyond the map's edge, or the fight would be out of view.
static bool IsInPicture(const BaseUnit& enemy) {
    const MapController* map = Battle::Current().map;
    return !map || map->IsInPicture(enemy.Position());
}

// Prefers enemies that are not blocked yet.
MeleeUnit* Soldier::FindEnemyInRange() const {
    if (!myRange) return nullptr;
    MeleeUnit* chosen = nullptr;
    for (BaseUnit* unit : myRange->units) {
        if (!unit || unit->isDead || !IsInPicture(*unit)) continue;
        if (!chosen || (chosen->target && !unit->target)) chosen = unit->As<MeleeUnit>();
    }
    return chosen;
}

void Soldier::DetectNewEnemy(MeleeUnit* enemy) {
    if (!canAttack || !enemy) return;
    if (m_state == AI_STATE::IDLE || (m_state == AI_STATE::ATTACK && !isBlocking && !enemy->target))
        StartCombat(*enemy);
}

void Soldier::StartCombat(MeleeUnit& enemy) {
    if (enemy.IsDeadOrDying() || !canAttack) return CancelCombat();
    Engage(enemy);
    Approach(enemy);
}

// Returns a position beside the enemy that keeps it in range, even if it is large. Otherwise the soldier would lose the
// enemy, turn back and detect it again.
Vec3 Soldier::AttackPositionFor(const BaseUnit& enemy) const {
    constexpr float kMargin = 0.15f;  // more than the random spread of helpers
    float distance = meleeDistance + enemy.meleeDistance;
    const float sightRadius = myRange ? myRange->Radius() : 0;
    const Collider* body = enemy.Get<Collider>();
    if (sightRadius > 0 && body) distance = std::min(distance, sightRadius + body->Radius() - kMargin);
    return PositionBeside(enemy, distance);
}

void Soldier::Approach(const BaseUnit& enemy) {
    SetMyState(AI_STATE::ATTACK);
    SetDetecting(true);  // a soldier that begins its life in a fight must notice when the enemy dies
    m_combatPoint = AttackPositionFor(enemy);
    constexpr float kFewSteps = 0.3f;  // not worth turning the back on the enemy
    Face((m_combatPoint - Position()).Length() < kFewSteps ? enemy.Position() : m_combatPoint);
    SetAnimation("move");
}

void Soldier::CancelCombat() {
    LeaveFight();
    if (isDead || IsCasting()) return;  // without a target, the soldier returns to the post after the cast
    SetMyState(AI_STATE::RALLY);
    SetDetecting(false);
    Face(soldierRallyModule.post);
    SetAnimation("move");
}

void Soldier::ExecuteAttackState() {
    if (!target || !target->IsDetectable()) {  // a range notices that enemies enter a tunnel, but it may lie beyond it
        if (!IsStunned()) CancelCombat();
        return;
    }
    if (!isInPosition && !IsStunned()) {
        if (target->isDead) CancelCombat();
        else if (HasArrivedAt(m_combatPoint)) FinishApproach();
        else StepTowards(m_combatPoint);
    } else {
        AttackIfReady();
    }
    if (IsBlockerNeeded() && !IsStunned()) StartCombat(*Opponent());
    else if (!isBlocking && IsFreeToAttack()) DetectNewEnemy(FindEnemyInRange());  // it may need a blocker
}

void Soldier::FinishApproach() {
    GetNode().SetPosition(m_combatPoint);
    Face(target->Position());
    StartMelee();
    SetAnimation("idle");
}

void Soldier::AttackIfReady() {
    if (!IsFreeToAttack() || !isReadyToAttack) return;
    if (!isSilenced) SkillAttack();
    if (isReadyToAttack) NormalAttack();
}

void Soldier::NormalAttack() {
    DelayAttack(attackInterval);
    if (!target || target->isDead) return CancelCombat();
    SetAnimation(ChooseAttackClip());
}

// Soldiers whose template has a second attack use both.
std::string Soldier::ChooseAttackClip() const {
    const auto isSecond = [](const Animator::Clip& clip) { return clip.name == "attack1"; };
    const bool hasSecond = myAnim && std::ranges::any_of(myAnim->clip, isSecond);
    return hasSecond && Random::Roll(0.5f) ? "attack1" : "attack";
}

void Soldier::Attack() {
    BaseUnit* victim = target;
    BaseUnit::Attack();
    if (victim) ApplyUpgradeEffects(victim);
    attackSound.Play();
}

void Soldier::ApplyUpgradeEffects(BaseUnit* victim) {
    if (const BarrackTower* barracks = myBarracks) barracks->stunningBlows.ApplyTo(victim);
}

void Soldier::HandleOnAttack(const Hit& hit) {
    BaseUnit::HandleOnAttack(hit);
    if (const auto bonus = FindSkill<MagicBonusDamageSkill>(); bonus && hit.victim)
        hit.victim->ReceiveAttack({hit.victim->maxArmor * bonus.skill->armorPercent[bonus.level] / 100,
                                   DamageType::MAGIC, AttackType::MELEE, this});
}

void Soldier::HandleOnDealDamage(const Hit& hit) {
    if (lifeSteal <= 0 || isDead) return;
    if (health < maxHealth) Effect::Show(EffectId::REGEN_1, Position()).Follow(GetNode());
    Heal(hit.damage * lifeSteal);
}

void Soldier::TakeDamage(const Hit& hit) {
    BaseUnit::TakeDamage(hit);
    ShowHealthBar();
    if (hit.damage <= 0) return;
    constexpr float kRegenDelay = 2;
    m_canRegen = false;
    Invoke<&Soldier::AllowRegen>(kRegenDelay);
    if (hit.attackType == AttackType::RANGED) PursueShooter(hit.attacker);
}

void Soldier::ShowHealthBar() {
    if (healthBarModule) healthBarModule->SetHp(health, maxHealth);
}

// A soldier at the post attacks an enemy that shoots from out of range. Otherwise neither would ever move.
void Soldier::PursueShooter(BaseUnit* shooter) {
    if (m_state != AI_STATE::IDLE || isDead || !IsFreeToAttack() || !shooter || shooter->isDead) return;
    if (!IsNear(*shooter) || !IsInPicture(*shooter) || !shooter->IsDetectable()) return;
    if (shooter->IsType(UnitType::GROUND) && shooter->CanBeTargeted()) DetectNewEnemy(shooter->As<MeleeUnit>());
}

void Soldier::HandleOnGetKilled(const Hit& hit) {
    BaseUnit::HandleOnGetKilled(hit);
    OnDeath();
}

// ---- Stuns

void Soldier::Stun(float time) {
    BaseUnit::Stun(time);
    if (m_state == AI_STATE::ATTACK && !isInPosition) CancelCombat();
    SetAnimation("idle");
}

void Soldier::RemoveStun() {
    BaseUnit::RemoveStun();
    if (!isDead && IsMoving()) SetAnimation("move");
}

// ---- Skills

// The figure is hidden while a curse shows a skeleton in its place.
bool Soldier::IsCasting() const {
    return m_state == AI_STATE::ATTACK && myAnim && myAnim->IsEnabled() && myAnim->IsTag("skill") &&
           SecondsUntilLastEvent(*myAnim) > 0;
}

void Soldier::UpgradeSkill(int skill, int level) {
    if (skill >= 0 && skill < int(mySkills.size())) mySkills[size_t(skill)].level = std::min(level, kSkillLevels - 1);
}

bool Soldier::CanPlaySkill(int skill) const {
    const UnitSkill& unitSkill = mySkills[size_t(skill)];
    if (!unitSkill.skill || unitSkill.skill->myType == SKILL_TYPE::PASSIVE || !unitSkill.IsUnlocked() ||
        !unitSkill.isReady)
        return false;
    const auto* heal = unitSkill.FindUnlocked<SelfHealingSkill>();
    return !heal || health <= maxHealth - heal->healAmount[unitSkill.level];
}

void Soldier::SkillAttack() {
    for (int i = 0; i < int(mySkills.size()); ++i) {
        if (!CanPlaySkill(i)) continue;
        SetAnimation(mySkills[size_t(i)].skill->castClip);
        Start(CoolingDown(i));
        return DelayAttack(attackInterval);
    }
}

Routine Soldier::CoolingDown(int skill) {
    const UnitSkill& unitSkill = mySkills[size_t(skill)];
    const double end = World::Get().clock.now + double(unitSkill.skill->cooldown[size_t(unitSkill.level)]);
    mySkills[size_t(skill)].isReady = false;
    do co_await NextFrame();
    while (IsCasting());
    if (mySkills[size_t(skill)].isReady) co_return;  // it has found no victim
    co_await Seconds(float(end - World::Get().clock.now));
    mySkills[size_t(skill)].isReady = true;
}

void Soldier::CastSkill(int skill) {
    if (skill >= int(mySkills.size())) return;
    const UnitSkill& unitSkill = mySkills[size_t(skill)];
    if (unitSkill.skill && unitSkill.IsUnlocked()) unitSkill.skill->PlaySkill(unitSkill.level, *this);
}
