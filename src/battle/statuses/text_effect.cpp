#include "text_effect.h"

#include "effect_id_constants.h"
#include "picture/effect.h"

void TextEffect::Show(TEXT_TYPE type, const Vec3& place) {
    Effect::Show(EffectIdConstants::DEAD_VOICE_EFFECT, place, 1, int(type)).layer = Layer::AIR;
}
