#include "skill_button.h"

#include "aim.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/conduct/orders.h"
#include "battle/heroes/base_hero.h"
#include "battle_hud.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

REGISTER_COMPONENT(SkillButton)

void SkillButton::SetHero(BaseHero& hero) {
    m_hero = &hero;
    const BaseHeroSkill* skill = hero.skillModule.GetSkillCurrent();
    GetNode().SetActive(skill && skill->isReady);
    m_isSelected = m_hasClick = m_opensAgain = m_wasDead = false;
    m_wasReady = true;
    ShowForm();
    selectedGo->SetActive(false);
    lockGo->SetActive(false);
    hero.skillCast.Set<&SkillButton::HandleSkillCast>(this);
    hero.skillDropped.Set<&SkillButton::Close>(this);
    hero.ordersRefused.Add<&SkillButton::TryDeselect>(this);
    ShowCharges();
}

void SkillButton::ShowForm() {
    const BaseHeroSkill* skill = m_hero->skillModule.GetSkillCurrent();
    m_form = skill ? skill->Form() : 0;
    const std::string form = m_form > 0 ? "_" + std::to_string(m_form) : "";
    myImage->sprite = "Icons/skills/hero_" + std::to_string(m_hero->id) + "_0" + form;
}

void SkillButton::ShowCharges() {
    const SkillCharges& charges = m_hero->skillModule.charges;
    m_charges = charges.Count();
    stackLb->GetNode().Parent()->SetActive(charges.Most() > 1);
    stackLb->Write(std::to_string(m_charges));
    myImage->grey = m_charges < 1 || m_hero->isDead;
}

void SkillButton::OnUpdate() {
    if (!m_hero) return;
    const SkillCharges& charges = m_hero->skillModule.charges;
    cooldown->amount = charges.PartLeft();
    const int seconds = int(std::ceil(charges.SecondsLeft()));
    cooldownLb->Write(seconds > 0 ? std::to_string(seconds) : "");

    const bool isDead = m_hero->isDead, isReady = charges.IsReady();
    lockGo->SetActive(!isDead && !(m_hero->CheckCanUseSkill() && m_hero->skillModule.canSkill));

    const bool wasDead = std::exchange(m_wasDead, isDead);
    if (isDead && !wasDead) HandleDeath();
    if (isDead != wasDead || m_charges != charges.Count()) ShowCharges();
    if (const BaseHeroSkill* skill = m_hero->skillModule.GetSkillCurrent(); skill && skill->Form() != m_form)
        ShowForm();
    if (!std::exchange(m_wasReady, isReady) && isReady && flash) flash->Play("ready");
    if (m_opensAgain && isReady && !Ui::Get().input.First()) OpenAgain();
}

void SkillButton::OnPressed() {
    if (!m_hero || Battle::Now().IsDecided() || !m_hero->skillModule.charges.IsReady()) return;
    BattleHud* manager = BattleHud::Instance;
    const BaseHeroSkill* skill = m_hero->skillModule.GetSkillCurrent();
    const bool canCast = m_hero->skillModule.canSkill && skill && skill->isReady;
    if (canCast && !skill->moveToUse) return void(Orders::Cast(*m_hero, m_hero->Position()));
    if (m_isSelected) {
        const bool hadClick = m_hasClick;
        Close();
        if (hadClick) m_hero->CancelSkill();  // whatever has been opened since stays open
        else manager->SetUIState(UI_STATE::FREE);
        return m_hero->CancelSelectSkillHero();
    }
    if (!canCast) return;
    manager->CloseCurrentUI(false);
    Open();
}

void SkillButton::TryDeselect() {
    if (m_isSelected) OnPressed();
}

void SkillButton::Open() {
    BattleHud* manager = BattleHud::Instance;
    if (manager->currentUnit) BattleNews::DeselectUnit.Raise(manager->currentUnit);
    m_hasClick = false;
    m_isSelected = true;
    selectedGo->SetActive(true);
    manager->SetUIState(UI_STATE::TARGET);
    // After the change of state, which would close it again.
    BattleNews::TargetDone.Add<&SkillButton::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Add<&SkillButton::HandleOnUIStateChanged>(this);
    m_hero->SelectSkillHero();
    const BaseHeroSkill& skill = *m_hero->skillModule.GetSkillCurrent();
    OnSelected.Raise(m_hero, skill.range);
    if (Aim* aim = Aim::Instance) aim->Begin(skill);
}

void SkillButton::Close() {
    m_isSelected = m_hasClick = m_opensAgain = false;
    selectedGo->SetActive(false);
    BattleNews::TargetDone.Remove<&SkillButton::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Remove<&SkillButton::HandleOnUIStateChanged>(this);
}

void SkillButton::HandleOnUIStateChanged() {
    Close();
    m_hero->CancelSelectSkillHero();
}

void SkillButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    if (!isSuccess) return;
    m_hasClick = true;
    BattleNews::TargetDone.Remove<&SkillButton::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Remove<&SkillButton::HandleOnUIStateChanged>(this);
    Orders::Cast(*m_hero, point);
}

void SkillButton::HandleSkillCast() {
    Close();
    m_opensAgain = m_hero->skillModule.charges.Count() > 0;
    m_wasReady = false;
}

void SkillButton::HandleDeath() {
    if (m_isSelected && !m_hasClick) BattleHud::Instance->SetUIState(UI_STATE::FREE);
    Close();
    m_wasReady = false;
}

// Not for who has opened something else: his next tap is for that. A card that he looks at is in nobody's way.
void SkillButton::OpenAgain() {
    m_opensAgain = false;
    if (m_hero->isDead || !m_hero->CheckCanAutoSelectSkill()) return;
    const UI_STATE state = BattleHud::Instance->MyUIState();
    if (state != UI_STATE::FREE && state != UI_STATE::SELECT) return m_hero->CancelSelectSkillHero();
    OnPressed();
    Ui::Get().input.DeafenBriefly(*GetNode().GetInChildren<Button>());  // else a tap that was to aim would end it
    BattleHud::Instance->HandleAimedByItself();
}
