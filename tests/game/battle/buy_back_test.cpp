#include "../touch_simulator.h"
#include "battle/battle.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/rules/orders.h"
#include "battle_run.h"
#include "hud/buy_back_hero.h"
#include "hud/skill_button.h"
#include "ui/text.h"

#include <gtest/gtest.h>

// The player needs more gold than the price, pays it once, and pays more each time.
TEST(BuyBack, RevivesADeadHeroForGoldInTheCup) {
    const std::string folder = testing::TempDir() + "buy_back_" + std::to_string(getpid()) + "/";
    std::filesystem::create_directories(folder);
    LocalStorage settings(folder);
    {
        BattleRun run(0);
        ASSERT_TRUE(Battle::Current().isLoaded);
        BaseHero* hero = HeroSpawner::FindActiveHero(0);
        Node* button = Battle::RootNode()->Find("BuyBack_0");
        ASSERT_TRUE(hero);
        ASSERT_TRUE(button);
        EXPECT_FALSE(button->IsActive());  // only the cup offers to buy heroes back
        Battle::Current().setup.mode = GameMode::TOURNAMENT;
        BuyBackHero* item = &Instantiate(*button->Get<BuyBackHero>(), button->Parent());
        item->GetNode().SetActive(true);
        run.RunScreens(0.1f);
        hero->ReceiveAttack({1e13f, DamageType::KO, AttackType::MELEE});
        ASSERT_TRUE(hero->isDead);
        run.CurrentBattle().resources.SetGold(99999);
        for (int i = 0; i < 10 && !item->activeGo->IsActive(); ++i) run.RunScreens(0.05f);
        const Vec2 place = Layout::FrameOf(*item->activeGo).Middle();
        ASSERT_TRUE(Ui::Get().FindNodeAt(place)->GetInParents<BuyBackHero>());
        TouchSimulator([&run](float seconds) { run.RunScreens(seconds); }).Tap(place);
        EXPECT_TRUE(hero->isDead) << "the tap was meant for the hero button, where the price has just appeared";
        run.RunScreens(0.5f);

        const int price = int(item->hero->RemainingReviveTime() * 100);
        run.CurrentBattle().resources.SetGold(price);
        item->OnClickBtn();
        EXPECT_TRUE(hero->isDead);
        run.CurrentBattle().resources.SetGold(price + 1);
        item->OnClickBtn();
        EXPECT_FALSE(hero->isDead);
        EXPECT_EQ(run.CurrentBattle().resources.Gold(), 1);
        item->OnClickBtn();
        EXPECT_EQ(run.CurrentBattle().resources.Gold(), 1);
        hero->ReceiveAttack({1e13f, DamageType::KO, AttackType::MELEE});
        EXPECT_GT(Orders::BuyBackPrice(*hero), hero->remainingReviveTime * 100);
    }
    PlayerProfile::Unload();
    std::filesystem::remove_all(folder);
}

// The return of one hero makes the next one more expensive.
TEST(BuyBack, ShowsAHigherPriceBeforeThePlayerCanPayIt) {
    LocalStorage settings;
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {160, 90}, [](BattleSetup& setup) { setup.heroes = {0, 2}; });
    Battle::Current().setup.mode = GameMode::TOURNAMENT;
    run.CurrentBattle().resources.SetGold(99999);
    std::vector<BuyBackHero*> buttons;
    for (const char* name : {"BuyBack_0", "BuyBack_1"}) {
        Node& button = *Battle::RootNode()->Find(name);
        buttons.push_back(&Instantiate(*button.Get<BuyBackHero>(), button.Parent()));
        buttons.back()->GetNode().SetActive(true);
        BaseHero& hero = *buttons.back()->hero->MyHero();
        hero.level = 20;
        hero.ReceiveAttack({1e13f, DamageType::KO, AttackType::MELEE});
    }
    run.RunScreens(1);
    buttons[0]->OnClickBtn();
    run.RunScreens(0.15f);
    EXPECT_GE(std::stof(buttons[1]->goldLb->ShownText()), Orders::BuyBackPrice(*buttons[1]->hero->MyHero()) - 1);
    PlayerProfile::Unload();
}
