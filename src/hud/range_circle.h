#pragma once
#include "picture/sprite.h"
#include "tower_button.h"

class BaseHero;
class BaseUnit;

// A circle on the ground that shows a range. The primary circle belongs to the selected unit, or to the hero whose
// skill is being aimed. The other circle belongs to the tower ring and shows the range for rally points, or the range
// of the next tower.
class RangeCircle : public Component {
public:
    Ref<Sprite> circle;
    Tint rallyColor, rangeColor;
    bool isPrimary = false;
    FIELDS(Component, circle, rallyColor, rangeColor, isPrimary)

    void ShowSkill(BaseHero* hero, float reach);  // hidden when the player has chosen a place

protected:
    void OnStart() override;
    void OnUpdate() override;

private:
    using ACTION = TowerButton::ACTION;
    void HandleOnSelectUnit(BaseUnit* unit);
    void HandleOnDeselectUnit(BaseUnit* unit);
    void HandleOnPressed(TowerButton* button, ACTION action);
    void Show(const Vec3& place, float reach, Tint tint);
    void Hide();
    void AwaitChoice();
    void EndChoice();
    PooledRef<BaseUnit> m_target;  // the circle follows this unit
};
