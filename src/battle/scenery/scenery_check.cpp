#include "base/content_check.h"
#include "battle/lane_maker.h"
#include "battle/towers/base_tower.h"
#include "charged_scenery.h"
#include "design/game_tables.h"
#include "design/table.h"
#include "griffin.h"
#include "harmful_ground.h"
#include "picture/map_layout.h"

#include <filesystem>

namespace {

// The range of a map object; 0 if it does not affect units on the road.
float ReachOf(Node& object) {
    if (const auto* charged = object.Get<ChargedScenery>()) return charged->EffectRadius();
    if (object.Get<Griffin>() || object.Get<HarmfulGround>()) return object.Get<Collider>()->Radius();
    auto* tower = object.Get<BaseTower>();
    if (tower) tower->InitData();
    return tower ? tower->maxAttackRange : 0;
}

// The length of all lanes within a circle.
float LaneLengthWithin(const std::vector<GateLanes>& gates, Vec2 place, float reach) {
    constexpr float kStep = 0.1f;
    float length = 0;
    for (const GateLanes& gate : gates)
        for (const auto& lane : gate.lanes)
            for (float at = 0; at < lane->length; at += kStep)
                if ((Vec2(lane->PositionAt(at / lane->length)) - place).Length() <= reach) length += kStep;
    return length;
}

// Whether the map object at `place` has a "-spent" picture, for the time after its use.
bool HasSpentPicture(const MapLayout& map, Vec2 place) {
    for (const MapLayout::Item& item : map.standingItems)
        if (item.at == place)
            for (const std::string& folder : {map.pictureFolder, map.commonPictureFolder})
                if (std::filesystem::exists(folder + item.picture + "-spent.svg")) return true;
    return false;
}

// Objects that affect units must reach enough of the road.
const ContentCheck mapObjects("things on the maps", [](ContentCheck::Faults& faults) {
    try {
        GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; });
    } catch (const TableError&) {  // another check reports the fault
        return;
    }
    const std::string folder = Ui::Get().painter.folder + "/maps";
    for (const std::string& file : ContentCheck::ListFiles(folder, ".xml")) {
        const std::filesystem::path path = file;
        if (path.parent_path() != folder) continue;
        const MapLayout map(folder, path.stem());
        const std::vector<GateLanes> lanes = LaneMaker(map).MakeLanes();
        for (const MapLayout::Item& mark : map.markers) {
            const std::string name = "Environments/" + mark.picture;
            if (!World::Get().templates.Has(name)) continue;
            Node& object = *World::Get().templates.Get(name);
            const auto addFault = [&](const std::string& what) {
                const std::string at = Engine::WriteText(mark.at.x) + "," + Engine::WriteText(mark.at.y);
                faults.Add(ContentCheck::FindLocation(file, "at=\"" + at), mark.picture + what);
            };
            const float reach = ReachOf(object);
            if (reach > 0 && LaneLengthWithin(lanes, mark.at, reach) < reach)
                addFault(" reaches too little of the road");
            if (object.Get<ChargedScenery>() && !HasSpentPicture(map, mark.at))
                addFault(" has no picture that ends in -spent");
        }
    }
});

}  // namespace
