#include "design/skills/bram_skills.h"

#include "aimed_skill.h"
#include "battle/camera_controller.h"
#include "battle/effects/text_effect.h"
#include "bram.h"
#include "hero_skill_spawner.h"
#include "ids/effect_id.h"
#include "skill_area.h"

// Hammerfall: he leaps, and the ground shakes where he lands.
class BramSkill0 : public AimedSkill<&BramSkillData0::range, &BramSkillData0::radius> {
public:
    float jumpTime = 0.75f;  // how fast he flies: he lands after `release` all the same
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
        if (!skill || myHero->isDead || myHero->IsStunned()) return;
        myHero->GetNode().SetPosition(m_targetPosition);
        myHero->movementModule->StopMove();  // where he lands is his post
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
        // each of them shortens the wait
        SkillCharges& charges = myHero->skillModule.charges;
        const float remaining = charges.SecondsLeft() - skill->cooldownReductionPerHit * float(enemies.size());
        charges.ReduceCooldownTo(std::max(remaining, skill->minCooldown));
    }
    Vec3 m_targetPosition;
};
REGISTER_COMPONENT(BramSkill0)

// Ringing Blow: every attack bursts around its target.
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

// Good Night: now and then a blow ends the fight, and he breathes deeply.
class BramSkill2 : public BaseHeroSkill {
protected:
    void OnStart() override { myHero->onAttack.Add<&BramSkill2::HandleOnAttack>(this); }

private:
    void HandleOnAttack(const Hit& hit) {
        const auto* skill = Data<BramSkillData2>();
        if (!skill || !isReady || !hit.victim || hit.victim->isDead || hit.victim->isImmortal ||
            hit.victim->IsType(UnitType::BOSS))
            return;
        if (Random::Range(0.0f, 1.0f) > skill->killChance) return;
        hit.victim->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE, myHero});
        TextEffect::Show(TEXT_TYPE::HEADSHOT, hit.victim->EffectHeadPoint());
        const float missing = myHero->maxHealth - myHero->health;
        myHero->Heal(missing * skill->healingMissingHealthPercent);
    }
};
REGISTER_COMPONENT(BramSkill2)

// The zone that his drum leaves on the ground: the player's units in it attack faster.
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

// Drum of Home.
class BramSkill3 : public BaseHeroSkill {
public:
    OPERATIONS(BaseHeroSkill, PlaceDrum)
    void PlaySkill() override {
        const auto* skill = Data<BramSkillData3>();
        if (!skill) return;
        myHero->SetAnimation("passive2");
        StartCooldown(skill->cooldown);
        EndSkillAfterClip();
    }
    void PlaceDrum() {
        auto* zone = HeroSkillSpawner::GetSkill(id);
        if (!zone) return;
        zone->SetSkillData(skillData, level);
        const float ahead = myHero->meleeDistance * (myHero->IsFacingRight() ? 2 : -2);
        zone->GetNode().SetPosition(myHero->Position() + Vec3{ahead, 0, 0});
        zone->Init();
        myHero->PlaySkillSound(3);
    }
};
REGISTER_COMPONENT(BramSkill3)
