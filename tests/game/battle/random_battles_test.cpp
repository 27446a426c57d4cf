// Battles in which everything is tapped at random, several in a row: what one leaves behind hurts the next.
#include "../random_walk.h"
#include "battle/battle.h"
#include "battle_run.h"
#include "random_player.h"

#include "base/app_events.h"
#include "battle/conduct/orders.h"
#include "battle/enemies/base_ranged_enemy.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/missiles/base_bullet.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/soldiers/ranged_soldier.h"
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

class Evening : public Tracked {
public:
    explicit Evening(unsigned seed)
        : m_player(seed, [this](float seconds) { Frame(seconds); }),
          m_frame(std::array{1 / 60.0f, 1 / 30.0f, 0.1f}[seed % 3]) {
        s_errors.clear();
        onError = [](const std::string& text) {
            if (!text.starts_with("map:") || !AllFight()) s_errors.push_back(text);
        };
        Instantiate(*program.world.templates.Get("Services"), nullptr);
        StartStep::RunAll();
        Chance::Seed(seed);
        Launch::Get().fast = true;
        SetSeen(program.renderer, seed % 4 == 0);  // painting takes most of the time
        Purse::GoldChanged.Add<&Evening::KeepGold>(this);
        BattleNews::HeroSkill.Add<&Evening::HearSkill>(this);
        BattleNews::UnitKillAnEnemy.Add<&Evening::HearKill>(this);
        Battle::Decided.Add<&Evening::HearEnd>(this);
        BattleNews::NewWaveStarted.Add<&Evening::HearWave>(this);
        Progress& info = Profile<Progress>();
        for (HeroItem* hero : info.GetListHero()) hero->SetUnlock(true), hero->level = m_player.Draw(20);
        for (BaseItem& item : info.items) item.quantity = 20;
        Profile<Money>().SetCrystal(100);
        if (seed % 2) info.GetMap(0)->star = 3;  // he knows how to play
        m_player.favourite = "Option_";          // the ring around a tower
    }
    ~Evening() { onError = nullptr; }

    // To its end and out of it: the first thing that is wrong, or nothing.
    std::string Play() {
        Begin();
        const Ref<Battle> battle = &Battle::Now();
        Battle& data = *battle;
        if (!data.isLoaded) return "it does not begin";
        BattleNews::NewTowerBuilt.Remove<&Evening::CheckPrice>(this);
        if (m_player.Draw(3)) data.purse.AddGold(5000 * m_player.Draw(4));
        if (m_player.Draw(2)) data.table.locks.clear();  // all towers of later maps
        if (m_player.Draw(2))                            // and their skills
            for (size_t slot = 0; slot < Battle::Now().map->Slots().size(); slot += size_t(1 + m_player.Draw(4)))
                BattleRun::Build(slot, m_player.Draw(4), 3, m_player.Draw(3));
        if (m_player.Draw(2)) data.purse.totalHealth *= 20, data.purse.SetCurrentHealth(data.purse.totalHealth);
        WatchPurse();
        const double begun = program.world.clock.now;
        int sinceProgress = 0;
        for (double last = begun; battle;) {
            m_player.Act();
            if (!s_errors.empty()) return s_errors[0];
            if (!m_player.unseen.empty()) return m_player.unseen;
            if (!battle) break;
            if (Battle::Now().IsDecided() && std::exchange(m_isOver, true) == false) m_player.ignored.clear();
            if (std::string wrong = Look(*battle); !wrong.empty()) return wrong;
            if (std::string wrong = LookAtDisplay(); !wrong.empty()) return wrong;
            if (data.lastEnemy && data.activeEnemy < 6 && !std::exchange(m_isFinaleOver, true)) PlayFinale();
            const double now = program.world.clock.now;
            sinceProgress = std::exchange(last, now) == now ? sinceProgress + 1 : 0;
            if (sinceProgress > 4000)  // afterwards he may go round in the offers for long
                return "the player cannot leave " + ScreenStack::Instance().Front()->GetNode().name;
            if (now - begun > 4000) return "it does not end";
        }
        for (int i = 0; i < 100 && ScreenStack::Instance().IsBusy(); ++i) Frame(0.1f);
        if (std::string wrong = PlayAgain(); !wrong.empty()) return wrong;
        return Leave();
    }

    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    std::string name;

private:
    void Frame(float seconds) {
        for (; seconds > 0; seconds -= m_frame) {
            program.Frame(m_frame);
            if (Battle::IsThere() && Battle::Now().isLoaded && m_purseOf != &Battle::Now()) WatchPurse();
            const double now = program.world.clock.realNow;
            for (size_t i = 0; i < m_plans.size(); ++i) {
                if (m_plans[i].first > now) continue;
                const auto act = m_plans[i].second;
                m_plans.erase(m_plans.begin() + std::ptrdiff_t(i--));
                if (Battle::IsThere() && Battle::Now().isLoaded) (this->*act)();
            }
        }
    }

