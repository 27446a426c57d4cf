#pragma once
#include "base_hero.h"

// A skill of the player's that is cast only so far. `Range` is the number of its table that says how far, `Region` the
// one that says how much it fills there.
template<auto Range, auto Region = nullptr>
class AimedSkill;

template<class Record, float Record::*Range, auto Region>
class AimedSkill<Range, Region> : public BaseHeroSkill {
public:
    void SetLevel(int level) override {
        BaseHeroSkill::SetLevel(level);
        if (const auto* skill = Data<Record>()) range = skill->*Range;
    }
    float EffectRadius() const override {
        if constexpr (std::is_null_pointer_v<decltype(Region)>) return 0;
        else if (const auto* skill = Data<Record>()) return skill->*Region;
        else return 0;
    }

protected:
    // Nothing interrupts him while he casts it. It ends by itself, also when he is kept from finishing it.
    void ProtectCastFor(float seconds) {
        myHero->BeginProtectedCast();
        Invoke<&AimedSkill::EndProtection>(seconds);
    }

private:
    void EndProtection() { myHero->EndProtectedCast(); }
};
