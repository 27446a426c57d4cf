#include "../random_seeds.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle_run.h"
#include "design/texts/unit_texts.h"
#include "hud/tower_info_panel.h"
#include "hud/tower_ring.h"
#include "player/progress.h"
#include "player/shop/purple_towers.h"

#include <gtest/gtest.h>
#include <cstring>

#include <random>

// The ring and the panel beside it must show a tower's real stats and prices, before and after it is bought.
namespace {

constexpr int kMap = 34;  // allows all towers

class TowerPanelCheck {
public:
    explicit TowerPanelCheck(unsigned seed)
        : m_random(seed), m_run(kMap, 1 / 30.0f, seed, {320, 180}, [this](BattleSetup& battle) {
              battle.heroes = {0};
              auto& progress = Profile<Progress>();
              for (size_t line = 0; line < progress.towerUpgrades.size(); ++line) {
                  progress.towerUpgrades[line].level = Roll(6);
                  progress.purpleTowerUpgrades[line].level = Roll(6);
              }
          }) {}
    ~TowerPanelCheck() { PlayerProfile::Unload(); }

    void CheckUpgrades() {
        HeroSpawner::FindActiveHero(0)->GetNode().SetActive(false);
        m_slot = Battle::Current().map->Slots().at(0);
        m_run.Run(0.5f);
        const int line = Roll(4);
        Buy(line);
        for (int steps = Roll(4); steps > 0 && m_tower->nextLevelTowers.size() == 1; --steps) Buy(4);
        constexpr int kPlaceOfBranch[] = {0, 1, 6};
        if (Roll(2) && m_tower->nextLevelTowers.size() > 1) Buy(kPlaceOfBranch[Roll(3)]);
        SCOPED_TRACE(m_tower->GetNode().name);
        CheckInFight();
        if (m_tower->nextLevelTowers.empty())
            for (int skillSteps = Roll(5); skillSteps > 0; --skillSteps) Buy(Roll(2));
        if (Roll(2)) m_run.CallWave(), m_run.Run(1);
        OpenRing();
        const Ref<TowerButton> sale = TowerRing::Instance->buttons[5];
        const int refund = ShownPrice(*sale), before = Battle::Current().resources.Gold();
        sale->PressButton(), sale->PressButton();
        EXPECT_EQ(Battle::Current().resources.Gold() - before, refund) << "sold";
    }

private:
    int Roll(int below) { return int(m_random() % unsigned(below)); }
    static int ShownPrice(const TowerButton& option) {
        const std::string& text = option.cost->ShownText();
        return std::atoi(text.c_str() + text.starts_with('+'));
    }
    void OpenRing() {
        Battle::Current().resources.SetGold(100000);
        TowerSlot::Pressed.Raise(m_slot);
        m_run.Run(0.1f);
    }
    // The stats in the panel, by row. If a row shows an old and a new value, only the new one.
    std::map<std::string, std::string> ReadPanel() {
        std::map<std::string, std::string> shown;
        std::vector<StatRows*> all;
        Battle::RootNode()->GetInChildren<TowerInfoPanel>()->GetNode().GetAll(all);
        for (const StatRows* rows : all)
            for (const Node* row : rows->GetNode().Children()) {
                if (!rows->IsActive() || !row->IsActive()) continue;
                const std::string& text = row->Find("Value")->Get<Text>()->ShownText();
                const size_t arrow = text.find("\u2192 ");
                shown[row->name] = arrow == std::string::npos ? text : text.substr(arrow + strlen("\u2192 "));
            }
        return shown;
    }
    void Buy(int place) {
        OpenRing();
        const Ref<TowerButton> option = TowerRing::Instance->buttons[size_t(place)];
        const int price = ShownPrice(*option), before = Battle::Current().resources.Gold();
        if (!option->IsActive() || price <= 0) return;  // not offered here, or fully learnt
        option->PressButton();
        const auto promised = ReadPanel();
        option->PressButton();
        m_run.Run(0.1f);
        EXPECT_EQ(before - Battle::Current().resources.Gold(), price) << "bought";
        m_tower = m_slot->myTower;
        OpenRing();
        const auto now = ReadPanel();
        for (const auto& [row, text] : promised) EXPECT_EQ(now.contains(row) ? now.at(row) : "0", text) << row;
        m_shownStats = now;
    }

    struct AttackRecorder : Engine::Tracked {
        std::vector<float> damages;
        std::vector<double> times;
        void OnAttack(const Hit& hit) {
            if (hit.damage <= 0) return;  // druids throw two lights, and one of them is only a picture
            damages.push_back(hit.damage);
            times.push_back(World::Get().clock.now);
        }
    };
    void CheckInFight() {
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
        goblin.Init(LaneRef());
        goblin.aiState = AI_STATE::NONE;
        const Vec2 at = Vec2(barracks ? fighters[0]->Position() : m_tower->Position()) + Vec2{0.4f, 0};
        goblin.GetNode().SetPosition({at.x, at.y, at.y / 10});
        goblin.SetLayer(8);
        m_run.Run(3);
        AttackRecorder attacks;
        for (BaseUnit* one : fighters) one->onAttack.Add<&AttackRecorder::OnAttack>(&attacks);
        m_run.Run(20);
        ASSERT_GT(attacks.damages.size(), 3u);
        const std::string damage = m_shownStats["Damage"];
        const auto least = std::strtof(damage.c_str(), nullptr),
                   most = std::strtof(damage.c_str() + damage.find(" - ") + 3, nullptr);
        for (const float dealt : attacks.damages) {
            EXPECT_GE(dealt, least) << damage;
            EXPECT_LE(dealt, most + 1) << damage;  // the panel cuts off decimals
        }
        const auto interval = float(attacks.times.back() - attacks.times.front()) / float(attacks.times.size() - 1);
        const auto word = [](float seconds) { return UnitTexts::GetAttackSpeedText(seconds); };
        EXPECT_TRUE(word(interval * 0.9f) == m_shownStats["AttackSpeed"] ||
                    word(interval * 1.1f) == m_shownStats["AttackSpeed"])
            << interval << " s are not " << m_shownStats["AttackSpeed"];
        if (barracks) {
            EXPECT_EQ(std::to_string(int(fighters[0]->maxHealth)), m_shownStats["Health"]);
        }
        goblin.ReturnToPool();
    }

    std::mt19937 m_random;
    BattleRun m_run;
    TowerSlot* m_slot = nullptr;
    Ref<BaseTower> m_tower;
    std::map<std::string, std::string> m_shownStats;
};

}  // namespace

TEST(RandomPromises, TowersDoAndCostWhatThePanelSays) {
    RunRandomSeeds(6, [](unsigned seed) { TowerPanelCheck(seed).CheckUpgrades(); });
}

// The first maps allow no purple tower, even if the player has bought it.
TEST(TowerCard, OwnedPurpleTowersNameTheRequiredMapInsteadOfTheShop) {
    constexpr int kPurple = 6;
    BattleRun run(4, 0.1f, 7, {160, 90}, [](BattleSetup& battle) {
        battle.mode = GameMode::CHALLENGE;
        Profile<PurpleTowers>().Add(TowerType::Archer);
    });
    BattleRun::BuildTower(0, int(TowerType::Archer), 2);
    TowerSlot::Pressed.Raise(Battle::Current().map->Slots().at(0));
    run.Run(0.2f);
    TowerRing::Instance->buttons[kPurple]->PressButton();
    EXPECT_EQ(Battle::RootNode()->GetInChildren<TowerInfoPanel>()->body->ShownText(),
              "You can build this from map 6 on.");
    PlayerProfile::Unload();
}
