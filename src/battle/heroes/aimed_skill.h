#pragma once
#include "base_hero.h"

// Base class of player skills with a limited cast range. `Range` names the field of the skill's data record that holds
// this range. `Radius` names the field that holds the effect radius; without it the radius is 0.
template<auto Range, auto Radius = nullptr>
class AimedSkill;

template<class Record, float Record::*Range, auto Radius>
class AimedSkill<Range, Radius> : public BaseHeroSkill {
public:
    void SetLevel(int level) override {
        BaseHeroSkill::SetLevel(level);
        if (const auto* skill = Data<Record>()) range = skill->*Range;
    }
    float EffectRadius() const override {
        if constexpr (std::is_null_pointer_v<decltype(Radius)>) return 0;
        else if (const auto* skill = Data<Record>()) return skill->*Radius;
        else return 0;
    }

protected:
    // Blocks debuffs and postpones orders for this time. An interrupted cast does not end the protection.
    void ProtectCastFor(float seconds) {
        myHero->BeginProtectedCast();
        Invoke<&AimedSkill::EndProtection>(seconds);
    }

private:
    void EndProtection() { myHero->EndProtectedCast(); }
};
