#pragma once
#include "app/program.h"
#include "base/local_storage.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "design/game_tables.h"
#include "picture/headless.h"
#include "player/profile.h"

#include <gtest/gtest.h>

// A battlefield without roads, for heroes and enemies. Heroes know all skills in GameMode::HERO_TRIAL, otherwise only
// the first.
struct TestBattlefield {
    LocalStorage settings;
    Program program;
    EnemySpawner& spawner = Node::Make("Enemies").Add<EnemySpawner>();

    explicit TestBattlefield(GameMode mode = GameMode::CAMPAIGN, Vec2 screen = {320, 180})
        : program(MakeHeadlessRenderer(int(screen.x), int(screen.y)), CONTENT) {
        static const bool isLoaded =
            (GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; }), true);
        (void)isLoaded;
        PlayerProfile::Unload();
        Battle::Current().setup.mode = mode;
        spawner.LoadEnemyData();
    }
    ~TestBattlefield() { UpdateManager::Instance().Clear(); }

    template<class T = BaseHero>
    T& SpawnHero(int id, Vec2 place = {}) {
        BaseHero& hero = *HeroSpawner::GetHero(id);
        hero.GetNode().SetPosition({place.x, place.y, place.y / 10});
        hero.GetNode().SetActive(true);
        hero.InitHero(true);
        return *hero.As<T>();
    }
    // The goblin stands still, since it has no lane, and fights units that block it.
    BaseEnemy& SpawnGoblin(Vec2 place, float health = 1e6f, float damage = 0, int id = 0) {
        BaseEnemy& one = *spawner.GetEnemy(id);
        one.GetNode().SetPosition({place.x, place.y, place.y / 10});
        one.maxHealth = health;
        one.minDamage = one.maxDamage = damage;
        one.Init(LaneRef());
        return one;
    }
    void RunSeconds(float seconds) {
        for (int frames = int(seconds * 60 + 0.5f); frames > 0; --frames) {
            UpdateManager::Instance().Update();
            program.world.RunFrame(1 / 60.0f);
        }
    }
    static void DealDamage(BaseUnit& victim, float damage, AttackType type = AttackType::AOE,
                           BaseUnit* attacker = nullptr) {
        victim.ReceiveAttack({damage, DamageType::DIRECT, type, attacker});
    }
};
