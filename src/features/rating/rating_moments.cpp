#include "rating_moments.h"

#include "base/build_settings.h"
#include "base/online/external_links.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/rules/battle_rewards.h"
#include "features/cup/cup_score_tracker.h"
#include "features/videos/reward_video_scene.h"
#include "player/dust_and_ratings.h"
#include "player/heroes/hero_item.h"
#include "player/profile.h"
#include "player/runes/rune_events.h"

static std::array<int, 4> momentCounts;
static int& MomentCount(RatingMoment moment) { return momentCounts.at(size_t(moment)); }
static int RequiredCount(RatingMoment moment) {
    switch (moment) {
        case RatingMoment::VICTORY:
            return 4;  // victories in a row
        case RatingMoment::REWARD_VIDEO:
            return 3;
        case RatingMoment::HERO_UP_LEVEL:
            return BuildSettings::Instance().limitMaxLevelHero;
        default:
            return 20;  // waves survived in the cup
    }
}
static void RaiseCount(RatingMoment moment, int to) { MomentCount(moment) = std::max(MomentCount(moment), to); }

static struct RatingTracker : Engine::Tracked {
    RatingTracker() {
        BattleRewards::Granted.Add<&RatingTracker::OnBattle>(this);
        HeroItem::LevelledUp.Add<&RatingTracker::OnHero>(this);
        RuneEvents::Enhanced.Add<&RatingTracker::OnRune>(this);
        RewardVideoScene::Rewarded.Add<&RatingTracker::OnVideo>(this);
        BattleEvents::FinishGame.Add<&RatingTracker::OnFinish>(this);
    }
    void OnBattle(const BattleResult& battle) {
        if (Battle::Current().setup.mode != GameMode::CAMPAIGN) return;
        int& victories = MomentCount(RatingMoment::VICTORY);
        victories = battle.isVictory ? victories + 1 : 0;
    }
    void OnHero(const HeroItem& hero) { RaiseCount(RatingMoment::HERO_UP_LEVEL, hero.level); }
    // A rune at the highest level counts like a hero at the highest level.
    void OnRune(const RuneItem& rune, bool isSuccess) {
        if (isSuccess && rune.level >= BuildSettings::Instance().limitMaxEnhanceRune)
            RaiseCount(RatingMoment::HERO_UP_LEVEL, RequiredCount(RatingMoment::HERO_UP_LEVEL));
    }
    void OnVideo(int step) { MomentCount(RatingMoment::REWARD_VIDEO) = step + 1; }
    void OnFinish(bool) {
        if (Battle::Current().setup.mode == GameMode::TOURNAMENT)
            RaiseCount(RatingMoment::TOURNAMENT_RESULT, CupScoreTracker::Instance().Result().waves);
    }
} listener;

bool RatingMoments::TryAsk(RatingMoment moment) {
    const bool isDue = MomentCount(moment) >= RequiredCount(moment) &&
                       !ExternalLinks::Url(ExternalLink::STORE).empty() && Profile<DustAndRatings>().CanAskForRating();
    // A video can only be followed by a question below its own gifts, not below later ones.
    if (isDue || moment == RatingMoment::REWARD_VIDEO) MomentCount(moment) = 0;
    return isDue;
}
