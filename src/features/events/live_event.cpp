#include "live_event.h"

#include "base/content_check.h"
#include "base/game_clock.h"
#include "battle/battle_events.h"
#include "battle/enemies/enemy_spawner.h"
#include "design/texts/phrases.h"
#include "event_hub_scene.h"
#include "features/offers/offer_button_ui.h"
#include "features/worldmap/more_buttons_ui.h"
#include "picture/raster.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

static std::vector<LiveEvent::Config>& All() {
    static std::vector<LiveEvent::Config> all;
    return all;
}

static bool EndsToday(const LiveEventData& event) {
    return event.IsOpen() && !event.IsEndless() && event.SecondsLeft() < GameClock::DAY_SECONDS;
}

static std::string ButtonOf(const LiveEvent::Config& config) {
    return "WorldMap/Event_" + std::to_string(config.page ? 0 : int(config.type));
}
static bool IsLocked(const LiveEvent::Config& config) {
    const HubButtonUI* button = World::Get().templates.Get<HubButtonUI>(ButtonOf(config));
    return button && button->IsLocked();
}

// Counts the unclaimed gifts, and one more until the player has opened the event. EventHubScene adds that one for small
// events.
static int CountBadge(const LiveEvent::Config& config) {
    if (!config.data().IsOpen() || IsLocked(config)) return 0;
    return config.countUnclaimed() + (!config.page && !config.data().IsSeen());
}

LiveEvent::LiveEvent(const Config& config)
    : m_dayRefresh(100, [config] { config.refresh ? config.refresh() : config.data().UpdateRun(); }),
      m_button(
          100, HubHooks::LEFT, ButtonOf(config), [config] { return !config.page && config.data().IsOpen(); },
          [config] { return EndsToday(config.data()); }),
      m_badge(config.type, [config] { return CountBadge(config); }) {
    if (!config.page) OfferButtonUI::TimeSource(config.scene, [config] { return config.data().SecondsLeft(); });
    All().push_back(config);
}

static struct BattleStartListener : Engine::Tracked {
    BattleStartListener() { BattleEvents::StartGame.Add<&BattleStartListener::Begin>(this); }
    void Begin() {
        for (const LiveEvent::Config& event : All()) event.data().BeginBattle();
    }
} battleStartListener;

bool LiveEvent::Exists(EventType type) { return std::ranges::count(All(), type, &Config::type) > 0; }

const LiveEvent::Config& LiveEvent::ConfigOf(EventType type) {
    const auto event = std::ranges::find(All(), type, &Config::type);
    if (event == All().end()) throw std::runtime_error("no live event has the number " + WriteText(type));
    return *event;
}

static ScreenTarget ScreenOfEvent(const LiveEvent::Config& event) {
    return event.page ? EventHubParams{event.type} : ScreenTarget(event.scene);
}

bool LiveEvent::IsUnlocked(EventType type) {
    return !IsLocked(ConfigOf(type)) && !World::Get().templates.Get<MoreButtonsUI>("WorldMap/Side")->IsLocked();
}
bool LiveEvent::CanOpen(EventType type) { return GetData(type).IsOpen() && IsUnlocked(type); }

void LiveEvent::Open(EventType type) { ScreenStack::Instance().AddScreen(ScreenOfEvent(ConfigOf(type))); }

std::string LiveEvent::TitleOf(EventType type) {
    const Config& event = ConfigOf(type);
    Engine::Templates& templates = World::Get().templates;
    return Phrases::GetText(event.page ? templates.Get<EventPageUI>(event.page)->title.name
                                       : templates.Get<LiveEventScene>(event.scene)->title.name);
}

std::vector<const LiveEvent::Config*> LiveEvent::OpenHubEvents() {
    std::vector<const Config*> running;
    for (const Config& event : All())
        if (event.page && event.data().IsOpen()) running.push_back(&event);
    std::ranges::sort(running, {}, [](const Config* event) {  // events without an end come last
        return std::pair(event->data().IsEndless(), event->type);
    });
    return running;
}

static std::string CurrentEnemyLook() {
    // The world map begins the runs, but --battle skips it. So ask the schedule as well.
    for (const LiveEvent::Config& event : All())
        if (event.enemyLook && (event.data().IsRunning() || event.data().FindCurrentRun())) return event.enemyLook;
    return "";
}
static const bool isLookRegistered = [] {
    EnemySpawner::seasonalHeadwear = CurrentEnemyLook;
    return true;
}();

static const ContentCheck looks("looks", [](ContentCheck::Faults& faults) {
    for (const LiveEvent::Config& event : All())
        if (event.enemyLook &&
            ReadFile(Ui::Get().painter.folder + "/figures/looks/" + event.enemyLook + ".svg").empty())
            faults.Add("content/figures/looks", "no " + std::string(event.enemyLook) + ".svg, which an event names");
});

// Opens only one new event a day, and none for beginners.
static const HubHooks::DailyPopup invitation(155, "LiveEvent", [] {
    constexpr int kFirstMap = 5;
    if (!Profile<Progress>().HasWonMap(kFirstMap - 1)) return false;
    const LiveEvent::Config* newest = nullptr;
    for (const LiveEvent::Config& event : All()) {
        const LiveEventData& data = event.data();
        if (!data.IsOpen() || data.IsSeen() || IsLocked(event)) continue;
        if (!newest || data.StartTime() > newest->data().StartTime()) newest = &event;
    }
    if (!newest) return false;
    ScreenStack::Instance().AddScreen(ScreenOfEvent(*newest));
    return true;  // the screen marks the event as seen
});
