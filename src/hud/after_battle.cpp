#include "after_battle.h"

#include "battle/battle.h"
#include "hud/world_map_visit.h"
#include "player/map_item.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/loading_bar.h"
#include "screens/screen_stack.h"

static bool IsCampaign() {
    const GameMode mode = Battle::Now().setup.mode;
    return mode == GameMode::CAMPAIGN || mode == GameMode::CHALLENGE;
}

// It shows what a victory has brought.
static void OpenWorldMap(const BattleResult& battle, bool wasStopped) {
    ScreenStack::Instance().OpenMain(WorldMapVisit{.fought = battle, .wasStopped = wasStopped});
}

static auto& Interludes() {
    static std::multimap<int, AfterBattle::Interlude::Show> all;
    return all;
}
AfterBattle::Interlude::Interlude(int order, Show show) { Interludes().emplace(order, show); }

// Whoever has bought something there sees it first.
static Routine GoingOn(ScreenStack& screens, std::function<void()> then) {
    co_await Until([&screens] {
        const Screen* front = screens.Front();
        return !screens.IsBusy() && (!front || front->GetNode().name == screens.StackScreenBottom());
    });
    then();
}

void AfterBattle::Leave(PopupCallbackType answer, const BattleResult& battle) {
    ++World::Get().clock.pauses;  // the battle stands still meanwhile
    const auto goOn = [answer, battle](bool wasStopped) {
        --World::Get().clock.pauses;
        GoOn(answer, &battle, wasStopped);
    };
    const auto left = [goOn, &screens = ScreenStack::Instance()] {
        screens.Start(GoingOn(screens, [goOn] { goOn(true); }));
    };
    bool isShown = false;
    if (IsCampaign() && (answer == PopupCallbackType::Continue || answer == PopupCallbackType::Replay))
        for (const auto& [order, show] : Interludes())
            if (!isShown) Engine::Guard("after the battle", [&] { isShown = show(battle, left); });
    if (!isShown) goOn(false);
}

// The story after the last map stays on the screen until the world map is there.
static bool IsStoryDue(const BattleResult& battle) {
    return battle.isVictory && World::Get().templates.Has(LastStory::scene) &&
           Profile<TutorialData>().CanAutoShowDialogMap39(Battle::Now().setup.map);
}

void AfterBattle::GoOn(PopupCallbackType answer, const BattleResult* battle, bool wasStopped) {
    switch (answer) {
        case PopupCallbackType::Quit:
            if (!IsCampaign()) return ScreenStack::Instance().GoHome();
            return OpenWorldMap({.mapId = Battle::Now().setup.map}, wasStopped);
        case PopupCallbackType::Continue:
            if (!IsStoryDue(*battle)) return OpenWorldMap(*battle, wasStopped);
            return ScreenStack::Instance().PopUp(
                LastStory{[=, result = *battle] { OpenWorldMap(result, wasStopped); }});
        case PopupCallbackType::Replay:
            Replaying.RaiseGuarded(battle);
            return Replay();
        default:
            return;
    }
}

// Once he knows the way, he may take other heroes along: the world map offers the same battle.
void AfterBattle::Replay() {
    const BattleSetup& battle = Battle::Now().setup;
    if (IsCampaign() && Profile<TutorialData>().HasCompletedFirstTutorial())
        return ScreenStack::Instance().OpenMain(
            WorldMapVisit{.next = MapPlayData{battle.map, battle.difficulty, battle.mode}});
    LoadingBar::Instance().ShowLoadingGamePlay();
    ScreenStack::Instance().Reset(battle);
}
