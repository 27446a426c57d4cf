#include "select_unit_effect.h"

#include "base/sound/sound_manager.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/heroes/base_hero.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(SelectUnitEffect)

void SelectUnitEffect::OnCreate() {
    BattleEvents::SelectUnit.Add<&SelectUnitEffect::HandleOnSelectUnit>(this);
    BattleEvents::DeselectUnit.Add<&SelectUnitEffect::HandleOnDeselectUnit>(this);
}

void SelectUnitEffect::HandleOnSelectUnit(BaseUnit* unit) {
    if (!unit || unit->IsType(UnitType::TOWER)) return;
    HandleOnDeselectUnit(nullptr);
    // The hero's button plays the same sound at the same time; only one is heard.
    SoundManager::PlayUISound(UiSound::CLICK);
    const auto ring = unit->As<BaseHero>()    ? EffectId::SELECT_HERO
                      : unit->As<BaseEnemy>() ? EffectId::SELECTED_ENEMY
                                              : EffectId::SELECTED_UNIT;
    m_ring = &Effect::Show(ring, unit->Position(), 1, int(unit->mySize));
    m_ring->Follow(unit->GetNode());
}

void SelectUnitEffect::HandleOnDeselectUnit(BaseUnit*) {
    if (Effect* ring = m_ring) ring->End();
    m_ring = nullptr;
}
