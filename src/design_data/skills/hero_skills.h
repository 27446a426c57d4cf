#pragma once
#include "i_skill_data.h"
#include "types/hero_type.h"

// An empty record for a hero's skill, from 0 to 3; none for one that he does not have.
std::shared_ptr<ISkillData> GetSkillHero(HeroType hero, int index);
