#include "text_effect.h"

#include "effect_id_constants.h"
#include "picture/effect.h"

void TextEffect::Show(TEXT_TYPE type, const Vec3& place) {
    Effect& word = Effect::Show(EffectIdConstants::DEAD_VOICE_EFFECT, place, 1, int(type));
    word.layer = Layer::BARS;
    word.nearer = 2;  // before the bars beside it
}
