#pragma once
#include "battle/units/base_skill.h"

class DragoonSoldier;

// Data of AvengeSkill: a dragoon who dies fights on as a soul for a while.
class AvengeSkillData : public BaseSkill {
public:
    PerLevel<float> lifeTime{}, attackIntervalReduction{};  // lifeTime: seconds; attackIntervalReduction: a fraction
    SkillDetailsData GetDetails(int level) const override {
        return {0, std::nearbyint(AttackSpeedIncrease()[size_t(level)] * 100), 0, lifeTime[level]};
    }
    SkillUnlockDetailsData GetUnlockDetails() const override {
        return {"", BaseSkill::FormatLevels(AttackSpeedIncrease(), true), "", BaseSkill::FormatLevels(lifeTime, false)};
    }

protected:
    void ReadLevel(const Row& row, int level) override;

private:
    PerLevel<float> AttackSpeedIncrease() const;  // converts the reduction to a gain in attacks per second
};

class TavishSoulSkillData : public AvengeSkillData {};  // for the souls that Tavish summons

// Turns a dying dragoon into a soul, once in each life. The soul has full health, attacks faster and takes no damage.
// It dies after some seconds.
class AvengeSkill : public Component {
public:
    std::string soulFigure, castSkillSound;
    FIELDS(Component, soulFigure, castSkillSound)

    void Init();  // whenever the dragoon spawns
    bool CanAvenge() const;
    void PlaySkill();
    bool IsSoul() const { return m_state != State::LIVING; }
    bool IsRising() const { return m_state == State::RISING; }

protected:
    void OnCreate() override;
    virtual float SkillAnimationTime() const { return 1.25f; }
    virtual float GetLifeTime() const;  // seconds, without the extra time from effects

private:
    enum class State { LIVING, RISING, SOUL };
    float UseBonusLifeTime();
    void BecomeSoul();
    void Die();
    Ref<DragoonSoldier> m_soldier;
    std::string m_livingFigure;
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
