#include "after_battle.h"

#include "base/kest_analytics.h"
#include "base/types/names.h"
#include "battle/battle.h"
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
    const GameMode mode = Battle::Now().setup.mode;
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
    const BattleSetup& setup = Battle::Now().setup;
    enum { WON, LOST, LEFT };
    const std::string state = std::to_string(!isOver || !battle ? LEFT : battle->isVictory ? WON : LOST);
    const std::string map = std::to_string(setup.map);
    if (setup.mode == GameMode::HERO_TRIAL) {
        const auto& heroes = setup.heroes;
        const std::string hero = std::to_string(heroes.empty() ? -1 : heroes.front());
        return KestAnalytics::LogEvent("replay_trial", {{"id", map}, {"hero_id", hero}, {"state", state}});
    }
    KestAnalytics::LogEvent("replay_campaign",
                            {{"id", map},
                             {"game_mode", NameInRange<GameMode, int(GameMode::NONE)>(setup.mode)},
                             {"dificulty", NameInRange<DifficultyType, int(DifficultyType::HELL)>(setup.difficulty)},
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
            if (!hasStory || !data || !data->isVictory || !told.CanAutoShowDialogMap39(Battle::Now().setup.map))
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
    ScreenStack::Instance().Reset(Battle::Now().setup);
}

// Once he knows the way, he may take other heroes along: the world map offers the same battle.
void AfterBattle::Replay() {
    const BattleSetup& battle = Battle::Now().setup;
    const bool isCampaign = battle.mode == GameMode::CAMPAIGN || battle.mode == GameMode::CHALLENGE;
    if (!isCampaign || !Profile<TutorialData>().HasCompletedFirstTutorial()) return Restart();
    ScreenStack::Instance().OpenMain("WorldMap", WorldmapSelectMapData{battle.map, battle.mode, battle.difficulty});
}

void AfterBattle::ShowCutScene(std::function<void()> then, bool isFromBattle) {
    if (isFromBattle) return ScreenStack::Instance().PopUp(kStory, std::move(then));
    ScreenStack::Instance().PopUp(kStory, {}, {}, [done = std::move(then)](Screen*) { done(); });
}
