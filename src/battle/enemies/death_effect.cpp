#include "base_enemy.h"
#include "ids/effect_id.h"

// Shows an effect at the corpse, and may play a sound. The death clip calls ShowDieEffect when the enemy has fallen.
class DeathEffect : public Component {
public:
    EffectId::Value effect{};
    Vec2 place;  // where the effect appears; for a figure that faces left
    SoundChoice sound;
    FIELDS(Component, effect, place, sound)
    OPERATIONS(Component, ShowDieEffect)
    void ShowDieEffect() {
        Effect::Show(effect, GetNode().Get<BaseEnemy>()->FigurePoint(place));
        sound.Play();
    }
};
REGISTER_COMPONENT(DeathEffect)
