#include "design/skills/celandine_skills.h"

#include "aimed_skill.h"
#include "base/layer_constants.h"
#include "battle/battle.h"
#include "battle/enemies/lane_steps.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/parabola_ball_bullet.h"
#include "battle/statuses/affect_stat_effect.h"
#include "battle/statuses/immortal_effect.h"
#include "celandine.h"
#include "hero_spawner.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/held_effect.h"
#include "skill_area.h"

// Up You Get: fallen heroes in the circle are back at once. All who stand in it cannot fall for a while, and hit
// harder.
class CelandineSkill0 : public AimedSkill<&CelandineSkillData0::range, &CelandineSkillData0::aoe> {
public:
    EffectId::Value circle{};
    FIELDS(BaseHeroSkill, circle)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        m_place = position;
        myHero->SetTriggerAnim("skill0");
        Invoke<&CelandineSkill0::ReadySkill0>(release);
        EndSkillAfterClip();
    }
    void ReadySkill0() {
        const auto* skill = Data<CelandineSkillData0>();
        if (!skill || myHero->isDead) return;
        myHero->PlaySkillSound(0);
        Effect::Show(circle, m_place).Fill(Reach());
        for (int id : Battle::Now().setup.heroes)
            if (BaseHero* hero = HeroSpawner::GetHeroActive(id);
                hero && hero != myHero && Vec2(hero->Position() - m_place).Length() < Reach())
                hero->Revive();
        for (BaseUnit* unit : FriendsWithin(m_place, Reach())) {
            auto* halo = EffectSpawner::GetEffect<ImmortalEffect>(EffectId::IMMORTAL_EFFECT_NONE_EFFECT);
            halo->SetData(skill->duration, unit);
            halo->Init();
            AffectStatEffect::Affect(*unit, EFFECT_TYPE::ATTACK_DAMAGE, StatType::DAMAGE,
                                     {.part = skill->bonusAtkPercent}, skill->duration);
            AffectStatEffect::Affect(*unit, EFFECT_TYPE::LIFE_STEAL, StatType::LIFE_STEAL,
                                     {.amount = skill->bonusLifeSteal}, skill->duration);
        }
    }

private:
    Vec3 m_place;
};
REGISTER_COMPONENT(CelandineSkill0)

// Warm Milk: heals all around her as soon as one of them is in a bad way. For herself alone she warms none.
class CelandineSkill1 : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, ReadySkill1)

    bool CheckCondition() override {
        const auto* skill = Data<CelandineSkillData1>();
        if (!skill || !isReady) return false;
        const auto friends = FriendsWithin(myHero->Position(), skill->aoe);
        return friends.size() > 1 && std::ranges::any_of(friends, [&](const BaseUnit* unit) {
                   return unit->health < unit->maxHealth * skill->healthPercentCondition;
               });
    }
    void PlaySkill() override {
        const auto* skill = Data<CelandineSkillData1>();
        if (!skill) return;
        myHero->SetTriggerAnim("skill1");
        StartCooldown(skill->cooldown);
        EndSkillAfterClip();
    }
    void ReadySkill1() {
        const auto* skill = Data<CelandineSkillData1>();
        if (!skill) return;
        myHero->PlaySkillSound(1);
        Effect::Show(EffectId::AROUND_GOLD, myHero->Position()).Fill(skill->aoe);
        for (BaseUnit* unit : FriendsWithin(myHero->Position(), skill->aoe)) {
            unit->Heal(skill->hpHealAmount + myHero->maxHealth * skill->bonusHpHealAmount);
            Effect::Show(effect, unit->Position()).Follow(unit->GetNode());
        }
    }
};
REGISTER_COMPONENT(CelandineSkill1)

// Encouragement: her side makes more and harder critical hits near her, and so does she.
class CelandineSkill2 : public BaseHeroSkill, public IInitializable {
public:
    EffectId::Value circle{}, mark{};  // how far it reaches, and on each whom it helps
    FIELDS(BaseHeroSkill, circle, mark)

