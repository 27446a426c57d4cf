#pragma once
#include "battle/lane.h"
#include "design/maps/enemy_spawn_info.h"
#include "design/units/base_enemy_data.h"

#include <unordered_map>

class BaseEnemy;

// The pool of a battle's enemies, and their numbers at its difficulty. Whoever takes one calls its Init with a lane,
// sets its gate and announces it; Summon does all of that.
class EnemySpawner : public Component {
public:
    static inline Ref<EnemySpawner> Instance;
    static inline std::string (*seasonalOutfit)() = nullptr;  // what all of them wear in these days: see Look

    void LoadEnemyData();                        // of the battle: before anything else
    void PreLoadEnemy(int enemyId);              // for Peek, and so that its first spawn is cheap
    BaseEnemy* FindTemplate(int enemyId) const;  // its template with the battle's numbers, or none

    const BaseEnemyData* FindData(int enemyId) const;  // of the battle, or none

    BaseEnemy* GetEnemy(int id, const EnemyIncrease& increase = {});            // none when there is no such enemy
    BaseEnemy* Summon(int id, const BaseEnemy& summoner, const LaneRef& lane);  // as strong as his wave made him
    BaseEnemy* SummonBeside(int id, const BaseEnemy& summoner);  // about where he is, on any lane of his gate
    void ReturnEnemy(BaseEnemy& enemy);
    void KillAll();  // they die, and pay

protected:
    void OnCreate() override { Instance = this; }

private:
    std::unordered_map<int, std::vector<Ref<BaseEnemy>>> m_pool;
    std::unordered_map<int, Ref<BaseEnemy>> m_templates;
    Rows<BaseEnemyData> m_enemiesData;
};
