#include "live_event_data.h"

#include "base/game_clock.h"
#include "base/online/event_list.h"
#include "base/settings.h"
#include "features/quests/kept_gifts.h"
#include "features/quests/quest_set.h"
#include "player/profile.h"

#include <nlohmann/json.hpp>

const ListedEvent* LiveEventData::Running() const {
    return GameClock::Instance().IsSyncedTimeWithServer() ? EventList::Running(int(m_type)) : nullptr;
}

bool LiveEventData::IsOpen() const {
    const ListedEvent* event = Running();
    return event && event->id == m_run;
}

int64_t LiveEventData::SecondsLeft() const {
    const ListedEvent* event = Running();
    return event ? event->end - GameClock::Instance().NowInSeconds() : 0;
}

int64_t LiveEventData::Begin() const {
    const ListedEvent* event = Running();
    return event ? event->start : 0;
}

void LiveEventData::SetSeen() {
    if (!std::exchange(m_isSeen, true)) SaveSoon();
}

void LiveEventData::Follow() {
    const GameClock& time = GameClock::Instance();
    const ListedEvent* event = Running();
    const bool isOther = event && event->id != m_run;
    // Without a word from the server the last known end holds.
    const bool isPast = !event && time.IsSyncedTimeWithServer() && time.NowInSeconds() >= m_end;
    if (!m_run.empty() && (isOther || isPast)) {
        End();
        PutAway();
        SaveSoon();
    }
    const int64_t today = time.NowInDays();
    if (!event || (!isOther && event->end == m_end && today == m_lastDay)) return;
    if (isOther) TakeUp(event->id);
    m_run = event->id, m_end = event->end, m_lastDay = today;
    SaveSoon();
}

void LiveEventData::Changed() {
    if (HasEnded()) End();
    SaveSoon();
}

void LiveEventData::End() { Profile<KeptGifts>().Keep(QuestSet::TakeRestOf(*this)); }

void LiveEventData::PutAway() {
    Settings& settings = Settings::Get();
    settings.SetString(PlaceOf(m_run), SavedFields::Text(*this));
    m_run.clear();
    // Of many, the one that is farthest away is forgotten.
    constexpr size_t kMost = 3;
    const auto distance = [&](const std::string& place) {
        const auto record = nlohmann::json::parse(settings.GetString(place), nullptr, false);
        return std::abs(GameClock::Instance().NowInSeconds() - (record.is_object() ? record.value("1", 0LL) : 0));
    };
    for (auto left = settings.KeysFrom(PlaceOf("")); left.size() > kMost;) {
        const auto farthest = std::ranges::max_element(left, {}, distance);
        settings.Delete(*farthest);
        left.erase(farthest);
    }
}

void LiveEventData::TakeUp(const std::string& run) {
    BeginRun();
    const std::string record = Settings::Get().GetString(PlaceOf(run));
    if (!record.empty()) Resume(record);
}

void LiveEventData::Resume(const std::string& record) {
    SavedFields::Read(nlohmann::json::parse(record), *this);
    SavedFields::Link(*this, this);
}

// A profile from elsewhere may be another player's.
static struct LeftRuns : Engine::Tracked {
    LeftRuns() { PlayerProfile::Restored.Add<&LeftRuns::Forget>(this); }
    void Forget() {
        std::vector<Settings::Entry> nothing;
        for (const std::string& place : Settings::Get().KeysFrom("left/")) nothing.push_back({place, {}});
        Settings::Get().Write(std::move(nothing));
    }
} leftRuns;
