#pragma once
#include "base/types/hero_type.h"
#include "i_skill_data.h"

// Creates an empty record for a hero's skill, from 0 to 3. Returns null if the hero does not have this skill.
std::shared_ptr<ISkillData> MakeHeroSkill(HeroType hero, int index);
