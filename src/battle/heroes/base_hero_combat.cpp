#include "base_hero.h"

#include "base/chance.h"
#include "base/math_utils.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "design/units/stat_limits.h"
#include "ids/effect_id.h"

// Choosing an enemy, walking up to it, and blows.

void BaseHero::UpdateAttack() {
    BaseHeroAttackModule& attack = *attackModule;
    if (attack.readyToAttack) {
        const bool isCrowded =
            attack.attackTypeUnit == AttackType::RANGED && attack.isAttack && target && attack.GetEnemyAttack();
        if (isCrowded) {  // somebody has come up to him: the sword
            if (target->target.Get() == this) target->OnCancelCombat();
            target = nullptr;
            canAttack = true;
            attack.isAttack = false;
            attack.attackTypeUnit = AttackType::MELEE;
        } else if (!MoveIntoFront()) {
            return;
        }
    }
    if (!attack.isAttack || !target) return UpdateCheckAttack();
    if (target->isDead) return OnCancelCombat();
    if (!attack.readyToAttack || !skillModule.isPlaySkillFinish) return;
    BaseSkillHero* skill = skillModule.GetSkillReady();
    ReloadAttack();
    if (!skill) return HeroAttack();
    movementModule->UpdateDirection(target->Position());
    skill->PlaySkill();
}

// He only helped, and now nobody blocks the enemy. False when it cannot be reached.
bool BaseHero::MoveIntoFront() {
    BaseHeroAttackModule& attack = *attackModule;
    BaseUnit* enemy = target;
    if (attack.attackTypeUnit != AttackType::MELEE || !attack.isSecondTarget || !attack.isAttack || !enemy ||
        enemy->target)
        return true;
    attack.isAttack = false;
    EngageMelee();
    return target.Get() != nullptr;
}

void BaseHero::EngageMelee() {
    BaseUnit* enemy = target;
    const Vec3 place = attackModule->GetPointEnemyAttack(enemy);
    if (movementModule->IsOutside(place)) {
        target = nullptr;
        canAttack = attackModule->canListenAttack = true;
        myState = StateUnit::IDLE;
        if (myAnim->IsTag("move")) SetTriggerAnim("idle0");
        return;
    }
    movementModule->SetNextPoint(place);
    if (BaseEnemy* blocked = enemy->As<BaseEnemy>(); blocked && !blocked->target) blocked->GetChallenged(this);
}

bool BaseHero::CheckCanAttack() const {
    constexpr float kTooFar = 5;
    const BaseUnit* enemy = target;
    return enemy && !enemy->isDead && enemy->IsActive() && Vec2(enemy->Position() - Position()).Length() < kTooFar;
}

void BaseHero::UpdateCheckAttack() {
    BaseHeroAttackModule& attack = *attackModule;
    BaseUnit* enemy = target;
    const bool isRanged = attack.attackTypeUnit == AttackType::RANGED;
    if (!enemy) {
        target = isRanged ? attack.GetEnemyAttackRange() : attack.GetEnemyAttack();
        if (target && !isRanged) EngageMelee();
        else if (!target) myState = StateUnit::IDLE, attack.canListenAttack = true;
        return;
    }
    if (isRanged) {
        if (!attack.CheckDistanceAttackRange(enemy) || enemy->isDead) {
            if (attack.myDetectRange) std::erase(attack.myDetectRange->list, enemy);
            return OnCancelCombat();
        }
        attack.isAttack = canAttack = true;
        return movementModule->UpdateDirection(enemy->Position());
    }
    if (!CheckCanAttack()) {
        std::erase(attack.myDetectAttack->list, enemy);
        return OnCancelCombat();
    }
    if (attack.CheckDistanceAttack(movementModule->nextPoint, moveSpeed)) {
        if (movementModule->isMove) {
            movementModule->StopMoveIgnoreCallback();
            SetTriggerAnim("idle0");
        }
        attack.isAttack = canAttack = true;
        // Whoever only helps leaves it to its blocker: else it would be free as soon as he goes.
        BaseEnemy* blocked = enemy->As<BaseEnemy>();
        if (blocked && (!blocked->target || blocked->target == this)) blocked->OnTargetComeClose(this);
    } else {
        attack.isAttack = false;
        Move(movementModule->nextPoint, HeroMoveType::NOT_AI);
    }
}

void BaseHero::HeroAttack() {
    soundModule->voiceSound.Speak();
    if (const BaseUnit* enemy = target; enemy && !enemy->isDead && enemy->IsActive()) onHeroBeginAttack.Raise();
    if (attackModule->attackTypeUnit == AttackType::MELEE) StartMeleeAttack();
    else StartRangeAttack();
}

void BaseHero::StartMeleeAttack() {
    if (BaseUnit* enemy = target) movementModule->UpdateDirection(enemy->Position());
    SetTriggerAnim(Chance::Range(0, 2) ? "attack0" : "attack1");
}

void BaseHero::StartRangeAttack() {
    if (BaseUnit* enemy = target) movementModule->UpdateDirection(enemy->Position());
    SetTriggerAnim(Chance::Range(0, 2) ? "attack2" : "attack3");
    PlaySound(SoundType::ATTACK_RANGE);
}

void BaseHero::Attack() {
    BaseUnit::Attack();
    PlayAttackSound();
    onHeroDealDamageAttack.Raise();
}

void BaseHero::ReloadAttack() {
    attackModule->readyToAttack = false;
    Invoke<&BaseHero::ReadyToAttack>(attackSpeed);
}

void BaseHero::ResetReadyAttack(float seconds) {
    if (!attackModule->readyToAttack) Invoke<&BaseHero::ReadyToAttack>(seconds);
}

