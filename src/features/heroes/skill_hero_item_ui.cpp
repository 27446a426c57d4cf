#include "skill_hero_item_ui.h"

REGISTER_COMPONENT(SkillHeroItemUI)

void SkillHeroItemUI::SetData(int level, const std::string& sprite) {
    imgSkill->sprite = sprite;
    for (size_t i = 0; i < levelStars.size(); ++i) levelStars[i]->SetActive(int(i) < level);
}
