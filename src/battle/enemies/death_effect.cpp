#include "base_enemy.h"
#include "ids/effect_id.h"

// An effect at the corpse. The death clip calls it when the enemy has fallen.
class DeathEffect : public Component {
public:
    EffectId::Value effect{};
    Vec2 place;  // for a figure that faces left
    FIELDS(Component, effect, place)
    OPERATIONS(Component, ShowDieEffect)
    void ShowDieEffect() { Effect::Show(effect, GetNode().Get<BaseEnemy>()->FigurePoint(place)); }
};
REGISTER_COMPONENT(DeathEffect)
