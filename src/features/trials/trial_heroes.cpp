#include "trial_heroes.h"

#include "base/kest_analytics.h"
#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/config_statics.h"
#include "design/units/hero_tables.h"
#include "design/units/trial_hero_data.h"
#include "features/worldmap/hub_hooks.h"
#include "features/worldmap/open_battle.h"
#include "player/ads_data.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "screens/popups.h"

static const StartStep trialStartStep(900, "hero of the day", [] { TrialHeroes::Instance(); });
static const HubHooks::Button trialHeroButton(60, HubHooks::LEFT, "WorldMap/TrialHero",
                                              [] { return Profile<Progress>().HasWonMap(0); });
static const HubHooks::Badge badge(BadgeType::TrialHero, [] { return int(TrialHeroes::CanClaim()); });
static const HubHooks::AutoPopup gifts(8, [] { return TrialHeroes::Instance().ShowPendingRewards(); });

TrialHeroes::TrialHeroes() { BattleRewards::BeforeGrant.Add<&TrialHeroes::HandleReward>(this); }

std::shared_ptr<const TrialHeroData> TrialHeroes::Today() {
    return Tables::trialHeroes[Profile<DailyState>().trialHero.day];
}

bool TrialHeroes::CanClaim() { return Today() && Profile<DailyState>().trialHero.CanReceive(); }

Gifts TrialHeroes::GiftsOf(const TrialHeroData& trial) {
    Gifts gifts;
    for (const RewardItemData& reward : trial.listRewards) AddGift(gifts, reward);
    return gifts;
}

void TrialHeroes::StartBattle() {
    const auto trial = Today();
    if (!CanClaim()) return;
    if (!OpenBattle({.mapId = trial->mapId,
                     .trialIndex = trial->mapDataId,
                     .mode = GameMode::HERO_TRIAL,
                     .heroes = {trial->heroId}}))
        return;
    KestAnalytics::LogEvent("trialhero_play_day_" + std::to_string(Profile<DailyState>().trialHero.day + 1));
}

void TrialHeroes::HandleReward(BattleResult& battle) {
    if (Battle::Current().setup.mode != GameMode::HERO_TRIAL || !battle.isVictory || !CanClaim()) return;
    Gifts won = Draw(GiftsOf(*Today()));
    AdsData& videos = Profile<AdsData>();
    if (std::exchange(videos.hasWatchedTrialHeroAd, false))
        for (size_t i = 0, count = won.size(); i < count; ++i) won.push_back(won[i]->Clone());
    DailyState& daily = Profile<DailyState>();
    daily.trialHero.day = (daily.trialHero.day + 1) % ConfigStatics::TRIAL_HERO_DAYS;
    ++daily.trialHero.received;
    daily.SaveSoon();
    videos.SaveSoon();
    Rewards::Give(won, true, "trial_hero");
    m_pendingRewards = std::move(won);
}

bool TrialHeroes::ShowPendingRewards() {
    if (m_pendingRewards.empty()) return false;
    Popups::ShowGifts(std::exchange(m_pendingRewards, {}), HubHooks::ContinuePopups);
    return true;
}
