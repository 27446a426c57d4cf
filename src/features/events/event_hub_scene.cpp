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
                                           [] { return !LiveEvent::SmallOnes().empty(); });
// One that he has not looked at counts, too.
static int CountNews(const LiveEvent::About& event) { return event.count() + !event.data().IsSeen(); }
static const HubHooks::Badge badge(BadgeType::Event, [] {
    int news = 0;
    for (const LiveEvent::About* event : LiveEvent::SmallOnes()) news += CountNews(*event);
    return news;
});

std::string EventPageUI::Rules() const { return Phrases::GetText(rules.name); }

void EventTabUI::Show(const LiveEvent::About& event) {
    const EventPageUI& page = *World::Get().templates.Get<EventPageUI>(event.page);
    GetNode().name = "Tab_" + std::to_string(int(event.type));
    icon->sprite = page.icon;
    name->Show(page.title.name);
    if (const int count = CountNews(event); count == 1) news->Show("!");  // as on all buttons
    else news->Show(count);
    clock->StopUpdateTimeRemain();  // another event may have had this tab
    if (event.data().IsEndless()) clock->GetNode().Get<Text>()->Show("quest/time_limited");
    else clock->SetTimeRemain(event.data().SecondsLeft(), TimeRemainFormatType::DDHHMMSS);
}

void EventHubScene::OnSet(const EventVisit& visit) {
    for (const LiveEvent::About* event : LiveEvent::SmallOnes())
        if (event->type == visit.event) m_event = event;
}

void EventHubScene::OnEnable() {
    HubHooks::RefreshDay();  // he may come without having seen the map
}

std::string EventHubScene::Ended() const {
    return m_event && LiveEvent::SmallOnes().empty() ? LiveEventScene::Ended() : "";
}

// With a gift, else one that he has not looked at.
static auto FirstNews(const std::vector<const LiveEvent::About*>& events) {
    const auto gift = std::ranges::find_if(events, [](auto* event) { return event->count() > 0; });
    return gift != events.end() ? gift
                                : std::ranges::find_if(events, [](auto* event) { return !event->data().IsSeen(); });
}

void EventHubScene::Show() {
    if (m_event && !m_event->data().IsOpen()) {  // one that ends leaves the screen to the others
        if (ScreenStack::Instance().Front() != this) return ScreenRefresh::AskIn(1);
        Popups::Tell(LiveEventScene::Ended());
    }
    m_events = LiveEvent::SmallOnes();
    const auto cells = Cells<EventTabUI>(tabs->GetNode(), *tabCell, m_events.size());
    nothing->SetActive(m_events.empty());
    const bool isOnline = GameClock::Instance().IsSyncedTimeWithServer();
    nothing->Get<Text>()->Show(isOnline ? "event/nothing_on" : "social/connect_internet");
    if (m_events.empty()) return explain->SetActive(false);
    const auto chosen = m_event ? std::ranges::find(std::as_const(m_events), m_event) : FirstNews(m_events);
    const int tab =
        chosen == m_events.end() ? std::min(int(s_tab), int(m_events.size()) - 1) : int(chosen - m_events.begin());
    m_event = m_events[size_t(tab)];
    tabs->Choose(tab);
    ShowPage();
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*m_events[i]);
}

void EventHubScene::Choose(int tab) {
    if (tab < 0 || m_event == m_events.at(size_t(tab))) return;
    m_event = m_events[size_t(tab)];
    ShowPage();
}

void EventHubScene::ShowPage() {
    Ref<EventPageUI>& page = m_pages[m_event->type];
    if (!page) page = &Instantiate(*World::Get().templates.Get<EventPageUI>(m_event->page), pages);
    for (const auto& [event, other] : m_pages) other->GetNode().SetActive(event == m_event->type);
    backdrop->sprite = page->backdrop;
    name->Show(page->title.name);
    explain->SetActive(!page->rules.name.empty());
    m_event->data().SetSeen();
    s_tab = tabs->Chosen();
    page->Show();
    if (!page->untilNew) return;
    const int64_t midnight = GameClock::Instance().GetEndTimeOfDaySecondsRemain() + 1;
    page->untilNew->GetNode().Parent()->SetActive(m_event->data().Outlasts(midnight));
    page->untilNew->SetTimeRemain(midnight, "event/reset_left_format", "");
}

void EventHubScene::Explain() { Popups::Explain(Page().Rules(), Phrases::GetText(Page().title.name)); }
