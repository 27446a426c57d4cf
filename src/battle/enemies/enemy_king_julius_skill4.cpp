#include "base_skill_enemy.h"
#include "battle/statuses/effect_id_constants.h"
#include "battle/statuses/effect_spawner.h"
#include "battle/statuses/healing_effect.h"

// When he has lost enough he is gone, lands somewhere else on his lane, on top of whoever stands there, and recovers.
class EnemyKingJuliusSkill4 : public BaseSkillEnemy {
public:
    std::vector<float> places;  // where he lands, one after the other: percents of his lane
    FIELDS(BaseSkillEnemy, places)
    OPERATIONS(BaseSkillEnemy, Vanish)

    void SetData(const SkillData& numbers) override {
        BaseSkillEnemy::SetData(numbers);
        m_count = 0;
    }
    bool CheckCondition() override {
        return BaseSkillEnemy::CheckCondition() && enemy->path && !places.empty() && float(m_count) < data.stack &&
               enemy->health < enemy->maxHealth * Step(data.value, data.value1, data.value2) / 100;
    }
    void PlaySkill() override {
        StartCooldown(Step(data.cooldown, data.cooldown1, data.cooldown2));
        enemy->RemoveAllEffect();
        enemy->SetImportalFor(7.3f);
        enemy->SetReadyAttack(7.3f);
        enemy->myAnim->SetTrigger("skill4");
        m_landing = enemy->path->GetPositionByPercent(places[size_t(m_count) % places.size()] / 100);
        Effect::Show(EffectIdConstants::JULIUS_START_TELEPOR, enemy->Position());
        m_mark = &Effect::Show(EffectIdConstants::JULIUS_WARNING, m_landing, data.region1);
    }
    void Vanish() {
        enemy->UpdateAIState();
        enemy->FindPoint(0, m_landing);
        enemy->myAnim->Play("skill4_ready");
        Effect::Show(EffectIdConstants::JULIUS_LIGHTNING_STAND_UP_EXPLODE, m_landing);
        if (Effect* mark = m_mark) mark->End();
        for (BaseUnit* unit : BaseEnemy::FoesWithin(m_landing, data.region1))
            unit->EventGetAttacked(BaseUnit::kKnockOut, DamageType::KO, AttackType::AOE, enemy, unit);
        auto* healing = EffectSpawner::GetEffect<HealingEffect>(EffectIdConstants::JULIUS_HEALING_BUFF);
        const float share = Step(data.ratio, data.ratio1, data.ratio2) / 100;
        healing->SetHealingData(enemy, enemy->maxHealth * share / std::max(data.time, 1.f), data.time);
        healing->Init();
        ++m_count;
    }

private:
    float Step(float first, float second, float third) const {
        return m_count == 0 ? first : m_count == 1 ? second : third;
    }
    int m_count = 0;
    Vec3 m_landing;
    LifeRef<Effect> m_mark;
};
REGISTER_COMPONENT(EnemyKingJuliusSkill4)
