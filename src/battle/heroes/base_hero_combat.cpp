#include "base_hero.h"

#include "base/chance.h"
#include "battle/enemies/base_ranged_enemy.h"
#include "battle/units/hit.h"
#include "ids/effect_id.h"

// A hero's combat: choosing a target, approaching it, dealing and taking damage. Melee has priority: heroes shoot only
// while no enemy is in melee range.

// Prefers melee enemies that nobody blocks yet. Ignores flyers, which cannot be blocked, and enemies outside the map.
Duelist* BaseHero::NearEnemy() const {
    Duelist* chosen = nullptr;
    for (BaseUnit* unit : myRange->list) {
        Duelist* enemy = unit ? unit->As<Duelist>() : nullptr;
        if (!enemy || enemy->isDead || enemy->IsType(UnitType::FLY) || movementModule->IsOutside(enemy->Position()))
            continue;
        if (!chosen) chosen = enemy;
        const float distance = Vec2(enemy->Position() - Position()).Length();
        if (!enemy->target && !enemy->As<BaseRangedEnemy>() && distance <= myRange->Radius()) chosen = enemy;
    }
    return chosen;
}

BaseUnit* BaseHero::FarEnemy() const {
    return myDetectRange && myDetectRange->IsActive() ? myDetectRange->First() : nullptr;
}

bool BaseHero::FindsEnemy() {
    if (!canFight || !canAttack || myState == HeroState::SKILL || isDead || !skillModule.isPlaySkillFinish)
        return false;
    const bool isNear = NearEnemy();
    if (!isNear && !FarEnemy()) return false;
    isShooting = !isNear;
    return true;
}

void BaseHero::SetDetectRange(bool isOn) {
    myRange->SetOpen(isOn);
    if (myDetectRange) myDetectRange->SetOpen(isOn);
}

// Returns a place beside the enemy from which the hero can hit it.
Vec3 BaseHero::PlaceBy(const BaseUnit& enemy) const {
    constexpr float kMargin = 0.05f;
    const float reach = std::max(myRange->Radius() - kMargin, 0.0f);
    const float distance = std::clamp(distanceAttack + enemy.distanceAttack, 0.0f, reach);
    return PlaceBeside(enemy, distance);
}

void BaseHero::UpdateAttack() {
    const bool isCrowded = readyToAttack && isShooting && isClose && target && NearEnemy();
    if (isCrowded) {  // an enemy is in melee range: stop shooting
        LetGo();
        canAttack = true;
        isShooting = false;
    }
    if (!isShooting && IsNeeded()) {  // the enemy is no longer blocked by another unit
        GoFight(*Opponent());
        if (!target) return;
    }
    if (!isClose || !target) return UpdateCheckAttack();
    if (target->isDead) return OnCancelCombat();
    if (!readyToAttack || !skillModule.isPlaySkillFinish) return;
    BaseHeroSkill* skill = skillModule.GetSkillReady();
    HoldAttack(attackSpeed);
    if (!skill) return HeroAttack();
    movementModule->UpdateDirection(target->Position());
    skill->PlaySkill();
}

void BaseHero::GoFight(Duelist& enemy) {
    const Vec3 place = PlaceBy(enemy);
    if (movementModule->IsOutside(place)) {
        target = nullptr;
        isClose = false;
        canAttack = canListenAttack = true;
        myState = HeroState::IDLE;
        if (myAnim->IsTag("move")) SetTriggerAnim("idle0");
        return;
    }
    movementModule->SetNextPoint(place);
    Engage(enemy);
}

// Whether the hero may leave the post to attack an enemy out of range.
bool BaseHero::CanGoFor(const BaseUnit& enemy) const {
    return canFight && movementModule->CheckCanMove() && !enemy.IsType(UnitType::FLY) && !NearEnemy() &&
           !movementModule->IsOutside(enemy.Position());
}

bool BaseHero::CheckCanAttack() const {
    constexpr float kTooFar = 5;
    const BaseUnit* enemy = target;
    return enemy && !enemy->isDead && enemy->IsActive() && Vec2(enemy->Position() - Position()).Length() < kTooFar;
}

// While approaching the target.
void BaseHero::UpdateCheckAttack() {
    BaseUnit* enemy = target;
    if (!enemy) {
        Duelist* near = isShooting ? nullptr : NearEnemy();
        if (near) return GoFight(*near);
        if (isShooting) target = FarEnemy(), isBlocking = false;
        if (!target) myState = HeroState::IDLE, canListenAttack = true;
        return;
    }
    if (isShooting) {
        if (enemy->isDead || !myDetectRange || !myDetectRange->Holds(enemy)) return OnCancelCombat();
        isClose = canAttack = true;
        return movementModule->UpdateDirection(enemy->Position());
    }
    if (!CheckCanAttack()) return OnCancelCombat();
    if (HasCome()) {
        if (movementModule->isMove) {
            movementModule->StopMoveIgnoreCallback();
            SetTriggerAnim("idle0");
        }
        canAttack = true;
        ComeClose();
    } else {
        isClose = false;
        Move(movementModule->nextPoint, HeroMoveType::STRAIGHT);
    }
}

