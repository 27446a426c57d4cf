// Taps at random through several battles in a row, so that leftovers of one battle disturb the next.
#include "../random_seeds.h"
#include "../watch/battle_watcher.h"
#include "battle/battle.h"
#include "battle_run.h"
#include "random_player.h"

#include "base/app_events.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/missiles/base_bullet.h"
#include "battle/rules/orders.h"
#include "battle/towers/base_tower.h"
#include "hud/after_battle.h"
#include "hud/game_play_scene.h"
#include "hud/hero_button.h"
#include "ids/enemy_id.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <random>

namespace {

std::vector<std::string> s_errors;

class RandomBattleRun : public Tracked {
public:
    explicit RandomBattleRun(unsigned seed)
        : m_player(seed, [this](float seconds) { RunFrames(seconds); }), m_frameSeconds(FrameSeconds(seed)) {
        s_errors.clear();
        onError = [](const std::string& text) {
            // Some fights never end, so the battle ends itself and logs an error. The watcher reports units that are
            // stuck.
            // On a screen of 320 x 180 pixels, letters are rounded to whole pixels, and some texts become too long.
            if (!text.starts_with("map:") && !text.starts_with("text too long")) s_errors.push_back(text);
        };
        Instantiate(*program.world.templates.Get("Services"), nullptr);
        StartStep::RunAll();
        Random::Seed(seed);
        LaunchOptions::Get().fast = true;
        SetDrawingEnabled(program.renderer, seed % 4 == 0);  // drawing takes most of the time
        m_watcher = &BattleWatcher::Start();
        BattleResources::GoldChanged.Add<&RandomBattleRun::OnGoldChanged>(this);
        BattleEvents::HeroSkillCast.Add<&RandomBattleRun::OnHeroSkill>(this);
        BattleEvents::EnemyKilled.Add<&RandomBattleRun::OnEnemyKilled>(this);
        Battle::Decided.Add<&RandomBattleRun::OnDecided>(this);
        BattleEvents::NewWaveStarted.Add<&RandomBattleRun::OnWaveStarted>(this);
        Progress& info = Profile<Progress>();
        for (HeroItem* hero : info.GetHeroes()) hero->SetUnlocked(true), hero->level = m_player.Roll(20);
        for (BaseItem& item : info.powerItems) item.quantity = 20;
        Profile<Money>().SetCrystals(100);
        if (seed % 2) info.GetMap(0)->stars = 3;  // skips the first lesson
        m_player.favouritePrefix = "Option_";     // the ring around a tower
    }
    ~RandomBattleRun() { onError = nullptr; }

    // Plays one battle to its end and leaves it. Returns the first fault, or an empty text.
    std::string PlayBattle() {
        StartBattle();
        const Ref<Battle> battle = &Battle::Current();
        Battle& data = *battle;
        if (!data.isLoaded) return "the battle does not load";
        BattleEvents::NewTowerBuilt.Remove<&RandomBattleRun::OnTowerBuilt>(this);
        if (m_player.Roll(3)) data.resources.AddGold(5000 * m_player.Roll(4));
        if (m_player.Roll(2)) data.mapWaves.forbiddenTowers.clear();  // allows the towers of later maps
        if (m_player.Roll(2))                                         // starts with some fully upgraded towers
            for (size_t slot = 0; slot < Battle::Current().map->Slots().size(); slot += size_t(1 + m_player.Roll(4)))
                BattleRun::BuildTower(slot, m_player.Roll(4), 3, m_player.Roll(3));
        if (m_player.Roll(2)) data.resources.maxLives *= 20, data.resources.SetLives(data.resources.maxLives);
        WatchGold();
        const double begun = program.world.clock.now;
        int sinceProgress = 0;
        for (double last = begun; battle;) {
            m_player.Act();
            if (!s_errors.empty()) return s_errors[0];
            if (!m_player.violation.empty()) return m_player.violation;
            if (!battle) break;
            if (Battle::Current().IsDecided() && std::exchange(m_isOver, true) == false)
                m_player.ignoredWidgets.clear();
            if (std::string error = CheckDisplay(); !error.empty()) return error;
            if (data.hasSpawnedAll && data.activeEnemyCount < 6 && !std::exchange(m_hasForcedFinish, true))
                ForceCloseFinish();
            const double now = program.world.clock.now;
            sinceProgress = std::exchange(last, now) == now ? sinceProgress + 1 : 0;
            if (sinceProgress > 4000)  // many, since the player may look at offers after the battle
                return "the player cannot leave " + ScreenStack::Instance().Front()->GetNode().name;
            if (now - begun > 4000) return "the battle does not end";
        }
        for (int i = 0; i < 100 && ScreenStack::Instance().IsBusy(); ++i) RunFrames(0.1f);
        if (std::string error = CheckReplay(); !error.empty()) return error;
        return CheckAfterBattle();
    }

    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    std::string description;

private:
    void RunFrames(float seconds) {
        for (; seconds > 0; seconds -= m_frameSeconds) {
            program.RunFrame(m_frameSeconds);
            if (Battle::Exists() && Battle::Current().isLoaded && m_watchedBattle != &Battle::Current()) WatchGold();
            const double now = program.world.clock.realNow;
            for (size_t i = 0; i < m_scheduledActions.size(); ++i) {
                if (m_scheduledActions[i].first > now) continue;
                const auto act = m_scheduledActions[i].second;
                m_scheduledActions.erase(m_scheduledActions.begin() + std::ptrdiff_t(i--));
                if (Battle::Exists() && Battle::Current().isLoaded) (this->*act)();
            }
        }
    }

