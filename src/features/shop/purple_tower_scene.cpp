#include "purple_tower_scene.h"

#include "battle/towers/base_tower.h"
#include "design/texts/phrases.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(PurpleTowerScene)

void PurpleTowerScene::OnOpenWith(const PurpleTowerParams& tower) {
    constexpr int kLevel = 3, kBranch = 2;
    const std::string line = std::to_string(int(tower.line)), row = line + "_" + std::to_string(kLevel + kBranch);
    const auto text = [&row](const char* field) { return Phrases::GetText("tower/tower_" + (field + ("_" + row))); };
    title->SetText(text("name"));
    description->SetText(text("description") + "\n" + text("skill_unlock_details"));
    image->sprite = PictureNames::TowerIcon(int(tower.line), kLevel, kBranch);

    const auto* towerTemplate =
        World::Get().templates.Get<BaseTower>(TemplateNames::Tower(int(tower.line), kLevel, kBranch));
    for (size_t i = 0; towerTemplate && i < std::min(skillNames.size(), towerTemplate->mySkills.size()); ++i) {
        BaseSkill& baseSkill = *towerTemplate->mySkills[i].skill;
        baseSkill.ReadSkillData();  // outside battles nothing else reads the data
        const SkillUnlockDetailsData details = baseSkill.GetUnlockDetails();
        const std::string skill = row + "_" + std::to_string(i);
        skillNames[i]->ShowKey("tower/tower_skill_name_" + skill);
        skillDetails[i]->ShowKey("tower/tower_skill_details_" + skill, {details.begin(), details.end()});
    }
}
