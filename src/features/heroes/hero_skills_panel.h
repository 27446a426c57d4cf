#pragma once
#include "skill_hero_item_ui.h"
#include "ui/button.h"
#include "ui/text.h"
#include "ui/toggle_group.h"

class HeroItem;

// A hero's four skills: their descriptions, and the skill points to train them.
class HeroSkillsPanel : public Component {
public:
    Ref<Text> lbNameSkill, lbDetailsSkill, lbSkillCooldown, lbSkillPoint, lbResetPrice;
    Ref<Node> cooldownGo;
    Ref<Button> btnTrain, btnResetSkill;
    Ref<ToggleGroup> skillToggles;
    std::vector<Ref<SkillHeroItemUI>> skills;  // the active skill first
    int resetPrice = 0;
    FIELDS(Component, lbNameSkill, lbDetailsSkill, lbSkillCooldown, lbSkillPoint, lbResetPrice, cooldownGo, btnTrain,
           btnResetSkill, skillToggles, skills, resetPrice)
    OPERATIONS(Component, ShowSkill, TrainSkill, OnClickBtnResetSkill)

    void SetData(int heroId);
    void ShowSkill(int index);
    void TrainSkill();
    void OnClickBtnResetSkill();

private:
    HeroItem* Hero() const;
    int m_hero = -1, m_skill = 0;
};
