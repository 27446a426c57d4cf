#include "../battle/scripted_player.h"
#include "../events/calendar_year.h"
#include "../random_walk.h"
#include "../things.h"
#include "base/chance.h"
#include "battle/conduct/orders.h"
#include "battle/conduct/spoils.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/towers/archer.h"
#include "battle/towers/golem_tower.h"
#include "battle/towers/mage.h"
#include "battle/towers/soldiers/soldier.h"
#include "design/game_tables.h"
#include "design/goods/shop_tables.h"
#include "features/events/rune_week/rune_week_data.h"
#include "features/events/thank_you/thank_you_data.h"
#include "features/heroes/hero_shop.h"
#include "features/quests/quest_kind.h"
#include "features/quests/quest_lists.h"
#include "features/runes/rune_chests.h"
#include "features/runes/rune_enhance.h"
#include "features/runes/rune_merge.h"
#include "features/runes/rune_sale.h"
#include "features/runes/rune_scene.h"
#include "features/sales/night_market/black_market_data.h"
#include "features/shop/shop_tabs.h"
#include "features/upgrades/upgrade_tree.h"
#include "hud/inventory_button.h"
#include "player/mine_data.h"
#include "player/rewards.h"
#include "player/shop/purchases.h"

#include <random>

// Whatever a player does on a day of the year: each quest counts that and nothing else, and what is promised and paid
// is what his purse says.
class RandomDeeds : public CalendarYear {
protected:
    // In the words of quests, with whom where that counts: {"KILL ENEMY 7", 3}.
    using Deeds = std::map<std::string, int>;

    // These look at what he has, and may count what he did long ago. Here they only must not fall.
    static bool IsSeenByLooking(const Quest& quest) {
        static const std::set<std::string> goals{"COMPLETE MAP",
                                                 "COMPLETE MAP_NIGHTMARE",
                                                 "COMPLETE MAP_CHALLENGE",
                                                 "COUNT STARS",
                                                 "COUNT ANY_HERO_LEVEL",
                                                 "COUNT TOURNAMENT_RANK",
                                                 "COUNT VIP",
                                                 "EQUIP_RUNE STARS",
                                                 "EQUIP_RUNE ANY_STARS",
                                                 "COMPLETE COMPLETE_STAR_SILVER",
                                                 "COMPLETE COMPLETE_STAR_GOLD",
                                                 "COMPLETE COMPLETE_STAR_PURPLE",
                                                 "COMPLETE EVENT_ACTIVITY_QUEST",
                                                 "LOG_IN DAY"};
        return goals.contains(quest.Row().goal);
    }
    // These count seconds, also of a quiet hour, or tell of a single battle or a row of them, and begin anew.
    static bool IsFickle(const Quest& quest) {
        const std::initializer_list<const char*> goals{"ONLINE", "ONLINE_VIP", "COUNT WAVE", "SELL TOWER",
                                                       "SURVIVAL HERO"};
        return std::ranges::any_of(goals, [&](const char* goal) { return quest.Row().Asks(goal); });
    }

    // These follow what he owns, step by step: they can't be ahead of it.
    static bool IsOwned(const Quest& quest) {
        return quest.Row().Asks("UPGRADE") || quest.Row().goal == "COUNT HERO" || quest.Row().goal == "BUY HERO";
    }

