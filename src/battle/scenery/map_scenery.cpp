#include "map_scenery.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/ground_position.h"
#include "battle/map_controller.h"
#include "battle/tower_slot.h"
#include "battle/towers/base_tower.h"
#include "covered_road.h"
#include "picture/map_layout.h"

REGISTER_COMPONENT(MapScenery)

void MapScenery::OnStart() {
    MapController* map = Battle::Current().map;
    if (!map) return;
    for (const MapLayout::Item& marker : map->Layout().markers) {
        const std::string name = "Environments/" + marker.picture;
        if (!World::Get().templates.Has(name)) continue;
        Node& node = Instantiate(*World::Get().templates.Get(name), &GetNode());
        node.name = marker.picture;
        node.SetPosition(GroundPosition(marker.at));
        m_places.push_back(node.Position());
        BaseTower* tower = node.Get<BaseTower>();
        if (!tower) continue;
        // Of the map's own towers, the player can select only the unsellable ones. These need a slot.
        TowerSlot* slot = tower->isUnsellable ? &map->MakeSlot(marker.at, GetNode()) : nullptr;
        if (slot) slot->myTower = tower;
        tower->InitData();
        tower->InitTower(slot);
        BattleEvents::TowerObjectCreated.Raise(tower);
    }
    if (!map->Layout().tunnels.empty()) Node::Make("tunnel", &GetNode()).Add<CoveredRoad>();
}
