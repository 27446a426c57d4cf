#pragma once
#include "base/local_storage.h"
#include "battle/battle_events.h"
#include "design/game_tables.h"
#include "design/table.h"
#include "player/profile.h"
#include "unit_fixture.h"

// The game's real towers and missiles, without a map, a display or real enemies.
struct TowerTest : testing::Test {
    TowerTest() {
        Table::folder = CONTENT "/tables";
        static const bool isLoaded =
            (GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; }), true);
        (void)isLoaded;
        PlayerProfile::Unload();
        world.templates.AddFolder(CONTENT "/templates");
    }
    ~TowerTest() override { UpdateManager::Instance().Clear(); }

    // A unit to shoot at. It walks to the right if it has a speed.
    struct Target : BaseUnit {
        bool CanTakeDamage() const override { return true; }
        Vec3 GetFuturePosition(float seconds) const override { return Position() + Vec3(moveSpeed * seconds, 0); }
    };
    Target& MakeTarget(Vec2 place, float health = 1000, float speed = 0,
                       std::vector<UnitType> types = {UnitType::GROUND}) {
        Node& node = Node::Make("target");
        node.SetPosition(place);
        node.SetLayer(8);
        node.Add<Collider>().SetRadius(0.25f);
        Target& unit = node.Add<Target>();
        unit.maxHealth = health;
        unit.maxMoveSpeed = speed;
        unit.myType = types;
        unit.Init();
        return unit;
    }
    void RunSeconds(double seconds) {  // in frames of 1/50 s
        for (int i = 0; i < int(seconds * 50 + 0.5); ++i) {
            for (Node* node : world.Root().Children())
                if (auto* unit = node->Get<Target>(); unit && unit->moveSpeed > 0)
                    node->SetPosition(node->Position() + Vec3(unit->moveSpeed * 0.02f, 0));
            UpdateManager::Instance().Update();
            world.RunFrame(0.02f);
        }
    }

    LocalStorage settings;
    World world;
};
