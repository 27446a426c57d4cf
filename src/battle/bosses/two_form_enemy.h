#pragma once
#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"
#include "picture/headwear.h"

// An enemy that must be defeated twice. The first form has only a share of the strength. After its defeat the second
// form rises, with full strength and other skills. Only the second form's death raises EnemyKilled.
template<std::derived_from<BaseEnemy> Base>
class TwoFormEnemy : public Base {
public:
    std::string secondFigure, riseClip;
    float firstStrength = 0.5f;        // the first form's share of health, armor and resistance
    bool isWeakAtFirst = false;        // the share also applies to damage and speed
    int firstSkillCount = 0;           // the first skills belong to the first form, all others to the second
    float downTime = 1, riseTime = 1;  // seconds on the ground, then seconds of rising; undetectable during both
    EffectId::Value riseEffect{};
    float firstDistance = 0.7f, secondDistance = 0.7f;  // meleeDistance of each form
    FIELDS(Base, secondFigure, riseClip, firstStrength, isWeakAtFirst, firstSkillCount, downTime, riseTime, riseEffect,
           firstDistance, secondDistance)
    OPERATIONS(Base, PlayRiseSound)

    void PlayRiseSound() { this->PlaySkillSound(0); }
    using Base::Init;
    void Init(const LaneRef& startLane) override {
        m_isFirstForm = true;
        this->meleeDistance = firstDistance;
        if (m_firstFigure.empty()) m_firstFigure = this->myAnim->figure;
        this->myAnim->SetFigure(m_firstFigure);
        Base::Init(startLane);
        m_fullExpGain = std::exchange(this->expGain, 0);  // only the second form's death gives experience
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
            this->maxMoveSpeed *= factor;
            this->moveSpeed = this->maxMoveSpeed;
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
        this->RemoveAllEffects();  // restores the stats that SetStrength then scales
        SetStrength(1 / firstStrength);
        this->meleeDistance = secondDistance;
        this->myAnim->Play(riseClip);  // before SetFigure, or the second figure would show a death clip
        const auto headwear = m_firstFigure.substr(Headwear::NameWithout(m_firstFigure).size());
        this->myAnim->SetFigure(secondFigure + headwear);
        Effect::Show(riseEffect, this->Position(), this->HeightRatio());
        this->SetFleeing(false);  // enemies on the ground miss the order to stop fleeing
        this->CancelCombat();
        this->PauseMove(riseTime);
        this->myAnim->Play(riseClip);  // again, with the length that it has in the second figure
        OnRise();
        this->template Invoke<&TwoFormEnemy::BecomeDetectable>(riseTime);
    }
    void BecomeDetectable() { this->SetDetectable(true); }

    std::string m_firstFigure;  // the template's figure, with seasonal headwear
    bool m_isFirstForm = true;
    int m_fullExpGain = 0;
};
