#include "base/start_step.h"
#include "design/game_tables.h"
#include "enemy_bow.h"
#include "enemy_spawner.h"
#include "ids/enemy_id.h"

// The guide knows whom each map brings, and on some the orc only comes in the saddle.
static const StartStep riders(11, "warg riders", [] {
    for (std::vector<int>& enemies : GameTables::Instance().enemiesByMap)
        if (std::ranges::count(enemies, EnemyId::WARG_RIDER)) enemies.push_back(EnemyId::ORC);
});

// Throws axes from the saddle. Where he falls, somebody walks on, unless he has been carried off.
class WargRider : public EnemyBow {
public:
    EnemyId::Value orcId{};
    FIELDS(EnemyBow, orcId)

    // The follower is announced before the death: else the battle could take it for its end.
    void HandleOnGetKilled(const Hit& hit) override {
        if (EnemySpawner* spawner = lane ? EnemySpawner::Instance.Get() : nullptr)
            if (BaseEnemy* orc = spawner->Summon(orcId, *this, lane)) orc->PlaceOnLane(currentPoint, Position());
        EnemyBow::HandleOnGetKilled(hit);
    }
};
REGISTER_COMPONENT(WargRider)
