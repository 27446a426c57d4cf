#include "../battle/scripted_player.h"
#include "../events/calendar_year.h"
#include "../item_counts.h"
#include "../random_seeds.h"
#include "base/random.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/rules/battle_rewards.h"
#include "battle/rules/orders.h"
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

#include <climits>
#include <random>

// Does random things on random days. Each quest must count exactly what was done, and the player must pay and receive
// exactly what was shown.
class RandomActions : public CalendarYear {
protected:
    // Actions as quests name them, with the target where it counts: {"KILL ENEMY 7", 3}.
    using ActionCounts = std::map<std::string, int>;

    // These quests look at what the player has, and may count earlier actions. Here they only must not fall.
    static bool ReadsOwnedState(const Quest& quest) {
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
    // These quests count seconds, or begin anew with each battle or row of battles, so their count cannot be predicted.
    static bool IsUnpredictable(const Quest& quest) {
        const std::initializer_list<const char*> goals{"ONLINE", "ONLINE_VIP", "COUNT WAVE", "SELL TOWER",
                                                       "SURVIVAL HERO"};
        return std::ranges::any_of(goals, [&](const char* goal) { return quest.Row().HasGoal(goal); });
    }

    // These quests follow step by step what the player owns, so they cannot be ahead of it.
    static bool FollowsPossessions(const Quest& quest) {
        return quest.Row().HasGoal("UPGRADE") || quest.Row().goal == "COUNT HERO" || quest.Row().goal == "BUY HERO";
    }

    struct QuestState {
        int count = 0, maxCount = 0;
        bool isReceived = false;
    };
    using QuestStates = std::map<std::pair<const QuestSet*, int>, QuestState>;
    static QuestStates ReadQuests() {
        QuestStates board;
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests()) {
                const int limit = quest->Row().limit;
                const int most =
                    limit > 1 ? quest->RequiredCount() * (limit - quest->GetProgress().timesReceived) : INT_MAX;
                board[{set, quest->Id()}] = {quest->Count(), most, quest->IsClaimed()};
            }
        return board;
    }
    static int ExpectedCount(const Quest& quest, const ActionCounts& actions) {
        std::string what = quest.Row().goal;
        if (quest.Parameter() >= 0) what += " " + std::to_string(quest.Parameter());
        const auto found = actions.find(what);
        return found == actions.end() ? 0 : found->second;
    }
    void CheckQuests(const QuestStates& before, const ActionCounts& actions, const std::string& what,
                     const Quest* taken = nullptr) {
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests()) {
                const auto was = before.find({set, quest->Id()});
                if (was == before.end() || quest.get() == taken || IsUnpredictable(*quest)) continue;
                const int done = set->IsPaused() || was->second.isReceived ? 0 : ExpectedCount(*quest, actions);
                const int expected =
                    std::min(was->second.count + done, std::max(was->second.maxCount, was->second.count));
                if (ReadsOwnedState(*quest)) {
                    EXPECT_GE(quest->Count(), was->second.count) << what << ": " << quest->Text();
                } else {
                    EXPECT_EQ(quest->Count(), expected)
                        << what << ": " << quest->Row().goal << " " << quest->Parameter() << ", " << quest->Text();
                }
            }
    }

    // ---- What the player owns, and how it changes

    struct Possessions {
        ItemCounts itemCounts = ItemCounts::Owned();
        float gems = Profile<Money>().Gems(), crystals = Profile<Money>().Crystals();
        int runes = Profile<HeroEquipment>().Runes().CountRunes(), items = 0, heroes = 0, mineLevel = 0;
        int upgradeLevels[3]{};
        Possessions() {
            const Progress& progress = Profile<Progress>();
            for (const BaseItem& item : progress.powerItems) items += item.quantity;
            for (const Upgrade& line : progress.towerUpgrades) upgradeLevels[0] += line.level;
            for (const Upgrade& line : progress.powerItemUpgrades) upgradeLevels[1] += line.level;
            for (const Upgrade& line : progress.purpleTowerUpgrades) upgradeLevels[2] += line.level;
            heroes = progress.CountUnlockedHeroes(), mineLevel = Profile<MineData>().Level();
        }
    };
    static ActionCounts ActionsBetween(const Possessions& before, const Possessions& after) {
        return {{"BUY ITEM", std::max(after.items - before.items, 0)},
                {"EARN ANY_RUNE", std::max(after.runes - before.runes, 0)},
                {"COUNT HERO", after.heroes - before.heroes},
                {"BUY HERO", after.heroes - before.heroes},
                {"UPGRADE STAR_SILVER", after.upgradeLevels[0] - before.upgradeLevels[0]},
                {"UPGRADE STAR_GOLD", after.upgradeLevels[1] - before.upgradeLevels[1]},
                {"UPGRADE STAR_PURPLE", after.upgradeLevels[2] - before.upgradeLevels[2]},
                {"UPGRADE CRYSTAL_MINE", after.mineLevel - before.mineLevel}};
    }
    static void AddSpending(ActionCounts& actions, const BaseItem& price) {
        if (price.ItemType() == ItemType::Gem) actions["SPENT GEM"] += price.quantity;
        if (price.ItemType() == ItemType::Crystal) actions["SPENT CRYSTAL"] += price.quantity;
    }
    static ItemCounts PriceAsItems(const BaseItem& price) {
        return price.quantity > 0 ? ItemCounts{{PictureNames::GetIcon(price.ItemType()), price.quantity}}
                                  : ItemCounts();
    }

    // Makes a trade, and compares its price and goods with the changes of possessions and quests.
    void CheckTrade(const std::string& what, const BaseItem& price, const Gifts& goods, ActionCounts actions,
                    const std::function<bool()>& act) {
        const QuestStates board = ReadQuests();
        const Possessions before;
        if (!act()) {
            EXPECT_EQ(ItemCounts::Owned(), before.itemCounts) << what << " was refused";
            return CheckQuests(board, {}, what + ", refused");
        }
        const Possessions after;
        EXPECT_EQ(after.itemCounts.Plus(before.itemCounts, -1), ItemCounts::Of(goods).Plus(PriceAsItems(price), -1))
            << what;
        actions.merge(ActionsBetween(before, after));
        AddSpending(actions, price);
        CheckQuests(board, actions, what);
        ++actionCount;
    }

    void BuyRow(const std::shared_ptr<const ShopItemData>& row, const std::string& shop) {
        if (!Purchases::CanBuy(*row)) return;
        const Gifts goods = Purchases::GiftsOf(*row);
        const bool isChosen = std::ranges::any_of(goods, [](const auto& gift) {
            return gift->ItemType() == ItemType::SpecialItem && SpecialItem::Get(SpecialItemType(gift->id)).isChosen;
        });
        if (isChosen) return;  // the player would have to choose
        const BaseItem price = row->IsSoldForMoney() ? BaseItem() : Purchases::PriceOf(*row);
        CheckTrade(shop + " " + std::to_string(row->id), price, goods,
                   row->IsSoldForMoney() ? ActionCounts{{"PURCHASE IAP_QUEST", 1}} : ActionCounts(), [&] {
                       bool isBought = false;
                       Purchases::Buy(row, [&](bool yes, const Gifts&) { isBought = yes; });
                       return isBought;
                   });
    }

    int Roll(int count) { return int(random() % unsigned(std::max(count, 1))); }
    template<class List>
    auto PickOne(const List& list) {
        return list.empty() ? typename List::value_type() : list[size_t(Roll(int(list.size())))];
    }

    // ---- Actions outside battles

    void BuyInShop() {
        static constexpr ShopTab tabs[] = {ShopTab::GEMS,  ShopTab::CRYSTALS, ShopTab::DAILY,        ShopTab::WEEKLY,
                                           ShopTab::ITEMS, ShopTab::PACKS,    ShopTab::ANCIENT_COINS};
        const ShopTab tab = tabs[Roll(int(std::size(tabs)))];
        const auto row = PickOne(GoodsOn(tab));
        const bool isForVideo = row && row->IsFree() && tab != ShopTab::DAILY && tab != ShopTab::WEEKLY;
        if (row && !isForVideo) BuyRow(row, "shop tab " + std::to_string(int(tab)));
    }
    void BuyOnBlackMarket() {
        BlackMarketData& market = Profile<BlackMarketData>();
        if (!market.IsOpen()) return;
        market.Update();
        if (const auto row =
                PickOne(market.PacksOnStall(Roll(BlackMarketData::kStallCount))))  // chests do not show what is in them
            BuyRow(row, "night market");
    }
    void ImproveHero() {
        HeroItem* hero = PickOne(Profile<Progress>().GetHeroes());
        const std::string name = "hero " + std::to_string(hero->id);
        if (!hero->IsUnlocked()) {
            const auto offer = HeroShop::OfferOf(hero->id);
            if (offer)
                CheckTrade("buying " + name, offer->GetCurrencyPrice(), {offer->GetGiftItem().Clone()}, {},
                           [&] { return HeroShop::UnlockHero(*hero); });
        } else
            CheckTrade("raising " + name, HeroShop::LevelUpPrice(*hero), {}, {},
                       [&] { return HeroShop::LevelUpHero(*hero); });
    }
    void OpenChest() {
        const auto chest = Roll(3) ? RuneChests::ONE : RuneChests::MANY;
        RuneChests::TakeRunes();
        const int runes = RuneChests::RowOf(chest)->quantity;
        const BaseItem price = RuneChests::PriceOf(chest);
        Gifts goods;
        AddGift(goods, 0, runes, ItemType::Rune);
        CheckTrade("a rune chest", price, goods,
                   {{"SUMMON ANY_RUNE", runes},
                    {"SUMMON OPEN_RUNE_CHEST", chest == RuneChests::MANY ? 10 : 1},
                    {"SUMMON GOLDEN_RUNE", int(chest == RuneChests::MANY)}},
                   [&] {
                       const bool isOpen = RuneChests::Buy(chest);
                       RuneChests::TakeRunes();
                       return isOpen;
                   });
    }
    void BuyUpgrade() {
        const UpgradeTree* trees[] = {&UpgradeTree::Silver(), &UpgradeTree::Gold(), &UpgradeTree::Violet()};
        const UpgradeTree& tree = *trees[Roll(3)];
        const int line = Roll(UpgradeTree::LINES);
        if (tree.IsLocked(line))
            CheckTrade("opening upgrades", {0, tree.UnlockPrice(line), int(ItemType::Crystal)}, {}, {},
                       [&] { return tree.UnlockLine(line); });
        CheckTrade("an upgrade", {}, {}, {}, [&] { return tree.BuyNextStep(line); });
    }
    // Works at one of the benches on the rune screen, with a random rune.
    template<class Bench>
    void UseRuneBench(const std::function<void(Bench& bench, const std::shared_ptr<RuneItem>& rune)>& work) {
        const Runes bag = Profile<HeroEquipment>().Runes().FreeRunes();
        if (bag.empty()) return;
        ScreenStack::Instance().AddScreen(RuneSceneParams{0});
        if (!ReturnToScene("RuneScene")) return;
        std::vector<Bench*> benches;
        ScreenStack::Instance().FindScreen("RuneScene")->GetNode().GetAll(benches);
        benches.at(0)->GetNode().SetActive(true);
        work(*benches[0], PickOne(bag));
        ReturnToScene("RuneScene");
        ScreenStack::Instance().Close(true);
        game.RunFrame(0.3f);
    }
    static int ShownNumber(Text& text) { return text.GetNode().Parent()->IsActive() ? std::stoi(text.ShownText()) : 0; }
    void EnhanceRune() {
        UseRuneBench<RuneEnhance>([&](RuneEnhance& bench, const std::shared_ptr<RuneItem>& rune) {
            bench.Open(rune);
            const int gems = ShownNumber(*bench.gems), crystals = ShownNumber(*bench.crystals), level = rune->level;
            const QuestStates board = ReadQuests();
            const Possessions before;
            bench.Apply();
            const Possessions after;
            if (after.itemCounts == before.itemCounts) return CheckQuests(board, {}, "enhancing, refused");
            EXPECT_EQ(before.gems - after.gems, gems);
            EXPECT_EQ(before.crystals - after.crystals, crystals);
            const bool isBetter = rune->level > level;
            CheckQuests(board,
                        {{"SPENT GEM", gems},
                         {"SPENT CRYSTAL", crystals},
                         {"ENHANCE ANY_RUNE", 1},
                         {"ENHANCE_FAIL ANY_RUNE", !isBetter},
                         {"ENHANCE FIVE_STAR_RUNE " + std::to_string(rune->level), isBetter && rune->star == 4}},
                        "enhancing");
            ++actionCount;
        });
    }
    void MergeRunes() {
        UseRuneBench<RuneMerge>([&](RuneMerge& bench, const std::shared_ptr<RuneItem>& rune) {
            bench.Open(rune);
            if (!bench.apply->interactable || rune->level > 0) return;
            const QuestStates board = ReadQuests();
            const Possessions before;
            bench.Apply();
            const Possessions after;
            const bool isDone = after.runes == before.runes - 2;
            CheckQuests(board,
                        {{"COMPOSE ANY_RUNE", isDone},
                         {"SPENT GEM", int(before.gems - after.gems)},
                         {"SPENT CRYSTAL", int(before.crystals - after.crystals)}},
                        "merging");
            actionCount += isDone;
        });
    }
    void SellRune() {
        UseRuneBench<RuneSale>([&](RuneSale& bench, const std::shared_ptr<RuneItem>& rune) {
            if (rune->isEquipped || rune->level > 0 || rune->star > 2) return;  // the bench would ask first
            bench.Open(rune);
            const int promised = std::stoi(bench.total->ShownText());
            const QuestStates board = ReadQuests();
            const Possessions before;
            bench.Apply();
            EXPECT_EQ(Possessions().crystals - before.crystals, promised);
            CheckQuests(board, {{"EARN CRYSTAL_SELL_RUNE", promised}}, "selling a rune");
            ++actionCount;
        });
    }
    void UpgradeMine() {
        MineData& mine = Profile<MineData>();
        const auto next = mine.IsMaxLevel() || mine.IsUpgrading() ? nullptr : Tables::mineLevels[mine.Level()];
        if (!next) return;
        CheckTrade("the mine", {0, next->gemCost, int(ItemType::Gem)}, {}, {}, [&] {
            if (!Profile<Money>().Pay({0, next->gemCost, int(ItemType::Gem)}, "test")) return false;
            mine.StartUpgrade(*next);
            while (mine.IsUpgrading() && !mine.FinishDueUpgrade()) mine.ShortenUpgrade();
            return true;
        });
    }

    // Collects each finished quest. It must bring the rewards that are shown beside it, and only once.
    void ClaimRewards() {
        for (QuestSet* set : QuestSet::All())
            for (size_t i = 0; i < set->Quests().size(); ++i) {
                Quest& quest = *set->Quests()[i];
                if (!quest.CanClaim() || quest.Rewards().empty()) continue;  // some quests share a reward with others
                const std::string what = "taking " + quest.Row().goal + " " + std::to_string(quest.Id());
                const ItemCounts promised = ItemCounts::Of(quest.Rewards());
                const QuestStates board = ReadQuests();
                const Possessions before;
                int callbackCount = 0;
                const int level = quest.GetProgress().step, received = quest.GetProgress().timesReceived;
                quest.Claim("test", [&](const Gifts&) { ++callbackCount; });
                const Possessions after;
                EXPECT_EQ(callbackCount, 1) << what;
                EXPECT_EQ(after.itemCounts.Plus(before.itemCounts, -1), promised) << what;
                EXPECT_EQ(quest.GetProgress().timesReceived, received + 1) << what;
                EXPECT_TRUE(quest.IsClaimed() || quest.GetProgress().step > level || quest.Row().limit > received + 1);
                ActionCounts actions = ActionsBetween(before, after);
                if (!QuestLists::IsListCompletionQuest(quest))
                    for (const auto& other : set->Quests())
                        if (QuestLists::IsListCompletionQuest(*other)) actions[other->Row().goal] = 1;
                if (set == &MidwinterData::Quests()) actions["COUNT CHRISTMAS_COUNT_RECEIVE"] = 1;
                if (set == &ThankYouData::Quests()) actions["COUNT REDUNF_QUEST_RECEIVE"] = 1;
                if (set == &RuneWeekData::DailyQuests() && std::ranges::all_of(set->Quests(), &Quest::IsClaimed))
                    actions["COMPLETE ALL_ENHANCE_DAILY_QUEST"] = 1;
                CheckQuests(board, actions, what, &quest);
            }
    }

    // ---- Battles

    struct BattleRecorder : Engine::Tracked {
        ActionCounts actions;
        int gems = 0, stars = 0;
        bool isOver = false, isWon = false, isShown = false;
        BattleRecorder() {
            BattleEvents::EnemyKilled.Add<&BattleRecorder::OnKill>(this);
            BattleEvents::HeroSkillCast.Add<&BattleRecorder::OnCast>(this);
            BattleEvents::FinishGame.Add<&BattleRecorder::OnFinish>(this);
            BattleRewards::Granted.Add<&BattleRecorder::OnGranted>(this);
        }
        void OnKill(BaseEnemy* enemy, BaseUnit* killer) {
            if (isOver) return;  // killed by a missile after the end
            ++actions["KILL ENEMY"], ++actions["KILL ENEMY " + std::to_string(enemy->id)];
            const int line = dynamic_cast<Archer*>(killer)       ? 0
                             : dynamic_cast<Soldier*>(killer)    ? 1
                             : dynamic_cast<Mage*>(killer)       ? 2
                             : dynamic_cast<GolemTower*>(killer) ? 3
                                                                 : -1;
            if (line >= 0) ++actions["KILL_BY TOWER " + std::to_string(line)];
        }
        void OnCast(int) { ++actions["CAST HERO"]; }
        void OnFinish(bool) { isOver = true; }
        void OnGranted(const BattleResult& result) {
            gems = result.gems, isWon = result.isVictory, isShown = true;
            stars = result.stars - 3 * int(Battle::Current().setup.difficulty);
        }
    };

    void PlayBattle() {
        BattleSetup setup;
        setup.mapId = Roll(40), setup.difficulty = DifficultyType(Roll(3));
        setup.mode = setup.difficulty == DifficultyType::HELL ? GameMode::CHALLENGE : GameMode::CAMPAIGN;
        setup.heroes = TypicalProgress::Heroes(Roll(9));
        const std::string what = "battle " + std::to_string(setup.mapId) + " " + std::to_string(int(setup.difficulty));
        const QuestStates board = ReadQuests();
        BattleRecorder recorder;
        ActionCounts& actions = recorder.actions;
        ScreenStack::Instance().OpenMain(setup);
        for (int i = 0; i < 600 && !Battle::Current().isLoaded; ++i) game.RunFrame(0.1f);
        Battle& battle = Battle::Current();
        const float gemsBefore = Profile<Money>().Gems();  // the world map may have brought gifts before
        battle.resources.SetGold(100000);
        const auto slots = battle.map->Slots();
        const int built = Roll(int(slots.size()) + 1), wavesBeforeLeaving = Roll(4) ? 1000 : Roll(5);
        const bool isLucky = Roll(3);
        const auto isDone = [](Orders::Result answer) { return answer == Orders::Result::DONE; };
        int towers = 0, tallest = 0, casts = 0, items = 0;
        for (int i = 0; i < built; ++i) {
            towers += isDone(Orders::Build(*slots[size_t(i)], Roll(4)));
            while (Roll(8) && isDone(Orders::Upgrade(*slots[size_t(i)], Roll(2)))) ++towers;
            const BaseTower* tower = slots[size_t(i)]->myTower;
            constexpr int kMages = 2;
            if (tower && tower->id == kMages && tower->TableRow() >= 3) ++tallest;
            if (!Roll(6)) Orders::Sell(*slots[size_t(i)]);
        }
        constexpr double kPatience = 3600;  // seconds; with endless lives, a fight against a boss may never end
        const double begun = World::Get().clock.now;
        while (!battle.IsDecided() && battle.plan.StartedWaves() <= wavesBeforeLeaving &&
               World::Get().clock.now < begun + kPatience) {
            const Vec3 place = slots[size_t(Roll(int(slots.size())))]->defaultRallyPoint;
            if (World::Get().clock.pauseCount > 0) ScreenStack::Instance().BackToMain();  // closes a story
            Orders::CallWave();
            for (const int id : setup.heroes)
                if (BaseHero* hero = HeroSpawner::FindActiveHero(id)) casts += isDone(Orders::CastSkill(*hero, place));
            if (!Roll(20) && setup.mode == GameMode::CAMPAIGN)
                items += isDone(Orders::UseItem(*PickOne(InventoryButton::Instance->itemButtons)->myItem, place));
            for (int i = 0; i < 10 && !battle.IsDecided(); ++i) game.RunFrame(0.1f);
            if (isLucky && !battle.IsDecided()) battle.resources.SetLives(battle.resources.maxLives);
        }
        const bool isOver = battle.IsDecided();
        for (int i = 0; i < 100 && isOver && !recorder.isShown; ++i) game.RunFrame(0.1f);
        const bool isWon = recorder.isWon;
        EXPECT_EQ(Profile<Money>().Gems() - gemsBefore, recorder.gems) << what;
        const bool hasBoss = EnemyKind::HasBoss(battle.plan) || setup.mapId == 9;  // Lady Ashgrin is in no wave
        ScreenStack::Instance().OpenMain("WorldMap");
        game.RunFrame(1);
        HubHooks::RefreshAll();
        if (!isOver)
            for (const auto& [action, count] : ActionCounts(actions))
                if (action.starts_with("KILL ENEMY")) actions.erase(action);
        EXPECT_LE(actions["CAST HERO"], casts) << what << ": a hero may have to walk there first";
        actions["USE ITEM"] = items;
        if (isOver) actions["BUILD TOWER"] = towers, actions["BUILD MAGE_TOWER 3"] = tallest, actions["PLAY PLAY"] = 1;
        if (isWon) {
            static const char* victories[] = {"MAP", "MAP_NIGHTMARE", "MAP_CHALLENGE"};
            actions["COMPLETE MAP_CAMPAIGN_ANY"] = 1, actions["KILL ANY_BOSS"] = hasBoss;
            actions[std::string("PLAY_VICTORY ") + victories[int(setup.difficulty)]] = 1;
            actions["COMPLETE ANY_MAP_WITH_3_STAR"] = recorder.stars == 3;
            actions["KILL ANY_BOSS_MOON_MAP_HELL"] =
                hasBoss && setup.mode == GameMode::CHALLENGE && setup.mapId >= ConfigStatics::FIRST_WORLD_MAP_COUNT;
        }
        CheckQuests(board, actions, what + (isWon ? ", won" : isOver ? ", lost" : ", left"));
        ++battleEnds[isWon ? 2 : isOver];
    }

    // Leaves only a little to do for some quests, so that a single action can complete them.
    void NearlyCompleteQuests() {
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests())
                if (!set->IsPaused() && !ReadsOwnedState(*quest) && !FollowsPossessions(*quest) && Roll(2))
                    quest->SetCount(std::max(quest->Count(), quest->RequiredCount() - 1 - Roll(3)));
        HubHooks::RefreshAll();  // milestones are never behind the quest board
    }

    // On each step of a quest, one action less than asked must not be enough, and one more must bring nothing.
    static void CheckEachStep(Quest& quest) {
        const auto take = [&] {
            const ItemCounts before = ItemCounts::Owned();
            quest.Claim("test", {});
            return ItemCounts::Owned().Plus(before, -1);
        };
        quest.GetProgress() = {};
        for (int step = 0; step < 12 && !quest.IsClaimed(); ++step) {
            const ItemCounts promised = ItemCounts::Of(quest.Rewards());
            quest.Add(quest.RequiredCount() - 1);
            EXPECT_EQ(take(), ItemCounts());
            quest.Add(1);
            EXPECT_EQ(take(), promised);
            EXPECT_TRUE(quest.IsClaimed() || quest.Count() == 0) << "the next step begins at " << quest.Count();
        }
        if (!quest.IsClaimed()) return;  // the quest never ends
        quest.Add(quest.RequiredCount() + 1);
        EXPECT_EQ(take(), ItemCounts());
    }

    void PlaySeed(unsigned seed) {
        random.seed(seed), Random::Seed(seed);
        PlayerProfile::Instance().ClearData();
        Progress& progress = Profile<Progress>();
        for (int map = Roll(41); map-- > 0;) progress.GetMap(map)->stars = 1 + Roll(9);
        for (BaseItem& item : progress.powerItems) item.quantity = Roll(5);
        Profile<Money>().RefreshData();
        Profile<Money>().SetVipLevel(float(Roll(9)));
        Profile<Money>().SetGems(float(Roll(3000))), Profile<Money>().SetCrystals(float(Roll(3000)));
        Profile<HeroEquipment>().Runes().capacity = 1000;
        Day day = Day(std::chrono::year(2027) / 1 / 1) + std::chrono::days(Roll(365));
        QuestSet::ReloadAll();
        for (int i = 0; i < 3; ++i, day += std::chrono::days(1 + Roll(3))) {
            VisitMap(day, EventsOn(day));
            SCOPED_TRACE("day " + std::to_string((day - Day(std::chrono::year(2027) / 1 / 1)).count()));
            NearlyCompleteQuests();
            const std::function<void()> actions[] = {
                [&] { BuyInShop(); }, [&] { BuyInShop(); },   [&] { BuyOnBlackMarket(); }, [&] { ImproveHero(); },
                [&] { OpenChest(); }, [&] { BuyUpgrade(); },  [&] { EnhanceRune(); },      [&] { MergeRunes(); },
                [&] { SellRune(); },  [&] { UpgradeMine(); }, [&] { ClaimRewards(); }};
            for (int j = 0; j < 40; ++j) actions[Roll(int(std::size(actions)))]();
            PlayBattle();
            ClaimRewards();
        }
        EXPECT_GT(actionCount, 20);
    }

    std::mt19937 random;
    int actionCount = 0, battleEnds[3]{};  // battles left, lost, won
};