    // ---- Actions right after an event, which random taps alone would rarely hit

    void ScheduleAction(void (RandomBattleRun::*act)()) {
        m_scheduledActions.push_back({program.world.clock.realNow + m_player.Roll(10) * 0.1, act});
    }
    void OnHeroSkill(int) {
        if (m_player.Roll(20) == 0) ScheduleAction(&RandomBattleRun::InterruptRandomly);
    }
    void OnEnemyKilled(BaseEnemy*, BaseUnit*) {
        if (Battle::Current().activeEnemyCount < 2 && m_player.Roll(2)) ScheduleAction(&RandomBattleRun::CallWave);
    }
    void OnDecided(bool isVictory) {
        const int lives = Battle::Current().resources.Lives();
        if (isVictory && lives < 1) s_errors.push_back("a victory without a life left");
        if (m_player.Roll(8) == 0) ScheduleAction(&RandomBattleRun::InterruptRandomly);
    }
    void CallWave() { Orders::CallWave(); }
    void OnWaveStarted(int) {
        if (m_player.Roll(6) == 0) ScheduleAction(&RandomBattleRun::SpawnBoss);
    }
    void SpawnBoss() {  // several bosses may speak, die or be introduced at once
        int id = 0;
        while (!EnemyKind::HasType(id, UnitType::BOSS))
            id = m_player.Roll(EnemyId::KING_DORMUND);  // excludes the king, who needs his throne
        BaseEnemy* boss = EnemySpawner::Instance->GetEnemy(id);
        boss->gate = m_player.Roll(int(Battle::Current().map->AllLanes().size()));
        boss->Init(Battle::Current().map->GateLane(boss->gate, true));
        boss->NotifySpawned();
        boss->health = std::min(boss->health, 2000.f);
    }
    void InterruptRandomly() {
        GamePlayScene* scene = GamePlayScene::Instance;
        if (!scene || ScreenStack::Instance().IsBusy()) return;
        const int kind = m_player.Roll(24);
        const Vec2 window = Ui::Get().Pixels();
        if (kind > 21) Ui::Get().Resize(int(window.y), int(window.x));  // the player turns the phone
        else if (kind > 19) AppEvents::focus.Raise(false), AppEvents::focus.Raise(true);
        else if (kind < 8) scene->OnClickBtnSpeed();
        else if (kind < 18) scene->OnClickPause();  // random taps then choose an option
        else AfterBattle::HandleAnswer(kind == 18 ? PopupAnswer::Quit : PopupAnswer::Replay);
    }
    // Kills the last enemies while one of them reaches the exit and takes the last life, or leaves just one.
    void ForceCloseFinish() {
        std::vector<BaseEnemy*> enemies;
        program.world.Root().GetAll(enemies);
        std::erase_if(enemies, [](const BaseEnemy* enemy) {
            return !enemy->IsActive() || enemy->isDead || !enemy->CanBeTargeted() || !enemy->lane ||
                   enemy->IsType(UnitType::BOSS);
        });
        const int kind = m_player.Roll(6);
        if (enemies.empty() || kind > 3) return;
        BaseEnemy& last = *enemies[0];
        Battle::Current().resources.SetLives(last.livesLost + kind % 2);
        const auto leave = [&last] {
            last.ReturnToStart();  // so that nobody follows it across the map
            last.PlaceOnLane(int(last.lane->points.size()) - 2, last.lane->points.back());
        };
        if (kind < 2) leave();
        for (BaseEnemy* enemy : enemies)
            if (enemy != &last) enemy->ReceiveAttack({1e13f, DamageType::KO, AttackType::MELEE});
        if (kind >= 2 && !last.isDead) leave();
        m_watcher->ForgetUnits();
    }

