#pragma once
#include "base/types/combat.h"
#include "engine/engine.h"
#include "stat_rows.h"
#include "ui/image.h"
#include "ui/text.h"

class BaseUnit;

// The panel with the numbers of the selected unit. They follow its blows and effects. Of a hero only a line is shown,
// by a panel of its own, since a card would cover the road on which he is wanted; it comes when it is asked for. A card
// that nobody closes goes after a while, or with its unit.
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
    float m_remainingTime = 0;  // real seconds until it goes by itself
};
