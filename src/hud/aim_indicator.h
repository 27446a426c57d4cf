#pragma once
#include "picture/sprite.h"

class BaseHeroSkill;

// Helps to aim at the ground: the land where nothing can fall is dim, and a circle under the finger shows how far a
// skill or an item will reach. A finger that is drawn over the map moves the circle; it falls where he lets go.
class AimIndicator : public Component {
public:
    static inline Ref<AimIndicator> Instance;
    Ref<Sprite> circle;
    FIELDS(Component, circle)
    void Begin(float reach);  // until the state of the display changes
    void Begin(const BaseHeroSkill& skill);

protected:
    void OnCreate() override;

private:
    void End();
    void MoveCircle(Vec2 pixel);
    Ref<Drawable> m_blockedArea;
    float m_reach = 0;
    Ref<const BaseHeroSkill> m_skill;  // it may fall elsewhere than he points
};