    // The state of a battle at its start, to compare it with that of its replay.
    static std::string DescribeStart() {
        const Battle& battle = Battle::Current();
        const BattleResources& purse = battle.resources;
        std::ostringstream all;
        all << purse.Gold() << " gold, " << purse.Lives() << "/" << purse.maxLives << " lights, " << purse.Gems()
            << " gems, " << purse.RemainingItemUses() << " uses, wave " << battle.plan.StartedWaves() << "/"
            << battle.plan.WaveCount() << ", " << battle.activeEnemyCount << " enemies, " << battle.buyBackCount
            << " bought back, decided " << battle.IsDecided() << battle.hasSpawnedAll << ", speed "
            << World::Get().clock.scale;
        for (const auto& slot : battle.map->Slots()) all << (slot->myTower ? " tower" : " -");
        for (const BaseHero* hero : HeroSpawner::LivingHeroes())
            all << ", hero " << hero->id << " " << (hero->health == hero->maxHealth) << hero->IsStunned()
                << hero->CanUseSkill() << hero->skillModule.charges.IsReady() << hero->canAttack << int(hero->myState);
        return all.str();
    }
    std::string CheckReplay() {
        if (ScreenStack::Instance().MainScreenName() != "GamePlay") return "";
        for (int i = 0; i < 600 && !Battle::Current().isLoaded; ++i) program.RunFrame(1 / 60.0f);
        if (const std::string now = DescribeStart(); now != m_startDescription)
            return "the battle began with " + m_startDescription + "\nand its replay with " + now;
        for (int i = 0; i < 100 && s_errors.empty(); ++i) m_player.Act();
        return s_errors.empty() ? "" : s_errors[0];
    }

    void StartBattle() {
        BattleSetup battle;
        const int map = m_player.Roll(40), difficulty = m_player.Roll(3);
        battle.mapId = map;
        battle.difficulty = DifficultyType(difficulty);
        if (battle.difficulty == DifficultyType::HELL) battle.mode = GameMode::CHALLENGE;
        if (m_player.Roll(8) == 0) battle.mode = GameMode::HERO_TRIAL;
        std::vector<int> heroes;
        while (heroes.size() < 3)
            if (const int id = m_player.Roll(14); id != int(HeroType::Cobble) && !std::ranges::count(heroes, id))
                heroes.push_back(id);
        heroes.resize(size_t(1 + m_player.Roll(3)));
        battle.heroes = heroes;
        description = "map " + std::to_string(map) + ":" + std::to_string(difficulty) + ", heroes";
        for (int id : heroes) description.append(" ").append(std::to_string(id));
        m_watcher->situation = description;
        m_player.ignoredWidgets.clear();
        if (m_player.Roll(3)) m_player.ignoredWidgets = {"Pause", "back"};  // so that the battle is played to its end
        m_isOver = m_hasForcedFinish = false;
        m_scheduledActions.clear();
        ScreenStack::Instance().OpenMain(battle);
        for (int i = 0; i < 600 && !Battle::Current().isLoaded; ++i) program.RunFrame(1 / 60.0f);
        if (Battle::Current().isLoaded) m_startDescription = DescribeStart();
    }

