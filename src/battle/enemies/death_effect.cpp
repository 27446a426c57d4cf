#include "base_enemy.h"
#include "ids/effect_id.h"

// What rises from an enemy when its clip says that it has come to lie.
class DeathEffect : public Component {
public:
    EffectId::Value effect{};
    Vec2 place;  // on its figure, given as it faces left
    FIELDS(Component, effect, place)
    OPERATIONS(Component, ShowDieEffect)
    void ShowDieEffect() { Effect::Show(effect, GetNode().Get<BaseEnemy>()->FigurePoint(place)); }
};
REGISTER_COMPONENT(DeathEffect)
