#include "range_circle.h"

#include "battle/battle_news.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/base_tower.h"
#include "picture/sprite.h"
#include "skill_button.h"
#include "tower_option.h"

using GameplayRange = Gameplay::range;
REGISTER_COMPONENT(GameplayRange)

namespace Gameplay {

constexpr float kPictureReach = 3.3174f;  // of the circle's picture, in scene units

void range::OnStart() {
    if (!myRenderer) myRenderer = Get<Sprite>();
    if (isPrimary) {
        BattleNews::SelectUnit.Add<&range::HandleOnSelectUnit>(this);
        BattleNews::DeselectUnit.Add<&range::HandleOnDeselectUnit>(this);
        SkillButton::OnSelected.Add<&range::ShowSkill>(this);
    }
    TowerButton::OnPressed.Add<&range::HandleOnPressed>(this);
    TowerButton::OnNotEnoughGold.Add<&range::HandleOnPressed>(this);
    Hide();
}

void range::OnUpdate() {
    if (const BaseUnit* unit = m_target) GetNode().SetPosition(unit->Position());
}

void range::Show(const Vec3& place, float reach, Tint tint) {
    GetNode().SetPosition(place);
    const float scale = reach / kPictureReach;
    GetNode().SetLocalScale({scale, scale, 1});
    myRenderer->tint = tint;
    myRenderer->SetEnabled(reach > 0);
}

void range::Hide() {
    m_target = nullptr;
    myRenderer->SetEnabled(false);
}

void range::HandleOnSelectUnit(BaseUnit* unit) {
    if (!unit) return;
    const BaseTower* tower = unit->As<BaseTower>();
    const bool isHero = unit->As<BaseHero>();
    if (!tower && !isHero) return;
    m_target = isHero ? unit : nullptr;
    const float reach = tower && !tower->IsBuilt() ? unit->maxAttackRange : unit->attackRange;
    Show(unit->Position(), tower && !tower->CheckCanShowRangeTower() ? 0 : reach, rangeColor);
}

void range::HandleOnDeselectUnit(BaseUnit*) { Hide(); }

void range::ShowSkill(BaseHero* hero, float reach) {
    if (!hero || reach <= 0) return;
    m_target = hero;
    Show(hero->Position(), reach, rallyColor);
    AwaitChoice();
}

void range::HandleOnPressed(TowerButton* button, ACTION action) {
    const bool isRally = action == ACTION::RALLY || action == ACTION::RALLY2;
    if (isPrimary) {
        if (isRally) Hide();
        return;
    }
    const TowerOption& ring = *TowerOption::Instance;
    const BaseTower* tower = ring.Tower();
    if (isRally && tower) {
        Show(ring.Place(), action == ACTION::RALLY ? tower->rallyRange : tower->rallyRange2, rallyColor);
        return AwaitChoice();
    }
    const BaseTower* next = action == ACTION::UPGRADE ? ring.NextTower(*button) : nullptr;
    if (!next || !next->CheckCanShowRangeTower()) return Hide();
    // What makes the present tower see farther stays.
    const float bonus = tower->maxAttackRange > 0 ? std::max(tower->attackRange / tower->maxAttackRange, 1.0f) : 1;
    Show(ring.Place(), next->maxAttackRange * bonus, rangeColor);
    TowerOption::Instance->HideEvent.Add<&range::EndChoice>(this);
}

void range::AwaitChoice() { BattleNews::UIStateChanged.Add<&range::EndChoice>(this); }

void range::EndChoice() {
    BattleNews::UIStateChanged.Remove<&range::EndChoice>(this);
    TowerOption::Instance->HideEvent.Remove<&range::EndChoice>(this);
    Hide();
}

}  // namespace Gameplay
