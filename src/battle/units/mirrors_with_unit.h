#pragma once
#include "unit_animation.h"

// Keeps what is attached to a unit on the side to which it looks. The objects stand in the template as for a unit that
// looks to the left, as all figures are drawn.
class MirrorsWithUnit : public Component {
public:
    Ref<UnitAnimation> unitAnimation;
    std::vector<Ref<Node>> followers;
    FIELDS(Component, unitAnimation, followers)

protected:
    void OnUpdate() override;

private:
    bool m_isFlipX = false;
};
