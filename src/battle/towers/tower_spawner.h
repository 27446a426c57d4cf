#pragma once
#include "base_tower.h"

#include <map>

// The towers of the current battle, including previews, and the pool of unused ones.
class TowerSpawner : public Component {
public:
    static inline Ref<TowerSpawner> Instance;  // created on first use in each battle

    static BaseTower* GetTower(int id, int level, int branch);  // not initialised; null without such a template
    static void ReturnTower(BaseTower* tower);
    static void RemovePreview(TowerSlot& slot);  // no effect on a tower that is already built
    static constexpr int kBasicTowers = 4;       // towers that can be built on an empty slot; their ids are 0 to 3
    static BaseTower* BasicTower(int id);        // the template of such a tower
    // Includes previews. In the order in which they were placed.
    static const std::vector<Ref<BaseTower>>& ActiveTowers() { return Spawner().m_active; }
    static std::vector<BaseTower*> Templates();
    static void InitTemplates();  // sets the stats of all templates, with the player's upgrades

protected:
    void OnCreate() override;

private:
    static TowerSpawner& Spawner();
    static constexpr int kIds = 5, kLevels = 4, kBranches = 3;
    std::map<std::array<int, 3>, std::vector<Ref<BaseTower>>> m_pool;  // by id, level and branch
    std::vector<Ref<BaseTower>> m_active;
};
