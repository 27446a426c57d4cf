#pragma once
#include "battle/lane.h"
#include "design/maps/enemy_spawn_info.h"
#include "design/units/base_enemy_data.h"

#include <unordered_map>

class BaseEnemy;

// The pool of a battle's enemies, with the numbers for the battle's difficulty. After GetEnemy, call the enemy's Init
// with a lane, set its gate and call NotifySpawned. Summon does all of that.
class EnemySpawner : public Component {
public:
    static inline Ref<EnemySpawner> Instance;
    static inline std::string (*seasonalHeadwear)() = nullptr;  // returns the headwear of all enemies; empty for none

    void LoadEnemyData();                        // for the battle's difficulty; call it first
    void PreloadEnemy(int enemyId);              // loads the template early, so that the first spawn is fast
    BaseEnemy* FindTemplate(int enemyId) const;  // with the battle's numbers; null until it is loaded

    const BaseEnemyData* FindData(int enemyId) const;  // null for an unknown id

    BaseEnemy* GetEnemy(int id, const EnemyIncrease& increase = {});            // null for an unknown id
    BaseEnemy* Summon(int id, const BaseEnemy& summoner, const LaneRef& lane);  // with the summoner's wave bonus
    BaseEnemy* SummonBeside(int id, const BaseEnemy& summoner);  // near the summoner, on any lane of its gate
    void ReturnEnemy(BaseEnemy& enemy);
    void KillAll();  // with the usual rewards for the player

protected:
    void OnCreate() override { Instance = this; }

private:
    std::unordered_map<int, std::vector<Ref<BaseEnemy>>> m_pool;
    std::unordered_map<int, Ref<BaseEnemy>> m_templates;
    Rows<BaseEnemyData> m_enemiesData;
};
