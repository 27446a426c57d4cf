#include "rating_moments.h"

#include "base/build_settings.h"
#include "base/online/outside_links.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/conduct/spoils.h"
#include "features/cup/cup_battle.h"
#include "features/videos/reward_video_scene.h"
#include "player/event_data.h"
#include "player/heroes/hero_item.h"
#include "player/profile.h"
#include "player/runes/rune_news.h"

// How far this run has come with each, and how far it takes.
static std::array<int, 4> reached;
static int& Reached(RatingMoment moment) { return reached.at(size_t(moment)); }
static int Needed(RatingMoment moment) {
    switch (moment) {
        case RatingMoment::VICTORY:
            return 4;  // in a row
        case RatingMoment::REWARD_VIDEO:
            return 3;
        case RatingMoment::HERO_UP_LEVEL:
            return BuildSettings::Instance().limitMaxLevelHero;
        default:
            return 20;  // waves
    }
}
static void Rise(RatingMoment moment, int to) { Reached(moment) = std::max(Reached(moment), to); }

static struct RatingWatch : Engine::Tracked {
    RatingWatch() {
        Spoils::Granted.Add<&RatingWatch::OnBattle>(this);
        HeroItem::Risen.Add<&RatingWatch::OnHero>(this);
        RuneNews::Enhanced.Add<&RatingWatch::OnRune>(this);
        RewardVideoScene::Rewarded.Add<&RatingWatch::OnVideo>(this);
        BattleNews::FinishGame.Add<&RatingWatch::OnFinish>(this);
    }
    void OnBattle(const BattleResult& battle) {
        if (Battle::Now().setup.mode != GameMode::CAMPAIGN) return;
        int& victories = Reached(RatingMoment::VICTORY);
        victories = battle.isVictory ? victories + 1 : 0;
    }
    void OnHero(const HeroItem& hero) { Rise(RatingMoment::HERO_UP_LEVEL, hero.level); }
    // At its best it is cheered like a hero.
    void OnRune(const RuneItem& rune, bool isSuccess) {
        if (isSuccess && rune.level >= BuildSettings::Instance().limitMaxEnhanceRune)
            Rise(RatingMoment::HERO_UP_LEVEL, Needed(RatingMoment::HERO_UP_LEVEL));
    }
    void OnVideo(int step) { Reached(RatingMoment::REWARD_VIDEO) = step + 1; }
    void OnFinish(bool) {
        if (Battle::Now().setup.mode == GameMode::TOURNAMENT)
            Rise(RatingMoment::TOURNAMENT_RESULT, CupBattle::Instance().Result().waves);
    }
} watch;

bool RatingMoments::Use(RatingMoment moment) {
    if (Reached(moment) < Needed(moment) || OutsideLinks::AddressOf(OutsideLink::STORE).empty() ||
        !Profile<EventData>().CanAskForRating())
        return false;
    Reached(moment) = 0;
    return true;
}
