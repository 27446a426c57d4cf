#include "design/skills/garrick_skills.h"

#include "battle/ground_position.h"
#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/affect_stat_effect.h"
#include "garrick.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "skill_area.h"
#include "summoned_data.h"
#include "wolfcub_hero.h"

// Full Moon: switches between man and wolf. The wolf is faster and stronger, most of all at first, when its attacks
// also deal a part of the target's maximum health. Garrick dodges everything during the transformation.
class GarrickSkill0 : public BaseHeroSkill, public IDodge {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

    bool IsTransforming() const { return m_isTransforming; }
    int IconIndex() const override {  // shows the other form
        const Garrick* garrick = myHero->As<Garrick>();
        return garrick && !garrick->isDead && garrick->IsWolf();
    }
    bool TryDodge(const Hit&) override { return m_isTransforming; }
    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        SetTransforming(true);
        myHero->SetAnimation("skill0");
        Invoke<&GarrickSkill0::Transform>(effectDelay);
        myHero->PlaySkillSound(0);
        Effect::Show(effect, myHero->Position());
        EndSkillAfterClip();
    }
    void Transform() {
        const auto* skill = Data<GarrickSkillData0>();
        Garrick* garrick = myHero->As<Garrick>();
        SetTransforming(false);
        if (!skill || myHero->isDead || !garrick) return;
        RemoveBonus();
        garrick->isRunning = m_dealsHealthDamage = !garrick->IsWolf();
        garrick->Transform();
        garrick->SetAnimation("born");
        if (!garrick->IsWolf()) return;
        ApplyBonus(1);
        Invoke<&GarrickSkill0::ReduceBonus>(skill->effectTime);
    }

protected:
    void OnStart() override {
        myHero->onAttack.Add<&GarrickSkill0::OnAttack>(this);
        myHero->onGetKilled.Add<&GarrickSkill0::OnGetKilled>(this);
    }

private:
    void SetTransforming(bool isOn) {
        if (isOn == m_isTransforming) return;
        m_isTransforming = isOn;
        if (isOn) myHero->AddDebuffImmunity();
        else myHero->RemoveDebuffImmunity();
    }
    void ReduceBonus() {
        RemoveBonus();
        ApplyBonus(1 - Data<GarrickSkillData0>()->bonusReductionAfterEffect);
    }
    void ApplyBonus(float share) {
        const auto* skill = Data<GarrickSkillData0>();
        SetBonus(1 + skill->attackBonus * share, 1 + skill->attackSpeedBonus * share,
                 1 + skill->movementSpeedBonus * share);
    }
    void SetBonus(float damageFactor, float attackSpeedFactor, float moveSpeedFactor) {
        myHero->minDamage.Multiply(this, damageFactor);
        myHero->maxDamage.Multiply(this, damageFactor);
        myHero->ChangeAttackInterval(this, 1 / attackSpeedFactor);
        myHero->ChangeMoveSpeed(this, moveSpeedFactor);
    }
    void RemoveBonus() {
        CancelInvoke<&GarrickSkill0::ReduceBonus>();  // still pending if Garrick turns back early
        if (Garrick* garrick = myHero->As<Garrick>()) garrick->isRunning = false;
        m_dealsHealthDamage = false;
        SetBonus(1, 1, 1);
    }
    void OnAttack(const Hit& hit) {
        if (!m_dealsHealthDamage || !hit.victim || hit.victim->isDead) return;
        const float part = Data<GarrickSkillData0>()->targetHealthRatio;
        hit.victim->ReceiveDamage({hit.victim->maxHealth * part, DamageType::PHYSICS, hit.attackType, hit.attacker});
    }
    void OnGetKilled(const Hit&) {
        CancelInvoke();
        SetTransforming(false);
        RemoveBonus();
    }

    bool m_isTransforming = false, m_dealsHealthDamage = false;
};
REGISTER_COMPONENT(GarrickSkill0)

static bool IsTransforming(const BaseHero& garrick) {
    const GarrickSkill0* skill = garrick.Get<GarrickSkill0>();
    return skill && skill->IsTransforming();
}

static const DesignTable wolfcubs("GarrickSkill2/_wolfcubTextAsset", EachLine<SummonedData>());

// The Boys: summons wolf cubs that fight beside Garrick, one at a time. In a fight he calls them in place of an attack,
// otherwise as soon as he is free.
class GarrickSkill2 : public BaseHeroSkill, public ISpawnListener {
public:
    OPERATIONS(BaseHeroSkill, CallWolfcub)
    Event<> onWolfcubDeath, onWolfcubKill;

