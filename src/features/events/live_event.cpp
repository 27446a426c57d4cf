#include "live_event.h"

#include "base/content_check.h"
#include "base/game_clock.h"
#include "battle/battle_news.h"
#include "battle/enemies/enemy_spawner.h"
#include "design/texts/phrases.h"
#include "event_hub_scene.h"
#include "features/offers/offer_button_ui.h"
#include "features/worldmap/more_buttons_ui.h"
#include "picture/raster.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

static std::vector<LiveEvent::About>& All() {
    static std::vector<LiveEvent::About> all;
    return all;
}

static bool EndsToday(const LiveEventData& event) {
    return event.IsOpen() && !event.IsEndless() && event.SecondsLeft() < GameClock::DAY_SECONDS;
}

static std::string ButtonOf(const LiveEvent::About& about) {
    return "WorldMap/Event_" + std::to_string(about.page ? 0 : int(about.type));
}
static bool IsLocked(const LiveEvent::About& about) {
    const HubButtonUI* button = World::Get().templates.Get<HubButtonUI>(ButtonOf(about));
    return button && button->IsLocked();
}

// One that he has not looked at waits for him, too; of the small ones their screen says so.
static int CountNews(const LiveEvent::About& about) {
    if (!about.data().IsOpen() || IsLocked(about)) return 0;
    return about.count() + (!about.page && !about.data().IsSeen());
}

LiveEvent::LiveEvent(const About& about)
    : m_visit(100, [about] { about.refresh ? about.refresh() : about.data().Follow(); }),
      m_button(
          100, HubHooks::LEFT, ButtonOf(about), [about] { return !about.page && about.data().IsOpen(); },
          [about] { return EndsToday(about.data()); }),
      m_badge(about.type, [about] { return CountNews(about); }) {
    if (!about.page) OfferButtonUI::Clock(about.scene, [about] { return about.data().SecondsLeft(); });
    All().push_back(about);
}

static struct EventsOfBattle : Engine::Tracked {
    EventsOfBattle() { BattleNews::StartGame.Add<&EventsOfBattle::Begin>(this); }
    void Begin() {
        for (const LiveEvent::About& event : All()) event.data().BeginBattle();
    }
} eventsOfBattle;

bool LiveEvent::Has(EventType type) { return std::ranges::count(All(), type, &About::type) > 0; }

const LiveEvent::About& LiveEvent::Of(EventType type) {
    const auto event = std::ranges::find(All(), type, &About::type);
    if (event == All().end()) throw std::runtime_error("no live event has the number " + WriteText(type));
    return *event;
}

static Opening WayTo(const LiveEvent::About& event) {
    return event.page ? EventVisit{event.type} : Opening(event.scene);
}

bool LiveEvent::CanVisit(EventType type) {
    const About& event = Of(type);
    return event.data().IsOpen() && !IsLocked(event) &&
           !World::Get().templates.Get<MoreButtonsUI>("WorldMap/Side")->IsLocked();
}

void LiveEvent::Visit(EventType type) { ScreenStack::Instance().AddScreen(WayTo(Of(type))); }

std::string LiveEvent::TitleOf(EventType type) {
    const About& event = Of(type);
    Engine::Templates& templates = World::Get().templates;
    return Phrases::GetText(event.page ? templates.Get<EventPageUI>(event.page)->title.name
                                       : templates.Get<LiveEventScene>(event.scene)->title.name);
}

std::vector<const LiveEvent::About*> LiveEvent::SmallOnes() {
    std::vector<const About*> running;
    for (const About& event : All())
        if (event.page && event.data().IsOpen()) running.push_back(&event);
    std::ranges::sort(running, {}, [](const About* event) {  // what has no hurry comes last
        return std::pair(event->data().IsEndless(), event->type);
    });
    return running;
}

static std::string LookOfToday() {
    for (const LiveEvent::About& event : All())
        if (event.look && event.data().IsOpen()) return event.look;
    return "";
}
static const bool isWorn = (EnemySpawner::feast = LookOfToday, true);

static const ContentCheck looks("looks", [](ContentCheck::Faults& faults) {
    for (const LiveEvent::About& event : All())
        if (event.look && ReadFile(Ui::Get().painter.folder + "/figures/looks/" + event.look + ".svg").empty())
            faults.Add("content/figures/looks", "no " + std::string(event.look) + ".svg, which an event names");
});

// One a day, also when several begin. Beginners have enough to look at.
static const HubHooks::Invitation invitation(150, "LiveEvent", [] {
    constexpr int kFirstMap = 5;
    if (!Profile<Progress>().HasWonMap(kFirstMap - 1)) return false;
    const LiveEvent::About* newest = nullptr;
    for (const LiveEvent::About& event : All()) {
        const LiveEventData& data = event.data();
        if (!data.IsOpen() || data.IsSeen() || IsLocked(event)) continue;
        if (!newest || data.Begin() > newest->data().Begin()) newest = &event;
    }
    if (!newest) return false;
    ScreenStack::Instance().AddScreen(WayTo(*newest));
    return true;  // which is then seen
});
