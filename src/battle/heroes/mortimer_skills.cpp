#include "design/skills/mortimer_skills.h"

#include "aimed_skill.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/map_controller.h"
#include "battle/towers/soldiers/soldier.h"
#include "hero_spawner.h"
#include "ids/effect_id.h"
#include "skill_area.h"
#include "stack_skill.h"
#include "summoned_data.h"

// Evening Bell: a channelled skill that drains and slows the enemies around and heals all heroes. Each new victim
// shortens the cooldown. A move order ends the skill.
class MortimerSkill0 : public AimedSkill<&MortimerSkillData0::range, &MortimerSkillData0::radius> {
public:
    EffectId::Value effect{}, healEffect{};  // over the range, and on each healed hero
    FIELDS(BaseHeroSkill, effect, healEffect)
    OPERATIONS(BaseHeroSkill, StartDraining)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        StopDraining();
        myHero->SetAnimation("skill0");
        myHero->SetAnimation("idle0");  // queued, in case an order interrupts the cast
        myHero->BeginProtectedCast();
        myHero->skillModule.isSkillFinished = false;
        m_channel = Start(Draining());
    }
    void StartDraining() {
        const auto* skill = Data<MortimerSkillData0>();
        if (!skill || !IsCasting()) return;
        myHero->movementModule->acceptsOrders = true;
        myHero->PlaySkillSound(0);
        m_circle = &Effect::Show(effect, myHero->Position()).FillCircle(EffectRadius());
        m_isDraining = true;
        myHero->SetAnimation("channel");
        BaseHeroMovementModule& movement = *myHero->movementModule;
        if (movement.hasPendingMove) myHero->OrderMove(movement.destination);  // rings once, and goes
    }

private:
    bool IsCasting() const { return myHero->myState == HeroState::SKILL && !myHero->isDead; }

    Routine Draining() {
        const auto* skill = Data<MortimerSkillData0>();
        float untilNextTick = 0;
        for (long remainingTicks = std::lround(skill->duration / skill->tickInterval);
             IsCasting() && remainingTicks > 0;) {
            co_await NextFrame();
            if (!m_isDraining) continue;
            untilNextTick -= World::Get().clock.delta;
            if (untilNextTick > 0) continue;
            untilNextTick += skill->tickInterval;
            DrainEnemies();
            --remainingTicks;
        }
        if (m_isDraining && !myHero->isDead) {
            myHero->SetAnimation("skill0_end");
            myHero->SetAnimation("idle0");  // queued
        }
        StopDraining();
        EndSkillAfterClip();
    }

    void DrainEnemies() {
        const auto* skill = Data<MortimerSkillData0>();
        float drained = 0;
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), EffectRadius())) {
            drained += skill->damagePerTick;
            enemy->ReceiveAttack({skill->damagePerTick, DamageType::PHYSICS, AttackType::DAMAGE_OVER_TIME, myHero});
            Afflict::Slow(*enemy, skill->slowFraction * 100, skill->tickInterval + 0.1f);
            if (std::find(m_hitEnemies.begin(), m_hitEnemies.end(), enemy) != m_hitEnemies.end()) continue;
            m_hitEnemies.push_back(enemy);
            ReduceCooldown(skill->cooldownReductionPerHit);
        }
        if (drained <= 0 || myHero->isDead) return;
        myHero->Heal(drained * skill->healRatio);
        for (BaseHero* ally : HeroSpawner::GetOtherHeroes(myHero)) {
            ally->Heal(drained * skill->healRatio);
            Effect::Show(healEffect, ally->Position()).Follow(ally->GetNode());
        }
    }

    void StopDraining() {
        m_channel.Stop();
        myHero->EndProtectedCast();
        if (Effect* circle = m_circle) circle->End();
        m_circle = nullptr;
        m_isDraining = false;
        m_hitEnemies.clear();
    }

    RoutineRef m_channel;
    PooledRef<Effect> m_circle;
    bool m_isDraining = false;
    std::vector<PooledRef<BaseEnemy>> m_hitEnemies;
};
REGISTER_COMPONENT(MortimerSkill0)

static const DesignTable mortimerSkeletons("MortimerSkill1/textData/0", EachLine<SummonedData>());
static const DesignTable mortimerGiants("MortimerSkill1/textData/1", EachLine<SummonedData>());

// Night Shift: an enemy that dies near Mortimer may rise as a skeleton that fights for him for a while. After some
// small skeletons comes a giant one.
class MortimerSkill1 : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

