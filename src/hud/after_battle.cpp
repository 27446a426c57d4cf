#include "after_battle.h"

#include "battle/battle.h"
#include "hud/world_map_params.h"
#include "player/map_item.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/loading_bar.h"
#include "screens/screen_stack.h"

static bool IsCampaign() {
    const GameMode mode = Battle::Current().setup.mode;
    return mode == GameMode::CAMPAIGN || mode == GameMode::CHALLENGE;
}

static void OpenWorldMap(const BattleResult& battle, bool hasShownPopup) {
    ScreenStack::Instance().OpenMain(WorldMapParams{.lastBattle = battle, .hasShownPopup = hasShownPopup});
}

static auto& Interludes() {
    static std::multimap<int, AfterBattle::Interlude::Show> all;
    return all;
}
AfterBattle::Interlude::Interlude(int order, Show show) { Interludes().emplace(order, show); }

// Waits until the player has also closed all screens opened from the interlude, such as the gifts of a purchase.
static Routine AwaitingResult(ScreenStack& screens, std::function<void()> then) {
    co_await Until([&screens] {
        const Screen* front = screens.Front();
        return !screens.IsBusy() && (!front || front->GetNode().name == BattleResult::scene ||
                                     front->GetNode().name == screens.MainScreenName());
    });
    then();
}

void AfterBattle::LeaveResult(PopupAnswer answer, const BattleResult& battle) {
    ++World::Get().clock.pauseCount;  // the battle is paused until the interlude is over
    const auto proceed = [answer, battle](bool hasShownPopup) {
        --World::Get().clock.pauseCount;
        HandleAnswer(answer, &battle, hasShownPopup);
    };
    const auto onLeft = [proceed, &screens = ScreenStack::Instance()] {
        screens.Start(AwaitingResult(screens, [proceed] { proceed(true); }));
    };
    bool isShown = false;
    if (IsCampaign() && (answer == PopupAnswer::Continue || answer == PopupAnswer::Replay))
        for (const auto& [order, show] : Interludes())
            if (!isShown) Engine::RunGuarded("after the battle", [&] { isShown = show(battle, onLeft); });
    if (!isShown) proceed(false);
}

// Whether the story after the last map comes before the world map.
static bool IsStoryDue(const BattleResult& battle) {
    return battle.isVictory && World::Get().templates.Has(LastMapStory::scene) &&
           Profile<TutorialData>().ShouldShowLastMapStory(Battle::Current().setup.mapId);
}

void AfterBattle::HandleAnswer(PopupAnswer answer, const BattleResult* battle, bool hasShownPopup) {
    switch (answer) {
        case PopupAnswer::Quit:
            if (!IsCampaign()) return ScreenStack::Instance().GoHome();
            return OpenWorldMap({.mapId = Battle::Current().setup.mapId}, hasShownPopup);
        case PopupAnswer::Continue:
            if (!IsStoryDue(*battle)) return OpenWorldMap(*battle, hasShownPopup);
            return ScreenStack::Instance().OpenMain(
                LastMapStory{[=, result = *battle] { OpenWorldMap(result, hasShownPopup); }});
        case PopupAnswer::Replay:
            Replaying.RaiseGuarded(battle);
            return Replay();
        default:
            return;
    }
}

// After the tutorial, the world map offers the same battle again, so that the player can choose other heroes.
void AfterBattle::Replay() {
    const BattleSetup& battle = Battle::Current().setup;
    if (IsCampaign() && Profile<TutorialData>().HasCompletedFirstTutorial())
        return ScreenStack::Instance().OpenMain(
            WorldMapParams{.nextBattle = MapSelection{battle.mapId, battle.difficulty, battle.mode}});
    LoadingBar::Instance().ShowForBattle();
    ScreenStack::Instance().ReopenMain(battle);
}
