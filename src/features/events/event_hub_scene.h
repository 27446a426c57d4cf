#pragma once
#include "event_page_ui.h"
#include "live_event.h"
#include "screens/remembered_index.h"
#include "ui/badge.h"
#include "ui/image.h"
#include "ui/toggle_group.h"

// A tab of EventHubScene: an event with its badge and remaining time.
class EventTabUI : public Component {
public:
    Ref<Image> icon;
    Ref<Text> name;
    Ref<Badge> badge;
    Ref<TimeRemainUI> clock;
    FIELDS(Component, icon, name, badge, clock)
    void Show(const LiveEvent::Config& event);
};

struct EventHubParams {
    EventType event;
    static constexpr const char* scene = "EventScene";
};

// The shared screen of all small events (see LiveEvent). Each running event has a tab.
class EventHubScene : public ScreenWithData<EventHubParams, LiveEventScene> {
public:
    Ref<ToggleGroup> tabs;
    Ref<Node> tabCell, pages;         // tabCell: a template
    Ref<Node> emptyMessage, explain;  // emptyMessage: shown when no event runs; explain: the help button
    Ref<Image> backdrop;
    FIELDS(LiveEventScene, tabs, tabCell, pages, emptyMessage, explain, backdrop)
    void OnOpen() override {}  // the screen can also open without params
    void OnOpenWith(const EventHubParams& params) override;
    void Explain() override;
    std::string ExpiredMessage() const override;

protected:
    LiveEventData& Data() const override { return m_event->data(); }
    void OnCreate() override { tabs->onChanged.Add<&EventHubScene::SelectTab>(this); }
    void OnEnable() override;
    void Show() override;

private:
    void SelectTab(int tab);
    void ShowPage();
    EventPageUI& Page() { return *m_pages.at(m_event->type); }
    std::vector<const LiveEvent::Config*> m_events;  // by tab
    const LiveEvent::Config* m_event = nullptr;      // the selected one
    static inline RememberedIndex s_lastTab;
    std::map<EventType, Ref<EventPageUI>> m_pages;  // created when first shown
};
