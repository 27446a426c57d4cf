#include "battle_end.h"

#include "base/build_settings.h"
#include "base/online/outside_links.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/conduct/spoils.h"
#include "battle/map_controller.h"
#include "design/config_statics.h"
#include "fully_grown.h"
#include "player/event_data.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(BattleEnd)

void BattleEnd::OnCreate() {
    BattleNews::FinishGame.Add<&BattleEnd::HandleFinishGame>(this);
    Spoils::Granted.Add<&BattleEnd::Begin>(this);
}

Routine BattleEnd::Fanfare(Component&, bool isVictory) {
    constexpr float kFanfare = 1.3f;
    SoundManager::PlayUISound(isVictory ? UiSound::VICTORY : UiSound::DEFEAT);
    co_await RealSeconds(kFanfare);
    SoundManager::PlayMusicResult(isVictory);
}

void BattleEnd::HandleFinishGame(bool) {
    ScreenStack::Instance().BackToScreen();  // the pause popup or a question may still be open
}

// After the first victory on some maps.
static bool IsTimeToRate(const BattleResult& result) {
    return result.isVictory && result.starBefore == 0 && Battle::Now().setup.difficulty == DifficultyType::NORMAL &&
           std::ranges::count(ConfigStatics::LEVEL_MAP_REQ_RATING, result.mapId + 1) &&
           !OutsideLinks::AddressOf(OutsideLink::STORE).empty() && !Profile<EventData>().IsShowRatingDisabled();
}

Routine BattleEnd::ShowingSoon(BattleResult result) {
    if (IsTimeToRate(result)) showRateGameScene = true;
    co_await Seconds(Battle::Now().map->CalculateTimeDelayEndGame(result.isVictory));
    CameraController::Instance->SetCanLookAround(false);
    Show(result);
}

// Those who have just learnt all that there is.
static std::vector<HeroItem> Masters(const BattleResult& result) {
    const int last = BuildSettings::Instance().limitMaxLevelHero;
    std::vector<HeroItem> masters;
    for (const BattleResult::Hero& hero : result.listHero)
        if (const HeroItem* own = Profile<Progress>().GetHeroItem(hero.id);
            own && hero.levelBefore < last && own->level >= last)
            masters.push_back(*own);
    return masters;
}

void BattleEnd::Show(const BattleResult& result) {
    SoundManager::StopBGMMusic();  // not before: a beaten boss may have much to say
    const GameMode mode = Battle::Now().setup.mode;
    if (const auto other = otherResults.find(mode); other != otherResults.end()) return other->second();
    const auto show = [result] { ScreenStack::Instance().PopUp(result); };
    const std::vector<HeroItem> masters = mode == GameMode::CAMPAIGN ? Masters(result) : std::vector<HeroItem>();
    if (masters.empty()) show();
    else ScreenStack::Instance().PopUp(FullyGrown{.heroes = masters}, show);
}
