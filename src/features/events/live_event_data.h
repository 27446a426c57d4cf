#pragma once
#include "event_type.h"
#include "player/section.h"

struct ScheduledEvent;

// What a player has done in the present run of a live event. The next run begins afresh, whenever it comes.
class LiveEventData : public Section {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("1", m_end), saved("4", m_run), saved("seen", m_isSeen), saved("visit", m_lastVisitDay);
    }
    void InitData() override { m_run.clear(), m_end = 0, m_isSeen = false, m_lastVisitDay = -1; }

    EventType Type() const { return m_type; }
    // By the server's clock and list: without them nothing is open. False also while the record is still that of an
    // earlier run.
    bool IsOpen() const;
    int64_t SecondsLeft() const;
    // Whether it still runs when so much time has passed. A day ends a second before the event that ends with it.
    bool IsOpenAfter(int64_t seconds) const { return seconds + 1 < SecondsLeft(); }
    // What a battle brings is decided when it begins: the event may end, or come to its last day, before the battle
    // does.
    void BeginBattle() { m_secondsLeftAtBattle = IsOpen() ? SecondsLeft() : 0; }
    int64_t SecondsLeftForBattle() const { return std::max(IsOpen() ? SecondsLeft() : 0, m_secondsLeftAtBattle); }
    virtual bool IsEndless() const { return false; }  // it has no hurry: the player sees no clock
    int64_t StartTime() const;                        // of the present run
    bool IsSeen() const { return m_isSeen; }
    void MarkSeen();   // the player has looked at it
    void UpdateRun();  // ends the old run, takes up a new one; on every visit of the world map
    void
    SaveChange();  // by what he has earned or bought, which may arrive when the run is over: then it ends once more

protected:
    LiveEventData(std::string sectionKey, EventType type) : Section(std::move(sectionKey)), m_type(type) {}
    virtual void ResetRun() { InitData(); }
    virtual void Resume(const std::string& record);  // a run that he had left because of a wrong date
    // A run is over: what he has earned in it and not taken goes to UnclaimedGifts, or is given. That of its quests
    // does.
    virtual void SettleRun();

    const ScheduledEvent* FindCurrentRun() const;  // or none
    bool HasEnded() const { return m_run.empty(); }
    int64_t LastVisitDay() const { return m_lastVisitDay; }  // on which he was there, in days of GameClock

private:
    // A run that has ended is kept as he left it: when only the date was wrong, he finds it again.
    std::string ArchiveKey(const std::string& run) const { return "left/" + key + "/" + run; }
    void ArchiveRun();
    void StartRun(const std::string& run);

    EventType m_type;
    std::string m_run;  // the server's name for it
    int64_t m_end = 0;
    int64_t m_lastVisitDay = -1;
    int64_t m_secondsLeftAtBattle = 0;  // seconds, when the present or last one began
    bool m_isSeen = false;
};
