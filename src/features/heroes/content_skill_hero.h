#pragma once
#include "skill_hero_item_ui.h"
#include "ui/button.h"
#include "ui/text.h"
#include "ui/toggle_group.h"

class HeroItem;

// A hero's four skills: what they do, and the points that make them better.
class ContentSkillHero : public Component {
public:
    Ref<Text> lbNameSkill, lbDetailsSkill, lbSkillCooldown, lbSkillPoint, lbResetPrice;
    Ref<Node> cooldownGo;
    Ref<Button> btnTrain, btnResetSkill;
    Ref<ToggleGroup> group;
    std::vector<Ref<SkillHeroItemUI>> listSkill;  // the active one first
    int gemResetSkill = 0;
    FIELDS(Component, lbNameSkill, lbDetailsSkill, lbSkillCooldown, lbSkillPoint, lbResetPrice, cooldownGo, btnTrain,
           btnResetSkill, group, listSkill, gemResetSkill)
    OPERATIONS(Component, OnChange, TrainSkill, OnClickBtnResetSkill)

    void SetData(int heroId);
    void OnChange(int index);  // another skill is chosen
    void TrainSkill();
    void OnClickBtnResetSkill();

private:
    HeroItem* Hero() const;
    std::string WhyNotNow(HeroItem& hero) const;
    int m_hero = -1, m_skill = 0;
};
