#include "../crash_helpers.h"
#include "../profile/profile_fixture.h"
#include "app/program.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/goods/shop_item_data.h"
#include "design/units/stat_limits.h"
#include "features/heroes/hero_shop.h"
#include "picture/headless.h"
#include "screens/screen_stack.h"
#include "ui/script_runner.h"

#include <random>
#include <sstream>

namespace {

constexpr int kGemsForMap = 5000, kCrystals = 3000;

// Everything that the player has spent so far, by currency. If the balance does not match, something was paid for and
// not delivered, or delivered and not paid for.
std::map<ItemType, int64_t> TotalSpent() {
    std::map<ItemType, int64_t> spent;
    const auto add = [&](const BaseItem& price) { spent[price.ItemType()] += std::abs(price.quantity); };
    for (const HeroItem* owned : Profile<Progress>().GetHeroes()) {
        if (!owned->IsUnlocked()) continue;
        if (owned->id != 0) add(HeroShop::OfferOf(owned->id)->GetCurrencyPrice());
        HeroItem hero = *owned;
        for (hero.level = 1; hero.level < owned->level; ++hero.level) {
            hero.exp = StatLimits::GetLevelUpExp(hero.level - 1);
            add(HeroShop::LevelUpPrice(hero));
        }
    }
    return spent;
}

int MapsWon() { return int(std::ranges::count_if(Profile<Progress>().maps, &MapItem::IsWon)); }

// A sum that can only grow.
int ProgressSum() {
    Progress& info = Profile<Progress>();
    int sum = MapsWon();
    for (const HeroItem* hero : info.GetHeroes()) sum += hero->IsUnlocked() ? hero->level : 0;
    for (const Upgrade& line : info.towerUpgrades) sum += line.level;
    return sum;
}

// Wins maps and buys things at random.
class RandomBuyer {
public:
    RandomBuyer(Program& program, unsigned seed) : m_program(program), m_random(seed) {}

    void WinNextMap() {
        const auto next =
            std::ranges::find_if(Profile<Progress>().maps, [](const MapItem& map) { return !map.IsWon(); });
        if (next == Profile<Progress>().maps.end()) return;
        BattleResult battle;
        battle.isVictory = true, battle.stars = 3, battle.mapId = next->id, battle.gems = kGemsForMap;
        BattleRewards::Grant(battle);
    }
    void BuyAtRandom() {
        const auto one = [&](int count) { return std::to_string(m_random() % unsigned(count)); };
        Play(m_random() % 2 ? "tap WorldMap/Heroes\nwait HeroScene\nrun 0.4\n"
                            : "tap WorldMap/Upgrades\nwait UpgradeScene\nrun 0.4\n");
        for (int i = 0; i < 12; ++i)
            for (const std::string& button : {"Hero_" + one(14), std::string("LevelUp"), std::string("LevelUp"),
                                              std::string("Unlock/Buy"), std::string("BuyHeroPopupScene/Buy"),
                                              std::string("Ok"), "Step_" + one(25), std::string("Detail/Buy")})
                Play("tap " + button + "\nrun 0.05\n");
        Play("back\nrun 0.3\nback\nrun 0.5\n");
    }
    void Play(const std::string& script) {
        std::istringstream in(script);
        std::ostringstream out;
        ScriptRunner([&](float seconds) { m_program.RunFrame(seconds); }, {}).Run(in, out);
    }

private:
    Program& m_program;
    std::minstd_rand m_random;
};

}  // namespace

class RandomKills : public testing::TestWithParam<unsigned> {};
INSTANTIATE_TEST_SUITE_P(Players, RandomKills, testing::Range(1u, 6u));

// Kills the game while the player buys things in the hero room and among the upgrades. SOAK makes it a thousand kills.
TEST_P(RandomKills, LoseNothingThatWasBoughtOrWon) {
    const TestFolder folder;
    const LocalStorage inMemory;
    Program program(MakeHeadlessRenderer(1280, 720), CONTENT);  // each child process begins with a copy of it
    SetDrawingEnabled(program.renderer, false);
    LoadTables();
    PlayerProfile::Unload();
    Node::Make("Services").Add<AutoSaver>();
    ScreenStack::Instance().OpenMain("WorldMap");
    RandomBuyer(program, 1)
        .Play(
            "wait WorldMap\nrun 0.5\ntap WorldMap/Heroes\nwait HeroScene\nrun 0.4\nback\nrun 0.5\n"
            "tap WorldMap/Upgrades\nwait UpgradeScene\nrun 0.4\nback\nrun 0.5\n");
    std::minstd_rand chance(GetParam());
    int bought = 0;
    for (int round = 0, start = 0; round < RoundCount(3, 200); ++round) {
        if (round % 50 == 0) {  // a new player begins
            std::filesystem::remove_all(folder.path);
            std::filesystem::create_directories(folder.path);
            start = 0;
        }
        const unsigned seed = chance();
        const int last = KillAfter(int(chance() % 300000), [&](const auto& report) {
            const LocalStorage onDisk(folder.path);
            PlayerProfile::Unload();
            PlayerProfile::Instance().LoadData();
            if (MapsWon() == 0) {
                Profile<Money>().SetCrystals(kCrystals);
                Profile<Money>().SaveSoon();
            }
            ScreenStack::Instance().ReopenMain();
            RandomBuyer player(program, seed);
            player.Play("run 0.5\n");
            for (;;) {
                report(ProgressSum());
                player.WinNextMap();
                player.BuyAtRandom();
                player.Play("run 0.4\n");  // everything is stored by now
            }
        });
        ASSERT_GE(last, start) << "round " << round << ", seed " << seed;

        const LocalStorage onDisk(folder.path);
        PlayerProfile::Unload();
        PlayerProfile::Instance().LoadData();
        if (MapsWon() == 0) continue;
        const auto spent = TotalSpent();
        const auto spentOf = [&](ItemType type) { return spent.contains(type) ? spent.at(type) : 0; };
        const Money& money = Profile<Money>();
        ASSERT_GE(ProgressSum(), last) << "something is missing in round " << round << ", seed " << seed;
        ASSERT_EQ(int64_t(money.Gems()) + spentOf(ItemType::Gem),
                  BuildSettings::Instance().initialGem + MapsWon() * kGemsForMap)
            << "round " << round << ", seed " << seed;
        ASSERT_EQ(int64_t(money.Crystals()) + spentOf(ItemType::Crystal), kCrystals)
            << "round " << round << ", seed " << seed;
        int starsSpent = 0;
        for (size_t line = 0; line < Profile<Progress>().towerUpgrades.size(); ++line)
            starsSpent += Profile<Progress>().towerUpgrades[line].level;
        ASSERT_LE(starsSpent, MapsWon() * 3);
        start = ProgressSum();
        bought += start;
        PlayerProfile::Unload();
    }
    EXPECT_GT(bought, RoundCount(0, 1000)) << "hardly anything was bought";
}
