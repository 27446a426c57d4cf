#include "hero_skills_panel.h"

#include "base/build_settings.h"
#include "base/sound/sound_manager.h"
#include "base/types/item_type.h"
#include "design/skills/i_skill_data.h"
#include "design/texts/phrases.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "hero_shop.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(HeroSkillsPanel)

HeroItem* HeroSkillsPanel::Hero() const { return Profile<Progress>().GetHeroItem(m_hero); }

// Why the skill cannot be trained, apart from missing points. Empty if it can.
static std::string TrainingObstacle(HeroItem& hero, int skill) {
    const int level = hero.GetSkill(skill)->level;
    if (level >= BuildSettings::Instance().limitMaxSkillHero) return Phrases::GetText("popup/notify_maxlevelskill");
    constexpr int kLevelsForActive = 5;  // hero levels for each further level of the active skill, which has index 0
    if (const int needed = kLevelsForActive * level; skill == 0 && hero.level < needed)
        return Phrases::GetText("popup/notify_require_level", {needed});
    return "";
}

void HeroSkillsPanel::SetData(int heroId) {
    if (m_hero != heroId) {
        m_hero = heroId;
        m_skill = 0;
        btnTrain->interactable = false;
    }
    HeroItem* hero = Hero();
    if (!hero) return;
    const int points = hero->FreeSkillPoints();
    const bool hadPoints = btnTrain->interactable;  // at the last refresh; false for a newly selected hero
    // If the selected skill cannot be trained, select the next one that can. In the tutorial, the player chooses.
    if (points > 0 && !hadPoints && !TutorialData::CanShowHeroRoomTutorial())
        for (size_t tried = 0; tried < skills.size() && !TrainingObstacle(*hero, m_skill).empty(); ++tried)
            m_skill = (m_skill + 1) % int(skills.size());
    for (size_t i = 0; i < skills.size(); ++i)
        if (const Skill* skill = hero->GetSkill(int(i)))
            skills[i]->SetData(skill->level, PictureNames::HeroSkillIcon(heroId, int(i)));
    lbSkillPoint->SetPlainText(std::to_string(points));
    lbResetPrice->SetPlainText(std::to_string(resetPrice));
    btnTrain->interactable = points > 0;
    btnTrain->GetNode().SetActive(hero->IsUnlocked() && (points > 0 || HeroShop::CanLevelUp(*hero)));
    btnResetSkill->interactable = points < hero->level - 1;
    btnResetSkill->GetNode().SetActive(hero->IsUnlocked());
    skillToggles->Select(m_skill);
    ShowSkill(m_skill);
}

void HeroSkillsPanel::ShowSkill(int index) {
    HeroItem* hero = Hero();
    const Skill* learnt = hero ? hero->GetSkill(index) : nullptr;
    const auto row = Tables::heroes[m_hero];
    const auto skill = row && hero ? row->GetSkill(index, hero->ComputeStats()) : nullptr;
    if (!learnt || !skill) return;
    m_skill = index;
    btnTrain->Get<Image>()->grey = !TrainingObstacle(*hero, m_skill).empty();  // a tap still tells the reason
    const std::string name = std::to_string(m_hero) + "_" + std::to_string(index);
    lbNameSkill->ShowKey("hero/hero_nameskill" + name);
    constexpr int kMaxDetails = 11;  // placeholders in a skill's text
    std::vector<TextValue> details;
    for (int i = 0; i < kMaxDetails; ++i) details.emplace_back(skill->GetDetails(i, learnt->level));
    lbDetailsSkill->ShowKey("hero/hero_skill" + name, std::move(details));
    cooldownGo->SetActive(skill->HasCooldown());
    if (!skill->HasCooldown()) return;
    lbSkillCooldown->SetPlainText(Phrases::Seconds(Texts::FormatNumber(skill->GetCooldown(learnt->level), "0.00")));
}

void HeroSkillsPanel::TrainSkill() {
    HeroItem* hero = Hero();
    Skill* skill = hero ? hero->GetSkill(m_skill) : nullptr;
    if (!skill || hero->FreeSkillPoints() <= 0) return;
    if (const std::string reason = TrainingObstacle(*hero, m_skill); !reason.empty()) return Popups::Notify(reason);
    ++skill->level;
    SoundManager::PlayUISound(UiSound::BUY);
    Profile<Progress>().SaveSoon();
}

void HeroSkillsPanel::OnClickBtnResetSkill() {
    const BaseItem price(0, resetPrice, int(ItemType::Gem));
    if (!Profile<Money>().RequireBalance(price)) return;
    ScreenStack::Instance().PopUp(PurchaseQuestion{
        Phrases::GetText("popup/require_reset_skills"), {price.Clone()}, WhileAlive(this, [this](bool isYes) {
            HeroItem* hero = Hero();
            if (isYes && hero && HeroShop::ResetSkill(*hero, resetPrice)) SetData(m_hero);
        })});
}
