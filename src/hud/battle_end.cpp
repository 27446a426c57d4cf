#include "battle_end.h"

#include "base/build_settings.h"
#include "base/online/external_links.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/map_controller.h"
#include "battle/rules/battle_rewards.h"
#include "design/config_statics.h"
#include "max_level_items.h"
#include "player/dust_and_ratings.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(BattleEnd)

void BattleEnd::OnCreate() {
    BattleEvents::FinishGame.Add<&BattleEnd::HandleFinishGame>(this);
    BattleRewards::Granted.Add<&BattleEnd::Begin>(this);
}

Routine BattleEnd::PlayingFanfare(Component&, bool isVictory) {
    constexpr float kFanfare = 1.3f;
    SoundManager::PlayUISound(isVictory ? UiSound::VICTORY : UiSound::DEFEAT);
    co_await RealSeconds(kFanfare);
    SoundManager::PlayResultMusic(isVictory);
}

void BattleEnd::HandleFinishGame(bool) {
    ScreenStack::Instance().BackToMain();  // closes the pause popup or an open question
}

// True after the first victory on some maps.
static bool IsTimeToRate(const BattleResult& result) {
    return result.isVictory && result.starsBefore == 0 &&
           Battle::Current().setup.difficulty == DifficultyType::NORMAL &&
           std::ranges::count(ConfigStatics::RATING_REQUEST_MAPS, result.mapId + 1) &&
           !ExternalLinks::Url(ExternalLink::STORE).empty() && !Profile<DustAndRatings>().IsRatingDisabled();
}

Routine BattleEnd::ShowingAfterDelay(BattleResult result) {
    if (IsTimeToRate(result)) showRateGameScene = true;
    co_await Seconds(Battle::Current().map->ResultDelay(result.isVictory));
    CameraController::Instance->SetCanLookAround(false);
    Show(result);
}

// The heroes who reached the highest level in this battle.
static std::vector<HeroItem> NewMaxLevelHeroes(const BattleResult& result) {
    const int last = BuildSettings::Instance().limitMaxLevelHero;
    std::vector<HeroItem> maxLevelHeroes;
    for (const BattleResult::Hero& hero : result.heroes)
        if (const HeroItem* item = Profile<Progress>().GetHeroItem(hero.id);
            item && hero.levelBefore < last && item->level >= last)
            maxLevelHeroes.push_back(*item);
    return maxLevelHeroes;
}

void BattleEnd::Show(const BattleResult& result) {
    SoundManager::StopMusicAndAmbience();  // not earlier: a defeated boss may still be speaking
    const GameMode mode = Battle::Current().setup.mode;
    if (const auto custom = customResults.find(mode); custom != customResults.end()) return custom->second();
    const auto show = [result] { ScreenStack::Instance().PopUp(result); };
    const std::vector<HeroItem> maxLevelHeroes =
        mode == GameMode::CAMPAIGN ? NewMaxLevelHeroes(result) : std::vector<HeroItem>();
    if (maxLevelHeroes.empty()) show();
    else ScreenStack::Instance().PopUp(MaxLevelItems{.heroes = maxLevelHeroes}, show);
}
