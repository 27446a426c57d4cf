#include "hero_button.h"

#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/conduct/orders.h"
#include "battle/heroes/base_hero.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"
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
    mySkill->SetHero(hero);
    heroIcon->sprite = PictureOf(hero);
    heroIcon->grey = false;
    frame->sprite = frameState[0];
    healthBar->Set(1, true);
    m_isSelected = m_wasDead = false;
    ShowLevel();
}

void HeroButton::ShowLevel() {
    level->Write(std::to_string(m_hero->level));
    if (expBar) expBar->Set(StatLimits::PartOfLevel(m_hero->level, double(m_hero->exp)));
}

void HeroButton::OnUpdate() {
    if (!m_hero) return;
    healthBar->Set(m_hero->maxHealth > 0 ? m_hero->health / m_hero->maxHealth : 0);
    mask->amount = m_hero->timeRevive > 0 ? GetCooldownDeadRemain() / m_hero->timeRevive : 0;
    lockGo->SetActive(m_hero->IsStun() && !m_hero->isDead);
    if (std::exchange(m_wasDead, m_hero->isDead) != m_hero->isDead) HandleLife(m_hero->isDead);
}

void HeroButton::HandleLife(bool isDead) {
    frame->sprite = frameState[0];
    heroIcon->grey = isDead;
    if (m_isSelected) BattleHud::Instance->CloseCurrentUI(true);
}

float HeroButton::GetCooldownDeadRemain() const {
    return m_hero && m_hero->isDead ? std::max(m_hero->timeReviveCurrent, 0.0f) : 0;
}

void HeroButton::OnPressed() {
    if (!m_hero || m_hero->isDead) return;
    if (!m_isSelected) return m_hero->SelectUnit();
    BattleNews::DeselectUnit.Raise(m_hero);
    BattleHud::Instance->CloseCurrentUI(true);
}

void HeroButton::ShowCard() {
    if (!m_hero || m_hero->isDead) return;
    BattleHud::Instance->CloseCurrentUI(false);
    m_hero->BaseUnit::SelectUnit();  // only looked at: the tap that closes his card sends him nowhere
    card->Show(*m_hero);
}

void HeroButton::TryDeselect() {
    if (CheckIsSelect()) OnPressed();
}

void HeroButton::HandleHeroSelected() {
    BattleHud::Instance->TryOpenUI(*this);
    // After the change of state, which would close it again.
    BattleNews::TargetDone.Add<&HeroButton::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Add<&HeroButton::Close>(this);
}

void HeroButton::Open() {
    m_isSelected = true;
    frame->sprite = frameState[1];
}

void HeroButton::Close() {
    BattleNews::TargetDone.Remove<&HeroButton::HandleOnTargetDone>(this);
    BattleNews::UIStateChanged.Remove<&HeroButton::Close>(this);
    m_isSelected = false;
    frame->sprite = frameState[0];
}

void HeroButton::HandleOnTargetDone(const Vec3& point, bool isSuccess) {
    const Vec2 place = m_hero->Position(), near = Battle::Now().map->NearestWalkable(point, place);
    if (isSuccess) Orders::Send(*m_hero, point);
    else if (near != place) return BattleNews::TargetDone.Raise(OnGround(near), true);  // as near as he can get
    BattleNews::DeselectUnit.Raise(m_hero);
}
