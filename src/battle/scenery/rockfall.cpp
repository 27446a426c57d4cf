#include "rockfall.h"

#include "base/random.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemy_wave.h"
#include "picture/effect.h"
#include "picture/ground.h"
#include "picture/sprite.h"

REGISTER_COMPONENT(Rockfall)

void Rockfall::OnStart() { BattleEvents::NewWaveStarted.Add<&Rockfall::HandleNewWave>(this); }

void Rockfall::HandleNewWave(int wave) {
    const EnemyWave* coming = Battle::Current().plan.FindWave(wave);
    if (!coming || std::ranges::none_of(coming->Gates(), [this](const auto& spawns) { return spawns.gate == gate; }))
        return;
    BattleEvents::NewWaveStarted.Remove<&Rockfall::HandleNewWave>(this);
    Start(Sinking());
}

Routine Rockfall::Sinking() {
    const Ground* ground = GetNode().GetInParents<Ground>();
    const Ref<Sprite> rocks = ground ? ground->FindSpriteAt(GetNode().Position()) : nullptr;
    if (!rocks) co_return;
    const Vec3 place = rocks->GetNode().Position();
    sound.Play();
    float untilDust = 0;
    for (float left = duration; left > 0; left -= World::Get().clock.delta) {
        constexpr float kSinkTime = 3, kShakeDistance = 0.03f;
        untilDust -= World::Get().clock.delta;
        if (untilDust <= 0) {
            untilDust = 0.8f;
            Effect::Show(dust, Vec2(place) + Vec2{Random::Range(-0.7f, 0.7f), Random::Range(-0.3f, 0.3f)});
        }
        const float height = std::min(left / kSinkTime, 1.0f);
        rocks->GetNode().SetLocalScale({height, height, 1});
        rocks->GetNode().SetPosition(place + Vec3(Random::Range(-kShakeDistance, kShakeDistance), 0));
        co_await NextFrame();
    }
    rocks->GetNode().Destroy();
}