bool BaseHero::HasCome() {
    const float step = std::max(World::Get().clock.delta * moveSpeed, 0.01f);
    if (Vec2(movementModule->nextPoint - Position()).Length() > step) return false;
    GetNode().SetPosition(movementModule->nextPoint);
    return true;
}

void BaseHero::HeroAttack() {
    soundModule->voiceSound.Speak();
    if (BaseUnit* enemy = target) {
        movementModule->UpdateDirection(enemy->Position());
        if (!enemy->isDead && enemy->IsActive()) onHeroBeginAttack.Raise();
    }
    if (isShooting) StartRangeAttack();
    else StartMeleeAttack();
}

void BaseHero::StartMeleeAttack() { SetTriggerAnim(Chance::Range(0, 2) ? "attack0" : "attack1"); }
void BaseHero::StartRangeAttack() { SetTriggerAnim(Chance::Range(0, 2) ? "attack2" : "attack3"); }

void BaseHero::Attack() {
    BaseUnit::Attack();
    PlayAttackSound();
    onHeroDealDamageAttack.Raise();
}

void BaseHero::OnCancelCombat() {
    LetGo();
    canAttack = canListenAttack = true;
    movementModule->timeRallyCurrent = 0;
    myState = HeroState::IDLE;
}

bool BaseHero::CheckIsMeleeAttack() const {
    const BaseUnit* enemy = target;
    return enemy && !enemy->isDead && (myState == HeroState::MOVE || myState == HeroState::ATTACK) && !isShooting;
}

void BaseHero::OnDetectEnemyInRange(BaseUnit*) {
    if (CheckIsMeleeAttack() || !FindsEnemy()) return;
    if (target) OnCancelCombat();
    isShooting = false;
    myState = HeroState::ATTACK;
}

void BaseHero::OnEnemyGetOutRange(BaseUnit* enemy) {
    if (target.Get() == enemy && !isShooting) OnCancelCombat();
}

void BaseHero::OnEnemyInRange(BaseUnit*) {
    if (myState == HeroState::ATTACK && isClose && target) return;
    if (FindsEnemy()) myState = HeroState::ATTACK;
}

void BaseHero::OnEnemyOutRange(BaseUnit* enemy) {
    if (myState == HeroState::ATTACK && target.Get() == enemy && isShooting) OnCancelCombat();
}

// ---- Damage

void BaseHero::HandleOnTakeDamage(const Hit& hit) {
    if (!skillModule.Dodges(hit)) BaseUnit::HandleOnTakeDamage(hit);
}

void BaseHero::TakeDamage(const Hit& hit) {
    BaseUnit::TakeDamage(hit);
    ShowHealthBar();
    if (myState != HeroState::RALLY) return;
    movementModule->timeRallyCurrent = 0;
    // A resting hero without a ranged attack approaches enemies that shoot.
    const BaseUnit* shooter = hit.attacker;
    if (minRangedDamage <= 0 && shooter && !shooter->isDead && shooter->CanBeTargeted() && CanGoFor(*shooter))
        Move(PlaceBy(*shooter), HeroMoveType::STRAIGHT);
}

// A hero who dodges everything, even a hit without damage, cannot be healed either.
void BaseHero::Heal(float amount) {
    if (!skillModule.Dodges({})) BaseUnit::Heal(amount);
}

float BaseHero::DamageBeforeArmour(const Hit& hit) {
    if (hit.damage <= 0 || !hit.victim) return hit.damage;
    if (hit.type == DamageType::PHYSICS)
        return Piercing(hit.damage, hit.victim->armor, dataModule.damageIgnoreArmor.percent);
    if (hit.type == DamageType::MAGIC)
        return Piercing(hit.damage, hit.victim->resistance, dataModule.damageIgnoreResistance.percent);
    return hit.damage;
}

void BaseHero::HandleOnHeroDealDamageAttack() {
    if (lifeSteal > 0 && !isDead) {
        const float damage = isShooting ? GetRangedDamageRandom() : GetDamageRandom();
        if (health < maxHealth) Effect::Show(EffectId::REGEN_1, Position()).Follow(GetNode());
        Heal(damage * lifeSteal);
    }
    if (BaseUnit* enemy = target) DealBonusDamage(*enemy);
}

void BaseHero::DealBonusDamage(BaseUnit& enemy) {
    for (const BonusDamageItem& bonus : {dataModule.bonusDamageBaseOnArmor, dataModule.bonusDamageBaseOnResistance}) {
        if (bonus.percent <= 0 || enemy.isDead || Chance::Range(0.0f, 1.0f) >= bonus.ratio) continue;
        const float damage = bonus.percent * (bonus.statType == StatType::ARMOR ? enemy.armor : enemy.resistance);
        if (damage > 0) enemy.EventGetAttacked({damage, DamageType::DIRECT, AttackType::DAMAGE_OVER_TIME, this});
    }
}

void BaseHero::UpdateAttackAnimationSpeed() {
    constexpr float kBlow = 0.5f;  // seconds that the attack clip takes at normal speed
    const float interval = attackSpeed > 0 ? attackSpeed : maxAttackSpeed;
    if (interval <= 0) return;
    const float ratio = kBlow / interval;
    attackAnimationSpeed = std::max(ratio, 1.f);
    SetAttackAnimationSpeed(attackAnimationSpeed);
}
