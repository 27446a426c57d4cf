// Whole battles in all modes, on all maps, at different speeds and frame times.
#include "../battle/scripted_player.h"
#include "../online/fake_server.h"
#include "../played_screens.h"
#include "../random_seeds.h"
#include "../units/random_hero.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/rules/orders.h"
#include "battle/tower_slot.h"
#include "battle/towers/base_tower.h"
#include "battle_watcher.h"
#include "design/game_tables.h"
#include "hud/game_play_scene.h"
#include "hud/inventory_button.h"
#include "ids/enemy_id.h"

#include <gtest/gtest.h>

#include <fstream>

namespace {

// A battle with a random mode, map, team and state of the player's progress. The seed chooses the map, as in
// BattleSweep. Now and then the speed changes or the game pauses.
class WatchedBattle {
public:
    explicit WatchedBattle(unsigned seed)
        : m_random(seed),
          m_seed(seed),
          m_server(ConnectServer()),
          run(int(seed % 40), FrameSeconds(seed), seed, {160, 90}, [this](BattleSetup& battle) { Prepare(battle); }) {
        SetDrawingEnabled(run.program.renderer, false);
        BattleWatcher::Start().situation = m_description;
        onError = [](const std::string& text) {
            // Some fights never end, so the battle ends itself and logs an error.
            if (!text.starts_with("map:")) ADD_FAILURE() << text;
        };
        run.runFrame = [this](float seconds) { RunFrame(seconds); };
    }
    ~WatchedBattle() {
        EXPECT_TRUE(Battle::Current().IsDecided() || !IsLongRun()) << m_description << ": does not end";
        if (Battle::Current().IsDecided()) run.RunScreens(5);
        onError = nullptr;
    }

    int Roll(int below) { return int(m_random() % unsigned(below)); }
    template<class T>
    T PickOne(const std::vector<T>& all) {
        return all[size_t(Roll(int(all.size())))];
    }
    // In the normal test run only the beginning of the battle is played.
    static float MaxSeconds() { return IsLongRun() ? 3000 : 120; }

private:
    struct Server {
        ~Server() { GameClient::Close(), PlayerProfile::Unload(); }
    };
    static std::unique_ptr<Server> ConnectServer() {
        FakeServer::Connect(std::make_shared<CannedResponses>(CannedResponses{{"tournament/start", {200, ""}}}));
        return std::make_unique<Server>();
    }

    void Prepare(BattleSetup& battle) {
        constexpr std::array kModes{GameMode::CAMPAIGN, GameMode::CAMPAIGN, GameMode::CHALLENGE, GameMode::TOURNAMENT,
                                    GameMode::HERO_TRIAL};
        const int mode = Roll(int(kModes.size()));
        battle.mode = kModes[size_t(mode)];
        battle.difficulty = DifficultyType(mode < 3 ? mode : 0);
        if (battle.mode == GameMode::TOURNAMENT) {
            battle.mapId %= int(GameTables::Instance().tournamentMapData.size());
            battle.maxItemUses = 3;
        }
        if (battle.mode == GameMode::HERO_TRIAL)
            battle.trialIndex = Roll(int(GameTables::Instance().trialHeroMapData.size()));
        const bool isTypical = Roll(2);
        if (isTypical) {
            battle.heroes = TypicalProgress::Heroes(battle.mapId);
            TypicalProgress::Grant(battle.mapId, battle.heroes);
        } else {
            battle.heroes.clear();
            for (int count = 1 + Roll(3); int(battle.heroes.size()) < count;)
                if (const int id = Roll(14); id != int(HeroType::Cobble) && !std::ranges::count(battle.heroes, id))
                    battle.heroes.push_back(id);
            for (int map = 0; map < 40; ++map) Profile<Progress>().GetMap(map)->stars = 9;  // to pay for the upgrades
            RandomiseProgress(m_random);
        }
        for (BaseItem& item : Profile<Progress>().powerItems) item.quantity = 20;
        std::ostringstream text;
        text << "SEED=" << m_seed << ": map " << battle.mapId << ", mode " << int(battle.mode) << ", difficulty "
             << int(battle.difficulty) << (isTypical ? ", typical" : "") << " heroes";
        for (const int id : battle.heroes) text << " " << id;
        m_description = text.str();
    }

