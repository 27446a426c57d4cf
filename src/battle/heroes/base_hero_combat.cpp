#include "base_hero.h"

#include "base/random.h"
#include "battle/enemies/base_ranged_enemy.h"
#include "battle/units/hit.h"
#include "ids/effect_id.h"

// A hero's combat: choosing a target, approaching it, dealing and taking damage. Melee has priority: heroes shoot only
// while FindMeleeTarget finds no enemy.

// Prefers melee enemies that are not blocked yet. Ignores flyers, which cannot be blocked, and enemies outside the map.
MeleeUnit* BaseHero::FindMeleeTarget() const {
    MeleeUnit* chosen = nullptr;
    for (BaseUnit* unit : myRange->units) {
        MeleeUnit* enemy = unit ? unit->As<MeleeUnit>() : nullptr;
        if (!enemy || enemy->isDead || enemy->IsType(UnitType::FLY) || movementModule->IsOutside(enemy->Position()))
            continue;
        if (!chosen) chosen = enemy;
        const float distance = Vec2(enemy->Position() - Position()).Length();
        if (!enemy->target && !enemy->As<BaseRangedEnemy>() && distance <= myRange->Radius()) chosen = enemy;
    }
    return chosen;
}

BaseUnit* BaseHero::FindRangedTarget() const {
    return shootingRange && shootingRange->IsActive() ? shootingRange->FindFirst() : nullptr;
}

bool BaseHero::TryFindEnemy() {
    if (!canFight || !canAttack || myState == HeroState::SKILL || isDead || !skillModule.isSkillFinished) return false;
    // the enemy that the hero blocks, or helps to fight, may stand beyond the map's edge
    const bool isNear = (target && !isShooting) || FindMeleeTarget();
    if (!isNear && !FindRangedTarget()) return false;
    isShooting = !isNear;
    return true;
}

void BaseHero::SetDetecting(bool isOn) {
    myRange->SetDetecting(isOn);
    if (shootingRange) shootingRange->SetDetecting(isOn);
}

// Returns a place beside the enemy from which the hero can hit it.
Vec3 BaseHero::AttackPositionFor(const BaseUnit& enemy) const {
    constexpr float kMargin = 0.05f;
    const float reach = std::max(myRange->Radius() - kMargin, 0.0f);
    const float distance = std::clamp(meleeDistance + enemy.meleeDistance, 0.0f, reach);
    return PositionBeside(enemy, distance);
}

// Whether a hero who has arrived to help another blocker is out of reach of the enemy.
static bool IsHelpingFromAfar(const BaseHero& hero) {
    constexpr float kMargin = 0.5f;
    const BaseUnit* enemy = hero.target;
    return enemy && hero.isInPosition && !hero.isBlocking &&
           Vec2(enemy->Position() - hero.Position()).Length() > hero.meleeDistance + enemy->meleeDistance + kMargin;
}

void BaseHero::UpdateAttack() {
    const bool mustStopShooting = isReadyToAttack && isShooting && isInPosition && target && FindMeleeTarget();
    if (mustStopShooting) {  // an enemy is in melee range
        LeaveFight();
        canAttack = true;
        isShooting = false;
    }
    // the enemy has lost the blocker that this hero helps, or has walked on to the next one
    if (!isShooting && (IsBlockerNeeded() || IsHelpingFromAfar(*this))) {
        StartCombat(*Opponent());
        if (!target) return;
    }
    if (!skillModule.isSkillFinished) return;  // walking would interrupt the clip before the skill takes effect
    if (!isInPosition || !target) return UpdateApproach();
    if (target->isDead) return CancelCombat();
    if (!isReadyToAttack) return;
    BaseHeroSkill* skill = skillModule.FindReadySkill();
    DelayAttack(attackInterval);
    if (!skill) return BeginAttack();
    movementModule->Face(target->Position());
    skill->PlaySkill();
}

