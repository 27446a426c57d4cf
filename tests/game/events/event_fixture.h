#pragma once
#include "../shop/instant_store.h"
#include "base/online/event_schedule.h"
#include "features/events/event_type.h"
#include "features/worldmap/hub_hooks.h"
#include "player/money.h"
#include "player/profile.h"
#include "screens/screen_stack.h"

// A player during a live event. The server says when the event begins and ends.
class DuringEvent : public PayingPlayer {
protected:
    static constexpr int64_t kDay = GameClock::DAY_SECONDS;

    explicit DuringEvent(EventType type, int days = 7) : m_type(int(type)) {
        SetTime(m_now);
        Announce("first", days * kDay);
    }
    ~DuringEvent() override { EventSchedule::ReplaceWith("[]"), GameClock::Reset(); }
    void Announce(const std::string& run, int64_t seconds) {
        EventSchedule::ReplaceWith("[{\"0\":\"" + run + "\",\"1\":" + std::to_string(m_type) +
                                   ",\"2\":\"\",\"3\":\"\",\"4\":" + std::to_string(m_now - 60) +
                                   ",\"5\":" + std::to_string(m_now + seconds) + "}]");
        HubHooks::RefreshAll();
    }
    // The player comes back to the map after some days.
    void SkipDays(int days) {
        SetTime(m_now += days * kDay);
        HubHooks::RefreshAll();
    }
    // Presses a button of a small event's page and returns the gems that it brings.
    float GemsFromButton(const std::string& button) {
        const float gems = Profile<Money>().Gems();
        ScreenStack::Instance().AddScreen("EventScene");
        EXPECT_EQ(Play("wait EventScene\nrun 0.5\ntap " + button + "\n" + closeReward), "");
        return Profile<Money>().Gems() - gems;
    }
    bool HasButton() const {
        const auto buttons = HubHooks::Buttons(HubHooks::LEFT);
        return std::ranges::count(buttons, "WorldMap/Event_" + std::to_string(m_type)) > 0;
    }
    const std::string closeReward = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";

private:
    static void SetTime(int64_t seconds) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::FromSeconds(seconds), true);
    }
    const int m_type;
    int64_t m_now = 1804672800;  // a morning
};