    struct Standing {
        int count = 0, most = 0;
        bool isReceived = false;
    };
    using Board = std::map<std::pair<const QuestSet*, int>, Standing>;
    static Board Look() {
        Board board;
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests()) {
                const int limit = quest->Row().limit;
                const int most = limit > 1 ? quest->Target() * (limit - quest->Record().numberReceive) : INT_MAX;
                board[{set, quest->Id()}] = {quest->Count(), most, quest->IsReceived()};
            }
        return board;
    }
    static int CountFor(const Quest& quest, const Deeds& deeds) {
        std::string what = quest.Row().goal;
        if (quest.Victim() >= 0) what += " " + std::to_string(quest.Victim());
        const auto found = deeds.find(what);
        return found == deeds.end() ? 0 : found->second;
    }
    void Compare(const Board& before, const Deeds& deeds, const std::string& what, const Quest* taken = nullptr) {
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests()) {
                const auto was = before.find({set, quest->Id()});
                if (was == before.end() || quest.get() == taken || IsFickle(*quest)) continue;
                const int done = set->IsIdle() || was->second.isReceived ? 0 : CountFor(*quest, deeds);
                const int expected = std::min(was->second.count + done, std::max(was->second.most, was->second.count));
                if (IsSeenByLooking(*quest)) {
                    EXPECT_GE(quest->Count(), was->second.count) << what << ": " << quest->Text();
                } else {
                    EXPECT_EQ(quest->Count(), expected)
                        << what << ": " << quest->Row().goal << " " << quest->Victim() << ", " << quest->Text();
                }
            }
    }

    // ---- What he owns, and how it changes

    struct Owned {
        Things things = Things::Owned();
        float gems = Profile<Money>().Gem(), crystals = Profile<Money>().Crystal();
        int runes = Profile<Accessory>().Runes().NumberBagCurrent(), items = 0, heroes = 0, mine = 0;
        int steps[3]{};
        Owned() {
            const Progress& progress = Profile<Progress>();
            for (const BaseItem& item : progress.items) items += item.quantity;
            for (const Upgrade& line : progress.towerUpgrades) steps[0] += line.level;
            for (const Upgrade& line : progress.powerUpUpgrades) steps[1] += line.level;
            for (const Upgrade& line : progress.towerUpgradesStarPurple) steps[2] += line.level;
            heroes = progress.GetNumberUnlockHero(), mine = Profile<MineData>().Level();
        }
    };
    static Deeds Between(const Owned& before, const Owned& after) {
        return {{"BUY ITEM", std::max(after.items - before.items, 0)},
                {"EARN ANY_RUNE", std::max(after.runes - before.runes, 0)},
                {"COUNT HERO", after.heroes - before.heroes},
                {"BUY HERO", after.heroes - before.heroes},
                {"UPGRADE STAR_SILVER", after.steps[0] - before.steps[0]},
                {"UPGRADE STAR_GOLD", after.steps[1] - before.steps[1]},
                {"UPGRADE STAR_PURPLE", after.steps[2] - before.steps[2]},
                {"UPGRADE CRYSTAL_MINE", after.mine - before.mine}};
    }
    static void Spend(Deeds& deeds, const BaseItem& price) {
        if (price.ItemType() == ItemType::Gem) deeds["SPENT GEM"] += price.quantity;
        if (price.ItemType() == ItemType::Crystal) deeds["SPENT CRYSTAL"] += price.quantity;
    }
    static Things Paid(const BaseItem& price) {
        return price.quantity > 0 ? Things{{PictureNames::GetIcon(price.ItemType()), price.quantity}} : Things();
    }

    // Does something with a price and goods, and holds all of it side by side.
    void Try(const std::string& what, const BaseItem& price, const Gifts& goods, Deeds deeds,
             const std::function<bool()>& act) {
        const Board board = Look();
        const Owned before;
        if (!act()) {
            EXPECT_EQ(Things::Owned(), before.things) << what << " was refused";
            return Compare(board, {}, what + ", refused");
        }
        const Owned after;
        EXPECT_EQ(after.things.Plus(before.things, -1), Things::In(goods).Plus(Paid(price), -1)) << what;
        deeds.merge(Between(before, after));
        Spend(deeds, price);
        Compare(board, deeds, what);
        ++done;
    }

    void BuyRow(const std::shared_ptr<const ShopItemData>& row, const std::string& shop) {
        if (!Purchases::CanBuy(*row)) return;
        const Gifts goods = Purchases::GiftsOf(*row);
        const bool isChosen = std::ranges::any_of(goods, [](const auto& gift) {
            return gift->ItemType() == ItemType::SpecialItem && SpecialItem::Get(SpecialItemType(gift->id)).isChosen;
        });
        if (isChosen) return;  // it asks
        const BaseItem price = row->CanBuyIAP() ? BaseItem() : Purchases::PriceOf(*row);
        Try(shop + " " + std::to_string(row->id), price, goods,
            row->CanBuyIAP() ? Deeds{{"PURCHASE IAP_QUEST", 1}} : Deeds(), [&] {
                bool isBought = false;
                Purchases::Buy(row, [&](bool yes, const Gifts&) { isBought = yes; });
                return isBought;
            });
    }

    int Roll(int count) { return int(chance() % unsigned(std::max(count, 1))); }
    template<class List>
    auto Any(const List& list) {
        return list.empty() ? typename List::value_type() : list[size_t(Roll(int(list.size())))];
    }

    // ---- Deeds at home

    void BuyInShop() {
        static constexpr ShopTab tabs[] = {ShopTab::GEMS,  ShopTab::CRYSTALS, ShopTab::DAILY,        ShopTab::WEEKLY,
                                           ShopTab::ITEMS, ShopTab::PACKS,    ShopTab::ANCIENT_COINS};
        const ShopTab tab = tabs[Roll(int(std::size(tabs)))];
        const auto row = Any(GoodsOn(tab));
        const bool isForVideo = row && row->HasNoPrice() && tab != ShopTab::DAILY && tab != ShopTab::WEEKLY;
        if (row && !isForVideo) BuyRow(row, "shop tab " + std::to_string(int(tab)));
    }
    void BuyAtNight() {
        BlackMarketData& market = Profile<BlackMarketData>();
        if (!market.IsOpen()) return;
        market.Update();
        if (const auto row = Any(market.OnStall(Roll(BlackMarketData::kStalls))))  // its chests keep their secret
            BuyRow(row, "night market");
    }
    void GrowHero() {
        HeroItem* hero = Any(Profile<Progress>().GetListHero());
        const std::string name = "hero " + std::to_string(hero->id);
        if (!hero->IsUnlock()) {
            const auto offer = HeroShop::OfferOf(hero->id);
            if (offer)
                Try("buying " + name, offer->GetSpentItem(), {offer->GetGiftItem().Clone()}, {},
                    [&] { return HeroShop::UnlockHero(*hero); });
        } else
            Try("raising " + name, HeroShop::LevelUpPrice(*hero), {}, {}, [&] { return HeroShop::UpLevelHero(*hero); });
    }
    void OpenChest() {
        const auto chest = Roll(3) ? RuneChests::ONE : RuneChests::MANY;
        RuneChests::Take();
        const int runes = RuneChests::RowOf(chest)->quantity;
        const BaseItem price = RuneChests::PriceOf(chest);
        Gifts goods;
        AddGift(goods, 0, runes, ItemType::Rune);
        Try("a rune chest", price, goods,
            {{"SUMMON ANY_RUNE", runes},
             {"SUMMON OPEN_RUNE_CHEST", chest == RuneChests::MANY ? 10 : 1},
             {"SUMMON GOLDEN_RUNE", int(chest == RuneChests::MANY)}},
            [&] {
                const bool isOpen = RuneChests::Buy(chest);
                RuneChests::Take();
                return isOpen;
            });
    }
    void BuyUpgrade() {
        const UpgradeTree* trees[] = {&UpgradeTree::Silver(), &UpgradeTree::Gold(), &UpgradeTree::Violet()};
        const UpgradeTree& tree = *trees[Roll(3)];
        const int line = Roll(UpgradeTree::LINES);
        if (tree.IsLocked(line))
            Try("opening upgrades", {0, tree.UnlockPrice(line), int(ItemType::Crystal)}, {}, {},
                [&] { return tree.OnClickUnlock(line); });
        Try("an upgrade", {}, {}, {}, [&] { return tree.OnClickUpgrade(line); });
    }
    // On the benches, as they stand on the screen.
    template<class Bench>
    void WorkOnRune(const std::function<void(Bench& bench, const std::shared_ptr<RuneItem>& rune)>& work) {
        const Runes bag = Profile<Accessory>().Runes().GetRunes();
        if (bag.empty()) return;
        ScreenStack::Instance().AddScreen(RuneVisit{0});
        if (!Return("RuneScene")) return;
        std::vector<Bench*> benches;
        ScreenStack::Instance().GetController("RuneScene")->GetNode().GetAll(benches);
        benches.at(0)->GetNode().SetActive(true);
        work(*benches[0], Any(bag));
        Return("RuneScene");
        ScreenStack::Instance().Close(true);
        game.Frame(0.3f);
    }
    static int NumberOn(Text& text) { return text.GetNode().Parent()->IsActive() ? std::stoi(text.Shown()) : 0; }
    void EnhanceRune() {
        WorkOnRune<RuneEnhance>([&](RuneEnhance& bench, const std::shared_ptr<RuneItem>& rune) {
            bench.Open(rune);
            const int gems = NumberOn(*bench.gems), crystals = NumberOn(*bench.crystals), level = rune->level;
            const Board board = Look();
            const Owned before;
            bench.Act();
            const Owned after;
            if (after.things == before.things) return Compare(board, {}, "enhancing, refused");
            EXPECT_EQ(before.gems - after.gems, gems);
            EXPECT_EQ(before.crystals - after.crystals, crystals);
            const bool isBetter = rune->level > level;
            Compare(board,
                    {{"SPENT GEM", gems},
                     {"SPENT CRYSTAL", crystals},
                     {"ENHANCE ANY_RUNE", 1},
                     {"ENHANCE_FAIL ANY_RUNE", !isBetter},
                     {"ENHANCE FIVE_STAR_RUNE " + std::to_string(rune->level), isBetter && rune->star == 4}},
                    "enhancing");
            ++done;
        });
    }
    void MergeRunes() {
        WorkOnRune<RuneMerge>([&](RuneMerge& bench, const std::shared_ptr<RuneItem>& rune) {
            bench.Open(rune);
            if (!bench.act->interactable || rune->level > 0) return;
            const Board board = Look();
            const Owned before;
            bench.Act();
            const Owned after;
            const bool isDone = after.runes == before.runes - 2;
            Compare(board,
                    {{"COMPOSE ANY_RUNE", isDone},
                     {"SPENT GEM", int(before.gems - after.gems)},
                     {"SPENT CRYSTAL", int(before.crystals - after.crystals)}},
                    "merging");
            done += isDone;
        });
    }
    void SellRune() {
        WorkOnRune<RuneSale>([&](RuneSale& bench, const std::shared_ptr<RuneItem>& rune) {
            if (rune->hasEquip || rune->level > 0 || rune->star > 2) return;  // it asks
            bench.Open(rune);
            const int promised = std::stoi(bench.sum->Shown());
            const Board board = Look();
            const Owned before;
            bench.Act();
            EXPECT_EQ(Owned().crystals - before.crystals, promised);
            Compare(board, {{"EARN CRYSTAL_SELL_RUNE", promised}}, "selling a rune");
            ++done;
        });
    }
    void DigDeeper() {
        MineData& mine = Profile<MineData>();
        const auto next = mine.IsMaxLevel() || mine.IsUpgrading() ? nullptr : Tables::mineLevels[mine.Level()];
        if (!next) return;
        Try("the mine", {0, next->gemCost, int(ItemType::Gem)}, {}, {}, [&] {
            if (!Profile<Money>().Pay({0, next->gemCost, int(ItemType::Gem)}, "test")) return false;
            mine.Upgrade(*next);
            while (mine.IsUpgrading() && !mine.CheckUpgradeDone()) mine.DecreaseUpgradeTime();
            return true;
        });
    }

    // What stands beside a quest that is done is what he gets, once.
    void TakeRewards() {
        for (QuestSet* set : QuestSet::All())
            for (size_t i = 0; i < set->Quests().size(); ++i) {
                Quest& quest = *set->Quests()[i];
                if (!quest.CanReceive() || quest.Rewards().empty()) continue;  // some have one for several
                const std::string what = "taking " + quest.Row().goal + " " + std::to_string(quest.Id());
                const Things promised = Things::In(quest.Rewards());
                const Board board = Look();
                const Owned before;
                int told = 0;
                const int level = quest.Record().level, received = quest.Record().numberReceive;
                quest.Receive("test", [&](const Gifts&) { ++told; });
                const Owned after;
                EXPECT_EQ(told, 1) << what;
                EXPECT_EQ(after.things.Plus(before.things, -1), promised) << what;
                EXPECT_EQ(quest.Record().numberReceive, received + 1) << what;
                EXPECT_TRUE(quest.IsReceived() || quest.Record().level > level || quest.Row().limit > received + 1);
                Deeds deeds = Between(before, after);
                if (!QuestLists::IsForAll(quest))
                    for (const auto& other : set->Quests())
                        if (QuestLists::IsForAll(*other)) deeds[other->Row().goal] = 1;
                if (set == &MidwinterData::Quests()) deeds["COUNT CHRISTMAS_COUNT_RECEIVE"] = 1;
                if (set == &ThankYouData::Quests()) deeds["COUNT REDUNF_QUEST_RECEIVE"] = 1;
                if (set == &RuneWeekData::Daily() && std::ranges::all_of(set->Quests(), &Quest::IsReceived))
                    deeds["COMPLETE ALL_ENHANCE_DAILY_QUEST"] = 1;
                Compare(board, deeds, what, &quest);
            }
    }

    // ---- Deeds in battle

    struct Witness : Engine::Tracked {
        Deeds deeds;
        int gems = 0, stars = 0;
        bool isOver = false, isWon = false, isShown = false;
        Witness() {
            BattleNews::UnitKillAnEnemy.Add<&Witness::OnKill>(this);
            BattleNews::HeroSkill.Add<&Witness::OnCast>(this);
            BattleNews::FinishGame.Add<&Witness::OnFinish>(this);
            Spoils::Granted.Add<&Witness::OnGranted>(this);
        }
        void OnKill(BaseEnemy* enemy, BaseUnit* killer) {
            if (isOver) return;  // he fell to the last missiles
            ++deeds["KILL ENEMY"], ++deeds["KILL ENEMY " + std::to_string(enemy->id)];
            const int line = dynamic_cast<Archer*>(killer)       ? 0
                             : dynamic_cast<Soldier*>(killer)    ? 1
                             : dynamic_cast<Mage*>(killer)       ? 2
                             : dynamic_cast<GolemTower*>(killer) ? 3
                                                                 : -1;
            if (line >= 0) ++deeds["KILL_BY TOWER " + std::to_string(line)];
        }
        void OnCast(int) { ++deeds["CAST HERO"]; }
        void OnFinish(bool) { isOver = true; }
        void OnGranted(const BattleResult& result) {
            gems = result.gem, isWon = result.isVictory, isShown = true;
            stars = result.numberStar - 3 * int(Battle::Now().setup.difficulty);
        }
    };

    void Fight() {
        BattleSetup setup;
        setup.map = Roll(40), setup.difficulty = DifficultyType(Roll(3));
        setup.mode = setup.difficulty == DifficultyType::HELL ? GameMode::CHALLENGE : GameMode::CAMPAIGN;
        setup.heroes = Belongings::Heroes(Roll(9));
        const std::string what = "battle " + std::to_string(setup.map) + " " + std::to_string(int(setup.difficulty));
        const Board board = Look();
        Witness witness;
        Deeds& deeds = witness.deeds;
        ScreenStack::Instance().OpenMain(setup);
        for (int i = 0; i < 600 && !Battle::Now().isLoaded; ++i) game.Frame(0.1f);
        Battle& battle = Battle::Now();
        const float gemsBefore = Profile<Money>().Gem();  // the world map may have had gifts for him on the way
        battle.purse.SetGold(100000);
        const auto slots = battle.map->Slots();
        const int built = Roll(int(slots.size()) + 1), wavesBeforeLeaving = Roll(4) ? 1000 : Roll(5);
        const bool isLucky = Roll(3);
        const auto isDone = [](Orders::Answer answer) { return answer == Orders::Answer::DONE; };
        int towers = 0, tallest = 0, casts = 0, items = 0;
        for (int i = 0; i < built; ++i) {
            towers += isDone(Orders::Build(*slots[size_t(i)], Roll(4)));
            while (Roll(8) && isDone(Orders::Upgrade(*slots[size_t(i)], Roll(2)))) ++towers;
            const BaseTower* tower = slots[size_t(i)]->myTower;
            constexpr int kMages = 2;
            if (tower && tower->id == kMages && tower->GetTowerId() >= 3) ++tallest;
            if (!Roll(6)) Orders::Sell(*slots[size_t(i)]);
        }
        constexpr double kPatience = 3600;  // seconds: whoever always has new lights may fight a boss for ever
        const double begun = World::Get().clock.now;
        while (!battle.IsDecided() && battle.plan.CurrentWave() <= wavesBeforeLeaving &&
               World::Get().clock.now < begun + kPatience) {
            const Vec3 place = slots[size_t(Roll(int(slots.size())))]->defaultPos;
            if (World::Get().clock.pauses > 0) ScreenStack::Instance().BackToScreen();  // a story greets him
            Orders::CallWave();
            for (const int id : setup.heroes)
                if (BaseHero* hero = HeroSpawner::GetHeroActive(id)) casts += isDone(Orders::Cast(*hero, place));
            if (!Roll(20) && setup.mode == GameMode::CAMPAIGN)
                items += isDone(Orders::Use(*Any(InventoryButton::Instance->myItemButton)->myItem, place));
            for (int i = 0; i < 10 && !battle.IsDecided(); ++i) game.Frame(0.1f);
            if (isLucky && !battle.IsDecided()) battle.purse.SetCurrentHealth(battle.purse.totalHealth);
        }
        const bool isOver = battle.IsDecided();
        for (int i = 0; i < 100 && isOver && !witness.isShown; ++i) game.Frame(0.1f);
        const bool isWon = witness.isWon;
        EXPECT_EQ(Profile<Money>().Gem() - gemsBefore, witness.gems) << what;
        const bool hasBoss = EnemyKind::HasBoss(battle.plan) || setup.map == 9;  // Lady Ashgrin is in no wave
        ScreenStack::Instance().OpenMain("WorldMap");
        game.Frame(1);
        HubHooks::RefreshDay();
        if (!isOver)
            for (const auto& [deed, count] : Deeds(deeds))
                if (deed.starts_with("KILL ENEMY")) deeds.erase(deed);
        EXPECT_LE(deeds["CAST HERO"], casts) << what << ": he may have to go there first";
        deeds["USE ITEM"] = items;
        if (isOver) deeds["BUILD TOWER"] = towers, deeds["BUILD MAGE_TOWER 3"] = tallest, deeds["PLAY PLAY"] = 1;
        if (isWon) {
            static const char* victories[] = {"MAP", "MAP_NIGHTMARE", "MAP_CHALLENGE"};
            deeds["COMPLETE MAP_CAMPAIGN_ANY"] = 1, deeds["KILL ANY_BOSS"] = hasBoss;
            deeds[std::string("PLAY_VICTORY ") + victories[int(setup.difficulty)]] = 1;
            deeds["COMPLETE ANY_MAP_WITH_3_STAR"] = witness.stars == 3;
            deeds["KILL ANY_BOSS_MOON_MAP_HELL"] =
                hasBoss && setup.mode == GameMode::CHALLENGE && setup.map >= ConfigStatics::NUMBER_MAP_WORLDMAP_0;
        }
        Compare(board, deeds, what + (isWon ? ", won" : isOver ? ", lost" : ", left"));
        ++ends[isWon ? 2 : isOver];
    }

    // He has been at some of them for long: a little is missing, so that a single deed decides.
    void BringNearTheirEnds() {
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests())
                if (!set->IsIdle() && !IsSeenByLooking(*quest) && !IsOwned(*quest) && Roll(2))
                    quest->SetCount(std::max(quest->Count(), quest->Target() - 1 - Roll(3)));
    }

    // One deed less than asked is not enough, one more brings nothing: on each step of a quest.
    static void TakeStepByStep(Quest& quest) {
        const auto take = [&] {
            const Things before = Things::Owned();
            quest.Receive("test", {});
            return Things::Owned().Plus(before, -1);
        };
        quest.Record() = {};
        for (int step = 0; step < 12 && !quest.IsReceived(); ++step) {
            const Things promised = Things::In(quest.Rewards());
            quest.Add(quest.Target() - 1);
            EXPECT_EQ(take(), Things());
            quest.Add(1);
            EXPECT_EQ(take(), promised);
            EXPECT_TRUE(quest.IsReceived() || quest.Count() == 0) << "the next step begins at " << quest.Count();
        }
        if (!quest.IsReceived()) return;  // it goes on for ever
        quest.Add(quest.Target() + 1);
        EXPECT_EQ(take(), Things());
    }

    void Walk(unsigned seed) {
        chance.seed(seed), Chance::Seed(seed);
        PlayerProfile::Instance().ClearData();
        Progress& progress = Profile<Progress>();
        for (int map = Roll(41); map-- > 0;) progress.GetMap(map)->star = 1 + Roll(9);
        for (BaseItem& item : progress.items) item.quantity = Roll(5);
        Profile<Money>().RefreshData();
        Profile<Money>().SetVip(float(Roll(9)));
        Profile<Money>().SetGem(float(Roll(3000))), Profile<Money>().SetCrystal(float(Roll(3000)));
        Profile<Accessory>().Runes().limitNumber = 1000;
        Day day = Day(std::chrono::year(2027) / 1 / 1) + std::chrono::days(Roll(365));
        QuestSet::ReadAll();
        for (int i = 0; i < 3; ++i, day += std::chrono::days(1 + Roll(3))) {
            ComeOn(day, On(day));
            SCOPED_TRACE("day " + std::to_string((day - Day(std::chrono::year(2027) / 1 / 1)).count()));
            BringNearTheirEnds();
            const std::function<void()> deeds[] = {[&] { BuyInShop(); },   [&] { BuyInShop(); },  [&] { BuyAtNight(); },
                                                   [&] { GrowHero(); },    [&] { OpenChest(); },  [&] { BuyUpgrade(); },
                                                   [&] { EnhanceRune(); }, [&] { MergeRunes(); }, [&] { SellRune(); },
                                                   [&] { DigDeeper(); },   [&] { TakeRewards(); }};
            for (int j = 0; j < 40; ++j) deeds[Roll(int(std::size(deeds)))]();
            Fight();
            TakeRewards();
        }
        EXPECT_GT(done, 20);
    }

    std::mt19937 chance;
    int done = 0, ends[3]{};  // battles left, lost, won
};

