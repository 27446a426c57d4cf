#pragma once
#include "base_hero.h"

// A skill of the player's that reaches only so far; `Reach` is the number of its table that says how far.
template<auto Reach>
class AimedSkill;

template<class Record, float Record::*Reach>
class AimedSkill<Reach> : public BaseSkillHero {
public:
    void SetData(int level) override {
        BaseSkillHero::SetData(level);
        if (const auto* skill = Data<Record>()) range = skill->*Reach;
    }

protected:
    // Nothing interrupts him while he casts it. It ends by itself, also when he is kept from finishing it.
    void ImmuneFor(float seconds) {
        myHero->ImmuneToSkill();
        Invoke<&AimedSkill::LetGo>(seconds);
    }

private:
    void LetGo() { myHero->RemoveImmuneToSkill(); }
};