void BaseHero::StartCombat(MeleeUnit& enemy) {
    const Vec3 place = AttackPositionFor(enemy);
    if (movementModule->IsOutside(place)) {
        target = nullptr;
        isInPosition = false;
        canAttack = canAcquireTarget = true;
        myState = HeroState::IDLE;
        if (myAnim->IsTag("move")) SetAnimation("idle0");
        return;
    }
    movementModule->SetDestination(place);
    Engage(enemy);
}

// Returns whether the hero may leave the rally point to attack an enemy out of range. By now it may be in a tunnel, or
// back at its gate.
bool BaseHero::CanPursue(const BaseUnit& enemy) const {
    return canFight && enemy.IsDetectable() && movementModule->CanMove() && !enemy.IsType(UnitType::FLY) &&
           !FindMeleeTarget() && !movementModule->IsOutside(enemy.Position()) && IsNear(enemy);
}

bool BaseHero::IsTargetValid() const {
    const BaseUnit* enemy = target;
    return enemy && !enemy->isDead && enemy->IsActive() && IsNear(*enemy);
}

// Approaches the target, or chooses one if there is none.
void BaseHero::UpdateApproach() {
    BaseUnit* enemy = target;
    if (!enemy) {
        isInPosition = false;  // the last enemy may have vanished during the fight
        MeleeUnit* meleeTarget = isShooting ? nullptr : FindMeleeTarget();
        if (meleeTarget) return StartCombat(*meleeTarget);
        if (isShooting) {
            target = FindRangedTarget();
            isBlocking = false;
        }
        if (!target) {
            myState = HeroState::IDLE;
            canAcquireTarget = true;
        }
        return;
    }
    if (isShooting) {
        if (enemy->isDead || !shootingRange || !shootingRange->Contains(enemy)) return CancelCombat();
        StopWalking();
        isInPosition = canAttack = true;
        return movementModule->Face(enemy->Position());
    }
    if (!IsTargetValid()) return CancelCombat();
    if (TryArrive()) {
        StopWalking();
        canAttack = true;
        StartMelee();
    } else {
        isInPosition = false;
        Move(movementModule->destination, PathType::STRAIGHT);
    }
}

void BaseHero::StopWalking() {
    if (!movementModule->isMoving) return;
    movementModule->CancelMove();
    SetAnimation("idle0");
}

bool BaseHero::TryArrive() {
    const float step = std::max(World::Get().clock.delta * moveSpeed, 0.01f);
    if (Vec2(movementModule->destination - Position()).Length() > step) return false;
    GetNode().SetPosition(movementModule->destination);
    return true;
}

void BaseHero::BeginAttack() {
    soundModule->attackVoice.PlayVoice();
    if (BaseUnit* enemy = target) {
        movementModule->Face(enemy->Position());
        if (!enemy->isDead && enemy->IsActive()) onHeroBeginAttack.Raise();
    }
    if (isShooting) StartRangedAttack();
    else StartMeleeAttack();
}

void BaseHero::StartMeleeAttack() { SetAnimation(Random::Range(0, 2) ? "attack0" : "attack1"); }
void BaseHero::StartRangedAttack() { SetAnimation(Random::Range(0, 2) ? "attack2" : "attack3"); }

void BaseHero::Attack() {
    BaseUnit::Attack();
    PlayAttackSound();
    onHeroAttackHit.Raise();
}

void BaseHero::CancelCombat() {
    if (target) StopWalking();  // on the way to it
    LeaveFight();
    canAttack = canAcquireTarget = true;
    movementModule->idleTime = 0;
    myState = HeroState::IDLE;
}

bool BaseHero::IsInMeleeCombat() const {
    const BaseUnit* enemy = target;
    return enemy && !enemy->isDead && (myState == HeroState::MOVE || myState == HeroState::ATTACK) && !isShooting;
}

// The hero may be busy with a skill now, or the enemy still outside the map. Then the hero keeps looking.
void BaseHero::OnUnitEnteredRange(BaseUnit*) {
    if (IsInMeleeCombat()) return;
    canAcquireTarget = true;
    if (!TryFindEnemy()) return;
    if (target && !isShooting) CancelCombat();  // melee has priority
    myState = HeroState::ATTACK;
}

