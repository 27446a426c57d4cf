#include "design/skills/mortimer_skills.h"

#include "aimed_skill.h"
#include "battle/battle_news.h"
#include "battle/towers/soldiers/soldier.h"
#include "hero_spawner.h"
#include "ids/effect_id.h"
#include "skill_area.h"
#include "stack_skill.h"
#include "summoned_data.h"

// Evening Bell: he stands and tolls. It drains and slows all around and heals every hero; each new victim shortens the
// wait. An order to go ends it.
class MortimerSkill0 : public AimedSkill<&MortimerSkillData0::range, &MortimerSkillData0::region> {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, ShowBorder)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        End();
        myHero->SetTriggerAnim("skill0");
        myHero->SetTriggerAnim("idle0");  // after it, if he is called away before he tolls
        myHero->ImmuneToSkill();
        myHero->skillModule.isPlaySkillFinish = false;
        m_channel = Start(Tolling());
    }
    void ShowBorder() {
        const auto* skill = Data<MortimerSkillData0>();
        if (!skill || !IsCasting()) return;
        myHero->movementModule->canControl = true;
        myHero->PlaySkillSound(0);
        m_circle = &Effect::Show(effect, myHero->Position()).Fill(Reach());
        m_isTolling = true;
        myHero->SetTriggerAnim("channel");
    }

private:
    bool IsCasting() const { return myHero->myState == HeroState::SKILL && !myHero->isDead; }

    Routine Tolling() {
        const auto* skill = Data<MortimerSkillData0>();
        float untilNext = 0;
        for (long left = std::lround(skill->time / skill->timePerTime); IsCasting() && left > 0;) {
            co_await NextFrame();
            if (!m_isTolling || (untilNext -= World::Get().clock.delta) > 0) continue;
            untilNext += skill->timePerTime;
            Toll();
            --left;
        }
        if (m_isTolling && !myHero->isDead) {
            myHero->SetTriggerAnim("skill0_end");
            myHero->SetTriggerAnim("idle0");  // after it
        }
        End();
        EndSkillAfterClip();
    }

    void Toll() {
        const auto* skill = Data<MortimerSkillData0>();
        float drained = 0;
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), Reach())) {
            drained += skill->valuePerTime;
            enemy->EventGetAttacked({skill->valuePerTime, DamageType::PHYSICS, AttackType::DAMAGE_OVER_TIME, myHero});
            Afflict::Slow(*enemy, skill->ratio1 * 100, skill->timePerTime + 0.1f);
            if (std::find(m_struck.begin(), m_struck.end(), enemy) != m_struck.end()) continue;
            m_struck.push_back(enemy);
            ShortenWait(skill->cooldownReductionPerHit);
        }
        if (drained <= 0) return;
        myHero->Heal(drained * skill->ratio);
        for (BaseHero* friendOfHis : HeroSpawner::GetOtherHeroes(myHero)) {
            friendOfHis->Heal(drained * skill->ratio);
            Effect::Show(EffectId::REGEN_2, friendOfHis->Position()).Follow(friendOfHis->GetNode());
        }
    }

    void End() {
        m_channel.Stop();
        myHero->RemoveImmuneToSkill();
        if (Effect* circle = m_circle) circle->End();
        m_circle = nullptr;
        m_isTolling = false;
        m_struck.clear();
    }

    RoutineRef m_channel;
    LifeRef<Effect> m_circle;
    bool m_isTolling = false;
    std::vector<LifeRef<BaseEnemy>> m_struck;
};
REGISTER_COMPONENT(MortimerSkill0)

// Night Shift: who falls near him may get up again on his side, for a while. After some small friends comes a big one.
class MortimerSkill1 : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

protected:
    void OnStart() override { BattleNews::UnitKillAnEnemy.Add<&MortimerSkill1::HandleOnGetKilled>(this); }

