#include "event_hub_scene.h"

#include "base/game_clock.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_refresh.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(EventTabUI)
REGISTER_COMPONENT(EventHubScene)

static const HubHooks::Button eventsButton(100, HubHooks::LEFT, "WorldMap/Event_0",
                                           [] { return !LiveEvent::OpenHubEvents().empty(); });
// Counts the unclaimed gifts, and one more until the player has opened the event.
static int CountBadge(const LiveEvent::Config& event) { return event.countUnclaimed() + !event.data().IsSeen(); }
static const HubHooks::Badge badge(BadgeType::Event, [] {
    int count = 0;
    for (const LiveEvent::Config* event : LiveEvent::OpenHubEvents()) count += CountBadge(*event);
    return count;
});

std::string EventPageUI::Rules() const { return Phrases::GetText(rules.name); }

void EventTabUI::Show(const LiveEvent::Config& event) {
    const EventPageUI& page = *World::Get().templates.Get<EventPageUI>(event.page);
    GetNode().name = "Tab_" + std::to_string(int(event.type));
    icon->sprite = page.icon;
    name->ShowKey(page.title.name);
    if (const int count = CountBadge(event); count == 1) badge->Show("!");  // like BadgeUI
    else badge->Show(count);
    clock->Stop();  // the tab may have shown another event before
    if (event.data().IsEndless()) clock->GetNode().Get<Text>()->ShowKey("quest/time_limited");
    else clock->StartCountdown(event.data().SecondsLeft(), TimeRemainFormatType::DDHHMMSS);
}

void EventHubScene::OnOpenWith(const EventHubParams& params) {
    for (const LiveEvent::Config* event : LiveEvent::OpenHubEvents())
        if (event->type == params.event) m_event = event;
}

void EventHubScene::OnEnable() {
    HubHooks::RefreshAll();  // the screen may open without a visit to the world map
}

std::string EventHubScene::ExpiredMessage() const {
    return m_event && LiveEvent::OpenHubEvents().empty() ? LiveEventScene::ExpiredMessage() : "";
}

// The first event with something to claim, else the first that the player has not seen.
static auto FirstWithBadge(const std::vector<const LiveEvent::Config*>& events) {
    const auto gift = std::ranges::find_if(events, [](auto* event) { return event->countUnclaimed() > 0; });
    return gift != events.end() ? gift
                                : std::ranges::find_if(events, [](auto* event) { return !event->data().IsSeen(); });
}

void EventHubScene::Show() {
    if (m_event && !m_event->data().IsOpen()) {  // it has ended: show another event instead
        if (ScreenStack::Instance().Front() != this) return ScreenRefresh::RefreshIn(1);
        Popups::Notify(LiveEventScene::ExpiredMessage());
    }
    m_events = LiveEvent::OpenHubEvents();
    const auto cells = GetCells<EventTabUI>(tabs->GetNode(), *tabCell, m_events.size());
    emptyMessage->SetActive(m_events.empty());
    const bool isOnline = GameClock::Instance().IsSynced();
    emptyMessage->Get<Text>()->ShowKey(isOnline ? "event/nothing_on" : "social/connect_internet");
    if (m_events.empty()) return explain->SetActive(false);
    const auto chosen = m_event ? std::ranges::find(std::as_const(m_events), m_event) : FirstWithBadge(m_events);
    const int tab =
        chosen == m_events.end() ? std::min(int(s_lastTab), int(m_events.size()) - 1) : int(chosen - m_events.begin());
    m_event = m_events[size_t(tab)];
    tabs->Select(tab);
    ShowPage();
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*m_events[i]);
}

void EventHubScene::SelectTab(int tab) {
    if (tab < 0 || m_event == m_events.at(size_t(tab))) return;
    m_event = m_events[size_t(tab)];
    ShowPage();
}

void EventHubScene::ShowPage() {
    Ref<EventPageUI>& page = m_pages[m_event->type];
    if (!page) page = &Instantiate(*World::Get().templates.Get<EventPageUI>(m_event->page), pages);
    for (const auto& [event, other] : m_pages) other->GetNode().SetActive(event == m_event->type);
    backdrop->sprite = page->backdrop;
    explain->SetActive(!page->rules.name.empty());
    m_event->data().MarkSeen();
    s_lastTab = tabs->SelectedIndex();
    page->Show();
    if (!page->untilReset) return;
    const int64_t midnight = GameClock::Instance().SecondsToEndOfGameDay() + 1;
    page->untilReset->GetNode().Parent()->SetActive(m_event->data().IsOpenAfter(midnight));
    page->untilReset->StartCountdown(midnight, "event/reset_left_format", "");
}

void EventHubScene::Explain() { Popups::ShowMessage(Page().Rules(), Phrases::GetText(Page().title.name)); }
