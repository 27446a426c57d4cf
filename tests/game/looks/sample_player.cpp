#include "sample_player.h"

#include "base/game_clock.h"
#include "base/online/event_list.h"
#include "base/settings.h"
#include "base/types/special_item_type.h"
#include "battle/battle_result.h"
#include "design/base_data.h"
#include "design/texts/phrases.h"
#include "features/cup/cup_result.h"
#include "features/heroes/buy_hero_popup_scene.h"
#include "features/lessons/dialog_popup_scene.h"
#include "features/lessons/new_tower_scene.h"
#include "features/runes/rune_chest_scene.h"
#include "features/worldmap/hero_choice.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/challenge_rule_item.h"
#include "player/base_user.h"
#include "player/days/day_rollover.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/saving/auto_save_data.h"
#include "player/tutorial_data.h"
#include "screens/popups.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <fstream>

void EnrichPlayer() {
    Money& money = Profile<Money>();
    money.SetGem(123456), money.SetCrystal(98765), money.SetRuneKeyNumber(123), money.SetVipPoint(2500);
    money.AddAncientCoin(4321);
    money.worldmapVipCurrent = money.VipCurrent();
    Progress& info = Profile<Progress>();
    HubHooks::RefreshDay();
    info.GetMap(0)->star = 3;
    HubHooks::RefreshDay();  // his first week begins with the first victory
    for (int map = 0; map < 38; ++map) info.GetMap(map)->star = map < 20 ? 9 : 5;
    for (HeroItem* hero : info.GetListHero())
        if (hero->id % 4 != 3) hero->SetUnlock(true), hero->SetLevel(5 + hero->id), hero->EnableAllSkill();
    for (BaseItem& item : info.items) item.quantity = 12;
    info.SetHadShowAnimationSideMap(1);
    RuneBag& runes = Profile<Accessory>().Runes();
    for (int i = 0; i < 50; ++i) {
        const auto rune = runes.AddRune(RuneItem(RuneType(i % 12), i % 5, i % 15));
        if (i < 6) runes.EquipRune(rune, 0, i);
    }
    Rewards::AddData(RuneItem(RuneType(2), 4), true, "test");  // a deed that opens an offer
    Profile<TutorialData>().SetCompleteTournament();
    Profile<TutorialData>().SetCompleteWorldmap1();
    Settings::Get().SetInt("tut_hero_select", 1);
    AutoSaveData::Write({&money, &info, &Profile<Accessory>()});  // the main menu reads what is stored
}

void AnnounceAllEvents() {
    const int64_t now = GameClock::Instance().NowInSeconds(), day = GameClock::DAY_SECONDS;
    auto list = nlohmann::json::array();
    const auto server = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"));
    for (const auto& event : server.at("calendar"))
        for (const int type : event["types"])
            list.push_back({{"0", "run"},
                            {"1", type},
                            {"2", ""},
                            {"3", event.contains("data") ? event["data"].dump() : ""},
                            {"4", now - 2 * day},
                            {"5", now + 5 * day}});
    EXPECT_TRUE(EventList::Read(list.dump()));
    DayRollover::Run();
    HubHooks::RefreshDay();
}

