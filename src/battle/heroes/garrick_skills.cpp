#include "design/skills/garrick_skills.h"

#include "battle/missiles/areas/damage_circle.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/on_ground.h"
#include "battle/statuses/affect_stat_effect.h"
#include "garrick.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "skill_area.h"
#include "summoned_data.h"
#include "wolfcub_hero.h"

// Full Moon: he changes his form. The wolf is faster and stronger, most of all in the first moments, when his blows
// also take a part of the victim's full health. Nothing reaches him while he changes.
class GarrickSkill0 : public BaseHeroSkill, public IDodge {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

    bool IsTransform() const { return m_isTransform; }
    int Form() const override {  // what he would become
        const Garrick* garrick = myHero->As<Garrick>();
        return garrick && !garrick->isDead && garrick->GetHeroForm() == GarrickState::WOLFMAN;
    }
    bool Dodges(const Hit&) override { return m_isTransform; }
    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        SetTransform(true);
        myHero->SetTriggerAnim("skill0");
        Invoke<&GarrickSkill0::Transform>(release);
        myHero->PlaySkillSound(0);
        Effect::Show(effect, myHero->Position());
        EndSkillAfterClip();
    }
    void Transform() {
        const auto* skill = Data<GarrickSkillData0>();
        Garrick* garrick = myHero->As<Garrick>();
        SetTransform(false);
        if (!skill || myHero->isDead || !garrick) return;
        Refund();
        garrick->Transform();
        garrick->SetTriggerAnim("born");
        if (garrick->GetHeroForm() == GarrickState::HUMAN) return;
        garrick->isRun = m_bites = true;
        ApplyBonus(1);
        Invoke<&GarrickSkill0::EndTransformStateBuff>(skill->effectTime);
    }

protected:
    void OnStart() override {
        myHero->onAttack.Add<&GarrickSkill0::OnAttack>(this);
        myHero->onGetKilled.Add<&GarrickSkill0::OnGetKilled>(this);
    }

private:
    void SetTransform(bool isOn) {
        if (std::exchange(m_isTransform, isOn) == isOn) return;
        if (isOn) myHero->Immune();
        else myHero->RemoveImmune();
    }
    void EndTransformStateBuff() {
        Refund();
        ApplyBonus(1 - Data<GarrickSkillData0>()->expiredReduce);
    }
    void ApplyBonus(float share) {
        const auto* skill = Data<GarrickSkillData0>();
        Change(1 + skill->attackBonus * share, 1 + skill->attackSpeedBonus * share,
               1 + skill->movementSpeedBonus * share);
    }
    void Change(float damage, float faster, float pace) {
        myHero->minDamage.Multiply(this, damage);
        myHero->maxDamage.Multiply(this, damage);
        myHero->ChangeAttackSpeed(this, 1 / faster);
        myHero->ChangePace(this, pace);
    }
    void Refund() {
        CancelInvoke<&GarrickSkill0::EndTransformStateBuff>();  // he may be changing back already
        if (Garrick* garrick = myHero->As<Garrick>()) garrick->isRun = false;
        m_bites = false;
        Change(1, 1, 1);
    }
    void OnAttack(const Hit& hit) {
        if (!m_bites || !hit.victim || hit.victim->isDead) return;
        const float part = Data<GarrickSkillData0>()->damageBonusBaseOnTargetHp;
        hit.victim->EventTakeDamage({hit.victim->maxHealth * part, DamageType::PHYSICS, hit.kind, hit.attacker});
    }
    void OnGetKilled(const Hit&) {
        CancelInvoke();
        SetTransform(false);
        Refund();
    }

    bool m_isTransform = false, m_bites = false;
};
REGISTER_COMPONENT(GarrickSkill0)

// The Boys: wolf cubs who fight beside him, one more as often as he finds the time to call.
class GarrickSkill2 : public BaseHeroSkill, public IInitializable {
public:
    OPERATIONS(BaseHeroSkill, ReadySkill2)
    Event<> onWolfcubDeath, onWolfcubKill;

