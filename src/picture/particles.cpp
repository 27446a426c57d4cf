#include "particles.h"

#include "scene_assets.h"

#include <algorithm>
#include <cmath>

// Returns a number from 0 to 1 that depends only on the particle and the use.
static float HashedRandom(int particle, int use) {
    uint32_t h = uint32_t(particle) * 374761393u + uint32_t(use) * 668265263u + 97u;
    h = (h ^ h >> 13) * 1274126177u;
    return float((h ^ h >> 16) & 0xffff) / 65535;
}

static Tint operator*(Tint a, Tint b) {
    const auto times = [](int x, int y) { return uint8_t(x * y / 255); };
    return {times(a.r, b.r), times(a.g, b.g), times(a.b, b.b), times(a.a, b.a)};
}

// Interpolates between evenly spaced values; u goes from 0 to 1.
template<class T, class Mix>
static T Interpolate(const std::vector<T>& list, float u, const Mix& mix) {
    const float at = u * float(list.size() - 1);
    const size_t i = std::min(size_t(at), list.size() - 1);
    return mix(list[i], list[std::min(i + 1, list.size() - 1)], at - float(i));
}

void DrawParticles(Painter& painter, const ParticleConfig& config, const PositionHistory& source, float scale,
                   float age, float until, Tint tint) {
    if (!config.loadedPicture) config.loadedPicture = SceneAssets::Get()->FindPicture(config.picture);
    const ScenePicture* const picture = config.loadedPicture.get();
    if (!picture->picture) return;
    const bool isStream = until > 0 && config.emitSeconds > 0;
    const float rate = isStream ? float(config.count) / config.emitSeconds : 0;
    const int first = isStream ? std::max(0, int((age - config.lifetime.y) * rate) - 1) : 0;
    const int end = isStream ? int(std::min(age, until) * rate) + 1 : config.count;
    for (int id = first; id < end; ++id) {
        const auto pick = [&](Vec2 range, int use) { return range.x + (range.y - range.x) * HashedRandom(id, use); };
        const float born = config.emitSeconds * (float(id) + HashedRandom(id, 0)) / float(config.count), t = age - born,
                    life = pick(config.lifetime, 1);
        if (t < 0 || t >= life || (isStream && born > until)) continue;
        const float distance =
            pick(config.speed, 2) * (config.drag > 0 ? (1 - std::exp(-config.drag * t)) / config.drag : t) * scale;
        const float spawnDistance = config.spawnRadius * std::sqrt(HashedRandom(id, 3)) * scale,
                    spawnAngle = 360 * HashedRandom(id, 4) * kRadiansPerDegree;
        const float angle = pick(config.angle, 5) * kRadiansPerDegree;
        const Vec2 at = source.At(born) + Vec2{std::cos(spawnAngle) * spawnDistance + std::cos(angle) * distance,
                                               std::sin(spawnAngle) * spawnDistance + std::sin(angle) * distance -
                                                   config.gravity * t * t / 2};
        const float u = t / life;
        const float size = (0.8f + 0.4f * HashedRandom(id, 6)) / kEffectUnits *
                           Interpolate(config.size, u, [](float a, float b, float k) { return a + (b - a) * k; });
        const Tint colour = Interpolate(config.colours, u, [](Tint a, Tint b, float k) {
            const auto mix = [k](int x, int y) { return uint8_t(float(x) + float(y - x) * k); };
            return Tint{mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
        });
        const float rotation = config.spin.x == config.spin.y
                                   ? 0
                                   : (360 * HashedRandom(id, 7) + pick(config.spin, 8) * t) * kRadiansPerDegree;
        const float c = std::cos(rotation) * size, s = std::sin(rotation) * size;
        const auto corner = [&](float x, float y) { return at + Vec2{x * c - y * s, -x * s - y * c}; };
        const Vec2 a = picture->from, b = picture->to;
        painter.Draw(picture->picture, {corner(a.x, a.y), corner(b.x, a.y), corner(b.x, b.y), corner(a.x, b.y)},
                     colour * tint);
    }
}
