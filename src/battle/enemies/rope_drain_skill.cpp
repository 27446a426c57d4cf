#include "base_enemy_skill.h"
#include "battle/effects/effect_spawner.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/fly_to_target_bullet.h"
#include "battle/statuses/rope_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Ties up some of those around and wears them down, until the time is over, somebody stops the enemy or nobody is left.
class RopeDrainSkill : public BaseEnemySkill {
public:
    std::string clip = "skill0";
    EffectId::Value ropes{};  // the effect on each victim
    EffectId::Value end{};    // and what is left of it
    BulletId::Value seed{};   // a missile that brings them there; 0: they come out of the ground at once
    Vec2 from;                // on its figure: where the seeds begin
    bool drinks = false;      // heals itself with what it takes, and only begins when it is wounded
    FIELDS(BaseEnemySkill, clip, ropes, end, seed, from, drinks)
    OPERATIONS(BaseEnemySkill, ReadyRopes)

    bool CheckCondition() override {
        return BaseEnemySkill::CheckCondition() && (!drinks || enemy->health < enemy->maxHealth) && !Reached().empty();
    }
    void PlaySkill() override { StartClip(clip, 0); }
    void ReadyRopes() {
        enemy->BeginChannel();
        m_victims.clear();
        std::vector<BaseUnit*> units = Reached();
        if (units.size() > size_t(data.value1)) units.resize(size_t(data.value1));
        m_onTheWay = 0;
        for (BaseUnit* unit : units) {
            auto* bullet = seed ? BulletSpawner::GetBullet<FlyToTargetBullet>(seed, enemy->FromFeet(from)) : nullptr;
            if (bullet) ++m_onTheWay, bullet->Init(15, unit, Bind<&RopeDrainSkill::Arrive>(this));
            else Tie(unit);
        }
        Start(Draining());
    }

private:
    std::vector<BaseUnit*> Reached() const {
        std::vector<BaseUnit*> units = enemy->FoesWithin(data.range);
        std::erase_if(units, [](const BaseUnit* unit) { return unit->IsType(UnitType::FLY); });
        return units;
    }
    void Arrive(BaseUnit* unit) {
        --m_onTheWay;
        if (unit && !unit->isDead && !enemy->CheckStopSkill()) Tie(unit);
    }
    void Tie(BaseUnit* unit) {
        auto* rope = EffectSpawner::GetEffect<RopeEffect>(ropes);
        rope->SetData(data.time, unit, enemy);
        rope->onHide.Add<&RopeDrainSkill::ShowEnd>(this);
        rope->Init();
        if (rope->isAcceptable) m_victims.push_back(unit);
    }
    void ShowEnd(RopeEffect* rope) {
        if (const BaseUnit* unit = rope->target) Effect::Show(end, unit->Position());
    }

    Routine Draining() {
        constexpr float kLongestFlight = 4;
        for (float flown = 0; m_onTheWay > 0 && flown < kLongestFlight && !enemy->CheckStopSkill();
             flown += World::Get().clock.delta)
            co_await NextFrame();
        float left = data.time, untilSip = 0;
        while (left > 0 && !enemy->CheckStopSkill() && !m_victims.empty()) {
            const float delta = World::Get().clock.delta;
            left -= delta;
            if ((untilSip -= delta) <= 0) untilSip = std::max({data.valuePerTime, data.timePerTime, 0.1f}), Sip();
            co_await NextFrame();
        }
        if (!enemy->isDead) enemy->EndChannel();
    }
    void Sip() {
        const std::vector<LifeRef<BaseUnit>> victims = m_victims;
        for (BaseUnit* unit : victims) {
            if (!unit || unit->isDead) continue;
            const float taken = unit->DamageAfterArmour(data.value, data.damageType);
            unit->EventGetAttacked({data.value, data.damageType, AttackType::DAMAGE_OVER_TIME, enemy});
            Effect::Show(EffectId::DEAL_DAMAGE, unit->SeenPoint());
            if (!drinks) continue;
            enemy->Heal(taken);
            Effect::Show(EffectId::ENEMY_HEALING, enemy->Position()).Follow(enemy->GetNode());
        }
        std::erase_if(m_victims, [](const LifeRef<BaseUnit>& unit) { return !unit || unit->isDead; });
    }

    std::vector<LifeRef<BaseUnit>> m_victims;
    int m_onTheWay = 0;  // seeds
};
REGISTER_COMPONENT(RopeDrainSkill)