    void RunFrame(float seconds) {
        if (Roll(int(30 / seconds)) == 0) GamePlayScene::Instance->OnClickBtnSpeed();
        if (Roll(int(60 / seconds)) == 0) {
            ++World::Get().clock.pauseCount;
            for (int i = Roll(20); i > 0; --i) run.program.RunFrame(seconds);
            --World::Get().clock.pauseCount;
        }
        run.program.RunFrame(seconds);
        const Clock& clock = World::Get().clock;
        m_frozenSeconds = clock.pauseCount > 0 ? m_frozenSeconds + seconds : 0;
        constexpr float kLongestScene = 30;
        if (m_frozenSeconds > kLongestScene) {
            ADD_FAILURE() << m_description << ": time stands still after " << clock.now << " s, before "
                          << ScreenStack::Instance().Front()->GetNode().name;
            Battle::Current().Decide(false);
        }
    }

    std::mt19937 m_random;
    unsigned m_seed;
    std::string m_description;
    float m_frozenSeconds = 0;
    LocalStorage m_settings;
    std::unique_ptr<Server> m_server;

public:
    BattleRun run;
};

// Gives random orders to towers and heroes, uses items and calls waves early. Crowds and bosses join the waves.
class RandomOrders {
public:
    explicit RandomOrders(WatchedBattle& battle) : m_battle(battle) {}

    void Play() {
        Battle& battle = Battle::Current();
        battle.mapWaves.forbiddenTowers.clear();
        battle.resources.maxLives *= 1 + 20 * Roll(2);
        battle.resources.SetLives(battle.resources.maxLives);
        const int gold = 1 + Roll(100), pace = 1 + Roll(40);
        for (float time = 0; time < WatchedBattle::MaxSeconds() && !battle.IsDecided(); time += 0.5f) {
            if (Roll(10) == 0) battle.resources.AddGold(gold * 10);
            if (Roll(2)) OrderTower(*m_battle.PickOne(battle.map->Slots()));
            if (Roll(5) == 0) OrderHero();
            if (Roll(50) == 0) UseItem();
            if (Roll(pace) == 0 || battle.plan.StartedWaves() == 0)
                Buy("a wave", -battle.waveController->EarlyCallGold(), [] { return Orders::CallWave(); });
            if (Roll(200) == 0) SpawnCrowd();
            if (Roll(200) == 0) SpawnBosses();
            m_battle.run.Run(0.5f);
        }
    }

private:
    int Roll(int below) { return m_battle.Roll(below); }

    // Players can only point at what the camera shows.
    static Vec3 MoveOntoMap(Vec3 place) {
        const Battle& battle = Battle::Current();
        place.x = std::clamp(place.x, -battle.heroLimitX, battle.heroLimitX);
        place.y = std::clamp(place.y, -battle.heroLimitY, battle.heroLimitY);
        return place;
    }
    Vec3 PickPlace() {
        std::vector<BaseEnemy*> enemies;
        EnemySpawner::Instance->GetNode().GetAll(enemies);
        std::erase_if(enemies, [](const BaseEnemy* one) { return !one->IsActive() || one->isDead; });
        const Battle& battle = Battle::Current();
        const LaneRef lane = battle.map->GateLane(Roll(int(battle.map->AllLanes().size())), true);
        const Vec3 place = !enemies.empty() && Roll(3) ? m_battle.PickOne(enemies)->Position()
                                                       : lane->PositionAt(0.01f * float(Roll(101)));
        return MoveOntoMap(place);
    }

    // An order that is refused costs nothing, and one that is carried out costs its price.
    template<class Give>
    static void Buy(const char* what, int price, const Give& give) {
        const BattleResources& purse = Battle::Current().resources;
        const int before = purse.Gold();
        const int cost = give() == Orders::Result::DONE ? price : 0;
        EXPECT_EQ(purse.Gold(), before - cost) << what << " after " << World::Get().clock.now << " s";
    }

