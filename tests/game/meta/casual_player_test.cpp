#include "../battle/scripted_player.h"
#include "../played_screens.h"
#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "design/goods/shop_item_data.h"
#include "design/goods/shop_tables.h"
#include "features/events/first_week/first_week_data.h"
#include "features/events/long_watch/star_track.h"
#include "features/fortune/fortune_rewards_ui.h"
#include "features/heroes/hero_shop.h"
#include "features/quests/quest_lists.h"
#include "features/runes/rune_chests.h"
#include "features/runes/rune_enhance.h"
#include "features/runes/rune_merge.h"
#include "features/runes/rune_scene.h"
#include "features/shop/shop_bundles.h"
#include "features/trials/trial_heroes.h"
#include "features/upgrades/upgrade_tree.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
#include "player/days/day_rollover.h"
#include "player/heroes/hero_equipment.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/saving/auto_saver.h"
#include "player/shop/purchases.h"

// A casual player: two battles a day, one day of seven without the game, no videos and no money.
// sources/tables/economy/simulate.py predicts this player's income. This test measures it with real battles and gifts.
class CasualPlayer : public testing::Test, public Engine::Tracked {
protected:
    CasualPlayer() {
        PlayerProfile::Unload();
        KestAnalytics::EventLogged.Add<&CasualPlayer::OnReported>(this);
    }
    ~CasualPlayer() override { GameClock::Reset(), PlayerProfile::Unload(); }

    void OnReported(const std::string& event, const KestAnalytics::Details& details) {
        if (event != "earn_virtual_currency") return;
        const int value = int(std::get<int64_t>(details.at("value")));
        const std::string item = KestAnalytics::ToText(details.at("item_brand"));
        income[item] += value, incomeBySource[item + " " + KestAnalytics::ToText(details.at("source"))] += value;
    }

