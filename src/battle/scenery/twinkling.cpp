#include "twinkling.h"

#include "base/random.h"
#include "picture/sprite.h"

REGISTER_COMPONENT(Twinkling)

Routine Twinkling::Glittering() {
    Sprite* sprite = Get<Sprite>();
    if (!sprite) co_return;
    const auto randomAround = [](float centre, float range) { return Random::Range(centre - range, centre + range); };
    const auto& clock = World::Get().clock;
    co_await Seconds(delayStart);
    for (bool isBright = false;; isBright = !isBright) {
        const float to =
            isBright ? Random::Range(maxAlpha - alphaRange, maxAlpha) : Random::Range(minAlpha, minAlpha + alphaRange);
        const float from = sprite->tint.a / 255.0f, duration = randomAround(fadeDuration, fadeDurationRange);
        const float hold = randomAround(holdDuration, holdDurationRange);
        for (float time = 0; time < duration;) {
            co_await NextFrame();
            time += clock.delta;
            sprite->tint.a = uint8_t(255 * (from + (to - from) * std::min(time / duration, 1.0f)) + 0.5f);
        }
        co_await Seconds(hold);
    }
}