    void Initialize() override {
        constexpr float kBetweenLooks = 0.25f;
        myHero->onHeroMove.Remove<&GarrickSkill2::Rally>(this);
        if (level < 0) return;
        myHero->onHeroMove.Add<&GarrickSkill2::Rally>(this);
        InvokeRepeating<&GarrickSkill2::CallIfHeCan>(kBetweenLooks, kBetweenLooks);
    }
    void ReadySkill2() {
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
    bool HasTime() const {  // between his blows, when no other skill is due
        return !myHero->isDead && myHero->CheckCanUseSkill() && myHero->readyToAttack &&
               myHero->skillModule.isPlaySkillFinish && !myHero->skillModule.GetSkillReady() &&
               myHero->myState != HeroState::MOVE && myHero->myState != HeroState::SKILL;
    }
    void CallIfHeCan() {
        const auto* skill = Data<GarrickSkillData2>();
        if (!skill || !isReady || !HasTime() || float(Wolfcubs().size()) >= skill->maxWolfcub) return;
        myHero->SetTriggerAnim("skill2");
        myHero->PlaySkillSound(2);
        EndSkillAfterClip();
    }
    void SummonWolfcub() {
        const auto* skill = Data<GarrickSkillData2>();
        static const auto table = ReadFirst<SummonedData>("GarrickSkill2/_wolfcubTextAsset");
        SummonedData data = *table;
        const float part = skill->percentOfHeroBase;
        data.health = part * myHero->maxHealth;
        data.armor = part * myHero->maxArmor;
        data.resistance = part * myHero->maxResistance;
        data.minDamage = part * myHero->minDamage.Base();
        data.maxDamage = part * myHero->maxDamage.Base();

        WolfcubHero* cub = Take();
        if (!cub) return;
        cub->poisonDamagePerSecond = skill->poisonDamagePerSecond;
        cub->poisonRatio = skill->poisonRatio;
        cub->poisonTime = skill->poisonTime;
        const int index = FreePlace();
        cub->Summon(data, PlaceOf(index, myHero->Position()), index);
    }
    WolfcubHero* Take() {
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
    int FreePlace() const {
        const auto living = Wolfcubs();
        int place = 0;
        while (std::any_of(living.begin(), living.end(), [&](auto* cub) { return cub->GetIndex() == place; })) ++place;
        return place;
    }
    static Vec3 PlaceOf(int index, const Vec3& hero) {  // left and right of him, a little ahead and behind
        constexpr Vec2 kPlaces[] = {{-0.7f, -0.2f}, {0.7f, -0.25f}, {-0.55f, 0.4f}, {0.6f, 0.45f}};
        constexpr float kSpread = 0.1f;
        const Vec2 place = Vec2(hero) + kPlaces[size_t(index) % std::size(kPlaces)] +
                           Vec2{Chance::Range(-kSpread, kSpread), Chance::Range(-kSpread, kSpread)};
        return OnGround(place);
    }
    void Rally(const Vec3& position) {
        for (WolfcubHero* cub : Wolfcubs()) cub->SetNewRallyPoint(PlaceOf(cub->GetIndex(), position));
    }
    void OnWolfcubDeath(WolfcubHero*) { onWolfcubDeath.Raise(); }
    void OnWolfcubKill(const Hit&) { onWolfcubKill.Raise(); }
    std::vector<Ref<WolfcubHero>> m_cubs;
};
REGISTER_COMPONENT(GarrickSkill2)

// Nobody Touches the Boys: when one of them has fallen, a blow that hurts and stuns all around, and a fury in the pack.
class GarrickSkill3 : public BaseHeroSkill, public IInitializable {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, ReadySkill3)

    void Initialize() override { m_hasLost = false; }
    bool CheckCondition() override {
        const GarrickSkill0* moon = Get<GarrickSkill0>();
        return level >= 0 && m_hasLost && myHero->CheckIsMeleeAttack() && !(moon && moon->IsTransform());
    }
    void PlaySkill() override {
        m_hasLost = false;
        myHero->SetTriggerAnim("skill3");
        EndSkillAfterClip(true);
    }
    void ReadySkill3() {
        const auto* skill = Data<GarrickSkillData3>();
        if (!skill) return;
        myHero->PlaySkillSound(3);
        Effect::Show(effect, myHero->Position()).Fill(skill->region);
        if (auto* blow = BulletSpawner::GetBullet<DamageCircle>(BulletId::DAMAGE_CIRCLE))
            blow->Init(skill->region, {.damage = skill->damageBase + skill->damageBonusBaseOnHp * myHero->maxHealth,
                                       .kind = AttackType::MELEE,
                                       .place = myHero->Position(),
                                       .shooter = myHero,
                                       .onHit = Bind<&GarrickSkill3::OnHit>(this),
                                       .seconds = 0.5f});
        std::vector<BaseUnit*> pack{myHero};
        if (const GarrickSkill2* boys = Get<GarrickSkill2>())
            for (WolfcubHero* cub : boys->Wolfcubs()) pack.push_back(cub);
        for (BaseUnit* unit : pack) {
            AffectStatEffect::Affect(*unit, EFFECT_TYPE::ATTACK_DAMAGE, StatType::CRIT_DAMAGE,
                                     {.amount = skill->critDamagePercentBonus * 100}, skill->duration);
            AffectStatEffect::Affect(*unit, EFFECT_TYPE::LIFE_STEAL, StatType::LIFE_STEAL,
                                     {.amount = skill->lifeStealPercentBonus}, skill->duration);
        }
    }

protected:
    void OnStart() override {
        if (GarrickSkill2* boys = Get<GarrickSkill2>()) boys->onWolfcubDeath.Add<&GarrickSkill3::OnWolfcubDeath>(this);
    }

private:
    void OnHit(BaseUnit* enemy) { Afflict::Stun(*enemy, Data<GarrickSkillData3>()->stunDuration); }
    void OnWolfcubDeath() { m_hasLost = true; }
    bool m_hasLost = false;
};
REGISTER_COMPONENT(GarrickSkill3)

// Timber!: after a kill, his or one of the boys', the next blow hits all around.
class GarrickSkill1 : public BaseHeroSkill, public IInitializable {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, ReadySkill1)