    static int MapsWon() { return int(std::ranges::count_if(Profile<Progress>().maps, &MapItem::IsWon)); }
    void SetDay(int day) {
        constexpr int64_t kMonday = 1804464000;
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::FromSeconds(kMonday + day * GameClock::DAY_SECONDS + 36000),
                                            true);
    }

    static std::vector<HeroItem*> BestTeam() {
        std::vector<HeroItem*> team = Profile<Progress>().GetHeroes();
        std::erase_if(team, [](const HeroItem* hero) { return !hero->IsUnlocked(); });
        std::ranges::stable_sort(team, std::greater(), &HeroItem::level);
        team.resize(std::min<size_t>(team.size(), 3));
        return team;
    }

    // Chooses the next map, and sometimes an earlier one that lacks stars.
    void ChooseBattle(BattleSetup& battle, bool isTrial) {
        const auto& maps = Profile<Progress>().maps;
        const bool isNormalDone = MapsWon() >= 40;
        int next = isNormalDone ? 0 : MapsWon();
        for (int map = 0; map < 40; ++map) {
            const int stars = maps[size_t(map)].stars;
            if (isNormalDone ? stars <= 3 : stars > 0 && stars < 3 && random() % 10 < 3) {
                next = map;
                break;
            }
        }
        battle.mapId = next;
        battle.difficulty = isNormalDone ? DifficultyType::NIGHTMARE : DifficultyType::NORMAL;
        battle.heroes.clear();
        for (const HeroItem* hero : BestTeam()) battle.heroes.push_back(hero->id);
        if (isTrial) TrialHeroes::StartBattle();
    }

    void SpendPoints() {
        Progress& info = Profile<Progress>();
        for (HeroItem* hero : info.GetHeroes())
            for (int i = 0; i < 20 && hero->IsUnlocked() && hero->FreeSkillPoints() > 0; ++i)
                if (Skill* skill = hero->GetSkill(i % 4); skill->level < 5) ++skill->level;
        constexpr int kPrices[] = {1, 2, 4, 6, 9, 1000};
        for (Upgrade& line : info.towerUpgrades)
            while (Profile<Money>().RemainingNormalStars() >= kPrices[line.level])
                ++line.level, Profile<Money>().RefreshData(), UpgradeTree::BoughtForSilver.Raise();
    }

    void ImproveRunes(Program& program) {
        while (Profile<Money>().RuneKeys() > 0 || Profile<Money>().Crystals() > 60 ||
               RuneChests::IsFree(RuneChests::ONE))
            if (!RuneChests::Buy(RuneChests::ONE)) break;
        RuneChests::TakeRunes();
        std::vector<HeroItem*> team = BestTeam();
        for (HeroItem* hero : team) {
            ScreenStack::Instance().AddScreen(RuneSceneParams{hero->id});
            PlayScript(program, "wait RuneScene\nrun 0.3\n");
            if (hero == team.front()) {
                MergeAndEnhance();
                // Refuse to merge runes that were enhanced.
                while (PlayScript(program, "wait RequirePopupScene 0.2\nrun 0.5\ntap No\nrun 0.5\n").empty()) {
                }
            }
            EquipBestRunes(program, hero->id);
            ScreenStack::Instance().Close(true);
        }
    }

    static void MergeAndEnhance() {
        std::vector<RuneMerge*> merge;
        std::vector<RuneEnhance*> enhance;
        World::Get().Root().GetAll(merge);
        World::Get().Root().GetAll(enhance);
        if (merge.empty() || enhance.empty()) return;
        const RuneBag& runes = Profile<HeroEquipment>().Runes();
        for (bool isMerged = true; isMerged;) {
            isMerged = false;
            for (const auto& rune : AllRunes())
                if (!isMerged && runes.FindMergeable(rune).size() >= 3 && Profile<Money>().Crystals() > 20) {
                    const int before = runes.CountRunes();
                    merge.at(0)->Open(rune), merge.at(0)->Apply();
                    isMerged = runes.CountRunes() < before;
                }
        }
        for (int i = 0; i < 5 && Profile<Money>().Crystals() > 30; ++i) {
            Runes worn = AllRunes();
            std::erase_if(worn, [](const auto& rune) { return !rune->isEquipped; });
            if (worn.empty()) break;
            enhance.at(0)->Open(*std::ranges::min_element(worn, {}, [](const auto& rune) { return rune->level; }));
            enhance.at(0)->Apply();
        }
    }

    static Runes AllRunes() {
        const RuneBag& data = Profile<HeroEquipment>().Runes();
        Runes all = data.FreeRunes();
        for (const HeroItem* hero : Profile<Progress>().GetHeroes())
            std::ranges::copy(data.GetHeroRunes(hero->id), std::back_inserter(all));
        return all;
    }

    // Puts runes into free slots, and replaces weaker ones. The best rune of the bag comes first.
    static void EquipBestRunes(Program& program, int hero) {
        const RuneBag& runes = Profile<HeroEquipment>().Runes();
        for (int slot = 0; slot < RuneBag::kSlots && !runes.FreeRunes().empty(); ++slot) {
            const auto worn = runes.GetHeroRune(hero, slot);
            const auto best =
                *std::ranges::max_element(runes.FreeRunes(), {}, [](const auto& rune) { return rune->star; });
            if (worn && worn->star >= best->star) continue;
            PlayScript(program,
                       "tap Slot_" + std::to_string(slot) + "\nrun 0.6\ntap Bag_0\nrun 0.1\ntap Equip\nrun 0.1\n");
        }
    }

    static void GrantGifts(const Gifts& gifts, const std::string& source) {
        Rewards::DrawOrPick(gifts, [source](bool, const Gifts& got) { Rewards::Give(got, true, source); });
    }
    static void ClaimFreeBundles(const DesignTable<CustomBundleItemData>& table) {
        for (const auto& row : table)
            if (row->IsFree()) Purchases::Buy(row, [](bool, const Gifts&) {});
    }
    void ClaimGifts(Program& program) {
        const std::string close = "wait RewardGiftPopupScene 8\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";
        const auto open = [&](const std::string& screen) {
            ScreenStack::Instance().AddScreen(screen);
            PlayScript(program, "wait " + screen + "\nrun 0.5\n");
        };
        if (MapsWon() >= 5) {
            open("DailyCheckInScene");
            PlayScript(program, "tap Take\n" + close);
            ScreenStack::Instance().Close(true);
        }
        open("DailyFortune");
        PlayScript(program, "tap DailyFortune/Spin\n" + close);
        if (Profile<DailyState>().fortune.isSuperSpinWaiting)
            PlayScript(program,
                       "wait SuperFortune\nrun 0.5\ntap SuperFortune/Spin\n" + close + "gone SuperFortune 5\n");
        for (const char* row : {"Gift_0", "Gift_1", "Gift_2", "Gift_3", "Ware_0", "Ware_1", "Ware_2", "Ware_3"})
            if (const Node* cell = World::Get().Root().Find(row);
                cell && cell->Get<FortuneRewardUI>()->readyMark->IsActive())
                PlayScript(program, std::string("tap ") + row + (*row == 'W' ? "/Spins\n" : "\n") + close);
        ScreenStack::Instance().Close(true);
        ClaimFreeBundles(dailyBundles), ClaimFreeBundles(weeklyBundles);
        FirstWeekData& week = Profile<FirstWeekData>();
        for (const auto& gift : FirstWeekData::Gifts())
            if (week.CanTake(gift->id)) {
                const Gifts gifts = FirstWeekData::WithBonus(gift->id, gift->GetGifts());
                week.Take(gift->id, gifts);
                GrantGifts(gifts, "seven_day_sign_in");
            }
        if (MineData& mine = Profile<MineData>(); MapsWon() >= 10) {
            mine.FinishDueUpgrade();
            const int crystals = mine.IsUpgrading() ? 0 : mine.AvailableCrystals();
            if (crystals > 0) mine.CollectCrystals();
            Rewards::Give(BaseItem(0, crystals, int(ItemType::Crystal)), true, "crystal_mine");
        }
        for (const StarType stars : {StarType::NORMAL, StarType::HARD}) {
            StarTrack track(stars);
            for (const auto place : track.UnclaimedSlots()) {
                const Gifts gifts = track.GiftsAt(place);
                track.SetTaken(place);
                GrantGifts(gifts, track.SourceOf(place).name);
            }
        }
        for (int look = 0; look < 2; ++look)
            for (QuestSet* set : QuestSet::All())
                for (const auto& quest : set->Quests()) {
                    const auto* ofDay = dynamic_cast<const SevenDayQuestItemData*>(&quest->Row());
                    if (!ofDay || Profile<FirstWeekData>().CanTake(*quest))
                        quest->Claim(set == &QuestLists::Get(QuestLists::DAILY)    ? "daily quests"
                                     : set == &QuestLists::Get(QuestLists::WEEKLY) ? "weekly quests"
                                     : ofDay                                       ? "first week's quests"
                                                                                   : "long quests",
                                     {});
                }
    }

    // Buys heroes first, and spends a part of the gems on the mine.
    void BuyHeroesAndMine() {
        Money& money = Profile<Money>();
        for (HeroItem* hero : Profile<Progress>().GetSortedHeroes()) {
            const auto offer = HeroShop::OfferOf(hero->id);
            if (hero->IsUnlocked() || !offer || !HeroShop::IsAvailable(*offer)) continue;
            if (money.Gems() >= float(offer->currencyPrice)) HeroShop::UnlockHero(*hero);
            break;
        }
        MineData& mine = Profile<MineData>();
        const auto next = Tables::mineLevels[mine.Level()];
        const int share = int(0.15 * income["Gem"]);
        if (MapsWon() < 10 || !next || mine.IsUpgrading() || gemsForMine + next->gemCost > share ||
            money.Gems() < next->gemCost)
            return;
        gemsForMine += next->gemCost;
        money.Pay({0, next->gemCost, int(ItemType::Gem)}, "crystal_mine");
        mine.StartUpgrade(*next);
    }

    void PlayDay(int day) {
        SetDay(day);
        for (int battle = 0; battle < 2; ++battle) {
            const bool isTrial = battle == 0 && MapsWon() >= 5 && day % 2;
            BattleRun run(0, 0.1f, uint64_t(day * 2 + battle), {160, 90}, [&](BattleSetup& setup) {
                DayRollover::Run();
                HubHooks::RefreshAll();
                SpendPoints();
                ChooseBattle(setup, isTrial);
            });
            SetDrawingEnabled(run.program.renderer, false);
            ScriptedPlayer player(run, PlayStyle::ORDINARY, uint64_t(day));
            player.usesItems = true;
            wonBattles += player.Play().stars > 0;
            run.RunScreens(8);  // until the result was shown
            if (battle == 1) {
                ScreenStack::Instance().OpenMain("WorldMap");
                PlayScript(run.program, "wait WorldMap\nrun 1\n");
                for (int popups = 0; popups < 9 && ScreenStack::Instance().Front()->GetNode().name != "WorldMap";
                     ++popups)
                    PlayScript(run.program, "back\nrun 1\n");
                if (MapsWon() >= 5) ImproveRunes(run.program);
                ClaimGifts(run.program);
                BuyHeroesAndMine();  // last, since an upgrade stops the collection of crystals
            }
            AutoSaver::Instance()->SaveMarked();
        }
    }

    const LocalStorage settings;
    std::mt19937 random{1};
    std::map<std::string, int> income, incomeBySource;
    int gemsForMine = 0, wonBattles = 0;
};