    // ---- What chance alone hardly brings: more happens in the moment in which something begins or ends

    void Plan(void (Evening::*act)()) {
        m_plans.push_back({program.world.clock.realNow + m_player.Draw(10) * 0.1, act});
    }
    void HearSkill(int) {
        if (m_player.Draw(20) == 0) Plan(&Evening::Interrupt);
    }
    void HearKill(BaseEnemy*, BaseUnit*) {
        if (Battle::Now().activeEnemy < 2 && m_player.Draw(2)) Plan(&Evening::CallWave);
    }
    void HearEnd(bool isVictory) {
        const int lights = Battle::Now().purse.CurrentHealth();
        if (isVictory && lights < 1) s_errors.push_back("a victory without a light");
        if (m_player.Draw(8) == 0) Plan(&Evening::Interrupt);
    }
    void CallWave() { Orders::CallWave(); }
    void HearWave(int) {
        if (m_player.Draw(6) == 0) Plan(&Evening::BringBoss);
    }
    void BringBoss() {  // two may speak, fall or be introduced at once
        int id = 0;
        while (!EnemyKind::Is(id, UnitType::BOSS)) id = m_player.Draw(EnemyId::KING_DORMUND);  // he needs his throne
        BaseEnemy* boss = EnemySpawner::Instance->GetEnemy(id);
        boss->gate = m_player.Draw(int(Battle::Now().map->Paths().size()));
        boss->Init(Battle::Now().map->GetWayPoint(boss->gate, true));
        boss->Announce();
        boss->health = std::min(boss->health, 2000.f);
    }
    void Interrupt() {
        GamePlayScene* scene = GamePlayScene::Instance;
        if (!scene || ScreenStack::Instance().IsBusy()) return;
        const int kind = m_player.Draw(24);
        const Vec2 window = Ui::Get().Pixels();
        if (kind > 21) Ui::Get().Resize(int(window.y), int(window.x));  // he turns his phone
        else if (kind > 19) AppEvents::focus.Raise(false), AppEvents::focus.Raise(true);
        else if (kind < 8) scene->OnClickBtnSpeed();
        else if (kind < 18) scene->OnClickPause();  // he presses something there
        else AfterBattle::GoOn(kind == 18 ? PopupCallbackType::Quit : PopupCallbackType::Replay);
    }
    // The last ones fall while one of them puts the last light out, or just does not.
    void PlayFinale() {
        std::vector<BaseEnemy*> enemies;
        program.world.Root().GetAll(enemies);
        std::erase_if(enemies, [](const BaseEnemy* enemy) {
            return !enemy->IsActive() || enemy->isDead || !enemy->CanBeTargeted() || !enemy->path ||
                   enemy->IsType(UnitType::BOSS);
        });
        const int kind = m_player.Draw(6);
        if (enemies.empty() || kind > 3) return;
        BaseEnemy& last = *enemies[0];
        Battle::Now().purse.SetCurrentHealth(last.cost + kind % 2);
        const auto leave = [&last] { last.PutDown(int(last.path->points.size()) - 2, last.path->points.back()); };
        if (kind < 2) leave();
        for (BaseEnemy* enemy : enemies)
            if (enemy != &last) enemy->EventGetAttacked({1e13f, DamageType::KO, AttackType::MELEE});
        if (kind >= 2 && !last.isDead) leave();
    }

    // What a battle has when it begins.
    static std::string Beginning() {
        const Battle& battle = Battle::Now();
        const Purse& purse = battle.purse;
        std::ostringstream all;
        all << purse.Gold() << " gold, " << purse.CurrentHealth() << "/" << purse.totalHealth << " lights, "
            << purse.Gem() << " gems, " << purse.ItemUses() << " uses, wave " << battle.plan.CurrentWave() << "/"
            << battle.plan.TotalWave() << ", " << battle.activeEnemy << " enemies, " << battle.buyBacks
            << " bought back, decided " << battle.IsDecided() << battle.lastEnemy << ", speed "
            << World::Get().clock.scale;
        for (const auto& slot : battle.map->Slots()) all << (slot->myTower ? " tower" : " -");
        for (const BaseHero* hero : HeroSpawner::GetListHeroActive())
            all << ", hero " << hero->id << " " << (hero->health == hero->maxHealth) << hero->IsStun()
                << hero->CheckCanUseSkill() << hero->skillModule.charges.IsReady() << hero->canAttack
                << int(hero->myState);
        return all.str();
    }
    std::string PlayAgain() {
        if (ScreenStack::Instance().StackScreenBottom() != "GamePlay") return "";
        for (int i = 0; i < 600 && !Battle::Now().isLoaded; ++i) program.Frame(1 / 60.0f);
        if (const std::string now = Beginning(); now != m_beginning)
            return "it began with " + m_beginning + "\nand again with " + now;
        for (int i = 0; i < 100 && s_errors.empty(); ++i) m_player.Act();
        return s_errors.empty() ? "" : s_errors[0];
    }

