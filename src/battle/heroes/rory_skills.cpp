#include "design/skills/rory_skills.h"

#include "aimed_skill.h"
#include "battle/missiles/areas/reduce_armor_resistance.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/cutting_bullet.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/held_effect.h"
#include "rory.h"
#include "skill_area.h"

// Rory's skills are stronger while he is powered up.
static bool IsPowerUp(const BaseHero& hero) {
    const Rory* rory = hero.As<Rory>();
    return rory && rory->isPowerUp;
}

// Five Stripes: slashes of fire, one after the other. Whoever is in their way burns.
class RorySkill0 : public AimedSkill<&RorySkillData0::range> {
public:
    BulletId::Value missile{};
    FIELDS(BaseHeroSkill, missile)

    int Form() const override { return IsPowerUp(*myHero); }
    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        const auto* skill = Data<RorySkillData0>();
        if (!skill) return;
        m_place = position;
        m_isPowerUp = IsPowerUp(*myHero);
        const float own = myHero->GetDamageRandom() * skill->ratio / 100;
        m_damage = ((m_isPowerUp ? skill->value1 : skill->value) + own) / kSlashes;
        myHero->SetTriggerAnim("skill0");
        m_left = kSlashes;
        InvokeRepeating<&RorySkill0::Slash>(release, kBetweenSlashes);
        myHero->PlaySkillSound(0);
        EndSkillAfterClip();
    }

    float Reach() const override {  // to both sides of the way that they fly
        const auto* skill = Data<RorySkillData0>();
        return !skill ? 0 : IsPowerUp(*myHero) ? skill->region1 : skill->region;
    }

private:
    static constexpr int kSlashes = 5;
    static constexpr float kBetweenSlashes = 0.1f;
    void Slash() {
        const auto* skill = Data<RorySkillData0>();
        if (m_left-- <= 1 || myHero->isDead) CancelInvoke<&RorySkill0::Slash>();
        if (!skill || myHero->isDead) return;
        CuttingBullet* slash = BulletSpawner::GetBullet<CuttingBullet>(missile, myHero->EffectPoint());
        if (!slash) return;
        slash->flyDistance = skill->range;
        slash->Init(0, m_place + myHero->effectPoint, myHero, Bind<&RorySkill0::HandleOnDetectEnemy>(this),
                    m_isPowerUp ? skill->region1 : skill->region);
    }
    void HandleOnDetectEnemy(const Hit& hit) {
        const auto* skill = Data<RorySkillData0>();
        hit.victim->EventGetAttacked({m_damage, skill->damageType, AttackType::DAMAGE_OVER_TIME, myHero});
        Afflict::Burn(*hit.victim, skill->valuePerTime / 100 * hit.victim->maxHealth,
                      m_isPowerUp ? skill->time1 : skill->time, myHero);
    }
    Vec3 m_place;
    int m_left = 0;
    float m_damage = 0;  // of each
    bool m_isPowerUp = false;
};
REGISTER_COMPONENT(RorySkill0)

// Big Voice: stuns those in front of him and blows their armor away for a while.
class RorySkill1 : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, ReadySkill1)

    void PlaySkill() override {
        const auto* skill = Data<RorySkillData1>();
        if (!skill) return;
        myHero->SetTriggerAnim("skill1");
        StartCooldown(skill->cooldown);
        EndSkillAfterClip();
    }
    void ReadySkill1() {
        const auto* skill = Data<RorySkillData1>();
        if (!skill) return;
        const bool isPowerUp = IsPowerUp(*myHero);
        const float side = myHero->IsFacingRight() ? 1 : -1;
        myHero->PlaySkillSound(1);
        Effect::Show(effect, myHero->EffectHeadPoint(), skill->region).FaceRight(side > 0);
        Effect::Show(EffectId::AHEAD_FIRE, myHero->Position()).Fill(skill->region).FaceRight(side > 0);
        std::vector<LifeRef<BaseUnit>> victims;
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), skill->region)) {
            constexpr float kWide = 0.6f;  // as high as it is long, at each place
            const Vec2 way = enemy->Position() - myHero->Position();
            if (way.x * side < 0 || std::abs(way.y) > std::max(kWide * way.x * side, 0.2f)) continue;
            enemy->EventGetAttacked({skill->maxValue, skill->damageType, AttackType::AOE, myHero});
            Afflict::Stun(*enemy, isPowerUp ? skill->time1 : skill->time);
            if (!enemy->isDead) victims.push_back(enemy);
        }
        const float less = isPowerUp ? skill->value1 : skill->value;
        if (auto* armor = BulletSpawner::GetBullet<ReduceArmorResistance>(BulletId::REDUCE_ARMOR_RESISTANCE))
            armor->SetData(less, less, victims, isPowerUp ? skill->time1 : skill->time);
    }
};
REGISTER_COMPONENT(RorySkill1)