TEST_F(RandomDeeds, AreCountedAndPaidAsPromised) {
    WalkAtRandom(2, [this](unsigned seed) { Walk(seed); });
}

TEST_F(RandomDeeds, AreEnoughAtTheNumberThatIsAsked) {
    Profile<Money>().SetVip(1);
    Profile<Accessory>().Runes().limitNumber = 10000;
    QuestSet::ReadAll();
    std::set<std::pair<const QuestSet*, int>> tried;
    for (int week = 0; week < 52; ++week) {
        const Day day = Day(std::chrono::year(2027) / 1 / 1) + std::chrono::weeks(week);
        ComeOn(day, On(day));
        for (const QuestSet* set : QuestSet::All())
            for (size_t i = 0; i < set->Quests().size() && !set->IsIdle(); ++i) {
                Quest& quest = *set->Quests()[i];
                const bool isAhead = quest.Kind().Measure(quest) > 0;  // he has done some of it already
                if (isAhead || quest.Rewards().empty() || !tried.emplace(set, quest.Id()).second) continue;
                SCOPED_TRACE(quest.Row().goal + " " + std::to_string(quest.Id()) + ", week " + std::to_string(week));
                TakeStepByStep(quest);
            }
    }
    EXPECT_GT(tried.size(), 100);
}
