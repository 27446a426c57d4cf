#pragma once
#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"

// Two fights in one. The first form has a share of the strength; when it is beaten, the second one gets up after a
// while, at full strength and with other skills. Only the second can be killed for good.
template<std::derived_from<BaseEnemy> Base>
class TwoFormEnemy : public Base {
public:
    std::string firstFigure, secondFigure, riseClip;  // the first is its own, with what it wears on a feast
    float firstStrength = 0.5f;                       // of the strength, in the first
    bool isWeakAtFirst = false;                       // that share also of its blows and its pace
    int firstSkillCount = 0;           // so many skills belong to the first form, all others to the second
    float downTime = 1, riseTime = 1;  // beaten; getting up, when nobody can find it yet
    EffectId::Value riseEffect{};
    float firstDistance = 0.7f, secondDistance = 0.7f;  // how far from its middle each stands to fight
    FIELDS(Base, secondFigure, riseClip, firstStrength, isWeakAtFirst, firstSkillCount, downTime, riseTime, riseEffect,
           firstDistance, secondDistance)

    using Base::Init;
    void Init(const LaneRef& startLane) override {
        m_isFirstForm = true;
        this->meleeDistance = firstDistance;
        if (firstFigure.empty()) firstFigure = this->myAnim->figure;
        this->myAnim->SetFigure(firstFigure);
        Base::Init(startLane);
        m_fullExpGain = std::exchange(this->expGain, 0);  // only the end is worth something
        SetStrength(firstStrength);
    }

    void HandleOnGetKilled(const Hit& hit) override {
        if (!m_isFirstForm) return Base::HandleOnGetKilled(hit);
        BaseUnit::HandleOnGetKilled(hit);
        this->aiState = AI_STATE::DIE;
        this->SetDetectable(false);
        this->myAnim->SetTrigger("die");
        this->template Invoke<&TwoFormEnemy::Rise>(downTime);
    }

protected:
    bool IsFirstForm() const { return m_isFirstForm; }
    virtual void OnRise() {}

private:
    void SetStrength(float factor) {
        for (float* maximum : {&this->maxHealth, &this->maxArmor, &this->maxResistance}) *maximum *= factor;
        if (isWeakAtFirst) {
            for (Stat* damage : this->DamageStats()) *damage = damage->Base() * factor;
            this->moveSpeed = this->maxMoveSpeed *= factor;
        }
        this->health = this->maxHealth;
        this->armor = this->maxArmor;
        this->resistance = this->maxResistance;
        for (size_t i = 0; i < this->skills.size(); ++i)
            this->skills[i]->SetReady((int(i) < firstSkillCount) == m_isFirstForm);
        this->ShowHealthBar();
    }
    void Rise() {
        m_isFirstForm = false;
        this->isDead = false;
        this->expGain = m_fullExpGain;
        this->RemoveAllEffects();  // they give back what they took from the first form
        SetStrength(1 / firstStrength);
        this->meleeDistance = secondDistance;
        this->myAnim->Play(riseClip);  // before the change: the second form never shows how it would fall
        this->myAnim->SetFigure(secondFigure);
        Effect::Show(riseEffect, this->Position(), this->HeightRatio());
        this->OnCancelCombat();
        this->PauseMove(riseTime);
        this->myAnim->Play(riseClip);
        OnRise();
        this->PlaySkillSound(0);
        this->template Invoke<&TwoFormEnemy::BecomeDetectable>(riseTime);
    }
    void BecomeDetectable() { this->SetDetectable(true); }

    bool m_isFirstForm = true;
    int m_fullExpGain = 0;
};
