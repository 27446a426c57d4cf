#include "after_battle.h"

#include "base/kest_analytics.h"
#include "base/types/names.h"
#include "battle/start_game_data.h"
#include "hud/worldmap_select_map_data.h"
#include "player/base_user.h"
#include "player/tutorial_data.h"
#include "screens/loading_bar.h"
#include "screens/screen_stack.h"

static constexpr const char* kStory = "DialogEndGamePopupScene";

// It shows what a victory has brought.
static void OpenWorldMap(const RewardGamePlayData* battle) {
    ScreenStack::Instance().OpenMain("WorldMap", battle ? std::any(*battle) : std::any());
}

static auto& Interludes() {
    static std::multimap<int, AfterBattle::Interlude::Show> all;
    return all;
}
AfterBattle::Interlude::Interlude(int order, Show show) { Interludes().emplace(order, show); }

void AfterBattle::Leave(PopupCallbackType answer, const RewardGamePlayData& battle) {
    const GameMode mode = StartGameData::selectedMode;
    const bool isCampaign = mode == GameMode::CAMPAIGN || mode == GameMode::CHALLENGE;
    ++World::Get().clock.pauses;  // the battle stands still meanwhile
    const auto goOn = [answer, battle] {
        --World::Get().clock.pauses;
        GoOn(answer, &battle, true);
    };
    bool isShown = false;
    if (isCampaign && (answer == PopupCallbackType::Continue || answer == PopupCallbackType::Replay))
        for (const auto& [order, show] : Interludes())
            if (!isShown) Engine::Guard("after the battle", [&] { isShown = show(battle, goOn); });
    if (!isShown) goOn();
}

static void ReportReplay(const RewardGamePlayData* battle, bool isOver) {
    enum { WON, LOST, LEFT };
    const std::string state = std::to_string(!isOver || !battle ? LEFT : battle->isVictory ? WON : LOST);
    const std::string map = std::to_string(StartGameData::selectedMapId);
    if (StartGameData::selectedMode == GameMode::HERO_TRIAL) {
        const auto& heroes = StartGameData::selectedHeroes;
        const std::string hero = std::to_string(heroes.empty() ? -1 : heroes.front());
        return KestAnalytics::LogEvent("replay_trial", {{"id", map}, {"hero_id", hero}, {"state", state}});
    }
    KestAnalytics::LogEvent(
        "replay_campaign",
        {{"id", map},
         {"game_mode", NameInRange<GameMode, int(GameMode::NONE)>(StartGameData::selectedMode)},
         {"dificulty", NameInRange<DifficultyType, int(DifficultyType::HELL)>(StartGameData::selectedDifficulty)},
         {"state", state}});
}

void AfterBattle::GoOn(PopupCallbackType answer, const RewardGamePlayData* data, bool isFinishGame) {
    if (answer == PopupCallbackType::Replay) ReportReplay(data, isFinishGame);
    switch (answer) {
        case PopupCallbackType::Quit:
        case PopupCallbackType::RewardTrialHero:
            return ScreenStack::Instance().GoHome();
        case PopupCallbackType::Continue: {
            TutorialData& told = Profile<TutorialData>();
            const bool hasStory = World::Get().templates.Has(kStory);  // else it would count as told
            if (!hasStory || !data || !data->isVictory || !told.CanAutoShowDialogMap39(StartGameData::selectedMapId))
                return OpenWorldMap(data);
            return ShowCutScene(
                [&told, battle = *data] {
                    told.SetHadShowDialogMap39(true);
                    told.SaveSoon();
                    OpenWorldMap(&battle);
                },
                true);
        }
        case PopupCallbackType::Feedback:
            return ScreenStack::Instance().PopUp("FeedbackBetaScene");
        case PopupCallbackType::Replay:
            return Replay();
        default:
            return;
    }
}

void AfterBattle::Restart() {
    LoadingBar::Instance().ShowLoadingGamePlay();
    ScreenStack::Instance().Reset();
}

// Once he knows the way, he may take other heroes along: the world map offers the same battle.
void AfterBattle::Replay() {
    const bool isCampaign =
        StartGameData::selectedMode == GameMode::CAMPAIGN || StartGameData::selectedMode == GameMode::CHALLENGE;
    if (!isCampaign || !Profile<TutorialData>().HasCompletedFirstTutorial()) return Restart();
    ScreenStack::Instance().OpenMain("WorldMap",
                                     WorldmapSelectMapData{StartGameData::selectedMapId, StartGameData::selectedMode,
                                                           StartGameData::selectedDifficulty});
}

void AfterBattle::ShowCutScene(std::function<void()> then, bool isFromBattle) {
    if (isFromBattle) return ScreenStack::Instance().PopUp(kStory, std::move(then));
    ScreenStack::Instance().PopUp(kStory, {}, {}, [done = std::move(then)](Screen*) { done(); });
}
