#include "range_circle.h"

#include "battle/battle_events.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/base_tower.h"
#include "skill_button.h"
#include "tower_ring.h"

REGISTER_COMPONENT(RangeCircle)

constexpr float kPictureRadius = 3.3174f;  // radius of the circle's picture, in scene units

void RangeCircle::OnStart() {
    if (!circle) circle = Get<Sprite>();
    if (isPrimary) {
        BattleEvents::SelectUnit.Add<&RangeCircle::HandleOnSelectUnit>(this);
        BattleEvents::DeselectUnit.Add<&RangeCircle::HandleOnDeselectUnit>(this);
        SkillButton::OnSelected.Add<&RangeCircle::ShowSkill>(this);
    }
    TowerButton::OnPressed.Add<&RangeCircle::HandleOnPressed>(this);
    Hide();
}

void RangeCircle::OnUpdate() {
    if (const BaseUnit* unit = m_target) GetNode().SetPosition(unit->Position());
}

void RangeCircle::Show(const Vec3& place, float reach, Tint tint) {
    GetNode().SetPosition(place);
    const float scale = reach / kPictureRadius;
    GetNode().SetLocalScale({scale, scale, 1});
    circle->tint = tint;
    circle->SetEnabled(reach > 0);
}

void RangeCircle::Hide() {
    m_target = nullptr;
    circle->SetEnabled(false);
}

void RangeCircle::HandleOnSelectUnit(BaseUnit* unit) {
    if (!unit) return;
    const BaseTower* tower = unit->As<BaseTower>();
    const bool isHero = unit->As<BaseHero>();
    if (!tower && !isHero) return;
    m_target = isHero ? unit : nullptr;
    const float reach = tower && !tower->IsBuilt() ? unit->maxAttackRange : unit->attackRange;
    Show(unit->Position(), tower && !tower->CanShowRange() ? 0 : reach, rangeColor);
}

void RangeCircle::HandleOnDeselectUnit(BaseUnit*) { Hide(); }

void RangeCircle::ShowSkill(BaseHero* hero, float reach) {
    if (!hero || reach <= 0) return;
    m_target = hero;
    Show(hero->Position(), reach, rallyColor);
    AwaitChoice();
}

void RangeCircle::HandleOnPressed(TowerButton* button, ACTION action) {
    const bool isRally = action == ACTION::RALLY || action == ACTION::RALLY2;
    if (isPrimary) {
        if (isRally) Hide();
        return;
    }
    const TowerRing& ring = *TowerRing::Instance;
    const BaseTower* tower = ring.Tower();
    if (isRally && tower) {
        Show(ring.SlotPosition(), action == ACTION::RALLY ? tower->rallyRange : tower->rallyRange2, rallyColor);
        return AwaitChoice();
    }
    const BaseTower* next = action == ACTION::UPGRADE ? ring.NextTower(*button) : nullptr;
    if (!next || !next->CanShowRange()) return Hide();
    // Range bonuses of the current tower remain after the upgrade.
    const float bonus = tower->maxAttackRange > 0 ? std::max(tower->attackRange / tower->maxAttackRange, 1.0f) : 1;
    Show(ring.SlotPosition(), next->maxAttackRange * bonus, rangeColor);
    TowerRing::Instance->hideEvent.Add<&RangeCircle::EndChoice>(this);
}

void RangeCircle::AwaitChoice() { BattleEvents::UIStateChanged.Add<&RangeCircle::EndChoice>(this); }

void RangeCircle::EndChoice() {
    BattleEvents::UIStateChanged.Remove<&RangeCircle::EndChoice>(this);
    TowerRing::Instance->hideEvent.Remove<&RangeCircle::EndChoice>(this);
    Hide();
}
