#include "skill_button.h"

#include "aim_indicator.h"
#include "base/build_settings.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/heroes/base_hero.h"
#include "battle/rules/orders.h"
#include "battle_hud.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

REGISTER_COMPONENT(SkillButton)

void SkillButton::SetHero(BaseHero& hero) {
    m_hero = &hero;
    const BaseHeroSkill* skill = hero.skillModule.PlayerSkill();
    GetNode().SetActive(skill && skill->isReady);
    m_isSelected = m_hasOrder = m_willReselect = m_wasDead = false;
    m_wasReady = true;
    ShowIcon();
    selectedGo->SetActive(false);
    lockGo->SetActive(false);
    hero.skillCast.Set<&SkillButton::HandleSkillCast>(this);
    hero.skillCancelled.Set<&SkillButton::Deselect>(this);
    hero.ordersRefused.Add<&SkillButton::TryDeselect>(this);
    ShowCharges();
}

void SkillButton::ShowIcon() {
    const BaseHeroSkill* skill = m_hero->skillModule.PlayerSkill();
    m_iconIndex = skill ? skill->IconIndex() : 0;
    const std::string suffix = m_iconIndex > 0 ? "_" + std::to_string(m_iconIndex) : "";
    myImage->sprite = "Icons/skills/hero_" + std::to_string(m_hero->id) + "_0" + suffix;
}

void SkillButton::ShowCharges() {
    const SkillCharges& charges = m_hero->skillModule.charges;
    m_charges = charges.Count();
    stackLb->GetNode().Parent()->SetActive(charges.Max() > 1);
    stackLb->SetText(std::to_string(m_charges));
    myImage->grey = m_charges < 1 || m_hero->isDead;
}

void SkillButton::OnUpdate() {
    if (!m_hero) return;
    const SkillCharges& charges = m_hero->skillModule.charges;
    const bool isDead = m_hero->isDead, isReady = charges.IsReady();
    constexpr float kLighter = 0.55f;  // the next charge is on its way, but the skill can be cast already
    cooldown->fillAmount = isReady ? charges.FractionLeftToNextCharge() : charges.FractionLeft();
    cooldown->Get<Rect>()->alpha = isReady ? kLighter : 1;
    const float seconds = charges.SecondsLeft();
    cooldownLb->SetText(seconds <= 0                       ? ""
                        : BuildSettings::Instance().isTest ? Texts::FormatNumber(seconds, "0.00")
                                                           : std::to_string(int(std::ceil(seconds))));

    lockGo->SetActive(!isDead && !(m_hero->CanUseSkill() && m_hero->skillModule.canCast));

    const bool wasDead = std::exchange(m_wasDead, isDead);
    if (isDead && !wasDead) HandleDeath();
    if (isDead != wasDead || m_charges != charges.Count()) ShowCharges();
    if (const BaseHeroSkill* skill = m_hero->skillModule.PlayerSkill(); skill && skill->IconIndex() != m_iconIndex)
        ShowIcon();
    const bool wasReady = std::exchange(m_wasReady, isReady);
    if (isReady && !wasReady && flash) flash->Play("ready");
    if (m_willReselect && isReady && !Ui::Get().input.FirstTouch()) Reselect();
}

void SkillButton::OnPressed() {
    if (!m_hero || m_hero->isDead || Battle::Current().IsDecided() || !m_hero->skillModule.charges.IsReady()) return;
    BattleHud* hud = BattleHud::Instance;
    const BaseHeroSkill* skill = m_hero->skillModule.PlayerSkill();
    const bool canCast = m_hero->skillModule.canCast && skill && skill->isReady;
    if (canCast && !skill->needsTargetPosition) return void(Orders::CastSkill(*m_hero, m_hero->Position()));
    if (m_isSelected) {
        const bool hadOrder = m_hasOrder;
        Deselect();
        if (hadOrder) m_hero->CancelSkill();  // the UI state does not change, so other panels stay open
        else hud->SetUIState(UI_STATE::FREE);
        return m_hero->CancelAiming();
    }
    if (!canCast) return;
    hud->ClosePanel(false);
    Select();
}

void SkillButton::TryDeselect() {
    if (m_isSelected) OnPressed();
}

void SkillButton::Select() {
    BattleHud* hud = BattleHud::Instance;
    if (hud->currentUnit) BattleEvents::DeselectUnit.Raise(hud->currentUnit);
    m_hasOrder = false;
    m_isSelected = true;
    selectedGo->SetActive(true);
    hud->SetUIState(UI_STATE::TARGET);
    // Subscribe after SetUIState, which would deselect the skill again.
    BattleEvents::TargetChosen.Add<&SkillButton::HandleOnTargetDone>(this);
    BattleEvents::UIStateChanged.Add<&SkillButton::HandleOnUIStateChanged>(this);
    m_hero->StartAiming();
    const BaseHeroSkill& skill = *m_hero->skillModule.PlayerSkill();
    OnSelected.Raise(m_hero, skill.range);
    if (AimIndicator* aim = AimIndicator::Instance) aim->Begin(skill);
}

void SkillButton::Deselect() {
    m_isSelected = m_hasOrder = m_willReselect = false;
    selectedGo->SetActive(false);
    BattleEvents::TargetChosen.Remove<&SkillButton::HandleOnTargetDone>(this);
    BattleEvents::UIStateChanged.Remove<&SkillButton::HandleOnUIStateChanged>(this);
}

void SkillButton::HandleOnUIStateChanged() {
    Deselect();
    m_hero->CancelAiming();
}

void SkillButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    if (!isSuccess) return;
    m_hasOrder = true;
    BattleEvents::TargetChosen.Remove<&SkillButton::HandleOnTargetDone>(this);
    BattleEvents::UIStateChanged.Remove<&SkillButton::HandleOnUIStateChanged>(this);
    Orders::CastSkill(*m_hero, point);
}

void SkillButton::HandleSkillCast() {
    Deselect();
    m_willReselect = m_hero->skillModule.charges.Count() > 0;
    m_wasReady = false;
}

void SkillButton::HandleDeath() {
    if (m_isSelected && !m_hasOrder) BattleHud::Instance->SetUIState(UI_STATE::FREE);
    Deselect();
    m_wasReady = false;
}

// Selects the skill again while charges are left, unless the player has opened another panel, for which the next tap is
// meant. The card of a unit does not count as a panel.
void SkillButton::Reselect() {
    m_willReselect = false;
    if (m_hero->isDead || !m_hero->CanAutoSelectSkill()) return;
    const UI_STATE state = BattleHud::Instance->UIState();
    if (state != UI_STATE::FREE && state != UI_STATE::SELECT) return m_hero->CancelAiming();
    OnPressed();
    // Otherwise a late tap on the button would deselect the skill.
    Ui::Get().input.IgnoreBriefly(*GetNode().GetInChildren<Button>());
    BattleHud::Instance->IgnoreTapsBriefly();
}