    // Registers again in each battle, to be called after the battle's own handler has taken the price.
    void WatchGold() {
        BattleEvents::NewTowerBuilt.Remove<&RandomBattleRun::OnTowerBuilt>(this);
        BattleEvents::NewTowerBuilt.Add<&RandomBattleRun::OnTowerBuilt>(this);
        m_gold = Battle::Current().resources.Gold(), m_watchedBattle = &Battle::Current();
    }
    void OnGoldChanged() { m_previousGold = std::exchange(m_gold, Battle::Current().resources.Gold()); }
    void OnTowerBuilt(BaseTower* tower) {
        if (m_previousGold < tower->cost) s_errors.push_back("a tower was built with too little gold");
    }

    // Returns which part of the display waits for a tap without reason, or an empty text.
    static std::string CheckDisplay() {
        const BattleHud* hud = BattleHud::Instance;
        if (!hud || ScreenStack::Instance().IsBusy()) return "";
        const bool isAiming = hud->UIState() == UI_STATE::TARGET;
        if (CameraController::Instance->isAiming && !isAiming) return "the camera still aims";
        std::vector<HeroButton*> buttons;
        Battle::RootNode()->GetAll(buttons);
        for (const HeroButton* one : buttons) {
            const BaseHero* hero = one->MyHero();
            if (!hero || isAiming) continue;
            if (one->IsSelected()) return "a hero still waits for a destination";
            if (one->skillButton->IsSelected() && !hero->skillModule.hasPendingSkill)
                return "a skill button is selected without a pending skill";
        }
        return "";
    }

    // Checks that the battle has left neither units nor changes of the clock behind.
    std::string CheckAfterBattle() {
        ScreenStack& screens = ScreenStack::Instance();
        for (int i = 0; i < 200 && screens.IsBusy(); ++i) RunFrames(0.1f);  // another battle may have begun
        if (screens.MainScreenName() != "WorldMap") screens.OpenMain("WorldMap");
        for (int i = 0; i < 200 && (screens.IsBusy() || screens.MainScreenName() != "WorldMap"); ++i) RunFrames(0.1f);
        // A story may start on the world map and pause the game. When a power item for a video is closed, a battle
        // starts.
        for (int i = 0; i < 10 && (i == 0 || screens.Front()->GetNode().name != "WorldMap"); ++i)
            screens.OpenMain("WorldMap"), RunFrames(4);
        const Clock& clock = program.world.clock;
        if (clock.pauseCount != 0 || clock.scale != 1) return "time does not go on as usual afterwards";
        std::vector<Component*> parts;
        program.world.Root().GetAll(parts);
        for (Component* part : parts)
            if (part->IsActive() && (part->As<BaseUnit>() || part->As<BaseBullet>() || part->As<BattleEffect>()))
                return part->GetNode().name + " outlives the battle";
        return s_errors.empty() ? "" : s_errors[0];
    }

    Ref<BattleWatcher> m_watcher;
    RandomPlayer m_player;
    float m_frameSeconds;
    int m_gold = 0, m_previousGold = 0;
    bool m_isOver = false, m_hasForcedFinish = false;
    Ref<Battle> m_watchedBattle;
    std::string m_startDescription;
    std::vector<std::pair<double, void (RandomBattleRun::*)()>> m_scheduledActions;
};

void PlayRandomBattles(unsigned seed) {
    const std::string folder = testing::TempDir() + "evening_" + std::to_string(getpid()) + "/";
    std::filesystem::create_directories(folder);
    auto settings = std::make_unique<LocalStorage>(folder);
    auto run = std::make_unique<RandomBattleRun>(seed);
    for (int i = 0; i < (IsLongRun() ? 5 : 1) && !testing::Test::HasFailure(); ++i) {
        const std::string error = run->PlayBattle();
        EXPECT_EQ(error, "") << "battle " << i << ": " << run->description;
    }
    run.reset();
    PlayerProfile::Unload();
    settings.reset();
    std::filesystem::remove_all(folder);
}

}  // namespace

TEST(RandomBattles, EndWell) { RunRandomSeeds(1, PlayRandomBattles); }
