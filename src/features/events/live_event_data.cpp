#include "live_event_data.h"

#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/event_schedule.h"
#include "features/quests/quest_set.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/profile.h"

#include <nlohmann/json.hpp>

void LiveEventData::InitData() {
    m_run.clear();
    m_start = m_end = 0;
    m_isSeen = false;
    m_lastVisitDay = -1;
}

const ScheduledEvent* LiveEventData::FindCurrentRun() const {
    return GameClock::Instance().IsSynced() ? EventSchedule::FindRunning(int(m_type)) : nullptr;
}

bool LiveEventData::IsOpen() const {
    const ScheduledEvent* event = FindCurrentRun();
    return event && event->id == m_run;
}

int64_t LiveEventData::SecondsLeft() const {
    const GameClock& time = GameClock::Instance();
    const bool areEventsKnown = time.IsSynced() && EventSchedule::IsLoaded();
    if (areEventsKnown ? !IsOpen() : HasEnded()) return 0;
    return std::max<int64_t>(m_end - time.NowInSeconds(), 0);
}

void LiveEventData::MarkSeen() {
    if (!std::exchange(m_isSeen, true)) SaveSoon();
}

void LiveEventData::UpdateRun() {
    const GameClock& time = GameClock::Instance();
    const ScheduledEvent* event = FindCurrentRun();
    const bool isNewRun = event && event->id != m_run;
    // Until the server has sent its list of events, the run ends at its last known end.
    const bool isOver = !event && time.IsSynced() && (EventSchedule::IsLoaded() || time.NowInSeconds() >= m_end);
    if (!m_run.empty() && (isNewRun || isOver)) {
        SettleRun();
        ArchiveRun();
        SaveSoon();
    }
    const int64_t today = time.NowInDays();
    const bool hasMoved = event && (event->start != m_start || event->end != m_end);
    if (!event || (!isNewRun && !hasMoved && today == m_lastVisitDay)) return;
    if (isNewRun) StartRun(event->id);
    m_run = event->id;
    m_start = event->start;
    m_end = event->end;
    m_lastVisitDay = today;
    SaveSoon();
}

void LiveEventData::SaveChange() {
    if (HasEnded()) SettleRun();
    SaveSoon();
}

void LiveEventData::SettleRun() { Profile<UnclaimedGifts>().Add(QuestSet::TakeUnclaimedOf(*this)); }

void LiveEventData::ArchiveRun() {
    LocalStorage& storage = LocalStorage::Get();
    storage.SetString(ArchiveKey(m_run), SavedFields::Text(*this));
    m_run.clear();
    // Keep only the runs that are closest to the current date.
    constexpr size_t kMaxArchivedRuns = 3;
    const auto distance = [&](const std::string& key) {
        const auto record = nlohmann::json::parse(storage.GetString(key), nullptr, false);
        return std::abs(GameClock::Instance().NowInSeconds() - (record.is_object() ? record.value("1", 0LL) : 0));
    };
    for (auto archived = storage.KeysWithPrefix(ArchiveKey("")); archived.size() > kMaxArchivedRuns;) {
        const auto farthest = std::ranges::max_element(archived, {}, distance);
        storage.Delete(*farthest);
        archived.erase(farthest);
    }
}

void LiveEventData::StartRun(const std::string& run) {
    ResetRun();
    const std::string record = LocalStorage::Get().GetString(ArchiveKey(run));
    if (!record.empty()) Resume(record);
}

void LiveEventData::Resume(const std::string& record) {
    SavedFields::Read(nlohmann::json::parse(record), *this);
    SavedFields::SetSection(*this, this);
}

// A restored profile may belong to another player, who must not get these runs.
static struct ArchivedRuns : Engine::Tracked {
    ArchivedRuns() { PlayerProfile::Restored.Add<&ArchivedRuns::Clear>(this); }
    void Clear() {
        std::vector<LocalStorage::Entry> deletions;
        for (const std::string& key : LocalStorage::Get().KeysWithPrefix("left/")) deletions.push_back({key, {}});
        LocalStorage::Get().Write(std::move(deletions));
    }
} archivedRuns;