// Crowd Pleaser: the more enemies stand around him, the harder he hits.
class RorySkill2 : public BaseHeroSkill, public IInitializable {
public:
    void Initialize() override {
        constexpr float kBetweenLooks = 0.25f;
        if (level >= 0) InvokeRepeating<&RorySkill2::Count>(kBetweenLooks, kBetweenLooks);
    }

protected:
    void OnStart() override { myHero->onGetKilled.Add<&RorySkill2::HandleOnGetKilled>(this); }

private:
    void HandleOnGetKilled(const Hit&) { SetBonus(0, 0); }
    void Count() {
        const auto* skill = Data<RorySkillData2>();
        if (!skill || myHero->isDead) return;
        const auto near = float(EnemiesWithin(myHero->Position(), skill->region).size());
        const bool isPowerUp = IsPowerUp(*myHero);
        SetBonus(int((isPowerUp ? skill->ratio1 : skill->ratio) * near),
                 (isPowerUp ? skill->value1 : skill->value) * near);
    }
    void SetBonus(int crits, float attack) {
        for (Stat* damage : {&myHero->minDamage, &myHero->maxDamage}) damage->Add(this, attack);
        myHero->critChance.Add(this, float(crits));
    }
};
REGISTER_COMPONENT(RorySkill2)

// Full Tiger: kills fill his gauge. Full, it makes him faster and all his skills stronger, until it has run down.
class RorySkill3 : public BaseHeroSkill, public IInitializable {
public:
    EffectId::Value steam{};  // as long as it lasts
    FIELDS(BaseHeroSkill, steam)

    void Initialize() override {
        const auto* skill = Data<RorySkillData3>();
        m_rory = myHero->As<Rory>();
        if (!skill || !m_rory) return;
        StackBar& bar = *m_rory->stackBar;
        bar.GetNode().SetActive(true);
        bar.SetMaxStack(skill->stack);
        m_rory->SetStack(0);
    }
    bool CheckCondition() override { return isReady && m_rory && m_rory->IsFullStack(); }
    void PlaySkill() override {
        const auto* skill = Data<RorySkillData3>();
        myHero->SetTriggerAnim("skill3");
        myHero->PlaySkillSound(3);
        EndSkillAfterClip();
        StartCooldown(skill->time);
        const float faster = 1 + skill->ratio / 100;
        myHero->ChangeAttackSpeed(this, 1 / faster);
        myHero->ChangePace(this, faster);
        m_rory->SetIncreasedPower();
        m_steam = HeldEffect(steam, myHero->GetNode(), myHero->HeightRatio());
        m_rory->stackBar->fillTime = skill->time;  // it runs down
        m_rory->SetFillAmount(0);
        Invoke<&RorySkill3::RemoveBuff>(skill->time);
    }

protected:
    void OnStart() override {
        myHero->onKill.Add<&RorySkill3::HandleOnKill>(this);
        myHero->onGetKilled.Add<&RorySkill3::HandleOnGetKilled>(this);
    }

private:
    void HandleOnKill(const Hit&) {
        if (level >= 0 && m_rory) m_rory->IncrementStack(1);
    }
    void HandleOnGetKilled(const Hit&) {
        if (!m_rory) return;
        RemoveBuff();
        m_rory->SetStack(0);
        isReady = level >= 0;
    }
    void RemoveBuff() {
        if (!m_rory->isPowerUp) return;
        if (myHero->myState == HeroState::MOVE) return Invoke<&RorySkill3::RemoveBuff>(0.05f);  // once he is there
        CancelInvoke();
        isReady = true;
        m_steam.LetGo();
        myHero->ChangeAttackSpeed(this, 1);
        myHero->ChangePace(this, 1);
        m_rory->stackBar->fillTime = 0.25f;
        m_rory->SetReducedPower();
        m_rory->SetStack(0);
    }
    Ref<Rory> m_rory;
    HeldEffect m_steam;
};
REGISTER_COMPONENT(RorySkill3)
