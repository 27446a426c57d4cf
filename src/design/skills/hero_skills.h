#pragma once
#include "base/types/hero_type.h"
#include "i_skill_data.h"

// An empty record for a hero's skill, from 0 to 3; none for one that he does not have.
std::shared_ptr<ISkillData> MakeHeroSkill(HeroType hero, int index);