    void OnSpawn() override {
        constexpr float kCheckInterval = 0.25f;
        myHero->onHeroMove.Remove<&GarrickSkill2::RallyWolfcubs>(this);
        if (level < 0) return;
        myHero->onHeroMove.Add<&GarrickSkill2::RallyWolfcubs>(this);
        InvokeRepeating<&GarrickSkill2::TryCallWolfcub>(kCheckInterval, kCheckInterval);
    }
    bool CanPlay() override {
        const auto* skill = Data<GarrickSkillData2>();
        if (IsTransforming(*myHero)) return false;  // it would cut off the call
        BaseHeroSkill* stunSkill = myHero->skillModule.GetSkill(3);
        return skill && isReady && float(Wolfcubs().size()) < skill->maxWolfcub && !(stunSkill && stunSkill->CanPlay());
    }
    void PlaySkill() override {
        StartClip();
        myHero->PlaySkillSound(2);
    }
    void CallWolfcub() {
        const auto* skill = Data<GarrickSkillData2>();
        if (!skill) return;
        StartCooldown(skill->cooldown);
        SummonWolfcub();
    }
    std::vector<WolfcubHero*> Wolfcubs() const {
        std::vector<WolfcubHero*> living;
        for (WolfcubHero* cub : m_cubs)
            if (cub && cub->IsActive() && !cub->isDead) living.push_back(cub);
        return living;
    }

private:
    bool IsHeroFree() const {
        return !myHero->isDead && myHero->CanUseSkill() && myHero->isReadyToAttack &&
               myHero->skillModule.isSkillFinished && myHero->myState != HeroState::MOVE &&
               myHero->myState != HeroState::SKILL;
    }
    void TryCallWolfcub() {
        if (IsHeroFree() && myHero->skillModule.FindReadySkill() == this) PlaySkill();
    }
    void SummonWolfcub() {
        const auto* skill = Data<GarrickSkillData2>();
        SummonedData data = *wolfcubs[0];
        const float part = skill->strengthRatio;
        data.health = part * myHero->maxHealth;
        data.armor = part * myHero->maxArmor;
        data.resistance = part * myHero->maxResistance;
        data.minDamage = part * myHero->minDamage.Base();
        data.maxDamage = part * myHero->maxDamage.Base();

        WolfcubHero* cub = GetWolfcub();
        if (!cub) return;
        cub->poisonDamagePerSecond = skill->poisonDamagePerSecond;
        cub->poisonChance = skill->poisonChance;
        cub->poisonTime = skill->poisonTime;
        const int index = FreeIndex();
        cub->Summon(data, PositionAt(index, myHero->movementModule->rallyPoint), index);
    }
    WolfcubHero* GetWolfcub() {
        for (WolfcubHero* cub : m_cubs)
            if (cub && !cub->IsActive()) return cub;
        const Node* original = World::Get().templates.Get("Heros/wolfcub");
        if (!original) return nullptr;
        Node& made = Instantiate(*original, myHero->GetNode().Parent());
        WolfcubHero* cub = made.Get<WolfcubHero>();
        cub->onDeath.Add<&GarrickSkill2::OnWolfcubDeath>(this);
        cub->onKill.Add<&GarrickSkill2::OnWolfcubKill>(this);
        m_cubs.push_back(cub);
        return cub;
    }
    int FreeIndex() const {
        const auto living = Wolfcubs();
        int index = 0;
        while (std::any_of(living.begin(), living.end(), [&](auto* cub) { return cub->GetIndex() == index; })) ++index;
        return index;
    }
    static Vec3 PositionAt(int index, const Vec3& hero) {  // beside the hero, slightly above or below
        constexpr Vec2 kOffsets[] = {{-0.7f, -0.2f}, {0.7f, -0.25f}, {-0.55f, 0.4f}, {0.6f, 0.45f}};
        constexpr float kSpread = 0.1f;
        const Vec2 spread{Random::Range(-kSpread, kSpread), Random::Range(-kSpread, kSpread)};
        return GroundBeside(hero, kOffsets[size_t(index) % std::size(kOffsets)] + spread);
    }
    void RallyWolfcubs(const Vec3& position) {
        for (WolfcubHero* cub : Wolfcubs()) cub->SetNewRallyPoint(PositionAt(cub->GetIndex(), position));
    }
    void OnWolfcubDeath(WolfcubHero*) { onWolfcubDeath.Raise(); }
    void OnWolfcubKill(const Hit&) { onWolfcubKill.Raise(); }
    std::vector<Ref<WolfcubHero>> m_cubs;
};
REGISTER_COMPONENT(GarrickSkill2)

