#include "skill_button.h"

#include "battle/event_manager.h"
#include "battle/heroes/base_hero.h"
#include "ui/image.h"
#include "ui/text.h"
#include "ui_manager.h"

REGISTER_COMPONENT(SkillButton)

void SkillButton::SetData(BaseHero* hero, const SkillButtonData& data) {
    m_hero = hero;
    m_data = data;
    m_isSelected = m_hasClick = false;
    m_isAvailable = true;
    m_stack = data.stack;
    m_left = 0;
    CancelInvoke();
    SetImage("Icons/skills/hero_" + std::to_string(hero->id) + "_0");
    selectedGo->SetActive(false);
    lockGo->SetActive(false);
    ShowCharges();
}

void SkillButton::SetImage(const std::string& picture) { myImage->sprite = picture; }

void SkillButton::ShowCharges() {
    stackLb->GetNode().Parent()->SetActive(m_data.stack > 1);
    stackLb->Write(std::to_string(int(m_stack)));
    myImage->grey = m_stack < 1 || (m_hero && m_hero->isDead);
}

void SkillButton::OnUpdate() {
    m_left = std::max(m_left - World::Get().clock.delta, 0.0f);
    cooldown->amount = m_all > 0 ? m_left / m_all : 0;
    const int seconds = int(std::ceil(m_left));
    cooldownLb->Write(seconds > 0 ? std::to_string(seconds) : "");
    if (lockGo->IsActiveSelf() && m_hero->CheckCanUseSkill() && m_hero->skillModule.canSkill) lockGo->SetActive(false);
}

void SkillButton::OnPressed() {
    if (!m_isAvailable || !m_hero) return;
    UIManager* manager = UIManager::Instance;
    const BaseSkillHero* skill = m_hero->skillModule.GetSkillCurrent();
    const bool canCast = m_hero->skillModule.canSkill && skill && skill->IsReady;
    if (canCast && !skill->moveToUse) return m_hero->Skill(m_hero->Position());
    if (m_isSelected) {
        const bool hadClick = m_hasClick;
        Close();
        if (hadClick) CancelSkill();
        manager->SetUIState(UI_STATE::FREE);
        return m_hero->CancelSelectSkillHero();
    }
    manager->CloseCurrentUI(false);
    if (!canCast) return;
    Open();
    OnButtonPressed.Raise(this);
}

void SkillButton::Open() {
    UIManager* manager = UIManager::Instance;
    if (manager->currentUnit) EventManager::OnDeselectUnit(manager->currentUnit);
    m_hasClick = false;
    m_isSelected = true;
    selectedGo->SetActive(true);
    manager->SetUIState(UI_STATE::TARGET);
    // After the change of state, which would close it again.
    EventManager::TargetDone.Add<&SkillButton::HandleOnTargetDone>(this);
    EventManager::UIStateChanged.Add<&SkillButton::HandleOnUIStateChanged>(this);
    m_hero->SelectSkillHero();
    OnSelected.Raise(m_hero, m_hero->skillModule.GetSkillCurrent()->range);
}

void SkillButton::Close() {
    m_isSelected = m_hasClick = false;
    selectedGo->SetActive(false);
    EventManager::TargetDone.Remove<&SkillButton::HandleOnTargetDone>(this);
    EventManager::UIStateChanged.Remove<&SkillButton::HandleOnUIStateChanged>(this);
}

void SkillButton::HandleOnUIStateChanged() {
    if (m_hasClick) return;
    Close();
    m_hero->CancelSelectSkillHero();
}

void SkillButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    if (!isSuccess) return;
    m_hasClick = true;
    EventManager::TargetDone.Remove<&SkillButton::HandleOnTargetDone>(this);
    EventManager::UIStateChanged.Remove<&SkillButton::HandleOnUIStateChanged>(this);
    m_hero->Skill(point);
}

void SkillButton::HandleOnButtonPressed(SkillButton* button) {
    if (button != this && m_isSelected && !m_hasClick) Close();
}

void SkillButton::CancelSkill() {
    Close();
    m_hero->CancelSkill();
    m_opensAgain = false;
}

void SkillButton::CompleteSkill() {
    Close();
    m_isAvailable = false;
    float wait = m_data.cooldown;
    m_opensAgain = m_stack > 1;
    if (m_data.stack > 1) {
        if (m_stack >= m_data.stack) {  // the first of them: from now on they come back one by one
            m_refillBegan = World::Get().clock.now;
            InvokeRepeating<&SkillButton::IEIncrementStack>(m_data.cooldown, m_data.cooldown);
        }
        wait = m_opensAgain
                   ? m_data.time_stack
                   : std::clamp(float(m_refillBegan + m_data.cooldown - World::Get().clock.now), 0.0f, m_data.cooldown);
    }
    m_stack = std::max(m_stack - 1, 0.0f);
    ShowCharges();
    Wait(wait, wait);
    if (m_stack < 1) m_hero->UseAllSkillStack();
}

void SkillButton::Wait(float seconds, float all) {
    m_left = seconds;
    m_all = all;
    Invoke<&SkillButton::CanUseAgain>(seconds);
}

void SkillButton::IEIncrementStack() {
    m_stack = std::min(m_stack + 1, m_data.stack);
    m_refillBegan = World::Get().clock.now;
    ShowCharges();
    if (m_stack >= m_data.stack) CancelInvoke<&SkillButton::IEIncrementStack>();
}

void SkillButton::CanUseAgain() {
    m_isAvailable = true;
    if (m_data.stack <= 1) m_stack = 1;
    ShowCharges();
    if (flash) flash->Play("ready");
    if (std::exchange(m_opensAgain, false) && m_hero->CheckCanAutoSelectSkill() && !m_hero->isDead) OnPressed();
}

void SkillButton::UpdateTimeCooldownRemain(float seconds, float part) {
    if (!m_isAvailable) Wait(seconds, part > 0 ? seconds / part : seconds);
}

void SkillButton::UpdateDead(float seconds) {
    if (!m_hero || !GetNode().IsActive()) return;
    if (m_isSelected && !m_hasClick) UIManager::Instance->SetUIState(UI_STATE::FREE);
    Close();
    CancelInvoke();
    m_opensAgain = false;
    m_stack = m_data.stack;
    m_isAvailable = false;
    if (seconds > 0) Wait(seconds, seconds);
    else m_left = 0, CanUseAgain();
    ShowCharges();
}
