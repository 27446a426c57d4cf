#include "design/skills/bram_skills.h"

#include "aimed_skill.h"
#include "battle/camera_controller.h"
#include "battle/effects/text_effect.h"
#include "bram.h"
#include "hero_skill_spawner.h"
#include "ids/effect_id.h"
#include "skill_area.h"

// Hammerfall: Bram jumps to a position, damages and stuns the enemies there.
class BramSkill0 : public AimedSkill<&BramSkillData0::range, &BramSkillData0::radius> {
public:
    float jumpTime = 0.68f;  // sets the speed of the jump, so that Bram arrives when the hit comes, after effectDelay
    EffectId::Value groundEffect{};
    FIELDS(BaseHeroSkill, jumpTime, groundEffect)

    void PlaySkill(const Vec3& position, const std::vector<BaseUnit*>& targets) override {
        BaseHeroSkill::PlaySkill(position, targets);
        m_targetPosition = position;
        myHero->SetAnimation("skill0");
        if (Bram* bram = myHero->As<Bram>()) bram->Jump(position, jumpTime);
        Invoke<&BramSkill0::StrikeGround>(effectDelay);
    }

private:
    void StrikeGround() {
        const auto* skill = Data<BramSkillData0>();
        if (!skill || myHero->isDead) return;
        myHero->GetNode().SetPosition(m_targetPosition);
        myHero->movementModule->CompleteMove();  // also makes this position the rally point
        EndSkillAfterClip();
        if (CameraController* camera = CameraController::Instance) camera->Shake(0.5f, {0, 0.2f});
        Effect::Show(groundEffect, m_targetPosition).FillCircle(EffectRadius());
        myHero->PlaySkillSound(0);

        const float damage = skill->baseDamage + skill->attackRatio * myHero->maxDamage;
        const auto enemies = EnemiesWithin(m_targetPosition, EffectRadius(), false);
        for (BaseEnemy* enemy : enemies) {
            enemy->ReceiveAttack({damage, DamageType::PHYSICS, AttackType::MELEE, myHero});
            Afflict::Stun(*enemy, skill->stunTime);
        }
        // Each enemy hit shortens the cooldown.
        SkillCharges& charges = myHero->skillModule.charges;
        const float remaining = charges.SecondsLeft() - skill->cooldownReductionPerHit * float(enemies.size());
        charges.ReduceCooldownTo(std::max(remaining, skill->minCooldown));
    }
    Vec3 m_targetPosition;
};
REGISTER_COMPONENT(BramSkill0)

// Ringing Blow: each attack deals extra damage to its target and to the enemies around the target.
class BramSkill1 : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

protected:
    void OnStart() override { myHero->onAttack.Add<&BramSkill1::HandleOnAttack>(this); }

private:
    void HandleOnAttack(const Hit& hit) {
        const auto* skill = Data<BramSkillData1>();
        if (!skill || !isReady || !hit.victim) return;
        const Vec3 place = hit.victim->Position();
        Effect::Show(effect, place).FillCircle(skill->radius);
        for (BaseEnemy* enemy : EnemiesWithin(place, skill->radius, false))
            enemy->ReceiveAttack({skill->damage, DamageType::PHYSICS, AttackType::DAMAGE_OVER_TIME, myHero});
    }
};
REGISTER_COMPONENT(BramSkill1)

// Good Night: an attack may kill its target at once, which heals Bram.
class BramSkill2 : public BaseHeroSkill {
protected:
    void OnStart() override { myHero->onAttack.Add<&BramSkill2::HandleOnAttack>(this); }

private:
    void HandleOnAttack(const Hit& hit) {
        const auto* skill = Data<BramSkillData2>();
        if (!skill || !isReady || !hit.victim || hit.victim->isDead || hit.victim->isImmortal ||
            hit.victim->IsType(UnitType::BOSS))
            return;
        if (!Random::Roll(skill->killChance)) return;
        hit.victim->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE, myHero});
        TextEffect::Show(TEXT_TYPE::HEADSHOT, hit.victim->EffectHeadPoint());
        const float missing = myHero->maxHealth - myHero->health;
        myHero->Heal(missing * skill->healedFraction);
    }
};
REGISTER_COMPONENT(BramSkill2)

// The area of Bram's drum: allies inside attack faster.
class BramDrum : public BaseHeroSkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseHeroSkill, effect)

    void Init() override {
        const auto* skill = Data<BramSkillData3>();
        GetNode().SetActive(true);
        GetNode().SetLayer(LayerConstants::ALLY_ONLY);
        Get<Collider>()->SetRadius(skill->radius);
        m_attackSpeedFactor = 1 + skill->speedPercent / 100;
        m_picture = &Effect::Show(effect, GetNode().Position()).FillCircle(skill->radius);
        Invoke<&BramDrum::Hide>(skill->duration);
    }
    void Hide() {
        for (BaseUnit* unit : m_unitsInside)
            if (unit) unit->SpeedUpAttacks(this, 1);
        m_unitsInside.clear();
        if (Effect* picture = m_picture) picture->End();
        HeroSkillSpawner::ReturnSkill(this);
    }

protected:
    void OnContactBegin(Collider& other) override {
        BaseUnit* unit = other.Get<BaseUnit>();
        if (!unit) return;
        unit->SpeedUpAttacks(this, m_attackSpeedFactor);
        m_unitsInside.push_back(unit);
    }
    void OnContactEnd(Collider& other) override {
        BaseUnit* unit = other.Get<BaseUnit>();
        if (unit && std::erase(m_unitsInside, unit)) unit->SpeedUpAttacks(this, 1);
    }

private:
    std::vector<PooledRef<BaseUnit>> m_unitsInside;
    PooledRef<Effect> m_picture;
    float m_attackSpeedFactor = 1;
};
REGISTER_COMPONENT(BramDrum)

// Drum of Home: places a BramDrum.
class BramSkill3 : public BaseHeroSkill {
public:
    OPERATIONS(BaseHeroSkill, PlaceDrum)
    void PlaceDrum() {
        const auto* skill = Data<BramSkillData3>();
        auto* drum = skill ? HeroSkillSpawner::GetSkill(id) : nullptr;
        if (!drum) return;
        StartCooldown(skill->cooldown);
        drum->SetSkillData(skillData, level);
        const float ahead = myHero->meleeDistance * (myHero->IsFacingRight() ? 2 : -2);
        drum->GetNode().SetPosition(myHero->Position() + Vec3{ahead, 0, 0});
        drum->Init();
        myHero->PlaySkillSound(3);
    }
};
REGISTER_COMPONENT(BramSkill3)
