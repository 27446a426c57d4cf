#include "select_unit_effect.h"

#include "battle/battle_news.h"
#include "battle/heroes/base_hero.h"
#include "battle/statuses/effect_id_constants.h"

REGISTER_COMPONENT(SelectUnitEffect)

void SelectUnitEffect::OnCreate() {
    BattleNews::SelectUnit.Add<&SelectUnitEffect::HandleOnSelectUnit>(this);
    BattleNews::DeselectUnit.Add<&SelectUnitEffect::HandleOnDeselectUnit>(this);
}

void SelectUnitEffect::HandleOnSelectUnit(BaseUnit* unit) {
    constexpr int kRings = 220;  // one for each size
    if (!unit || unit->IsType(UnitType::TOWER)) return;
    HandleOnDeselectUnit(nullptr);
    const bool isHero = unit->As<BaseHero>();
    m_ring =
        &Effect::Show(isHero ? int(EffectIdConstants::SELECT_HERO) : kRings, unit->Position(), 1, int(unit->mySize));
    m_ring->Follow(unit->GetNode());
}

void SelectUnitEffect::HandleOnDeselectUnit(BaseUnit*) {
    if (Effect* ring = m_ring) ring->End();
    m_ring = nullptr;
}
