#include "design/skills/tavish_skills.h"

#include "aimed_skill.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/missiles/arrow.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/bonus_damage_effect.h"
#include "battle/statuses/extend_life_time_effect.h"
#include "battle/towers/avenge_skill.h"
#include "battle/towers/soldiers/dragoon_soul.h"
#include "battle/towers/soldiers/soldier_spawner.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
#include "hero_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "ids/soldier_id.h"
#include "picture/scoped_effect.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purple_towers.h"
#include "skill_area.h"
#include "stack_skill.h"
#include "tavish.h"

// Clear the Lane: damages and slows all enemies around Tavish. Each kill shortens the cooldown.
class TavishSkill0 : public AimedSkill<&TavishSkillData0::range, &TavishSkillData0::radius> {
public:
    BulletId::Value sweep{};  // only a picture; SweepEnemies deals the damage
    FIELDS(BaseHeroSkill, sweep)
    OPERATIONS(BaseHeroSkill, PlaySwingSound, SweepEnemies)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        myHero->SetAnimation("skill0");
        ProtectCastFor(1);
        EndSkillAfterClip();
    }
    Vec3 EffectPosition(const Vec3& aim) const override {
        return myHero->skillModule.CastPosition(myHero->Position(), aim);  // around Tavish, not at `aim`
    }
    // A separate event, since the impact comes half a second into the sound.
    void PlaySwingSound() { myHero->PlaySkillSound(0); }
    void SweepEnemies() {
        const auto* skill = Data<TavishSkillData0>();
        if (!skill) return;
        Effect::Launch(sweep, myHero->Position()).FillCircle(EffectRadius());
        const float attack = std::max(myHero->maxDamage, myHero->maxRangedDamage);
        const float damage = skill->baseDamage + skill->attackRatio * attack;
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), EffectRadius())) {
            enemy->ReceiveAttack({damage, skill->damageType, AttackType::AOE, myHero});
            if (enemy->isDead) ReduceCooldown(skill->cooldownReductionPerKill);
            else Afflict::Slow(*enemy, skill->slowFraction * 100, skill->slowTime);
        }
    }
};
REGISTER_COMPONENT(TavishSkill0)

// Roll Call: each hero nearby raises Tavish's damage, and each dead hero adds damage to the attacks. Dragoons nearby
// accept no debuffs, and their souls last longer.
class TavishSkill2 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value dragoonEffect{}, burst{}, mark{};  // `mark` is shown while a hero is dead
    FIELDS(BaseHeroSkill, dragoonEffect, burst, mark)

    void OnSpawn() override {
        constexpr float kCheckInterval = 0.5f;
        if (level >= 0) InvokeRepeating<&TavishSkill2::UpdateBonus>(kCheckInterval, kCheckInterval);
    }

private:
    void UpdateBonus() {
        const auto* skill = Data<TavishSkillData2>();
        if (!skill || myHero->isDead) return;
        int nearHeroes = 0;
        for (BaseUnit* unit : AlliesWithin(myHero->Position(), myHero->attackRange)) {
            if (const BaseHero* hero = unit->As<BaseHero>()) nearHeroes += hero != myHero && hero->IsRealHero();
            if (unit->As<DragoonSoldier>()) ProtectDragoon(*unit);
        }
        for (Stat* damage : myHero->DamageStats())
            damage->Multiply(this, 1 + skill->attackBonusPerNearHero * float(nearHeroes));
        int deadHeroes = 0;
        for (int id : Battle::Current().setup.heroes) {
            const BaseHero* hero = HeroSpawner::FindActiveHero(id);
            deadHeroes += hero && hero != myHero && hero->isDead;
        }
        // A new death counts only when Tavish is free to play the clip for it.
        const bool isNewDeath = deadHeroes > m_fallenHeroCount, mustWait = isNewDeath && !IsHeroFree();
        if (!mustWait) AddDamageFor(deadHeroes);
        if (!isNewDeath || mustWait) return;
        StartClip();
        myHero->PlaySkillSound(2);
        Effect::Show(burst, myHero->EffectPoint());
    }
    bool IsHeroFree() const {
        return myHero->skillModule.isSkillFinished && myHero->myState != HeroState::MOVE &&
               myHero->myState != HeroState::SKILL;
    }
    void ProtectDragoon(BaseUnit& dragoon) {
        constexpr float kDuration = 0.6f;
        if (StatusEffect* existing = dragoon.FindEffect(dragoonEffect)) return existing->RestartDuration();
        auto* extension = EffectSpawner::GetEffect<ExtendLifeTimeEffect>(dragoonEffect);
        extension->SetExtraTime(Data<TavishSkillData2>()->bonusDragoonSoulTime);
        extension->SetData(&dragoon, kDuration);
        extension->Init();
    }
    void AddDamageFor(int deadHeroes) {
        const bool isUnchanged = deadHeroes == m_fallenHeroCount && myHero->HasEffect(mark) == (deadHeroes > 0);
        m_fallenHeroCount = deadHeroes;
        if (isUnchanged) return;
        if (deadHeroes < 1) return myHero->RemoveEffect(mark);
        const auto* skill = Data<TavishSkillData2>();
        auto* bonus = EffectSpawner::GetEffect<BonusDamageEffect>(mark);  // replaces the previous one
        bonus->SetData(myHero, 0);
        bonus->SetBonusDamage(float(deadHeroes) * skill->damageBase, DamageType::MAGIC,
                              float(deadHeroes) * skill->targetHealthRatio);
        bonus->Init();
    }
    int m_fallenHeroCount = 0;  // dead heroes that add damage
};
REGISTER_COMPONENT(TavishSkill2)

