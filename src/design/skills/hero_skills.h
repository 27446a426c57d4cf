#pragma once
#include "base/types/hero_type.h"
#include "i_skill_data.h"

// Creates an empty record for a hero's skill. The player casts skill 0; skills 1 to 3 work by themselves. Returns null
// if the hero does not have this skill.
std::shared_ptr<ISkillData> MakeHeroSkill(HeroType hero, int index);