// Nobody Touches the Boys: after a wolf cub's death, Garrick's next attack damages and stuns all enemies around him. It
// also gives him and the other cubs critical damage and life steal.
class GarrickSkill3 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, StunAround)

    void OnSpawn() override { m_hasLostWolfcub = false; }
    bool CanPlay() override {
        return level >= 0 && m_hasLostWolfcub && myHero->IsInMeleeCombat() && !IsTransforming(*myHero);
    }
    void PlaySkill() override { StartClip(true); }
    void StunAround() {
        const auto* skill = Data<GarrickSkillData3>();
        if (!skill) return;
        m_hasLostWolfcub = false;
        myHero->PlaySkillSound(3);
        Effect::Show(effect, myHero->Position()).FillCircle(skill->radius);
        if (auto* circle = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
            circle->Init(skill->radius, {.damage = skill->damageBase + skill->healthRatio * myHero->maxHealth,
                                         .attackType = AttackType::MELEE,
                                         .position = myHero->Position(),
                                         .shooter = myHero,
                                         .onHit = Bind<&GarrickSkill3::OnHit>(this),
                                         .duration = 0.5f});
        std::vector<BaseUnit*> pack{myHero};
        if (const GarrickSkill2* wolfcubSkill = Get<GarrickSkill2>())
            for (WolfcubHero* cub : wolfcubSkill->Wolfcubs()) pack.push_back(cub);
        for (BaseUnit* unit : pack) {
            AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::ATTACK_DAMAGE, StatType::CRIT_DAMAGE,
                                         {.amount = skill->critDamageBonus * 100}, skill->duration);
            AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::LIFE_STEAL, StatType::LIFE_STEAL,
                                         {.amount = skill->lifeStealBonus}, skill->duration);
        }
    }

protected:
    void OnStart() override {
        if (GarrickSkill2* wolfcubSkill = Get<GarrickSkill2>())
            wolfcubSkill->onWolfcubDeath.Add<&GarrickSkill3::OnWolfcubDeath>(this);
    }

private:
    void OnHit(BaseUnit* enemy) { Afflict::Stun(*enemy, Data<GarrickSkillData3>()->stunDuration); }
    void OnWolfcubDeath() { m_hasLostWolfcub = true; }
    bool m_hasLostWolfcub = false;
};
REGISTER_COMPONENT(GarrickSkill3)

// Timber!: after a kill by Garrick or a wolf cub, the next attack hits all enemies around.
class GarrickSkill1 : public BaseHeroSkill, public ISpawnListener {
public:
    EffectId::Value effect{}, circle{};  // on each victim, and over the range
    FIELDS(BaseHeroSkill, effect, circle)
    OPERATIONS(BaseHeroSkill, StrikeAround)

    void OnSpawn() override { m_hasKilled = false; }
    bool CanPlay() override {
        GarrickSkill3* stunSkill = Get<GarrickSkill3>();
        return level >= 0 && m_hasKilled && myHero->IsInMeleeCombat() && !IsTransforming(*myHero) &&
               !(stunSkill && stunSkill->CanPlay());
    }
    void PlaySkill() override {
        StartClip();
        myHero->PlaySkillSound(1);
    }
    void StrikeAround() {
        const auto* skill = Data<GarrickSkillData1>();
        if (!skill) return;
        m_hasKilled = false;
        Effect::Show(circle, myHero->Position()).FillCircle(skill->radius);
        const float healthBonus =
            skill->attackBonusPerHealthStep * myHero->maxHealth / std::max(skill->healthStep, 1.f);
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), skill->radius, false)) {
            const float damage = myHero->RollDamage() * (skill->attackRatio + healthBonus);
            Effect::Show(effect, enemy->DrawnEffectPoint()).SetFacingRight(myHero->IsFacingRight());
            myHero->LaunchAttack({damage, DamageType::PHYSICS, AttackType::MELEE, myHero, enemy});
            myHero->onHeroAttackHit.Raise();
        }
    }

protected:
    void OnStart() override {
        myHero->onKill.Add<&GarrickSkill1::OnKill>(this);
        if (GarrickSkill2* wolfcubSkill = Get<GarrickSkill2>())
            wolfcubSkill->onWolfcubKill.Add<&GarrickSkill1::OnPackKill>(this);
    }

private:
    void OnKill(const Hit&) { OnPackKill(); }
    void OnPackKill() { m_hasKilled = true; }
    bool m_hasKilled = false;
};
REGISTER_COMPONENT(GarrickSkill1)