    void OrderTower(TowerSlot& slot) {
        const BaseTower* tower = slot.myTower;
        if (!tower) {
            const int line = Roll(4);
            return Buy("a tower", TowerSpawner::BasicTower(line)->cost, [&] { return Orders::Build(slot, line); });
        }
        switch (Roll(12)) {
            case 0:
                return Buy("a sale", -tower->GetSellCost(), [&] { return Orders::Sell(slot); });
            case 1:
            case 2: {
                const size_t skill = size_t(Roll(2));
                const UnitSkill* sold = skill < tower->mySkills.size() ? &tower->mySkills[skill] : nullptr;
                const bool isComplete = !sold || sold->level + 1 >= kSkillLevels;
                return Buy("a skill", isComplete ? 0 : sold->skill->GetPrice(sold->level + 1),
                           [&] { return Orders::UpgradeSkill(slot, int(skill)); });
            }
            case 3:
            case 4:
            case 5: {
                const Vec2 aside{0.1f * float(Roll(41) - 20), 0.1f * float(Roll(41) - 20)};
                const Vec3 place = MoveOntoMap(Battle::Current().map->NearestOnRoad(Vec2(tower->Position()) + aside));
                return Buy("a rally point", 0, [&] { return Orders::SetRallyPoint(slot, place, Roll(3) == 0); });
            }
            default: {
                const size_t branch = size_t(Roll(3));
                const auto& next = tower->nextLevelTowers;
                return Buy("an upgrade", branch < next.size() ? next[branch]->cost : 0,
                           [&] { return Orders::Upgrade(slot, int(branch)); });
            }
        }
    }

    void OrderHero() {
        const std::vector<BaseHero*> heroes = HeroSpawner::LivingHeroes();
        if (heroes.empty()) return;
        BaseHero& hero = *m_battle.PickOne(heroes);
        if (!hero.isPlayerControlled) return;
        if (Roll(2)) Orders::MoveHero(hero, PickPlace());
        else if (const Vec3 place = PickPlace(); Battle::Current().map->CanAimAt(place)) Orders::CastSkill(hero, place);
    }

    void UseItem() {
        PowerItem& item = *m_battle.PickOne(InventoryButton::Instance->itemButtons)->myItem;
        const BaseItem& stock = *Profile<Progress>().GetPowerItem(item.id);
        const int before = stock.quantity;
        const bool isDone = Orders::UseItem(item, PickPlace()) == Orders::Result::DONE;
        EXPECT_EQ(stock.quantity, before - int(isDone));
    }

    void SpawnCrowd() {
        const int id = Roll(EnemyId::KING_DORMUND);
        if (EnemyKind::HasType(id, UnitType::BOSS)) return;
        for (int count = 5 + Roll(20); count > 0; --count) Spawn(id);
    }
    void SpawnBosses() {
        for (int count = 1 + Roll(3); count > 0; --count) {
            int id = 0;
            while (!EnemyKind::HasType(id, UnitType::BOSS))
                id = Roll(EnemyId::KING_DORMUND);  // excludes the king, who needs his throne
            Spawn(id);
        }
    }
    void Spawn(int id) {
        const MapController& map = *Battle::Current().map;
        BaseEnemy& enemy = *EnemySpawner::Instance->GetEnemy(id);
        enemy.gate = Roll(int(map.AllLanes().size()));
        enemy.Init(map.GateLane(enemy.gate, true));
        enemy.NotifySpawned();
    }

    WatchedBattle& m_battle;
};

}  // namespace

TEST(RandomSweeps, BattlesWithRandomOrders) {
    RunRandomSeeds(2, [](unsigned seed) {
        WatchedBattle battle(seed);
        RandomOrders(battle).Play();
    });
}

TEST(RandomSweeps, BattlesOfScriptedPlayers) {
    RunRandomSeeds(2, [](unsigned seed) {
        WatchedBattle battle(seed);
        const int style = battle.Roll(int(PlayStyle::NEWCOMER) + 1);
        ScriptedPlayer(battle.run, PlayStyle(style), seed).Play(WatchedBattle::MaxSeconds());
    });
}

// The first battle of a new player, who does what its lesson shows.
TEST(RandomSweeps, TheFirstLesson) {
    std::ifstream file(TESTS "/scripts/first_evening.txt");
    std::string lesson;
    for (std::string line; std::getline(file, line) && !line.starts_with("wait RewardPopupScene");)
        if (!lesson.empty() || line.starts_with("wait DialogPopupScene")) lesson += line + "\n";
    RunRandomSeeds(1, [&](unsigned seed) {
        LocalStorage settings;
        PlayerProfile::Unload();
        Program program(MakeHeadlessRenderer(640, 360), CONTENT);
        SetDrawingEnabled(program.renderer, false);
        Instantiate(*program.world.templates.Get("Services"), nullptr);
        StartStep::RunAll();
        LaunchOptions::Get().fast = true;
        Random::Seed(seed);
        BattleWatcher::Start().situation = "SEED=" + std::to_string(seed);
        ScreenStack::Instance().OpenMain(BattleSetup{.heroes = {0, 2}});
        EXPECT_EQ(PlayScript(program, lesson + "wait RewardPopupScene 300\n"), "");
        PlayerProfile::Unload();
    });
}
