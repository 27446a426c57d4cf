#pragma once
#include "battle/units/base_skill.h"

class DragoonSoldier;

// A fallen dragoon answers the roll call once more.
class AvengeSkillData : public BaseSkill {
public:
    PerLevel<float> lifeTime{}, attackIntervalReduction{};  // seconds; the part of the wait between two blows that goes
    SkillDetailsData GetDetails(int level) const override {
        return {0, std::nearbyint(AttackSpeedIncrease()[size_t(level)] * 100), 0, lifeTime[level]};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override {
        return {"", BaseSkill::GetUnlockDetails(AttackSpeedIncrease(), true), "",
                BaseSkill::GetUnlockDetails(lifeTime, false)};
    }

protected:
    void ReadLevel(const Row& row, int level) override;

private:
    PerLevel<float> AttackSpeedIncrease() const;  // so many more blows come of it
};

class TavishSoulSkillData : public AvengeSkillData {};  // of the souls that a hero calls up

// Lets its dragoon rise, once in a life. He is healed and cleansed, and for some seconds a soul who strikes faster and
// whom nothing hurts; then he falls for good.
class AvengeSkill : public Component {
public:
    std::string soulFigure, castSkillSound;
    FIELDS(Component, soulFigure, castSkillSound)

    void Init();  // a new life
    bool CanAvenge() const;
    void PlaySkill();
    bool IsSoul() const { return m_state != State::LIVING; }
    bool IsRising() const { return m_state == State::RISING; }

protected:
    void OnCreate() override;
    virtual float SkillAnimationTime() const { return 1.25f; }
    virtual float GetLifeTime() const;  // without what others add

private:
    enum class State { LIVING, RISING, SOUL };
    float UseBonusLifeTime();
    void BecomeSoul();
    void Die();
    Ref<DragoonSoldier> m_soldier;
    std::string m_livingFigure;  // of the living
    State m_state = State::LIVING;
    bool m_isUsed = false;
    float m_soulTime = 0;
};

class TavishSoulSkill : public AvengeSkill {
public:
    float lifeTime = 0;  // set by the hero's skill, before the soul's Init

protected:
    float SkillAnimationTime() const override { return 5 / 12.f; }
    float GetLifeTime() const override { return lifeTime; }
};
