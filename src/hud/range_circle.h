#pragma once
#include "picture/sprite.h"
#include "tower_button.h"

class BaseHero;
class BaseUnit;

// A circle on the ground that shows how far something reaches. The first one follows who is selected, and the hero
// whose skill is being aimed; the other one belongs to the ring: where troops may gather, how far the next tower will
// reach.
class RangeCircle : public Component {
public:
    Ref<Sprite> circle;
    Tint rallyColor, rangeColor;
    bool isPrimary = false;
    FIELDS(Component, circle, rallyColor, rangeColor, isPrimary)

    void ShowSkill(BaseHero* hero, float reach);  // until a place is chosen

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
    PooledRef<BaseUnit> m_target;  // it goes with him
};
