#pragma once
#include "unit_animation.h"

// Moves attached objects to the unit's other side when the unit turns around. Templates place these objects for a unit
// that faces left, as all figures are drawn.
class MirrorsWithUnit : public Component {
public:
    Ref<UnitAnimation> unitAnimation;
    std::vector<Ref<Node>> followers;
    FIELDS(Component, unitAnimation, followers)

protected:
    void OnUpdate() override;

private:
    bool m_isFacingRight = false;
};
