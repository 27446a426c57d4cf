#pragma once
#include "ui/image.h"

// One of a hero's skills, with a star for every level learnt.
class SkillHeroItemUI : public Component {
public:
    Ref<Image> imgSkill;
    std::vector<Ref<Node>> levelStars;
    FIELDS(Component, imgSkill, levelStars)

    void SetData(int level, const std::string& sprite);
};
