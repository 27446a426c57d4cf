#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/heroes/base_hero.h"
#include "battle/statuses/soul_bind_effect.h"
#include "ids/effect_id.h"

// Binds some of those around her with light, heroes first. Whoever is still bound when she is done is lost; whom
// somebody has freed lives, and her death frees them all.
class SoulBindSkill : public BaseEnemySkill {
public:
    Vec2 from;  // on her figure: where the beams begin
    SoundChoice startSound, loopSound, endSound;
    FIELDS(BaseEnemySkill, from, startSound, loopSound, endSound)
    OPERATIONS(BaseEnemySkill, CastSkill, CloseSkill)

    bool CheckCondition() override {
        return BaseEnemySkill::CheckCondition() && !enemy->FoesWithin(data.range).empty();
    }
    void PlaySkill() override {
        StartCooldown();
        startSound.Play();
        enemy->myAnim->SetTrigger("skill1");
    }
    void CastSkill() {
        // Until the blow of her last clip, also for heroes who shake off the last half second: whoever seems free would
        // fall for no reason.
        constexpr float kUntilTheBlow = 0.4f + 0.5f;
        loopSound.Play();
        std::vector<BaseUnit*> victims = enemy->FoesWithin(data.range);
        std::stable_partition(victims.begin(), victims.end(), [](BaseUnit* unit) { return unit->As<BaseHero>(); });
        if (victims.size() > size_t(data.value)) victims.resize(size_t(data.value));
        m_victims.clear();
        for (BaseUnit* unit : victims) {
            auto* beam = EffectSpawner::GetEffect<SoulBindEffect>(EffectId::LADY_ASHGRIN_SOUL_BIND);
            beam->SetData(data.time + kUntilTheBlow, unit);
            beam->onFreed.Add<&SoulBindSkill::LetGo>(this);
            beam->Init(enemy->FromFeet(from), unit);
            if (beam->IsOnUnit()) m_victims.push_back(unit);
        }
        auto* ground = EffectSpawner::GetEffect(EffectId::LADY_ASHGRIN_SOUL_BIND_GROUND);
        ground->SetData(data.time, enemy->Position(), false, data.range);
        ground->Init();
        enemy->BeginChannel();
        Invoke<&SoulBindSkill::StopSkill>(data.time);
    }
    void CloseSkill() {
        endSound.Play();
        for (BaseUnit* unit : std::exchange(m_victims, {}))
            if (unit && !unit->isDead)
                unit->EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME, enemy});
    }

private:
    void LetGo(BaseUnit* unit) { std::erase(m_victims, unit); }
    void StopSkill() {
        if (!enemy->isDead) enemy->EndChannel("skill1_end");
    }
    std::vector<LifeRef<BaseUnit>> m_victims;
};
REGISTER_COMPONENT(SoulBindSkill)
