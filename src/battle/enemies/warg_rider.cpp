#include "base/start_step.h"
#include "design/game_tables.h"
#include "enemy_bow.h"
#include "enemy_spawner.h"
#include "ids/enemy_id.h"

// The codex lists each map's enemies from its waves. Add the orcs, which on some maps appear only when a rider dies.
static const StartStep riders(11, "warg riders", [] {
    for (std::vector<int>& enemies : GameTables::Instance().enemiesByMap)
        if (std::ranges::count(enemies, EnemyId::WARG_RIDER)) enemies.push_back(EnemyId::ORC);
});

// Throws axes. When the rider dies, an orc appears and walks on, unless a griffin has taken the rider off the lane.
class WargRider : public EnemyBow {
public:
    EnemyId::Value orcId{};
    FIELDS(EnemyBow, orcId)

    // Summon the orc before the rider's death is reported: with no enemy left, the battle could end.
    void HandleOnGetKilled(const Hit& hit) override {
        if (EnemySpawner* spawner = lane ? EnemySpawner::Instance.Get() : nullptr)
            if (BaseEnemy* orc = spawner->Summon(orcId, *this, lane)) {
                orc->PlaceOnLane(currentPoint, Position());
                orc->myAnim->drawOffset = DrawOffset();
            }
        EnemyBow::HandleOnGetKilled(hit);
    }
};
REGISTER_COMPONENT(WargRider)
