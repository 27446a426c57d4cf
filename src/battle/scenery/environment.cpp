#include "environment.h"

#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/base_tower.h"
#include "covered_road.h"
#include "picture/map_layout.h"

REGISTER_COMPONENT(Environment)

void Environment::OnStart() {
    MapController* map = Battle::Now().map;
    if (!map) return;
    for (const MapLayout::Stamp& mark : map->Layout().marks) {
        const std::string name = "Environments/" + mark.art;
        if (!World::Get().templates.Has(name)) continue;
        Node& node = Instantiate(*World::Get().templates.Get(name), &GetNode());
        node.name = mark.art;
        node.SetPosition(OnGround(mark.at));
        m_places.push_back(node.Position());
        BaseTower* tower = node.Get<BaseTower>();
        if (!tower) continue;
        // one that can be selected stands on a slot of its own
        TowerPointController* slot = tower->unsellable ? &map->MakeSlot(mark.at, GetNode()) : nullptr;
        if (slot) slot->myTower = tower;
        tower->InitData();
        tower->InitTower(slot);
        BattleNews::TowerObjectCreated.Raise(tower);
    }
    if (!map->Layout().tunnels.empty()) Node::Make("tunnel", &GetNode()).Add<CoveredRoad>();
}