void BaseHero::OnUnitLeftRange(BaseUnit* enemy) {
    if (target.Get() == enemy && !isShooting) CancelCombat();
}

void BaseHero::OnEnemyInShootingRange(BaseUnit*) {
    if (myState == HeroState::ATTACK && isInPosition && target) return;
    canAcquireTarget = true;
    if (TryFindEnemy()) myState = HeroState::ATTACK;
}

void BaseHero::OnEnemyLeftShootingRange(BaseUnit* enemy) {
    if (myState == HeroState::ATTACK && target.Get() == enemy && isShooting) CancelCombat();
}

// ---- Damage

void BaseHero::HandleOnTakeDamage(const Hit& hit) {
    if (!skillModule.TryDodge(hit)) BaseUnit::HandleOnTakeDamage(hit);
}

void BaseHero::TakeDamage(const Hit& hit) {
    BaseUnit::TakeDamage(hit);
    ShowHealthBar();
    if (myState != HeroState::RALLY) return;
    movementModule->idleTime = 0;
    if (!skillModule.isSkillFinished) return;  // walking would interrupt it
    // A resting hero approaches enemies that shoot from out of reach. Otherwise neither would ever move.
    const BaseUnit* shooter = hit.attackType == AttackType::DAMAGE_OVER_TIME ? nullptr : hit.attacker;
    const bool canShootBack = shootingRange && shootingRange->Contains(shooter);
    if (!canShootBack && shooter && !shooter->isDead && shooter->CanBeTargeted() && CanPursue(*shooter))
        Move(AttackPositionFor(*shooter), PathType::AROUND_OBSTACLES);
}

// A hero who dodges every hit, as Garrick does while he transforms, cannot be healed either.
void BaseHero::Heal(float amount) {
    if (!skillModule.TryDodge({})) BaseUnit::Heal(amount);
}

float BaseHero::DamageBeforeArmor(const Hit& hit) {
    if (hit.damage <= 0 || !hit.victim) return hit.damage;
    if (hit.damageType == DamageType::PHYSICS)
        return PiercingDamage(hit.damage, hit.victim->armor, dataModule.ignoredArmor);
    if (hit.damageType == DamageType::MAGIC)
        return PiercingDamage(hit.damage, hit.victim->resistance, dataModule.ignoredResistance);
    return hit.damage;
}

void BaseHero::HandleOnHeroAttackHit() {
    if (lifeSteal > 0 && !isDead) {
        const float damage = isShooting ? RollRangedDamage() : RollDamage();
        if (health < maxHealth) Effect::Show(EffectId::REGEN_1, Position()).Follow(GetNode());
        Heal(damage * lifeSteal);
    }
    if (BaseUnit* enemy = target) DealBonusDamage(*enemy);
}

void BaseHero::DealBonusDamage(BaseUnit& enemy) {
    for (const BonusDamage& bonus : {dataModule.bonusDamageFromArmor, dataModule.bonusDamageFromResistance}) {
        if (bonus.fraction <= 0 || enemy.isDead || !Random::Roll(bonus.chance)) continue;
        const float damage = bonus.fraction * (bonus.statType == StatType::ARMOR ? enemy.armor : enemy.resistance);
        if (damage > 0) enemy.ReceiveAttack({damage, DamageType::DIRECT, AttackType::DAMAGE_OVER_TIME, this});
    }
}

void BaseHero::UpdateAttackAnimationSpeed() {
    constexpr float kClipDuration = 0.5f;  // seconds that the attack clip takes at normal speed
    const float interval = attackInterval > 0 ? attackInterval : maxAttackInterval;
    if (interval <= 0) return;
    const float ratio = kClipDuration / interval;
    attackAnimationSpeed = std::max(ratio, 1.f);
    SetAttackAnimationSpeed(attackAnimationSpeed);
}
