#include "base/sound/sound_manager.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldier_skills.h"
#include "battle/units/health_bar_module.h"
#include "battle/units/range.h"
#include "ids/effect_id.h"
#include "soldier.h"

// Whom he fights, and how.

void Soldier::OnDetectEnemyInRange(BaseUnit* enemy) { DetectNewEnemy(enemy->As<Duelist>()); }

void Soldier::OnEnemyGetOutRange(BaseUnit* enemy) {
    if (target.Get() == enemy) OnCancelCombat();
}

void Soldier::DetectNewEnemy(Duelist* enemy) {
    if (!canAttack || !enemy) return;
    if (m_state == AI_STATE::NONE || (m_state == AI_STATE::ATTACK && !isBlocking && !enemy->target)) GoFight(*enemy);
}

void Soldier::GoFight(Duelist& enemy) {
    if (enemy.HasFallen() || !canAttack) return OnCancelCombat();
    Engage(enemy);
    GoTo(enemy);
}

// Never so far from a large enemy that he loses sight of it: he would let it go and meet it again on his way back.
Vec3 Soldier::PlaceBy(const BaseUnit& enemy) const {
    constexpr float kMargin = 0.15f;  // more than helpers spread
    float distance = distanceAttack + enemy.distanceAttack;
    const float sight = myRange ? myRange->Radius() : 0;
    const Collider* body = enemy.Get<Collider>();
    if (sight > 0 && body) distance = std::min(distance, sight + body->Radius() - kMargin);
    return PlaceBeside(enemy, distance);
}

void Soldier::GoTo(const BaseUnit& enemy) {
    SetMyState(AI_STATE::ATTACK);
    m_combatPoint = PlaceBy(enemy);
    Face(m_combatPoint);
    SetAnimation("move");
}

void Soldier::OnCancelCombat() {
    LetGo();
    if (isDead) return;
    SetMyState(AI_STATE::RALLY);
    ActiveDetectRange(false);
    Face(soldierRallyModule.rallyPoint);
    SetAnimation("move");
}

void Soldier::ExecuteAttackState() {
    if (!target) {
        if (!IsStun()) OnCancelCombat();
        return;
    }
    if (!isClose && !IsStun()) {
        if (target->isDead) OnCancelCombat();
        else if (HasCome(m_combatPoint)) PrepareClosedAttack();
        else MoveTo(m_combatPoint);
    } else {
        TakeTurn();
    }
    if (IsNeeded()) GoFight(*Opponent());
}

void Soldier::PrepareClosedAttack() {
    GetNode().SetPosition(m_combatPoint);
    Face(target->Position());
    ComeClose();
    SetAnimation("idle");
}

void Soldier::TakeTurn() {
    if (!CheckCanAttack() || !readyToAttack) return;
    if (!isSilent) SkillAttack();
    if (readyToAttack) NormalAttack();
}

void Soldier::NormalAttack() {
    HoldAttack(attackSpeed);
    if (!target || target->isDead) return OnCancelCombat();
    SetAnimation(ChooseBlow());
}

void Soldier::Attack() {
    BaseUnit* victim = target;
    BaseUnit::Attack();
    if (victim) AddUpgrades(victim);
    SoundManager::PlayBarrackCast();
}

void Soldier::AddUpgrades(BaseUnit* victim) {
    if (const BarrackTower* barracks = myBarracks) barracks->stunningBlows.Land(victim);
}

void Soldier::HandleOnAttack(const Hit& hit) {
    BaseUnit::HandleOnAttack(hit);
    if (const auto rune = Knows<MagicBonusDamageSkill>(); rune && hit.victim)
        hit.victim->EventGetAttacked({hit.victim->maxArmor * rune.skill->armorPercent[rune.level] / 100,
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
    constexpr float kCatchesBreath = 2;
    m_canRegen = false;
    Invoke<&Soldier::WaitToRegen>(kCatchesBreath);
    if (hit.kind == AttackType::RANGED) GoFor(hit.attacker);
}

void Soldier::ShowHealthBar() {
    if (healthBarModule) healthBarModule->SetMinionHp(health, maxHealth);
}

// At his post he goes for whoever shoots at him from out of his sight: else both would stand there for ever.
void Soldier::GoFor(BaseUnit* shooter) {
    if (m_state != AI_STATE::NONE || isDead || !CheckCanAttack() || !shooter || shooter->isDead) return;
    if (shooter->IsType(UnitType::GROUND) && shooter->CanBeTargeted()) DetectNewEnemy(shooter->As<Duelist>());
}

void Soldier::HandleOnGetKilled(const Hit& hit) {
    BaseUnit::HandleOnGetKilled(hit);
    OnDeath();
}

// ---- Stuns

void Soldier::Stun(float time) {
    BaseUnit::Stun(time);
    OnStunned();
    SetAnimation("idle");
}

void Soldier::RemoveStun() {
    BaseUnit::RemoveStun();
    if (!isDead && IsMoving()) SetAnimation("move");
}

void Soldier::OnStunned() {
    if (m_state != AI_STATE::ATTACK || isClose) return;
    OnCancelCombat();
    SetAnimation("idle");
}

void Soldier::OnStunExpired() {
    if (m_state == AI_STATE::RALLY) SetAnimation("move");
}

// ---- Skills

void Soldier::UpgradeSkill(int skill, int level) {
    if (skill >= 0 && skill < int(myOwnSkill.size()))
        myOwnSkill[size_t(skill)].level = std::min(level, kSkillLevels - 1);
}

bool Soldier::CheckSkillCondition(int skill) const {
    const LearntSkill& one = myOwnSkill[size_t(skill)];
    if (!one.skill || one.skill->myType == SKILL_TYPE::PASSIVE || !one.IsLearnt() || !one.isReady) return false;
    const auto* heal = one.Learnt<SelfHealingSkill>();
    return !heal || health <= maxHealth - heal->healAmount[one.level];
}

void Soldier::SkillAttack() {
    for (int i = 0; i < int(myOwnSkill.size()); ++i) {
        if (!CheckSkillCondition(i)) continue;
        SetAnimation(myOwnSkill[size_t(i)].skill->trigger);
        Start(CoolingDown(i));
        return HoldAttack(attackSpeed);
    }
}

Routine Soldier::CoolingDown(int skill) {
    const LearntSkill& one = myOwnSkill[size_t(skill)];
    const float seconds = one.skill->cooldown[size_t(one.level)];
    myOwnSkill[size_t(skill)].isReady = false;
    co_await Seconds(seconds);
    myOwnSkill[size_t(skill)].isReady = true;
}

void Soldier::Cast(int skill) {
    if (skill >= int(myOwnSkill.size())) return;
    const LearntSkill& one = myOwnSkill[size_t(skill)];
    if (one.skill && one.IsLearnt()) one.skill->PlaySkill(one.level, *this);
}
