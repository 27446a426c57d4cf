#include "sample_player.h"

#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/event_schedule.h"
#include "base/types/special_item_type.h"
#include "battle/battle_result.h"
#include "design/game_tables.h"
#include "design/texts/phrases.h"
#include "features/comments/comment_item.h"
#include "features/cup/cup_name_scene.h"
#include "features/cup/cup_result.h"
#include "features/cup/select_country_scene.h"
#include "features/heroes/buy_hero_popup_scene.h"
#include "features/heroes/hero_shop.h"
#include "features/menu/choose_file_save_scene.h"
#include "features/offers/sale_bundle_scene.h"
#include "features/offers/winning_offer_scene.h"
#include "features/runes/rune_chest_scene.h"
#include "features/runes/rune_drop_info_scene.h"
#include "features/shop/purple_tower_scene.h"
#include "features/tutorial/dialog_popup_scene.h"
#include "features/tutorial/new_tower_scene.h"
#include "features/tutorial/tutorial_pointer_scene.h"
#include "features/videos/video_scene.h"
#include "features/worldmap/hub_hooks.h"
#include "features/worldmap/team_choice.h"
#include "hud/challenge_rule_item.h"
#include "hud/max_level_items.h"
#include "hud/new_enemy_scene.h"
#include "player/days/day_rollover.h"
#include "player/heroes/hero_equipment.h"
#include "player/item_choice.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/saving/auto_saver.h"
#include "player/tutorial_data.h"
#include "player/user_info.h"
#include "screens/popups.h"
#include "screens/rewards/reward_details_scene.h"
#include "screens/screen_stack.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <fstream>

void EnrichPlayer() {
    Money& money = Profile<Money>();
    money.SetGems(123456), money.SetCrystals(98765), money.SetRuneKeys(123), money.SetVipPoints(2500);
    money.AddAncientCoins(4321);
    money.lastShownVipLevel = money.VipLevel();
    Progress& info = Profile<Progress>();
    HubHooks::RefreshAll();
    info.GetMap(0)->stars = 3;
    HubHooks::RefreshAll();  // the event of the first week begins with the first victory
    for (int map = 0; map < 38; ++map) info.GetMap(map)->stars = map < 20 ? 9 : 5;
    for (HeroItem* hero : info.GetHeroes())
        if (hero->id % 4 != 3) hero->SetUnlocked(true), hero->SetLevel(5 + hero->id), hero->UnlockAllSkills();
    for (BaseItem& item : info.powerItems) item.quantity = 12;
    info.SetSideMapAnimationShown(1);
    RuneBag& runes = Profile<HeroEquipment>().Runes();
    for (int i = 0; i < 50; ++i) {
        const auto rune = runes.AddRune(RuneItem(RuneType(i % 12), i % 5, i % 15));
        if (i < 6) runes.EquipRune(rune, 0, i);
    }
    Rewards::Give(RuneItem(RuneType(2), 4), true, "test");  // an achievement that opens an offer
    Profile<TutorialData>().CompleteTournamentTutorial();
    Profile<TutorialData>().CompleteSelectWorldMap2();
    LocalStorage::Get().SetInt("tut_hero_select", 1);
    Profile<UserInfo>().name = "Maximilian Grossmann";             // the longest possible name
    AutoSaver::Write({&money, &info, &Profile<HeroEquipment>()});  // the main menu reads what is stored
}

void AnnounceAllEvents() {
    // from midnight to midnight like real events, so that their days begin with the player's
    const int64_t today = GameClock::Instance().StartOfDay(), day = GameClock::DAY_SECONDS;
    auto list = nlohmann::json::array();
    const auto server = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"));
    for (const auto& event : server.at("calendar"))
        for (const int type : event["types"])
            list.push_back({{"0", "run"},
                            {"1", type},
                            {"2", ""},
                            {"3", event.contains("data") ? event["data"].dump() : ""},
                            {"4", today - 2 * day},
                            {"5", today + 5 * day}});
    EXPECT_TRUE(EventSchedule::ReplaceWith(list.dump()));
    DayRollover::Run();
    HubHooks::RefreshAll();
}