    void Initialize() override { m_hasKilled = false; }
    bool CheckCondition() override {
        const GarrickSkill0* moon = Get<GarrickSkill0>();
        GarrickSkill3* boys = Get<GarrickSkill3>();
        return level >= 0 && m_hasKilled && myHero->CheckIsMeleeAttack() && !(moon && moon->IsTransform()) &&
               !(boys && boys->CheckCondition());
    }
    void PlaySkill() override {
        m_hasKilled = false;
        myHero->SetTriggerAnim("skill1");
        myHero->PlaySkillSound(1);
        EndSkillAfterClip();
    }
    void ReadySkill1() {
        const auto* skill = Data<GarrickSkillData1>();
        if (!skill) return;
        Effect::Show(EffectId::AROUND_DUST, myHero->Position()).Fill(skill->region);
        const float more =
            skill->attackPercentBonusBaseOnHp * myHero->maxHealth / std::max(skill->hpBaseForBonusAttack, 1.f);
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), skill->region, false)) {
            const float damage = myHero->GetDamageRandom() * (skill->damageBaseOnAttack + more);
            Effect::Show(effect, enemy->SeenPoint()).FaceRight(myHero->IsFacingRight());
            myHero->EventAttack({damage, DamageType::PHYSICS, AttackType::MELEE, myHero, enemy});
            myHero->InvokeEventOnHeroDealDamageAttack();
        }
    }

protected:
    void OnStart() override {
        myHero->onKill.Add<&GarrickSkill1::OnKill>(this);
        if (GarrickSkill2* boys = Get<GarrickSkill2>()) boys->onWolfcubKill.Add<&GarrickSkill1::Arm>(this);
    }

private:
    void OnKill(const Hit&) { Arm(); }
    void Arm() { m_hasKilled = true; }
    bool m_hasKilled = false;
};
REGISTER_COMPONENT(GarrickSkill1)
