#pragma once
#include "picture/sprite.h"

class BaseHeroSkill;

// Helps to aim at the ground: areas where no skill or item can be used are darkened, and a circle under the finger
// shows the area of effect. Dragging moves the circle. The skill or item is used where the finger is lifted.
class AimIndicator : public Component {
public:
    static inline Ref<AimIndicator> Instance;
    Ref<Sprite> circle;
    FIELDS(Component, circle)
    void Begin(float radius);  // ends when the UI state changes
    void Begin(const BaseHeroSkill& skill);

protected:
    void OnCreate() override;

private:
    void End();
    void MoveCircle(Vec2 pixel);
    Ref<Drawable> m_blockedArea;
    float m_radius = 0;
    Ref<const BaseHeroSkill> m_skill;  // null for an item; a skill may move the effect away from the finger
};
