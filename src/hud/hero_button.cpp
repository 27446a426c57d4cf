#include "hero_button.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/ground_position.h"
#include "battle/heroes/base_hero.h"
#include "battle/map_controller.h"
#include "battle/rules/orders.h"
#include "design/units/stat_limits.h"
#include "ui/button.h"
#include "unit_picture.h"

REGISTER_COMPONENT(HeroButton)

void HeroButton::SetMyHero(BaseHero& hero) {
    m_hero = &hero;
    GetNode().SetActive(true);
    hero.heroSelected.Add<&HeroButton::HandleHeroSelected>(this);
    hero.ordersRefused.Add<&HeroButton::TryDeselect>(this);
    hero.onExpChange.Add<&HeroButton::ShowLevel>(this);
    skillButton->SetHero(hero);
    heroIcon->sprite = PictureOf(hero);
    heroIcon->grey = false;
    frame->sprite = frameSprites[0];
    healthBar->Set(1, true);
    m_isSelected = m_wasDead = false;
    ShowLevel();
}

void HeroButton::ShowLevel() {
    level->SetText(std::to_string(m_hero->level));
    if (expBar) expBar->Set(StatLimits::LevelProgress(m_hero->level, double(m_hero->exp)));
}

void HeroButton::OnUpdate() {
    if (!m_hero) return;
    healthBar->Set(m_hero->maxHealth > 0 ? m_hero->health / m_hero->maxHealth : 0);
    mask->fillAmount = m_hero->reviveTime > 0 ? RemainingReviveTime() / m_hero->reviveTime : 0;
    lockGo->SetActive(m_hero->IsStunned() && !m_hero->isDead);
    const bool wasDead = std::exchange(m_wasDead, m_hero->isDead);
    if (m_hero->isDead != wasDead) HandleDeathOrRevival(m_hero->isDead);
}

void HeroButton::HandleDeathOrRevival(bool isDead) {
    frame->sprite = frameSprites[0];
    heroIcon->grey = isDead;
    if (m_isSelected) BattleHud::Instance->ClosePanel(true);
}

float HeroButton::RemainingReviveTime() const {
    return m_hero && m_hero->isDead ? std::max(m_hero->remainingReviveTime, 0.0f) : 0;
}

bool HeroButton::CanBeSelected() const { return m_hero && !m_hero->isDead && !Battle::Current().IsDecided(); }

void HeroButton::OnPressed() {
    if (!CanBeSelected()) return;
    if (!m_isSelected) return m_hero->SelectUnit();
    BattleEvents::DeselectUnit.Raise(m_hero);
    BattleHud::Instance->ClosePanel(true);
}

void HeroButton::ShowCard() {
    if (!CanBeSelected()) return;
    BattleHud::Instance->ClosePanel(false);
    m_hero->BaseUnit::SelectUnit();  // unlike BaseHero::SelectUnit, does not wait for a destination
    card->Show(*m_hero);
}

void HeroButton::TryDeselect() {
    if (IsSelected()) OnPressed();
}

void HeroButton::HandleHeroSelected() {
    BattleHud::Instance->OpenPanel(*this);
    // Subscribe after OpenPanel, which changes the UI state and would call Close.
    BattleEvents::TargetChosen.Add<&HeroButton::HandleOnTargetDone>(this);
    BattleEvents::UIStateChanged.Add<&HeroButton::Close>(this);
}

void HeroButton::Open() {
    m_isSelected = true;
    frame->sprite = frameSprites[1];
}

void HeroButton::Close() {
    BattleEvents::TargetChosen.Remove<&HeroButton::HandleOnTargetDone>(this);
    BattleEvents::UIStateChanged.Remove<&HeroButton::Close>(this);
    m_isSelected = false;
    frame->sprite = frameSprites[0];
}

void HeroButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    const Vec2 place = m_hero->Position(), near = Battle::Current().map->NearestWalkable(point, place);
    if (isSuccess) Orders::MoveHero(*m_hero, point);
    else if (near != place) return BattleEvents::TargetChosen.Raise(GroundPosition(near), true);
    BattleEvents::DeselectUnit.Raise(m_hero);
}
