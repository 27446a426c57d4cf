#pragma once
#include "base_tower.h"

#include <map>

// The player's towers in the running battle: those on the map, previews too, and those that wait to be used again.
class TowerSpawner : public Component {
public:
    static inline Ref<TowerSpawner> Instance;  // of the battle's scene; makes itself where there is none

    static BaseTower* GetTower(int id, int level, int branch);  // not initialised; none without such a template
    static void ReturnTower(BaseTower* tower);
    static void RemovePreview(TowerSlot& slot);  // a tower there that is not yet bought
    static BaseTower* BasicTower(int line);      // the template of what can be built on an empty place
    // In the order of their coming.
    static const std::vector<Ref<BaseTower>>& ActiveTowers() { return Spawner().m_active; }
    static std::vector<BaseTower*> Templates();
    static void InitTemplates();  // all get their numbers anew, with the player's upgrades

protected:
    void OnCreate() override;

private:
    static TowerSpawner& Spawner();
    static constexpr int kIds = 5, kLevels = 4, kBranches = 3;
    std::map<std::array<int, 3>, std::vector<Ref<BaseTower>>> m_pool;  // by id, level and branch
    std::vector<Ref<BaseTower>> m_active;
};
