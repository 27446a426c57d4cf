#pragma once
#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"

// Two fights in one. The first form has a share of the strength; when it is beaten, the second one gets up after a
// while, at full strength and with other skills. Only the second can be killed for good.
template<std::derived_from<BaseEnemy> Base>
class TwoForms : public Base {
public:
    std::string firstFigure, secondFigure, riseClip;  // the first is its own, with what it wears on a feast
    float ratio = 0.5f;                               // of the strength, in the first
    bool isWeakAtFirst = false;                       // that share also of its blows and its pace
    int firstSkills = 0;               // so many skills belong to the first form, all others to the second
    float timeDown = 1, timeRise = 1;  // beaten; getting up, when nobody can find it yet
    EffectId::Value effectRise{};
    float firstDistance = 0.7f, secondDistance = 0.7f;  // how far from its middle each stands to fight
    FIELDS(Base, secondFigure, riseClip, ratio, isWeakAtFirst, firstSkills, timeDown, timeRise, effectRise,
           firstDistance, secondDistance)

    using Base::Init;
    void Init(const WayPointRef& wp) override {
        m_isFirst = true;
        this->distanceAttack = firstDistance;
        if (firstFigure.empty()) firstFigure = this->myAnim->figure;
        this->myAnim->SetFigure(firstFigure);
        Base::Init(wp);
        m_experience = std::exchange(this->expGain, 0);  // only the end is worth something
        SetStrength(ratio);
    }

    void HandleOnGetKilled(const Hit& hit) override {
        if (!m_isFirst) return Base::HandleOnGetKilled(hit);
        BaseUnit::HandleOnGetKilled(hit);
        this->aiState = AI_STATE::DIE;
        this->SetInSight(false);
        this->myAnim->SetTrigger("die");
        this->template Invoke<&TwoForms::Rise>(timeDown);
    }

protected:
    bool IsFirst() const { return m_isFirst; }
    virtual void OnRise() {}

private:
    void SetStrength(float share) {
        for (float* most : {&this->maxHealth, &this->maxArmor, &this->maxResistance}) *most *= share;
        if (isWeakAtFirst) {
            for (Stat* damage : this->DamageRanges()) *damage = damage->Base() * share;
            this->moveSpeed = this->maxMoveSpeed *= share;
        }
        this->health = this->maxHealth;
        this->armor = this->maxArmor;
        this->resistance = this->maxResistance;
        for (size_t i = 0; i < this->skills.size(); ++i) this->skills[i]->SetReady((int(i) < firstSkills) == m_isFirst);
        this->ShowHealthBar();
    }
    void Rise() {
        m_isFirst = false;
        this->isDead = false;
        this->expGain = m_experience;
        this->RemoveAllEffect();  // they give back what they took from the first form
        SetStrength(1 / ratio);
        this->distanceAttack = secondDistance;
        this->myAnim->Play(riseClip);  // before the change: the second form never shows how it would fall
        this->myAnim->SetFigure(secondFigure);
        Effect::Show(effectRise, this->Position(), this->HeightRatio());
        this->OnCancelCombat();
        this->DelayMove(timeRise);
        this->myAnim->Play(riseClip);
        OnRise();
        this->PlaySkillSound(0);
        this->template Invoke<&TwoForms::BeFound>(timeRise);
    }
    void BeFound() { this->SetInSight(true); }

    bool m_isFirst = true;
    int m_experience = 0;
};