// Battle Song: each attack raises attack speed and life steal. At full stacks Tavish becomes enraged for a while: he
// may dodge attacks, and summons the souls of dragoons.
class TavishSkill1 : public StackSkill, public IDodge {
public:
    EffectId::Value effect{}, rageEffect{};  // when the rage begins, and during it
    FIELDS(BaseHeroSkill, effect, rageEffect)

    void OnSpawn() override {
        if (level >= 0) EndRage();
        StackSkill::OnSpawn();
    }
    bool CanPlay() override { return isReady && !IsEnraged() && MaxStacks() > 0 && Stacks() >= MaxStacks(); }
    void PlaySkill() override {
        const auto* skill = Data<TavishSkillData1>();
        SetEnraged(true);
        StartClip(true);
        myHero->PlaySkillSound(1);
        Effect::Show(effect, myHero->EffectPoint());
        Invoke<&TavishSkill1::EndRage>(skill->rageTime);
        std::vector<BaseEnemy*> enemies =
            EnemiesWithin(myHero->Position(), std::max(skill->summonRange, myHero->maxAttackRange), false);
        const MapController* map = Battle::Current().map;
        std::erase_if(enemies, [&](const BaseEnemy* enemy) {  // a soul must not stand beyond the map's edge
            return map && !map->IsInPicture(enemy->Position());
        });
        for (int i = 0; i < skill->maxDragoonSoul && !enemies.empty(); ++i)
            SummonDragoonSoul(*Random::Pick(enemies), i);
    }
    bool TryDodge(const Hit& hit) override {
        const auto* skill = Data<TavishSkillData1>();
        return skill && hit.damage > 0 && IsEnraged() &&
               (hit.attackType == AttackType::MELEE || hit.attackType == AttackType::RANGED) &&
               Random::Roll(skill->evasionRate);
    }

protected:
    void OnStart() override { myHero->onHeroBeginAttack.Add<&TavishSkill1::OnBeginAttack>(this); }
    float MaxStacks() const override {
        const auto* skill = Data<TavishSkillData1>();
        return skill ? skill->attacksToRage : 0;
    }
    void ApplyBonus(float stacks) override {
        const auto* skill = Data<TavishSkillData1>();
        if (!skill) return;
        myHero->ChangeAttackInterval(this, 1, -skill->attackSpeedBonusPerAttacks * stacks);
        myHero->lifeSteal.Add(this, skill->lifeStealBonusPerAttacks * stacks);
    }
    void OnDeath() override { EndRage(); }

private:
    bool IsEnraged() const {
        const Tavish* tavish = myHero->As<Tavish>();
        return tavish && tavish->isEnraged;
    }
    void SetEnraged(bool isOn) {
        if (Tavish* tavish = myHero->As<Tavish>()) tavish->isEnraged = isOn;
        m_rageEffect = isOn ? ScopedEffect(rageEffect, myHero->GetNode(), myHero->HeightRatio()) : ScopedEffect();
    }
    ScopedEffect m_rageEffect;
    void OnBeginAttack() {
        if (level >= 0 && !IsEnraged()) AddStack();
    }
    void EndRage() {
        CancelInvoke<&TavishSkill1::EndRage>();
        SetEnraged(false);
        SetStacks(0);
    }
    void SummonDragoonSoul(BaseEnemy& enemy, int index) {
        const auto row = Tables::barracks[DragoonSoul::kTableRow];
        Soldier* soldier = SoldierSpawner::GetSoldier(SoldierId::DRAGOON_SOUL);
        DragoonSoul* soul = soldier ? soldier->As<DragoonSoul>() : nullptr;
        if (!soul || !row) return;
        // Nothing can hurt a soul, so the enemy fights the soul instead of its blocker.
        if (!enemy.target || !enemy.target->As<DragoonSoul>()) enemy.ReleaseBlocker();
        const Vec3 place = soul->PositionBeside(enemy, soul->meleeDistance + enemy.meleeDistance);
        soul->GetNode().SetPosition(place);
        soul->GetNode().SetActive(true);
        soul->Get<TavishSoulSkill>()->lifeTime = Data<TavishSkillData1>()->rageTime;

        // Souls are dragoons: their upgrades count only if the player owns the purple barracks, which train dragoons.
        const bool hasDragoons = Profile<PurpleTowers>().Has(TowerType::Barrack);
        const UpgradeLevels levels = hasDragoons ? Profile<Progress>().LevelsOf(UpgradeType::Barrack) : UpgradeLevels();
        soul->SetStats(row->StatsAt(levels));
        soul->Init(place, index, levels.purple);
        soul->UpgradeSkill(0, std::min(level, 2));
        soul->UpgradeSkill(1, std::min(level, 2));
        soul->StartCombat(enemy);
    }
};
REGISTER_COMPONENT(TavishSkill1)

