#include "late_boss_event.h"

#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/effects/close_up.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/ground_position.h"
#include "battle/map_controller.h"
#include "design/game_tables.h"
#include "meteor_caller.h"

REGISTER_COMPONENT(LateBossEvent)

// The codex lists each map's enemies from its waves, and the late boss is in no wave.
static const StartStep lateBosses(11, "last guests", [] {
    auto& maps = GameTables::Instance().enemiesByMap;
    for (size_t map = 0; map < maps.size(); ++map)
        if (const std::string name = "Guests/map_" + std::to_string(map); World::Get().templates.Has(name))
            if (const auto* boss = World::Get().templates.Get<LateBossEvent>(name)) maps[map].push_back(boss->enemy);
});

void LateBossEvent::Init() {
    m_isPending = true;
    m_meteorCaller = GetNode().GetInChildren<MeteorCaller>();
}

// Keeps the battle from ending before the boss has appeared.
void LateBossEvent::OnUpdate() {
    Battle& battle = Battle::Current();
    if (!m_isPending || battle.IsDecided()) return;
    if (battle.hasSpawnedAll) {
        battle.hasSpawnedAll = false;
        m_isLastWave = true;
        Invoke<&LateBossEvent::Appear>(maxDelay);
    }
    if (m_isLastWave && battle.activeEnemyCount < 1 && !(m_meteorCaller && m_meteorCaller->IsCasting())) {
        m_isLastWave = false;
        Invoke<&LateBossEvent::Appear>(delay);
    }
}

void LateBossEvent::Appear() {
    if (!std::exchange(m_isPending, false) || Battle::Current().IsDecided()) return;
    if (m_meteorCaller) Start(JumpingDown());
    else SpawnBoss();
}

// The battle is frozen until the boss stands on the road.
Routine LateBossEvent::JumpingDown() {
    CloseUp& scene = *m_meteorCaller->Get<CloseUp>();
    m_meteorCaller->Stop();
    co_await scene.Begin();
    co_await scene.Say(line);
    scene.End();
    constexpr float kJumpTime = CloseUp::kZoomTime, kHeight = 0.8f;
    const Vec2 from = m_meteorCaller->GetNode().Position();
    for (float progress = 0; progress < 1; progress += TimeFreeze::DeltaTime() / kJumpTime) {
        const Vec2 at = from + (landingPosition - from) * progress + Vec2{0, kHeight * 4 * progress * (1 - progress)};
        m_meteorCaller->GetNode().SetPosition({at.x, at.y, landingPosition.y / 10});
        co_await NextFrame();
    }
    if (BaseEnemy* boss = SpawnBoss()) boss->PlaceOnLane(GroundPosition(landingPosition));
    Effect::Show(landingEffect, landingPosition);
    m_meteorCaller->GetNode().Destroy();
}

BaseEnemy* LateBossEvent::SpawnBoss() {
    BaseEnemy* boss = EnemySpawner::Instance->GetEnemy(enemy);
    if (!boss) {
        Battle::Current().Decide(true);
        return nullptr;
    }
    boss->Init(Battle::Current().map->GateLane(gate, LANE::MID));
    boss->gate = gate;
    boss->NotifySpawned();
    Battle::Current().hasSpawnedAll = true;
    return boss;
}
