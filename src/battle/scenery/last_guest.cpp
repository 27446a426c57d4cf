#include "last_guest.h"

#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/effects/close_up.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"
#include "design/game_tables.h"
#include "ids/effect_id.h"
#include "meteor_caller.h"

REGISTER_COMPONENT(LastGuest)

// The guide knows whom each map brings, and she is in no wave.
static const StartStep guests(11, "last guests", [] {
    auto& maps = GameTables::Instance().enemyInMap;
    for (size_t map = 0; map < maps.size(); ++map)
        if (const std::string name = "Guests/map_" + std::to_string(map); World::Get().templates.Has(name))
            if (const auto* guest = World::Get().templates.Get<LastGuest>(name)) maps[map].push_back(guest->enemy);
});

void LastGuest::Init() {
    m_isAwaited = true;
    m_watcher = GetNode().GetInChildren<MeteorCaller>();
}

// The game must not think that nobody else will come.
void LastGuest::OnUpdate() {
    Battle& battle = Battle::Now();
    if (!m_isAwaited || battle.IsDecided()) return;
    if (battle.lastEnemy) {
        battle.lastEnemy = false;
        m_isLastWave = true;
        Invoke<&LastGuest::Appear>(longestDelay);
    }
    if (m_isLastWave && battle.activeEnemy < 1 && !(m_watcher && m_watcher->IsCasting())) {
        m_isLastWave = false;
        Invoke<&LastGuest::Appear>(delay);
    }
}

void LastGuest::Appear() {
    if (!std::exchange(m_isAwaited, false) || Battle::Now().IsDecided()) return;
    if (m_watcher) Start(JumpingDown());
    else Enter();
}

// Time stands still until she is on the road.
Routine LastGuest::JumpingDown() {
    CloseUp& scene = *m_watcher->Get<CloseUp>();
    m_watcher->Rest();
    co_await scene.Begin();
    co_await scene.Say(line);
    scene.End();
    constexpr float kJump = 0.7f, kHeight = 0.8f;
    const Vec2 from = m_watcher->GetNode().Position();
    for (float part = 0; part < 1; part += Standstill::Delta() / kJump) {
        const Vec2 at = from + (landing - from) * part + Vec2{0, kHeight * 4 * part * (1 - part)};
        m_watcher->GetNode().SetPosition({at.x, at.y, landing.y / 10});
        co_await NextFrame();
    }
    if (BaseEnemy* guest = Enter()) guest->PutDown(OnGround(landing));
    Effect::Show(EffectId::LADY_ASHGRIN_LASER_GROUND, landing);
    m_watcher->GetNode().Destroy();
}

BaseEnemy* LastGuest::Enter() {
    BaseEnemy* guest = EnemySpawner::Instance->GetEnemy(enemy);
    if (!guest) {
        Battle::Now().Decide(true);
        return nullptr;
    }
    guest->Init(Battle::Now().map->GetWayPoint(gate, LANE::MID));
    guest->gate = gate;
    guest->Announce();
    Battle::Now().lastEnemy = true;
    return guest;
}
