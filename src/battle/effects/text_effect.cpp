#include "text_effect.h"

#include "base/time_freeze.h"
#include "ids/effect_id.h"
#include "picture/effect.h"

void TextEffect::Show(TEXT_TYPE type, const Vec3& place) {
    Effect& effect = Effect::Show(EffectId::DEAD_VOICE_EFFECT, place, 1, int(type));
    effect.layer = Layer::BARS;
    effect.depthOffset = 2;  // in front of health bars
    effect.getDelta = TimeFreeze::TextDelta;
    // Without Random, since nothing that is only seen may change the course of a battle.
    constexpr int kMaxTilt = 20;  // degrees
    effect.SetAngle(float(int((effect.Id() ^ World::Get().clock.frame) % (2 * kMaxTilt + 1)) - kMaxTilt));
}
