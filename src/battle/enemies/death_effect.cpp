#include "base_enemy.h"
#include "ids/effect_id.h"

// Shows an effect at the corpse. The death clip calls ShowDieEffect when the enemy has fallen.
class DeathEffect : public Component {
public:
    EffectId::Value effect{};
    Vec2 place;  // where the effect appears; for a figure that faces left
    FIELDS(Component, effect, place)
    OPERATIONS(Component, ShowDieEffect)
    void ShowDieEffect() { Effect::Show(effect, GetNode().Get<BaseEnemy>()->FigurePoint(place)); }
};
REGISTER_COMPONENT(DeathEffect)