    void Begin() {
        BattleSetup battle;
        const int map = m_player.Draw(40), difficulty = m_player.Draw(3);
        battle.map = map;
        battle.difficulty = DifficultyType(difficulty);
        if (battle.difficulty == DifficultyType::HELL) battle.mode = GameMode::CHALLENGE;
        if (m_player.Draw(8) == 0) battle.mode = GameMode::HERO_TRIAL;
        std::vector<int> heroes;
        while (heroes.size() < 3)
            if (const int id = m_player.Draw(14); id != int(HeroType::Cobble) && !std::ranges::count(heroes, id))
                heroes.push_back(id);
        heroes.resize(size_t(1 + m_player.Draw(3)));
        battle.heroes = heroes;
        name = "map " + std::to_string(map) + ":" + std::to_string(difficulty) + ", heroes";
        for (int id : heroes) name.append(" ").append(std::to_string(id));
        m_player.ignored.clear();
        if (m_player.Draw(3)) m_player.ignored = {"Pause", "back"};  // plays on to the end
        m_isOver = m_isFinaleOver = false;
        m_watched.clear(), m_plans.clear();
        ScreenStack::Instance().OpenMain(battle);
        for (int i = 0; i < 600 && !Battle::Now().isLoaded; ++i) program.Frame(1 / 60.0f);
        if (Battle::Now().isLoaded) m_beginning = Beginning();
    }

    // Anew in each battle: he looks when its own purse has paid.
    void WatchPurse() {
        BattleNews::NewTowerBuilt.Remove<&Evening::CheckPrice>(this);
        BattleNews::NewTowerBuilt.Add<&Evening::CheckPrice>(this);
        m_gold = Battle::Now().purse.Gold(), m_purseOf = &Battle::Now();
    }
    void KeepGold() { m_goldBefore = std::exchange(m_gold, Battle::Now().purse.Gold()); }
    void CheckPrice(BaseTower* tower) {
        if (m_goldBefore < tower->cost) s_errors.push_back("a tower was built with too little gold");
    }

    // The battle ends itself when its last enemies can't be beaten, and names them. That is no fault while they fight
    // somebody who holds them: nobody wins some fights.
    static bool AllFight() {
        std::vector<BaseEnemy*> enemies;
        World::Get().Root().GetAll(enemies);
        return std::ranges::all_of(enemies, [](const BaseEnemy* enemy) {
            const auto* shooter = enemy->As<BaseRangedEnemy>();
            const BaseUnit* foe = enemy->target ? enemy->target.Get() : shooter ? shooter->rangeTarget.Get() : nullptr;
            return !enemy->IsActive() || enemy->isDead || (foe && !foe->isDead);
        });
    }

    // What must hold at any moment of a battle.
    std::string Look(const Battle& game) {
        std::vector<BaseUnit*> units;
        program.world.Root().GetAll(units);
        int enemies = 0, beatenBosses = 0;  // some of these get up again, and count until they fall for good
        for (BaseUnit* unit : units) {
            if (!unit->IsActive()) {
                m_watched.erase(unit->Id());  // its next life may pass the same place
                continue;
            }
            const auto* enemy = unit->As<BaseEnemy>();
            beatenBosses += enemy && enemy->isDead && enemy->IsType(UnitType::BOSS);
            if (unit->isDead) continue;
            enemies += enemy && enemy->CanBeTargeted();  // the throne is none
            if (std::string wrong = Watch(*unit); !wrong.empty()) return wrong;
        }
        const bool isCounted = game.activeEnemy >= enemies && game.activeEnemy <= enemies + beatenBosses;
        if (!isCounted && !game.IsDecided())
            return std::to_string(enemies) + " enemies, counted as " + std::to_string(game.activeEnemy);
        return game.purse.Gold() < 0 || game.purse.CurrentHealth() < 0 ? "less than nothing" : "";
    }

    // Nothing on the display waits for a tap that would do nothing.
    static std::string LookAtDisplay() {
        const BattleHud* hud = BattleHud::Instance;
        if (!hud || ScreenStack::Instance().IsBusy()) return "";
        const bool isAiming = hud->MyUIState() == UI_STATE::TARGET;
        if (CameraController::Instance->isAiming && !isAiming) return "he aims at nothing";
        std::vector<HeroButton*> buttons;
        Battle::Scene()->GetAll(buttons);
        for (const HeroButton* one : buttons) {
            const BaseHero* hero = one->MyHero();
            if (!hero || isAiming) continue;
            if (one->CheckIsSelect()) return "a hero waits for a place";
            if (one->mySkill->CheckIsSelect() && !hero->skillModule.skillActiveReady)
                return "a skill waits for nothing";
        }
        return "";
    }