// Sky Lance: an attack may become a lightning spear. A kill with it guarantees another one.
class TavishSkill3 : public BaseHeroSkill, public ISpawnListener {
public:
    BulletId::Value missile{};
    EffectId::Value flash{};  // where the spear leaves his hand
    FIELDS(BaseHeroSkill, missile, flash)
    OPERATIONS(BaseHeroSkill, ThrowSpear)

    void OnSpawn() override { m_isNextCertain = false; }
    bool CanPlay() override {
        const auto* skill = Data<TavishSkillData3>();
        if (!skill || !myHero->target) return false;
        if (TavishSkill1* rageSkill = Get<TavishSkill1>(); rageSkill && rageSkill->CanPlay()) return false;
        const float steps = myHero->maxAttackRange / std::max(skill->rangeStep, 0.1f);
        return m_isNextCertain || Random::Roll(skill->baseChance + skill->chancePerRangeStep * steps);
    }
    void PlaySkill() override {
        StartClip();
        aimedEnemy = FindTarget();
        myHero->movementModule->Face(aimedEnemy->Position());
        myHero->onHeroBeginAttack.Raise();
    }
    void ThrowSpear() {
        const auto* skill = Data<TavishSkillData3>();
        BaseUnit* enemy = aimedEnemy;
        const ShootingHero* tavish = myHero->As<ShootingHero>();
        if (!skill || !enemy || !tavish) return;
        m_isNextCertain = false;
        constexpr float kFlightTime = 0.25f;
        myHero->PlaySkillSound(3);
        Effect::Show(flash, tavish->FirePoint());
        Arrow* spear = BulletSpawner::GetBullet<Arrow>(missile, tavish->FirePoint());
        if (!spear) return;
        spear->damageType = skill->damageType;
        spear->Init(SpearDamage(), kFlightTime, myHero, enemy, Bind<&TavishSkill3::OnDealDamage>(this), false);
    }

private:
    // Prefers another enemy that attacks Tavish to the one he already fights.
    BaseUnit* FindTarget() const {
        BaseUnit* ownTarget = myHero->target;
        std::vector<BaseEnemy*> others = EnemiesWithin(myHero->Position(), myHero->attackRange);
        std::erase_if(others, [&](const BaseEnemy* enemy) { return enemy == ownTarget || !enemy->IsTarget(myHero); });
        return others.empty() ? ownTarget : Random::Pick(others);
    }
    float SpearDamage() const { return Data<TavishSkillData3>()->attackRatio * myHero->maxRangedDamage; }
    void OnDealDamage(BaseUnit* victim) {
        m_isNextCertain = victim && victim->isDead;
        if (victim) StealLife(*myHero, SpearDamage());
    }
    bool m_isNextCertain = false;
};
REGISTER_COMPONENT(TavishSkill3)
