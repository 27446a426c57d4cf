#pragma once
#include "base/types/combat.h"
#include "engine/engine.h"
#include "stat_rows.h"
#include "ui/image.h"
#include "ui/text.h"

class BaseUnit;

// Shows the current stats of the selected unit on a card. A selected hero gets only a line, in a panel of its own,
// since a card would cover the road where the hero is needed. Holding the hero's portrait opens the card. A card closes
// after a while, or when its unit is gone.
class UnitInfo : public Component {
public:
    Ref<Image> unitIcon;
    Ref<Text> unitName, unitTag;
    Ref<StatRows> stats;
    bool isHeroLine = false;
    FIELDS(Component, unitIcon, unitName, unitTag, stats, isHeroLine)
    void Show(BaseUnit& unit);

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void HandleOnSelectUnit(BaseUnit* unit);
    void HandleOnDeselectUnit(BaseUnit* unit);
    void PlaceOppositeUnit(const BaseUnit& unit);
    PooledRef<BaseUnit> m_unit;
    float m_remainingTime = 0;  // real seconds until the card closes by itself
};
