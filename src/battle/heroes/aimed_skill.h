#pragma once
#include "base_hero.h"

// Base class of player skills with a limited cast range. `Range` and `Radius` are the fields of the skill's data record
// that hold the cast range and the effect radius. The radius is 0 if `Radius` is missing.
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
    // Blocks debuffs and postpones orders for this time, even if the cast is interrupted earlier.
    void ProtectCastFor(float seconds) {
        myHero->BeginProtectedCast();
        Invoke<&AimedSkill::EndProtection>(seconds);
    }

private:
    void EndProtection() { myHero->EndProtectedCast(); }
};
