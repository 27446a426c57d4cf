#include "../random_walk.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle_run.h"
#include "design/texts/unit_words.h"
#include "hud/instruction.h"
#include "hud/tower_ring.h"
#include "player/progress.h"
#include "player/shop/purple_towers.h"

#include <gtest/gtest.h>
#include <cstring>

#include <random>

// What the ring and the panel beside it say of a tower, before it is bought and after, is what it does and costs.
namespace {

constexpr int kMap = 34;  // all towers may be built there

class TowerCard {
public:
    explicit TowerCard(unsigned seed)
        : m_chance(seed), m_run(kMap, 1 / 30.0f, seed, {320, 180}, [this](BattleSetup& battle) {
              battle.heroes = {0};
              auto& progress = Profile<Progress>();
              for (size_t line = 0; line < progress.towerUpgrades.size(); ++line) {
                  progress.towerUpgrades[line].level = Draw(6);
                  progress.towerUpgradesStarPurple[line].level = Draw(6);
              }
          }) {}
    ~TowerCard() { PlayerProfile::Forget(); }

    void Climb() {
        HeroSpawner::GetHeroActive(0)->GetNode().SetActive(false);
        m_slot = Battle::Now().map->Slots().at(0);
        m_run.Run(0.5f);
        const int line = Draw(4);
        Buy(line);
        for (int steps = Draw(4); steps > 0 && m_tower->nextLevelTower.size() == 1; --steps) Buy(4);
        constexpr int kPlaceOfBranch[] = {0, 1, 6};
        if (Draw(2) && m_tower->nextLevelTower.size() > 1) Buy(kPlaceOfBranch[Draw(3)]);
        SCOPED_TRACE(m_tower->GetNode().name);
        Fight();
        if (m_tower->nextLevelTower.empty())
            for (int lessons = Draw(5); lessons > 0; --lessons) Buy(Draw(2));
        if (Draw(2)) m_run.CallWave(), m_run.Run(1);
        Open();
        const Ref<TowerButton> sale = TowerRing::Instance->myButton[5];
        const int told = Number(*sale), before = Battle::Now().purse.Gold();
        sale->PressButton(), sale->PressButton();
        EXPECT_EQ(Battle::Now().purse.Gold() - before, told) << "sold";
    }

private:
    int Draw(int below) { return int(m_chance() % unsigned(below)); }
    static int Number(const TowerButton& option) {
        const std::string& text = option.cost->Shown();
        return std::atoi(text.c_str() + text.starts_with('+'));
    }
    void Open() {
        Battle::Now().purse.SetGold(100000);
        TowerPointController::Pressed.Raise(m_slot);
        m_run.Run(0.1f);
    }
    // What the panel says of the tower, or of what is being bought: of a change its end.
    std::map<std::string, std::string> Read() {
        std::map<std::string, std::string> told;
        std::vector<StatRows*> all;
        Battle::Scene()->GetInChildren<Instruction>()->GetNode().GetAll(all);
        for (const StatRows* rows : all)
            for (const Node* row : rows->GetNode().Children()) {
                if (!rows->IsActive() || !row->IsActive()) continue;
                const std::string& text = row->Find("Value")->Get<Text>()->Shown();
                const size_t arrow = text.find("\u2192 ");
                told[row->name] = arrow == std::string::npos ? text : text.substr(arrow + strlen("\u2192 "));
            }
        return told;
    }
    void Buy(int place) {
        Open();
        const Ref<TowerButton> option = TowerRing::Instance->myButton[size_t(place)];
        const int price = Number(*option), before = Battle::Now().purse.Gold();
        if (!option->IsActive() || price <= 0) return;  // not here, or all learnt
        option->PressButton();
        const auto promised = Read();
        option->PressButton();
        m_run.Run(0.1f);
        EXPECT_EQ(before - Battle::Now().purse.Gold(), price) << "bought";
        m_tower = m_slot->myTower;
        Open();
        const auto now = Read();
        for (const auto& [row, text] : promised) EXPECT_EQ(now.contains(row) ? now.at(row) : "0", text) << row;
        m_card = now;
    }

    struct Blows : Engine::Tracked {
        std::vector<float> felt;
        std::vector<double> when;
        void Note(const Hit& hit) {
            if (hit.damage <= 0) return;  // druids throw two lights, one of which only looks
            felt.push_back(hit.damage);
            when.push_back(World::Get().clock.now);
        }
    };
    void Fight() {
        const auto* barracks = m_tower->As<BarrackTower>();
        if (barracks) m_run.Run(2);
        std::vector<BaseUnit*> fighters;
        m_tower->GetNode().GetAll(fighters);
        if (barracks) {
            BaseUnit* soldier = barracks->troops.at(0);
            fighters = {soldier};
        }
        BaseEnemy& goblin = *EnemySpawner::Instance->GetEnemy(0);
        goblin.maxHealth = 1e9f;
        goblin.Init(WayPointRef());
        goblin.aiState = AI_STATE::NONE;
        const Vec2 at = Vec2(barracks ? fighters[0]->Position() : m_tower->Position()) + Vec2{0.4f, 0};
        goblin.GetNode().SetPosition({at.x, at.y, at.y / 10});
        goblin.SetLayer(8);
        m_run.Run(3);
        Blows blows;
        for (BaseUnit* one : fighters) one->onAttack.Add<&Blows::Note>(&blows);
        m_run.Run(20);
        ASSERT_GT(blows.felt.size(), 3u);
        const std::string damage = m_card["Damage"];
        const auto least = std::strtof(damage.c_str(), nullptr),
                   most = std::strtof(damage.c_str() + damage.find(" - ") + 3, nullptr);
        for (const float blow : blows.felt) {
            EXPECT_GE(blow, least) << damage;
            EXPECT_LE(blow, most + 1) << damage;  // the panel cuts off what is behind the point
        }
        const auto interval = float(blows.when.back() - blows.when.front()) / float(blows.when.size() - 1);
        const auto word = [](float seconds) { return UnitWords::GetAttackSpeedText(seconds); };
        EXPECT_TRUE(word(interval * 0.9f) == m_card["AttackSpeed"] || word(interval * 1.1f) == m_card["AttackSpeed"])
            << interval << " s are not " << m_card["AttackSpeed"];
        if (barracks) {
            EXPECT_EQ(std::to_string(int(fighters[0]->maxHealth)), m_card["Health"]);
        }
        goblin.PushEnemy();
    }

    std::mt19937 m_chance;
    BattleRun m_run;
    TowerPointController* m_slot = nullptr;
    Ref<BaseTower> m_tower;
    std::map<std::string, std::string> m_card;
};

}  // namespace

TEST(RandomPromises, TowersDoAndCostWhatThePanelSays) {
    WalkAtRandom(6, [](unsigned seed) { TowerCard(seed).Climb(); });
}

// The first maps lend no purple tower, and hell plays there, too.
TEST(TowerCard, WhoHasTheDeedIsToldTheMapAndNotTheShop) {
    constexpr int kPurple = 6;
    BattleRun run(4, 0.1f, 7, {160, 90}, [](BattleSetup& battle) {
        battle.mode = GameMode::CHALLENGE;
        Profile<PurpleTowers>().Add(TowerType::Archer);
    });
    BattleRun::Build(0, int(TowerType::Archer), 2);
    TowerPointController::Pressed.Raise(Battle::Now().map->Slots().at(0));
    run.Run(0.2f);
    TowerRing::Instance->myButton[kPurple]->PressButton();
    EXPECT_EQ(Battle::Scene()->GetInChildren<Instruction>()->body->Shown(), "You can build this from map 6 on.");
    PlayerProfile::Forget();
}