    // Whoever is neither at his post nor doing anything stands for ever.
    std::string Watch(const BaseUnit& unit) {
        constexpr double kLong = 100;
        const double now = program.world.clock.now;
        const BaseUnit* target = unit.target;
        const std::array state{unit.Position().x, unit.Position().y, unit.health, target ? target->health : 0};
        const auto* soldier = unit.As<Soldier>();
        const auto* hero = unit.As<BaseHero>();
        const auto* enemy = unit.As<BaseEnemy>();
        const auto* shooter = unit.As<BaseRangedEnemy>();
        const auto* archer = unit.As<RangedSoldier>();
        const bool shootsAtSomebody = (shooter && shooter->rangeTarget) || (archer && archer->rangeTarget);
        const bool hasTime = enemy && (!enemy->CanBeTargeted() || enemy->aiState == AI_STATE::NONE);  // as the King has
        if (shootsAtSomebody || hasTime) {
            m_watched.erase(unit.Id());
            return "";
        }
        const bool isBusy = unit.As<BaseEnemy>() || (soldier && soldier->MyState() != Soldier::AI_STATE::NONE) ||
                            (hero && hero->myState != HeroState::RALLY);  // which is how a hero rests
        auto& watched = m_watched[unit.Id()];
        if (!isBusy || watched.first != state) watched = {state, now};
        if (now - watched.second < kLong) return "";
        return unit.GetNode().name + " stands for ever at " + WriteText(unit.Position()) + ", state " +
               std::to_string(hero      ? int(hero->myState)
                              : soldier ? int(soldier->MyState())
                              : enemy   ? int(enemy->aiState)
                                        : -1) +
               (unit.IsStun() ? ", stunned" : "") + (unit.canAttack ? "" : ", disarmed") + ", plays " +
               (unit.myAnim ? unit.myAnim->Current() : "") + (enemy && enemy->isReverseMove ? ", frightened" : "") +
               ", speed " + std::to_string(unit.moveSpeed) + (target ? " before " + target->GetNode().name : "");
    }

    // The world after a battle is as it was before.
    std::string Leave() {
        ScreenStack& screens = ScreenStack::Instance();
        for (int i = 0; i < 200 && screens.IsBusy(); ++i) Frame(0.1f);  // he may just begin another one
        if (screens.StackScreenBottom() != "WorldMap") screens.OpenMain("WorldMap");
        for (int i = 0; i < 200 && (screens.IsBusy() || screens.StackScreenBottom() != "WorldMap"); ++i) Frame(0.1f);
        // A story may greet him, which holds the time.
        for (int i = 0; i < 10 && (i == 0 || screens.Front()->GetNode().name != "WorldMap"); ++i)
            screens.BackToScreen(), Frame(4);
        const Clock& clock = program.world.clock;
        if (clock.pauses != 0 || clock.scale != 1) return "time does not go on as usual afterwards";
        std::vector<Component*> parts;
        program.world.Root().GetAll(parts);
        for (Component* part : parts)
            if (part->IsActive() && (part->As<BaseUnit>() || part->As<BaseBullet>() || part->As<BaseEffect>()))
                return part->GetNode().name + " outlives the battle";
        return s_errors.empty() ? "" : s_errors[0];
    }

    RandomPlayer m_player;
    float m_frame;
    int m_gold = 0, m_goldBefore = 0;
    bool m_isOver = false, m_isFinaleOver = false;
    Ref<Battle> m_purseOf;
    std::string m_beginning;
    std::vector<std::pair<double, void (Evening::*)()>> m_plans;
    std::map<uint64_t, std::pair<std::array<float, 4>, double>> m_watched;
};

void PlayEvening(unsigned seed) {
    const std::string folder = testing::TempDir() + "evening_" + std::to_string(getpid()) + "/";
    std::filesystem::create_directories(folder);
    auto settings = std::make_unique<Settings>(folder);
    auto evening = std::make_unique<Evening>(seed);
    for (int i = 0; i < (WalksFar() ? 5 : 1) && !testing::Test::HasFailure(); ++i) {
        const std::string wrong = evening->Play();
        EXPECT_EQ(wrong, "") << "battle " << i << ": " << evening->name;
    }
    evening.reset();
    PlayerProfile::Forget();
    settings.reset();
    std::filesystem::remove_all(folder);
}

}  // namespace

TEST(RandomBattles, EndWell) { WalkAtRandom(1, PlayEvening); }
