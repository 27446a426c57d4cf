#pragma once
#include "../shop/instant_store.h"
#include "base/launch_options.h"
#include "base/online/event_schedule.h"
#include "features/worldmap/hub_button_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/day_rollover.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/require_popup_scene.h"
#include "screens/rewards/require_buy_item_scene.h"
#include "screens/screen_stack.h"
#include "ui/text.h"
#include "ui/toggle.h"

#include <nlohmann/json.hpp>

#include <fstream>

// An experienced player in the year of events that the game's own server announces.
class CalendarYear : public PayingPlayer {
protected:
    using Day = std::chrono::sys_days;
    struct Event {
        std::string name;
        std::vector<int> types;
        Day begin, end;
        std::string data;
    };
    struct EventScreen {  // a screen that opens from the world map
        std::string buttonName, scene;
        bool isPopup;
    };

    CalendarYear() {
        Engine::onError = [](const std::string& text) { errors.push_back(text); };
        errors.clear();
        LaunchOptions::Get().fast = true;
        SetDrawingEnabled(program.renderer, false);  // painting takes most of the time
        for (int map = 0; map < 40; ++map) Profile<Progress>().GetMap(map)->stars = 3;
        ScreenStack::Instance().OpenMain("MainMenu");
        program.RunFrame(1);
        const auto calendar = nlohmann::json::parse(std::ifstream(CONTENT "/server.json")).at("calendar");
        using namespace std::chrono;
        for (const auto& event : calendar) {
            if (!event.contains("starts"))
                events.push_back({event["name"], event["types"], 2020y / 1 / 1, 2100y / 1 / 1, ""});
            for (const std::string& start : event.value("starts", std::vector<std::string>()))
                for (const year y : {2026y, 2027y}) {
                    const Day begin = y / stoi(start) / stoi(start.substr(3));
                    events.push_back({event["name"], event["types"], begin, begin + days(event["days"]),
                                      event.contains("data") ? event["data"].dump() : ""});
                }
        }
        VisitMap(2027y / 1 / 1, {});
        permanentButtons = HubButtons();
        permanentButtons.push_back("WorldMap/HeroChoice");  // appears every few days, independent of events
    }
    ~CalendarYear() override { EventSchedule::ReplaceWith("[]"), Engine::onError = nullptr, GameClock::Reset(); }

    static void SetTime(Day day, std::chrono::seconds time) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(day + time, true);
    }
    // Shows the world map at noon while these events are announced.
    static void VisitMap(Day day, const std::vector<Event>& announced) {
        using namespace std::chrono;
        SetTime(day, 12h);
        auto list = nlohmann::json::array();
        for (const Event& event : announced)
            for (const int type : event.types)
                list.push_back({{"0", std::to_string(event.begin.time_since_epoch().count())},
                                {"1", type},
                                {"2", event.name},
                                {"3", event.data},
                                {"4", event.begin.time_since_epoch() / 1s},
                                {"5", event.end.time_since_epoch() / 1s}});
        ASSERT_TRUE(EventSchedule::ReplaceWith(list.dump()));
        DayRollover::Run();
        HubHooks::RefreshAll();
    }
    std::vector<Event> EventsOn(Day day) const {
        std::vector<Event> running;
        std::ranges::copy_if(events, std::back_inserter(running),
                             [day](const Event& event) { return event.begin <= day && day < event.end; });
        return running;
    }
    static std::vector<std::string> HubButtons() {
        std::vector<std::string> all = HubHooks::Buttons(HubHooks::LEFT);
        std::ranges::copy(HubHooks::Buttons(HubHooks::RIGHT), std::back_inserter(all));
        return all;
    }
    std::vector<EventScreen> EventScreens() const {
        std::vector<EventScreen> places;
        for (const std::string& name : HubButtons()) {
            const auto* button = World::Get().templates.Get<HubButtonUI>(name);
            if (std::ranges::count(permanentButtons, name) == 0)
                places.push_back({name, button->scene, button->isPopup});
        }
        return places;
    }
    bool Open(const EventScreen& place) {
        ScreenStack& scenes = ScreenStack::Instance();
        place.isPopup ? scenes.PopUp(place.scene) : scenes.AddScreen(place.scene);
        return ReturnToScene(place.scene);
    }
    // Answers questions until the event's screen is in front again. Returns false if that screen has closed by itself.
    bool ReturnToScene(const std::string& scene) {
        for (int i = 0; i < 60; ++i) {
            program.RunFrame(0.25f);
            Screen* front = ScreenStack::Instance().Front();
            if (ScreenStack::Instance().IsBusy() || !front || front->isNotice) continue;
            if (front->GetNode().name == scene) return true;
            if (!ScreenStack::Instance().IsScreenOpen(scene)) return false;
            if (auto* question = dynamic_cast<RequirePopupScene*>(front)) question->OnClickBtn(1);
            else if (auto* deal = dynamic_cast<RequireBuyItemScene*>(front)) deal->OnClickBtn(1);
            else ScreenStack::Instance().Close();
        }
        const Screen* front = ScreenStack::Instance().Front();
        throw std::runtime_error(scene + " is behind " + (front ? front->GetNode().name : "nothing"));
    }
    // Calls `look` for each tab of the event in front, then closes the event. `look` returns false if the event has
    // closed by itself.
    template<class Look>
    void ForEachTab(const Look& look) {
        std::vector<Toggle*> all;
        ScreenStack::Instance().Front()->GetNode().GetAll(all);
        const std::vector<Ref<Toggle>> tabs(all.begin(), all.end());
        for (size_t tab = 0; tab < std::max<size_t>(tabs.size(), 1); ++tab) {
            if (!tabs.empty()) {
                if (!tabs[tab] || !tabs[tab]->GetNode().IsActive()) continue;
                tabs[tab]->Click();
                game.RunFrame(0.1f);
            }
            if (!look(tab)) return;
        }
        ScreenStack::Instance().Close(true);
        game.RunFrame(0.3f);
    }
    static std::vector<Ref<Button>> FindButtons(const std::string& scene, std::initializer_list<const char*> names) {
        std::vector<Button*> buttons;
        ScreenStack::Instance().FindScreen(scene)->GetNode().GetAll(buttons);
        std::vector<Ref<Button>> found;
        for (Button* button : buttons)
            if (std::ranges::any_of(names, [&](const char* name) { return button->GetNode().name.starts_with(name); }))
                found.emplace_back(button);
        return found;
    }
    static bool CanPress(const Ref<Button>& button) {
        return button && button->GetNode().IsActive() && button->interactable;
    }

    Program& game = program;
    std::vector<Event> events;
    std::vector<std::string> permanentButtons;  // independent of events
    static inline std::vector<std::string> errors;
};