    void Initialize() override {
        constexpr float kBetweenLooks = 0.5f;
        if (level >= 0) InvokeRepeating<&CelandineSkill2::LookAround>(0.1f, kBetweenLooks);
    }

protected:
    void OnStart() override { myHero->onGetKilled.Add<&CelandineSkill2::HandleOnGetKilled>(this); }

private:
    struct Friend {
        LifeRef<BaseUnit> unit;
        HeldEffect mark;
    };
    void HandleOnGetKilled(const Hit&) {
        CancelInvoke();
        Encourage({});
        m_circle.LetGo();
    }
    void LookAround() {
        const float reach = Data<CelandineSkillData2>()->aoe;
        if (!m_circle) {
            Effect& circle = Effect::Show(this->circle, myHero->Position()).Fill(reach);
            circle.Follow(myHero->GetNode());
            circle.opacity = 0.4f;  // it is always there
            m_circle = HeldEffect(circle);
        }
        Encourage(FriendsWithin(myHero->Position(), reach));
    }
    void Encourage(const std::vector<BaseUnit*>& near) {
        std::erase_if(m_encouraged, [&](Friend& one) {
            BaseUnit* unit = one.unit;
            if (unit && std::ranges::find(near, unit) != near.end()) return false;
            if (unit) Change(*unit, 0, 0);
            return true;
        });
        const auto* skill = Data<CelandineSkillData2>();
        for (BaseUnit* unit : near) {
            Change(*unit, std::floor(skill->bonusCritChance * 100 + 0.5f), skill->bonusCritDamage);
            if (std::ranges::none_of(m_encouraged, [=](const Friend& one) { return one.unit.Get() == unit; }))
                m_encouraged.push_back({unit, HeldEffect(mark, unit->GetNode(), unit->HeightRatio())});
        }
    }
    void Change(BaseUnit& unit, float chance, float damage) {
        unit.critChance.Add(this, chance);
        unit.critDamage.Add(this, damage);
    }
    std::vector<Friend> m_encouraged;
    HeldEffect m_circle;
};
REGISTER_COMPONENT(CelandineSkill2)

// Pollen Ball: hurts and slows where it lands. With enough full health she stuns instead. Each hit shortens the wait
// for her blessing.
class CelandineSkill3 : public BaseHeroSkill {
public:
    BulletId::Value missile{};
    FIELDS(BaseHeroSkill, missile)
    OPERATIONS(BaseHeroSkill, ReadySkill3)

    bool CheckCondition() override { return isReady && myHero->target; }
    void PlaySkill() override {
        const auto* skill = Data<CelandineSkillData3>();
        if (!skill) return;
        m_enemy = myHero->target ? myHero->target->As<BaseEnemy>() : nullptr;
        myHero->SetTriggerAnim("skill3");
        StartCooldown(skill->cooldown);
        EndSkillAfterClip();
    }
    void ReadySkill3() {
        const BaseEnemy* enemy = std::exchange(m_enemy, nullptr);
        const Celandine* celandine = myHero->As<Celandine>();
        if (!enemy || !celandine) return;
        constexpr float kFlight = 0.5f;
        myHero->PlaySkillSound(3, 0);
        if (auto* ball = BulletSpawner::GetBullet<ParabolaBallBullet>(missile, celandine->FirePoint()))
            ball->Init(kFlight, enemy->GetFuturePosition(kFlight) + LaneSteps::TowardsMiddle(*enemy),
                       Bind<&CelandineSkill3::HandleOnFlyFinish>(this), LayerConstants::DEFAULT);
    }

private:
    void HandleOnFlyFinish(BaseBullet* ball) {
        const auto* skill = Data<CelandineSkillData3>();
        const float slow =
            skill->slowPercent + skill->slowPercentBonus * myHero->maxHealth / std::max(skill->hpForSlowPercent, 1.f);
        const Vec3 place = ball->GetNode().Position();
        myHero->PlaySkillSound(3, 1);
        Effect::Show(EffectId::AROUND_GOLD, place).Fill(skill->aoe);
        const auto enemies = EnemiesWithin(place, skill->aoe);
        for (BaseEnemy* enemy : enemies) {
            enemy->EventGetAttacked({skill->damage, skill->damageType, AttackType::AOE, myHero});
            if (slow > 1) Afflict::Stun(*enemy, skill->enhanceDuration);
            else Afflict::Slow(*enemy, slow * 100, skill->duration);
        }
        if (BaseHeroSkill* blessing = myHero->skillModule.GetSkillCurrent())
            blessing->ShortenWait(skill->cooldownReductionPerHit * float(enemies.size()));
    }
    LifeRef<BaseEnemy> m_enemy;
};
REGISTER_COMPONENT(CelandineSkill3)
