#pragma once
#include "base/types/combat.h"
#include "engine/engine.h"
#include "stat_rows.h"
#include "ui/image.h"
#include "ui/text.h"

class BaseUnit;

// The panel with the numbers of the selected unit. They follow its blows and effects.
class UnitInfo : public Component {
public:
    Ref<Image> unitIcon;
    Ref<Text> unitName, unitTag;
    Ref<StatRows> stats;
    FIELDS(Component, unitIcon, unitName, unitTag, stats)

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void HandleOnSelectUnit(BaseUnit* unit);
    void HandleOnDeselectUnit(BaseUnit* unit);
    void StandAside(const BaseUnit& unit);
    LifeRef<BaseUnit> m_unit;
};
