#include "hero_button.h"

#include "battle/event_manager.h"
#include "battle/game_play_utils.h"
#include "battle/heroes/base_hero.h"
#include "design/stats_utils.h"
#include "skill_button.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"
#include "unit_picture.h"

REGISTER_COMPONENT(HeroButton)

void HeroButton::SetMyHero(BaseHero* hero) {
    m_hero = hero;
    GetNode().SetActive(hero);
    if (hero) hero->HeroSelected.Add<&HeroButton::Hero_HeroSelected>(this);
}

void HeroButton::Init() {
    GetNode().SetActive(m_hero);
    if (!m_hero) return;
    if (const BaseSkillHero* skill = m_hero->skillModule.GetSkillCurrent())
        mySkill->SetData(m_hero, skill->GetSkillButtonData());
    heroIcon->sprite = PictureOf(*m_hero);
    heroIcon->grey = false;
    frame->sprite = frameState[0];
    healthBar->Set(1, true);
    mask->amount = 0;
    m_deadLeft = 0;
    CancelInvoke();
    m_isSelected = false;
    m_isAvailable = true;
    m_hero->OnExpChange.Remove<&HeroButton::HandleOnUpExp>(this);
    m_hero->OnExpChange.Add<&HeroButton::HandleOnUpExp>(this);
    UpdateExpUpLevel();
}

void HeroButton::UpdateExpUpLevel() {
    level->Write(std::to_string(m_hero->level));
    HandleOnUpExp();
}

void HeroButton::HandleOnUpExp() {
    if (!expBar) return;
    const float from = StatsUtils::GetExpHeroUpLevel(m_hero->level - 1);
    const float to = StatsUtils::GetExpHeroUpLevel(m_hero->level);
    expBar->Set(to > from ? (m_hero->exp - from) / (to - from) : 0);
}

void HeroButton::UpdateHealthUI(float part) { healthBar->Set(part); }

void HeroButton::UpdateDead(float seconds) {
    CancelInvoke();
    m_isAvailable = false;
    frame->sprite = frameState[0];
    heroIcon->grey = seconds > 0;
    m_deadTime = m_deadLeft = seconds;
    if (m_isSelected) UIManager::Instance->CloseCurrentUI(true);
    if (seconds > 0) Invoke<&HeroButton::CanUseAgain>(seconds);
    else CanUseAgain();
}

void HeroButton::OnUpdate() {
    m_deadLeft = std::max(m_deadLeft - World::Get().clock.delta, 0.0f);
    mask->amount = m_deadTime > 0 ? m_deadLeft / m_deadTime : 0;
    if (lockGo->IsActiveSelf() && !m_hero->IsStun()) lockGo->SetActive(false);
}

float HeroButton::GetCooldownDeadRemain() const { return m_hero && m_hero->isDead ? m_deadLeft : 0; }

void HeroButton::CanUseAgain() {
    m_isAvailable = true;
    heroIcon->grey = false;
}

void HeroButton::UpdateLock() { lockGo->SetActive(true); }

void HeroButton::OnPressed() {
    if (!m_isAvailable) return;
    if (!m_isSelected) return m_hero->SelectUnit();
    EventManager::OnDeselectUnit(m_hero);
    UIManager::Instance->CloseCurrentUI(true);
}

void HeroButton::TryDeselect() {
    if (CheckIsSelect()) OnPressed();
}

void HeroButton::Hero_HeroSelected() {
    UIManager::Instance->TryOpenUI(*this);
    // After the change of state, which would close it again.
    EventManager::TargetDone.Add<&HeroButton::HandleOnTargetDone>(this);
    EventManager::UIStateChanged.Add<&HeroButton::Close>(this);
}

void HeroButton::Open() {
    m_isSelected = true;
    frame->sprite = frameState[1];
}

void HeroButton::Close() {
    EventManager::TargetDone.Remove<&HeroButton::HandleOnTargetDone>(this);
    EventManager::UIStateChanged.Remove<&HeroButton::Close>(this);
    m_isSelected = false;
    frame->sprite = frameState[0];
}

void HeroButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    if (isSuccess) {
        m_hero->HandleOnSelectPosition(point);
    } else {
        // as near to there as he can get
        const Vec2 near = GamePlayUtils::HandleCheckNearestPosition(point, m_hero->Position());
        if (near != Vec2(m_hero->Position())) return EventManager::OnTargetDone({near.x, near.y, near.y / 10}, true);
    }
    EventManager::OnDeselectUnit(m_hero);
}