namespace {

std::string PhraseText(const char* key) { return Phrases::GetText(key); }

Gifts MakeGifts(int count) {
    const std::pair<ItemType, int> kinds[]{{ItemType::Gem, 0},  {ItemType::Crystal, 0}, {ItemType::Hero, 4},
                                           {ItemType::Rune, 3}, {ItemType::Power, 2},   {ItemType::RuneKeyOpen, 0},
                                           {ItemType::Vip, 0},  {ItemType::Power, 4}};
    Gifts gifts;
    for (int i = 0; i < count; ++i) {
        const auto& [type, id] = kinds[size_t(i) % std::size(kinds)];
        if (type == ItemType::Rune) gifts.push_back(std::make_shared<RuneItem>(RuneType(id), 4, 2));
        else AddGift(gifts, id, type == ItemType::Hero ? 1 : 12500, type);
    }
    return gifts;
}

Gifts MakeRunes(int count) {
    Gifts gifts;
    for (int i = 0; i < count; ++i) gifts.push_back(std::make_shared<RuneItem>(RuneType(i % 12), i % 5));
    return gifts;
}

BattleResult MakeBattleResult(bool isVictory) {
    BattleResult battle;
    battle.isVictory = isVictory, battle.mapId = 24, battle.gems = 1234, battle.boosterGems = 617;
    battle.stars = isVictory ? 3 : 0;
    battle.costliestEnemy = 5, battle.escapedBoss = 16;
    battle.eventItems = MakeGifts(2);
    for (int hero = 0; hero < 3; ++hero) battle.heroes.push_back({hero * 2, 12, 5000, 11, 4000});
    return battle;
}

ScreenTarget MakeChest(RuneChests::Chest chest) {
    ScreenTarget target = OpenedChest{chest, false, [] {}};
    target.passData = [chest, passData = target.passData](Screen& screen) {
        RuneChests::OpenForVideo(chest);
        passData(screen);
    };
    return target;
}

std::vector<ScreenTarget> SampleTargets() {
    const std::string folder = "World/portraits/", details = PhraseText("popup/require_restore"),
                      question = PhraseText("popup/require_exit"), title = PhraseText("popup/title_require");
    CupResult result;
    result.waves = 34, result.secondsEarly = 250, result.kills = {{1, 200}, {5, 80}};
    result.heroes = {0, 2, 4}, result.score = 123456, result.gems = 1500;
    const auto hero = [](int id) { return *Profile<Progress>().GetHeroItem(id); };
    std::vector<ScreenTarget> samples{
        MakeBattleResult(true),
        BattleSetup{.mapId = 3, .heroes = {0, 2, 4}},
        TeamChoice{{.mapId = 24}, {}},
        NewEnemy{30},
        NewTowerSceneParams{"tutorial/new_tower_1",
                            {"Towers/archer_1", "Towers/barracks_1", "Towers/mage_1", "Towers/elf_sentinel"}},
        Conversation{0, 0, {folder + "bram", folder + "wren", folder + "tilly", folder + "sir_cobble"}},
        PointerSteps{},
        result,
        CupNameQuestion{},
        CountryQuestion{},
        MapComments{},
        MakeChest(RuneChests::ONE),
        MakeChest(RuneChests::MANY),
        ChestOdds{RuneChests::MANY},
        WinningOfferParams{0},
        SaleBundleParams{1},
        SaleBundleParams{2, "ShopSalebundleNotHeroScene"},
        SaleBundleParams{12, "ShopSalebundleMultiHeroScene"},
        SaleBundleParams{12, "PackForVideoScene"},
        PurpleTowerParams{TowerType::Mage},
        VideoSceneParams{},
        BuyHeroPopupParams{
            HeroShop::OfferOf(3), Phrases::GetText("popup/unlock_hero_notice", {PhraseText("hero/hero_name3")}), {}},
        MaxLevelItems{.heroes = {hero(0), hero(2), hero(4)}},
        NewerCloudSave{{PlayerProfile::Instance().MakeCloudCopy()}},
        ChallengeRuleList{{{details, true}, {question, false}}},
        SingleItemChoice{MakeGifts(6), {}, {}},
        PurchaseQuestion{PhraseText("popup/require_exchange_item"), MakeGifts(1), {}, [](bool) {}},
        TwoItemChoice{{0, 1, int(ItemType::RewardVideo)}, {0, 1500, int(ItemType::Gem)}, question, {}},
        RewardDetails{MakeGifts(4).back()},
        ReceivedGifts{MakeGifts(9)},
        PassRewards{MakeGifts(2), MakeGifts(2), false, {}},
        Notice{details},
        Message{details, PhraseText("mainmenu/new_vip_title")},
        Message{.text = PhraseText("event/customize_package_info"), .scene = "NotifyRequireLargePopupScene"},
        Message{details, title, PhraseText("button/btnok"), "NotifyButtonPopupScene"},
        Message{details + "\n\n" + details, title, PhraseText("button/btnok"), "NotifyButtonLargePopupScene"},
    };
    for (const char* scene : {"SelectRuneScene", "SelectedRuneScene"})
        samples.push_back(ItemChoice{2, MakeRunes(12), {}, true, scene});
    samples.push_back(ItemChoice{2, MakeGifts(8)});
    samples.push_back(ItemChoice{1, MakeGifts(8), [](const Gifts&) { ScreenStack::Instance().Close(); }, false,
                                 "ZozaduvLaunchSelectHeroScene", Phrases::GetText("shop/salebundle_condition_13", {1}),
                                 "$4.99", MakeGifts(3)});
    for (const char* scene : {"RequirePopupScene", "RequirePopupYesNoScene", "RequirePopupUpdateScene",
                              "RequirePopupSceneBattlePass", "CopyMessageScene"})
        samples.push_back(Question{.text = details, .title = title, .scene = scene});
    return samples;
}

}  // namespace

ScreenTarget SampleTarget(const std::string& screen) {
    const std::vector<ScreenTarget> samples = SampleTargets();
    const auto found = std::ranges::find(samples, screen, &ScreenTarget::name);
    return found == samples.end() ? ScreenTarget(screen) : *found;
}