// The income must be within a tenth of the prediction. This takes minutes, so it needs SOAK.
TEST_F(CasualPlayer, EarnsThePredictedIncomeInSixtyDays) {
    if (!std::getenv("SOAK")) GTEST_SKIP();
    int days = 0;
    for (int day = 0; day < 60; ++day) {
        if (day % 7 == 6) continue;
        PlayDay(day);
        ++days;
        std::cout << "day " << day << ": " << MapsWon() << " maps, " << Profile<Money>().NormalStars() << " stars, "
                  << Profile<Progress>().CountUnlockedHeroes() << " heroes, " << income["Gem"] << " gems, "
                  << income["Crystal"] << " crystals" << std::endl;
    }
    std::cout << wonBattles << " of " << 2 * days << " battles won\n";
    for (const auto& [source, sum] : incomeBySource)
        std::cout << source << " " << float(sum) / float(days) << " a day\n";

    FILE* prediction = popen("python3 sources/tables/economy/simulate.py --days 60 --every 60", "r");
    char line[2000];
    int compared = 0;
    while (fgets(line, sizeof line, prediction)) {
        if (compared == 2) continue;  // the casual player's lines come first
        std::cout << line;
        char thing[20];
        int perDay = 0;
        if (std::sscanf(line, "income %19s %d a day", thing, &perDay) != 2) continue;
        const std::string name = std::string(thing) == "gem" ? "Gem" : "Crystal";
        EXPECT_NEAR(double(income[name]) / days, perDay, 0.1 * perDay) << name;
        ++compared;
    }
    pclose(prediction);
    EXPECT_EQ(compared, 2);
}