TEST_F(RandomActions, AreCountedAndPaidAsPromised) {
    RunRandomSeeds(2, [this](unsigned seed) { PlaySeed(seed); });
}

TEST_F(RandomActions, CompleteEachQuestStepExactlyAtItsTarget) {
    Profile<Money>().SetVipLevel(1);
    Profile<HeroEquipment>().Runes().capacity = 10000;
    QuestSet::ReloadAll();
    std::set<std::pair<const QuestSet*, int>> tried;
    for (int week = 0; week < 52; ++week) {
        const Day day = Day(std::chrono::year(2027) / 1 / 1) + std::chrono::weeks(week);
        VisitMap(day, EventsOn(day));
        for (const QuestSet* set : QuestSet::All())
            for (size_t i = 0; i < set->Quests().size() && !set->IsPaused(); ++i) {
                Quest& quest = *set->Quests()[i];
                const bool isAhead = quest.Kind().Measure(quest) > 0;  // partly done already
                if (isAhead || quest.Rewards().empty() || !tried.emplace(set, quest.Id()).second) continue;
                SCOPED_TRACE(quest.Row().goal + " " + std::to_string(quest.Id()) + ", week " + std::to_string(week));
                CheckEachStep(quest);
            }
    }
    EXPECT_GT(tried.size(), 100);
}
