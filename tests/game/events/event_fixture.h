#pragma once
#include "../shop/paying_store.h"
#include "base/online/event_list.h"
#include "features/events/event_type.h"
#include "features/worldmap/hub_hooks.h"
#include "player/money.h"
#include "player/profile.h"
#include "screens/screen_stack.h"

// A player during a live event, whose server says when it begins and ends.
class DuringEvent : public PayingPlayer {
protected:
    static constexpr int64_t kDay = GameClock::DAY_SECONDS;

    explicit DuringEvent(EventType type, int days = 7) : m_type(int(type)) {
        SetTime(m_now);
        Announce("first", days * kDay);
    }
    ~DuringEvent() override { EventList::Read("[]"), GameClock::Reset(); }
    void Announce(const std::string& run, int64_t seconds) {
        EventList::Read("[{\"0\":\"" + run + "\",\"1\":" + std::to_string(m_type) + ",\"2\":\"\",\"3\":\"\",\"4\":" +
                        std::to_string(m_now - 60) + ",\"5\":" + std::to_string(m_now + seconds) + "}]");
        HubHooks::RefreshDay();
    }
    // The player comes back to the map after some days.
    void Pass(int days) {
        SetTime(m_now += days * kDay);
        HubHooks::RefreshDay();
    }
    // The gems that a button of a small event's page brings.
    float Take(const std::string& button) {
        const float gems = Profile<Money>().Gem();
        ScreenStack::Instance().AddScreen("EventScene");
        EXPECT_EQ(Play("wait EventScene\nrun 0.5\ntap " + button + "\n" + close), "");
        return Profile<Money>().Gem() - gems;
    }
    bool HasButton() const {
        const auto buttons = HubHooks::Buttons(HubHooks::LEFT);
        return std::ranges::count(buttons, "WorldMap/Event_" + std::to_string(m_type)) > 0;
    }
    const std::string close = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";

private:
    static void SetTime(int64_t seconds) {
        GameClock::Reset();
        GameClock::Instance().Setup(GameClock::ToDateTimeFromSeconds(seconds), true);
    }
    const int m_type;
    int64_t m_now = 1804672800;  // a morning
};