void BaseHero::OnCancelCombat() {
    BaseUnit::OnCancelCombat();
    BaseUnit* enemy = target;
    target = nullptr;
    // Whoever waits for him would wait for ever, also when he has taken to shooting meanwhile.
    const bool isLeft =
        enemy && (enemy->target ? enemy->target.Get() == this : attackModule->attackTypeUnit == AttackType::MELEE);
    if (isLeft) enemy->OnCancelCombat();
    canAttack = attackModule->canListenAttack = movementModule->seeksPost = true;
    attackModule->isSecondTarget = attackModule->isAttack = false;
    movementModule->timeRallyCurrent = 0;
    myState = StateUnit::IDLE;
}

bool BaseHero::CheckIsMeleeAttack() const {
    const BaseUnit* enemy = target;
    return enemy && !enemy->isDead && (myState == StateUnit::MOVE || myState == StateUnit::ATTACK) &&
           attackModule->attackTypeUnit == AttackType::MELEE;
}

bool BaseHero::IsNormalAttack() const {
    if (attackModule->attackTypeUnit == AttackType::RANGED)
        return myState == StateUnit::MOVE || myState == StateUnit::ATTACK;
    return CheckIsMeleeAttack();
}

void BaseHero::OnDetectEnemyInRange(BaseUnit*) {
    if (CheckIsMeleeAttack()) return;
    if (!attackModule->ListenAttack(canAttack, isDead, skillModule.isPlaySkillFinish, myState)) return;
    if (target) OnCancelCombat();
    attackModule->attackTypeUnit = AttackType::MELEE;
    myState = StateUnit::ATTACK;
}

void BaseHero::OnEnemyGetOutRange(BaseUnit* enemy) {
    if (target.Get() == enemy && attackModule->attackTypeUnit == AttackType::MELEE) OnCancelCombat();
}

void BaseHero::OnEnemyInRange(BaseUnit*) {
    if (myState == StateUnit::ATTACK && attackModule->isAttack && target) return;
    if (attackModule->ListenAttack(canAttack, isDead, skillModule.isPlaySkillFinish, myState))
        myState = StateUnit::ATTACK;
}

void BaseHero::OnEnemyOutRange(BaseUnit* enemy) {
    if (myState == StateUnit::ATTACK && target.Get() == enemy && attackModule->attackTypeUnit == AttackType::RANGED)
        OnCancelCombat();
}

// ---- Damage

void BaseHero::HandleOnTakeDamage(const Hit& hit) {
    if (!skillModule.Dodges(hit)) BaseUnit::HandleOnTakeDamage(hit);
}

void BaseHero::TakeDamage(const Hit& hit) {
    BaseUnit::TakeDamage(hit);
    ShowHealthBar();
    if (myState != StateUnit::RALLY) return;
    movementModule->timeRallyCurrent = 0;
    // At rest he goes for whoever hurts him from afar.
    if (minRangedDamage > 0 || !movementModule->CheckCanMove() || !attackModule->canAttack ||
        attackModule->GetEnemyAttack() || !hit.attacker || hit.attacker->isDead || !hit.attacker->CanTarget() ||
        movementModule->IsOutside(hit.attacker->Position()))
        return;
    Move(attackModule->GetPointEnemyAttack(hit.attacker), HeroMoveType::NOT_AI);
}

// Whoever dodges even an empty blow is out of his friends' reach, too.
void BaseHero::Heal(float amount) {
    if (!skillModule.Dodges({})) BaseUnit::Heal(amount);
}

float BaseHero::GetModifyDealDamage(const Hit& hit) {
    if (hit.damage <= 0 || !hit.victim) return hit.damage;
    if (hit.type == DamageType::PHYSICS)
        return MathUtils::GetDamageIgnoreArmor(hit.damage, hit.victim->armor, dataModule.damageIgnoreArmor.percent);
    if (hit.type == DamageType::MAGIC)
        return MathUtils::GetDamageIgnoreResistance(hit.damage, hit.victim->resistance,
                                                    dataModule.damageIgnoreResistance.percent);
    return hit.damage;
}

void BaseHero::HandleOnHeroDealDamageAttack() {
    if (lifeSteal > 0 && !isDead) {
        const bool isRanged = attackModule->attackTypeUnit == AttackType::RANGED;
        const float damage = isRanged ? GetRangedDamageRandom() : GetDamageRandom();
        if (health < maxHealth) Effect::Show(EffectId::REGEN_2, Position()).Follow(GetNode());
        BaseUnit::Heal(damage * lifeSteal);  // his own doing: nothing keeps it from him
    }
    DealBonusDamage(dataModule.bonusDamageBaseOnArmor);
    DealBonusDamage(dataModule.bonusDamageBaseOnResistance);
}

void BaseHero::DealBonusDamage(const BonusDamageItem& bonus) {
    BaseUnit* enemy = target;
    if (bonus.percent <= 0 || !enemy || enemy->isDead || Chance::Range(0.0f, 1.0f) >= bonus.ratio) return;
    const float damage = bonus.percent * (bonus.statType == StatType::ARMOR ? enemy->armor : enemy->resistance);
    if (damage > 0) enemy->EventGetAttacked({damage, DamageType::DIRECT, AttackType::DAMAGE_OVER_TIME, this});
}

void BaseHero::UpdateAttackAnimationSpeed() {
    if (!attackModule) return;  // he is being taken away, and leaves all that has quickened him
    const float interval = attackSpeed > 0 ? attackSpeed : maxAttackSpeed;
    if (interval <= 0) return;
    const float ratio = attackModule->attackAnimationDuration / interval;
    attackAnimationSpeed = std::max(ratio, 1.f);
    SetAttackAnimationSpeed(attackAnimationSpeed);
}