protected:
    void OnStart() override { BattleEvents::EnemyKilled.Add<&MortimerSkill1::HandleOnGetKilled>(this); }

private:
    void HandleOnGetKilled(BaseEnemy* enemy, BaseUnit*) {
        const auto* skill = Data<MortimerSkillData1>();
        if (!skill || myHero->isDead || Vec2(enemy->Position() - myHero->Position()).Length() > skill->radius) return;
        if (!Random::Roll(skill->reviveChance / 100)) return;
        const MapController* map = Battle::Current().map;
        const Vec3 place = enemy->Position();
        // Enemies may die in a tunnel, or before they have entered the map.
        SummonSkeleton(map && !map->IsWalkable(place) ? map->NearestOnRoad(place) : place);
    }
    void SummonSkeleton(const Vec3& place) {
        const auto* skill = Data<MortimerSkillData1>();
        std::erase_if(m_skeletons, [](const Ref<Soldier>& skeleton) { return !skeleton; });
        if (int(m_skeletons.size()) >= int(skill->maxSkeletons)) return;
        const bool isBig = m_smallCount >= int(skill->maxSkeletons);
        m_smallCount = isBig ? 0 : m_smallCount + 1;
        const Node* original =
            World::Get().templates.Get(isBig ? "Soldiers/skeleton_giant" : "Soldiers/skeleton_warrior");
        if (!original) return;
        Soldier* soldier = Instantiate(*original, myHero->GetNode().Parent()).Get<Soldier>();
        m_skeletons.emplace_back(soldier);
        const int id = soldier->id;
        soldier->GetNode().SetPosition(place);
        soldier->SetData((isBig ? mortimerGiants : mortimerSkeletons)[0].get());
        soldier->id = id;
        soldier->Init(nullptr, place, -1);
        soldier->SetAnimation("born");
        Start(Expiring(soldier, skill->skeletonTime));
        Effect::Show(effect, place);
        myHero->PlaySkillSound(1);
    }
    Routine Expiring(PooledRef<Soldier> skeleton, float seconds) {
        co_await Seconds(seconds);
        if (skeleton) skeleton->EndLife();
    }
    std::vector<Ref<Soldier>> m_skeletons;  // null once they are destroyed
    int m_smallCount = 0;                   // since the last giant
};
REGISTER_COMPONENT(MortimerSkill1)

// Cold Breath: each attack has a chance to make the next one damage all enemies around. The first attack of each life
// always does.
class MortimerSkill2 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, BurstAround)

    void OnSpawn() override { isReady = level >= 0; }
    void BurstAround() {
        const auto* skill = Data<MortimerSkillData2>();
        if (!skill) return;
        isReady = false;
        myHero->PlaySkillSound(2);
        Effect::Show(effect, myHero->Position()).FillCircle(skill->radius);
        const float damage = myHero->RollDamage() + skill->bonusDamage;
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), skill->radius, false))
            enemy->ReceiveAttack({damage, DamageType::MAGIC, AttackType::DAMAGE_OVER_TIME, myHero});
    }

protected:
    void OnStart() override { myHero->onAttack.Add<&MortimerSkill2::HandleOnAttack>(this); }

private:
    void HandleOnAttack(const Hit&) {
        const auto* skill = Data<MortimerSkillData2>();
        if (skill && Random::Roll(skill->chance / 100)) isReady = true;
    }
};
REGISTER_COMPONENT(MortimerSkill2)

// Long Memory: each kill raises Mortimer's damage, by more with higher maximum health.
class MortimerSkill3 : public StackSkill {
protected:
    void OnStart() override { myHero->onKill.Add<&MortimerSkill3::HandleOnKill>(this); }
    float MaxStacks() const override {
        const auto* skill = Data<MortimerSkillData3>();
        return skill ? skill->maxStacks : 0;
    }
    void ApplyBonus(float stacks) override {
        const auto* skill = Data<MortimerSkillData3>();
        const float bonus =
            skill ? (skill->damagePerStack + skill->healthRatioPerStack * myHero->maxHealth) * stacks : 0;
        for (Stat* damage : {&myHero->minDamage, &myHero->maxDamage}) damage->Add(this, bonus);
        if (stacks > 0) myHero->PlaySkillSound(3, stacks < MaxStacks());  // the last stack has a sound of its own
    }
};
REGISTER_COMPONENT(MortimerSkill3)
