#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/tower_slot.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/tower_spawner.h"
#include "ids/effect_id.h"
#include "picture/effect.h"

// Shows a glint at each tower slot where the player can afford something that was too expensive before.
class AffordableGlints : public Component {
public:
    EffectId::Value glintID{};
    FIELDS(Component, glintID)

protected:
    void OnCreate() override { BattleResources::GoldChanged.Add<&AffordableGlints::HandleGoldChange>(this); }

private:
    void HandleGoldChange() {
        const int gold = Battle::Current().resources.Gold(), before = std::exchange(m_gold, gold);
        if (gold <= before || !Battle::Current().map) return;
        for (const TowerSlot* slot : Battle::Current().map->Slots())
            if (const int price = CheapestPriceAt(*slot); price > before && price <= gold)
                Effect::Show(glintID, slot->GetNode().Position());
    }

    // The lowest price of a new tower, or of an upgrade for the tower in this slot; 0: there is none.
    static int CheapestPriceAt(const TowerSlot& slot) {
        int cheapest = 0;
        const auto consider = [&](BaseTower* tower) {
            if (!tower || !Battle::Current().CanBuild(tower->id, tower->level, tower->branch)) return;
            cheapest = cheapest ? std::min(cheapest, tower->cost) : tower->cost;
        };
        if (BaseTower* tower = slot.myTower; tower && tower->IsBuilt())
            for (BaseTower* next : tower->nextLevelTowers) consider(next);
        else
            for (int id = 0; id < TowerSpawner::kBasicTowers; ++id) consider(TowerSpawner::BasicTower(id));
        return cheapest;
    }
    int m_gold = 0;
};
REGISTER_COMPONENT(AffordableGlints)