private:
    void HandleOnGetKilled(BaseEnemy* enemy, BaseUnit*) {
        const auto* skill = Data<MortimerSkillData1>();
        if (!skill || myHero->isDead || Vec2(enemy->Position() - myHero->Position()).Length() > skill->region) return;
        if (Chance::GetBool(skill->ratio / 100)) ReviveSkeleton(enemy->Position());
    }
    void ReviveSkeleton(const Vec3& place) {
        const auto* skill = Data<MortimerSkillData1>();
        std::erase_if(m_friends, [](const Ref<Soldier>& one) { return !one; });
        if (int(m_friends.size()) >= int(skill->maxValue)) return;
        const bool isBig = m_small >= int(skill->maxValue);
        m_small = isBig ? 0 : m_small + 1;
        const Node* original =
            World::Get().templates.Get(isBig ? "Soldiers/skeleton_giant" : "Soldiers/skeleton_warrior");
        if (!original) return;
        Soldier* soldier = Instantiate(*original, myHero->GetNode().Parent()).Get<Soldier>();
        m_friends.emplace_back(soldier);
        static const auto small = ReadFirst<SummonedData>("MortimerSkill1/textData/0");
        static const auto big = ReadFirst<SummonedData>("MortimerSkill1/textData/1");
        const int id = soldier->id;
        soldier->GetNode().SetPosition(place);
        soldier->SetData((isBig ? big : small).get());
        soldier->id = id;
        soldier->Init(nullptr, place, -1);
        soldier->SetAnimation("born");
        Start(Serving(soldier, skill->time));
        Effect::Show(effect, place);
        myHero->PlaySkillSound(1);
    }
    Routine Serving(LifeRef<Soldier> one, float seconds) {
        co_await Seconds(seconds);
        if (!one || one->isDead) co_return;
        one->SetImmortal(false);
        one->EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
    }
    std::vector<Ref<Soldier>> m_friends;  // until they have gone
    int m_small = 0;                      // since the last big one
};
REGISTER_COMPONENT(MortimerSkill1)

// Cold Breath: an attack may call it. It bursts around him, with his next blow.
class MortimerSkill2 : public BaseHeroSkill, public IInitializable {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)
    OPERATIONS(BaseHeroSkill, ReadySkill2)

    void Initialize() override { isReady = level >= 0; }
    void PlaySkill() override {
        isReady = false;
        myHero->SetTriggerAnim("skill2");
        EndSkillAfterClip();
    }
    void ReadySkill2() {
        const auto* skill = Data<MortimerSkillData2>();
        if (!skill) return;
        myHero->PlaySkillSound(2);
        Effect::Show(effect, myHero->Position()).Fill(skill->region);
        const float damage = std::max(myHero->GetDamageRandom(), 0.f) + skill->value;
        for (BaseEnemy* enemy : EnemiesWithin(myHero->Position(), skill->region, false))
            enemy->EventGetAttacked({damage, DamageType::MAGIC, AttackType::DAMAGE_OVER_TIME, myHero});
    }

protected:
    void OnStart() override { myHero->onAttack.Add<&MortimerSkill2::HandleOnAttack>(this); }

private:
    void HandleOnAttack(const Hit&) {
        const auto* skill = Data<MortimerSkillData2>();
        if (skill && Chance::GetBool(skill->ratio / 100)) isReady = true;
    }
};
REGISTER_COMPONENT(MortimerSkill2)

// Long Memory: each kill makes him hit harder, the more so the greater his full health.
class MortimerSkill3 : public StackSkill {
protected:
    void OnStart() override { myHero->onKill.Add<&MortimerSkill3::HandleOnKill>(this); }
    float MaxStacks() const override {
        const auto* skill = Data<MortimerSkillData3>();
        return skill ? skill->stacks : 0;
    }
    void ApplyBonus(float stacks) override {
        const auto* skill = Data<MortimerSkillData3>();
        const float bonus = skill ? (skill->value + skill->attackBonuses * myHero->maxHealth) * stacks : 0;
        for (Stat* damage : {&myHero->minDamage, &myHero->maxDamage}) damage->Add(this, bonus);
        if (stacks > 0) myHero->PlaySkillSound(3, stacks < MaxStacks());  // the last one sounds otherwise
    }
};
REGISTER_COMPONENT(MortimerSkill3)
