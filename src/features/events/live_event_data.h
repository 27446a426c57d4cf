#pragma once
#include "event_type.h"
#include "player/section.h"

struct ScheduledEvent;

// The player's record in the current run of a live event. Each new run begins with an empty record.
class LiveEventData : public Section {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("0", m_start), saved("1", m_end), saved("4", m_run), saved("seen", m_isSeen);
        saved("visit", m_lastVisitDay);
    }
    void InitData() override;

    EventType Type() const { return m_type; }
    // Whether the player can open the event and buy from it. False until the server has sent its time and event list,
    // and until UpdateRun has begun the current run.
    bool IsOpen() const;
    // Whether the player can earn something. Needs no server: until it answers, the run that it has last announced goes
    // on until its end.
    bool IsRunning() const { return SecondsLeft() > 0; }
    const ScheduledEvent* FindCurrentRun() const;  // or null; UpdateRun may not have begun it yet
    int64_t SecondsLeft() const;                   // of the run; 0 after its end
    // Whether the event still runs `seconds` from now. The extra second is needed because days end at 23:59:59, but
    // events at midnight.
    bool IsOpenAfter(int64_t seconds) const { return seconds + 1 < SecondsLeft(); }
    // A battle that began during the event brings its rewards even if the event ends before the battle does.
    void BeginBattle() { m_secondsLeftAtBattle = SecondsLeft(); }
    int64_t SecondsLeftForBattle() const { return std::max(SecondsLeft(), m_secondsLeftAtBattle); }
    virtual bool IsEndless() const { return false; }  // true: no remaining time is shown
    int64_t StartTime() const { return m_start; }     // of the run
    bool IsSeen() const { return m_isSeen; }
    void MarkSeen();    // the player has opened the event's screen
    void UpdateRun();   // ends the old run and begins a new one if due; see HubHooks::PeriodicRefresh
    void SaveChange();  // after earnings or purchases; settles the run again if they arrive after its end

protected:
    LiveEventData(std::string sectionKey, EventType type) : Section(std::move(sectionKey)), m_type(type) {}
    virtual void ResetRun() { InitData(); }
    virtual void Resume(const std::string& record);  // continues an archived run
    // Called at the end of a run. Gives the player what they have earned and not claimed, at once or through
    // UnclaimedGifts. The base class does so for quests.
    virtual void SettleRun();

    bool HasEnded() const { return m_run.empty(); }
    int64_t LastVisitDay() const { return m_lastVisitDay; }  // in days of GameClock

private:
    // Ended runs are archived. A run that ended only because the device's date was wrong continues from the archive.
    std::string ArchiveKey(const std::string& run) const { return "left/" + key + "/" + run; }
    void ArchiveRun();
    void StartRun(const std::string& run);

    EventType m_type;
    std::string m_run;  // the server's ID of the run; empty after its end
    int64_t m_start = 0, m_end = 0;
    int64_t m_lastVisitDay = -1;
    int64_t m_secondsLeftAtBattle = 0;  // at the start of the latest battle
    bool m_isSeen = false;
};
