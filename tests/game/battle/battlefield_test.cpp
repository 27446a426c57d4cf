#include "battle/lane_maker.h"
#include "battle/walkable_ground.h"
#include "picture/map_layout.h"

#include <gtest/gtest.h>

#include <filesystem>

// Checks every battlefield that the game ships. The author of a new map learns here where units cannot walk.
TEST(Battlefield, AllRoadsAreWalkable) {
    for (const auto& file : std::filesystem::directory_iterator(CONTENT "/maps")) {
        const std::string name = file.path().stem();
        if (!isdigit(name[0]) && !name.starts_with("cup")) continue;
        SCOPED_TRACE(name);
        const MapLayout map(CONTENT "/maps", name);
        const std::vector<GateLanes> paths = LaneMaker(map).MakeLanes();
        ASSERT_EQ(paths.size(), map.roads.size());
        for (const GateLanes& path : paths)
            for (const auto& lane : path.lanes) {
                const auto& points = lane->points;
                ASSERT_GE(points.size(), 2u);
                EXPECT_FLOAT_EQ(points.back().z, points.back().y / 10);
                for (size_t i = 2; i < points.size(); ++i) {
                    const Vec2 before = points[i - 1] - points[i - 2], after = points[i] - points[i - 1];
                    EXPECT_GE(Dot(before, after), 0) << "turns back at " << points[i - 1].x << " " << points[i - 1].y;
                }
            }

        const WalkableGround ground(map);
        std::vector<Vec2> heroes;
        for (const MapLayout::Item& mark : map.markers)
            if (mark.picture == "hero") heroes.push_back(mark.at);
        EXPECT_GE(heroes.size(), 1u);
        for (Vec2 hero : heroes) EXPECT_TRUE(ground.IsWalkable(hero)) << "hero at " << hero.x << " " << hero.y;
        for (Vec2 slot : map.towerSlots) EXPECT_FALSE(ground.IsWalkable(slot));
        for (const MapLayout::Item& flat : map.flatItems) {
            const bool isWater = flat.picture.ends_with("pond") || flat.picture.ends_with("pool");
            EXPECT_FALSE(isWater && ground.IsWalkable(flat.at))
                << "a dry " << flat.picture << ": it needs a <water> below it";
        }
        if (heroes.empty()) continue;
        for (float x = map.size.x * -0.5f; x < map.size.x / 2; x += 2)
            for (float y = map.size.y * -0.5f; y < map.size.y / 2; y += 1)
                EXPECT_TRUE(!ground.IsWalkable({x, y}) || !ground.FindPath(heroes[0], {x, y}).empty())
                    << "an island at " << x << " " << y;
        for (const MapLayout::Positions& road : map.roads) {
            const Vec2 goal = road[road.size() / 2];
            const std::vector<Vec2> heroPath = ground.FindPath(heroes[0], goal);
            ASSERT_FALSE(heroPath.empty()) << "no path to " << goal.x << " " << goal.y;
            EXPECT_EQ(heroPath.back(), goal);
        }
    }
}

TEST(Battlefield, TreetopsAndLandmarksAreNotWalkable) {
    MapLayout map(CONTENT "/maps", "07");
    map.Generate();
    const WalkableGround ground(map);
    ASSERT_FALSE(map.trees.empty());
    for (const MapLayout::Item& tree : map.trees)
        for (float height : {0.0f, 0.6f, 1.2f})
            EXPECT_FALSE(ground.IsWalkable(tree.at + Vec2{0, height})) << tree.at.x << " " << tree.at.y;
    const WalkableGround glade(MapLayout(CONTENT "/maps", "06"));
    EXPECT_TRUE(glade.IsWalkable({3.4f, -3.1f})) << "no tree is near";
    const WalkableGround nursery(MapLayout(CONTENT "/maps", "36"));
    EXPECT_FALSE(nursery.IsWalkable({0.8f, -0.4f})) << "the cradle blocks the way";
    const MapLayout fair(CONTENT "/maps", "04");
    for (const Vec2 behind : {Vec2{-1, 4}, {0.9f, -3.3f}}) EXPECT_TRUE(MapLayout::Contains(fair.hiddenAreas, behind));
}

TEST(Battlefield, LanePositionsAreMeasuredAlongTheLane) {
    Lane lane;
    for (Vec2 point : {Vec2{0, 0}, Vec2{3, 0}, Vec2{4, 0}}) lane.AddPoint(point);
    for (const auto& [percent, x] : {std::pair{0.0f, 0.0f}, {0.5f, 2.0f}, {1.0f, 4.0f}, {1.2f, 4.0f}})
        EXPECT_FLOAT_EQ(lane.PositionAt(percent).x, x) << percent;
}