namespace {

using Make = std::function<std::any()>;

std::string Words(const char* key) { return Phrases::GetText(key); }

Gifts ManyGifts(int count) {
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

Gifts Runes(int count) {
    Gifts gifts;
    for (int i = 0; i < count; ++i) gifts.push_back(std::make_shared<RuneItem>(RuneType(i % 12), i % 5));
    return gifts;
}

BattleResult Battle(bool isVictory) {
    BattleResult battle;
    battle.isVictory = isVictory, battle.mapId = 24, battle.gem = 1234, battle.boosterGem = 617;
    battle.numberStar = isVictory ? 3 : 0;
    battle.worstEnemy = 5;
    battle.found = ManyGifts(2);
    for (int hero = 0; hero < 3; ++hero) battle.listHero.push_back({hero * 2, 12, 5000, 11, 4000});
    return battle;
}

const std::map<std::string, Make>& Table() {
    static const std::map<std::string, Make> table{
        {"RewardPopupScene", [] { return Battle(true); }},
        {"SelectHeroScene",
         [] {
             return HeroChoice{{.map = 24}, {}};
         }},
        {"NewEnemyScene", [] { return 30; }},
        {"NewTowerPopupScene",
         [] {
             return NewTowerData{"tutorial/new_tower_1",
                                 {"Towers/archer_1", "Towers/barracks_1", "Towers/mage_1", "Towers/elf_sentinel"}};
         }},
        {"DialogPopupScene",
         [] {
             const std::string folder = "World/portraits/";
             return DialogPopupData{0, 0, {folder + "bram", folder + "wren", folder + "tilly", folder + "sir_cobble"}};
         }},
        {"TournamentResultScene",
         [] {
             CupResult result;
             result.waves = 34, result.secondsEarly = 250, result.beaten = {{1, 200}, {5, 80}};
             result.heroes = {0, 2, 4}, result.score = 123456, result.gems = 1500;
             return result;
         }},
        {"OneRuneScene",
         [] {
             return RuneChestScene::Opened{RuneChests::ONE, false, [] {}};
         }},
        {"ManyRunesScene",
         [] {
             return RuneChestScene::Opened{RuneChests::MANY, false, [] {}};
         }},
        {"SelectRuneScene",
         [] {
             return SelectItemData{2, Runes(12), {}, true};
         }},
        {"SelectedRuneScene",
         [] {
             return SelectItemData{2, Runes(12), {}, true};
         }},
        {"SelectedItemScene",
         [] {
             return SelectItemData{2, ManyGifts(8), {}, false};
         }},
        {"ZozaduvLaunchSelectHeroScene",
         [] {
             return SelectItemData{1, ManyGifts(8), {}, false};
         }},
        {"SelectedYourRewardScene",
         [] {
             return PickRewardData{ManyGifts(6), {}, {}};
         }},
        {"RequireBuyItemScene",
         [] {
             return RequireBuyItemData{Words("popup/require_exchange_item"), {}, {}, ManyGifts(1), true};
         }},
        {"RequireChoicePopupScene",
         [] {
             return RequireChoicePopupData{
                 {0, 1, int(ItemType::RewardVideo)}, {0, 1500, int(ItemType::Gem)}, {}, Words("popup/require_exit")};
         }},
        {"RewardDetailsScene", [] { return ManyGifts(4).back(); }},
        {"RewardGiftPopupScene",
         [] {
             return RewardGiftPopupData{ManyGifts(9), {}, {}, {}};
         }},
        {"RewardGiftPopupBattlePassScene",
         [] {
             return RewardGiftBattlePassPopupData{ManyGifts(2), ManyGifts(2), false, {}};
         }},
        {"NotifyPopupScene", [] { return Words("popup/require_restore"); }},
        {"NotifyRequirePopupScene",
         [] {
             return NotifyRequirePopupData{Words("mainmenu/new_vip_title"), Words("popup/require_restore")};
         }},
        {"NotifyRequireLargePopupScene",
         [] {
             return NotifyRequirePopupData{Words("popup/title_require"), Words("event/customize_package_info")};
         }},
        {"NotifyButtonPopupScene",
         [] {
             return NotifyButtonPopupData{
                 Words("popup/title_require"), Words("button/btnok"), Words("popup/require_restore"), {}};
         }},
        {"HeroLevelUpScene",
         [] {
             return std::vector<HeroItem>{*Profile<Progress>().GetHeroItem(0), *Profile<Progress>().GetHeroItem(2),
                                          *Profile<Progress>().GetHeroItem(4)};
         }},
        {"ChooseFileSaveScene", [] { return BaseUser::Instance().GetDataCloud(); }},
        {"ChallengeRuleScene",
         [] {
             return std::vector<ChallengeRuleItem>{{Words("popup/require_restore"), true, {}},
                                                   {Words("popup/require_exit"), false, {}}};
         }},
    };
    return table;
}

}  // namespace

std::any DataFor(const std::string& screen) {
    if (screen.starts_with("RequirePopup"))
        return RequirePopupData{Words("popup/require_restore"), Words("popup/title_require"), "", "", {}};
    const auto found = Table().find(screen);
    return found == Table().end() ? std::any() : found->second();
}
