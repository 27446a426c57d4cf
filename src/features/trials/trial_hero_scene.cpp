#include "trial_hero_scene.h"

#include "design/config_statics.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "design/units/hero_tables.h"
#include "design/units/trial_hero_data.h"
#include "features/comments/comment_item.h"
#include "player/ads_data.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "screens/cells.h"
#include "screens/screen_stack.h"
#include "screens/server_time.h"
#include "screens/video_ads.h"
#include "trial_heroes.h"

REGISTER_COMPONENT(TrialHeroScene)

static std::string Condition(const TrialHeroData& trial) {
    static const std::map<TrialHeroConditionType, const char*> names{
        {TrialHeroConditionType::NOT_BARRACK, "without_build_barrack"},
        {TrialHeroConditionType::FULL_LIFE, "without_losing_single_life"},
        {TrialHeroConditionType::NOT_ARCHER, "without_build_archer"},
        {TrialHeroConditionType::NOT_POWERITEM, "without_using_powerup"},
        {TrialHeroConditionType::NOT_GOLEM, "without_build_golem"},
        {TrialHeroConditionType::WITHIN_MINUTE, "within_minutes"},
        {TrialHeroConditionType::NOT_MAGE, "without_build_mage"},
    };
    const auto name = names.find(trial.conditionType);
    if (name == names.end()) return "";
    return Phrases::GetText(std::string("quest/trialhero_bonus_") + name->second, {trial.conditionValue});
}

void TrialHeroScene::Refresh() {
    const auto trial = TrialHeroes::Today();
    if (!trial) return;
    const int first = Profile<DailyState>().trialHero.day;
    const bool isDoubled = Profile<AdsData>().hasWatchedTrialHeroAd;
    today->Show(*trial, first, isDoubled ? 2 : 1);
    hero->ShowKey("hero/hero_name" + std::to_string(trial->heroId));
    condition->SetText(Condition(*trial));

    constexpr int kShown = 6;
    const auto cells = GetCells<TrialDayUI>(*days, *day, kShown);
    for (int i = 0; i < kShown; ++i) {
        const int number = (first + 1 + i) % ConfigStatics::TRIAL_HERO_DAYS;
        if (const auto row = Tables::trialHeroes[number]) cells[size_t(i)]->Show(*row, number);
    }

    const bool canReceive = TrialHeroes::CanClaim();
    start->SetActive(canReceive);
    video->SetActive(canReceive && !isDoubled && RemoteValues::Instance().GetBoolValue("enable_ad_hero_trial") &&
                     VideoAds::CanShow(AdsPlacementType::TRIAL_HERO));
    untilNext->GetNode().SetActive(!canReceive);
    if (!canReceive) untilNext->StartCountdown(Profile<DailyState>().SecondsToNextDay(), "event/next_reward_in", "");
}

void TrialHeroScene::StartBattle() { RunWithServerTime(TrialHeroes::StartBattle); }

// The video doubles the gifts of the next victory, however many battles that takes.
void TrialHeroScene::WatchVideoAndStart() {
    RunWithServerTime([scene = Ref<TrialHeroScene>(this)] {
        VideoAds::Show(AdsPlacementType::TRIAL_HERO, [scene](bool isWatched) {
            if (!isWatched) return;
            Profile<AdsData>().hasWatchedTrialHeroAd = true;
            Profile<AdsData>().SaveSoon();
            if (scene && ScreenStack::Instance().Front() == scene) scene->StartBattle();
        });
    });
}

void TrialHeroScene::OpenComments() {
    if (const auto trial = TrialHeroes::Today())
        ScreenStack::Instance().PopUp(MapComments{GameMode::HERO_TRIAL, trial->mapId});
}
