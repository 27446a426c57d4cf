#pragma once
#include "event_type.h"
#include "player/section.h"

struct ListedEvent;

// What a player has done in the present run of a live event. The next run begins afresh, whenever it comes.
class LiveEventData : public Section {
public:
    void DescribeSaved(SavedFields& saved) override {
        saved("1", m_end), saved("4", m_run), saved("seen", m_isSeen), saved("visit", m_lastDay);
    }
    void InitData() override { m_run.clear(), m_end = 0, m_isSeen = false, m_lastDay = -1; }

    EventType Type() const { return m_type; }
    // By the server's clock and list: without them nothing is open. False also while the record is still that of an
    // earlier run.
    bool IsOpen() const;
    int64_t SecondsLeft() const;
    // Whether it still runs when so much time has passed. A day ends a second before the event that ends with it.
    bool Outlasts(int64_t seconds) const { return seconds + 1 < SecondsLeft(); }
    // What a battle brings is decided when it begins: the event may end, or come to its last day, before the battle
    // does.
    void BeginBattle() { m_leftAtBattle = IsOpen() ? SecondsLeft() : 0; }
    int64_t SecondsLeftForBattle() const { return std::max(IsOpen() ? SecondsLeft() : 0, m_leftAtBattle); }
    virtual bool IsEndless() const { return false; }  // it has no hurry: the player sees no clock
    int64_t Begin() const;                            // of the present run
    bool IsSeen() const { return m_isSeen; }
    void SetSeen();  // the player has looked at it
    void Follow();   // ends the old run, takes up a new one; on every visit of the world map
    void Changed();  // by what he has earned or bought, which may arrive when the run is over: then it ends once more

protected:
    LiveEventData(std::string sectionKey, EventType type) : Section(std::move(sectionKey)), m_type(type) {}
    virtual void BeginRun() { InitData(); }
    virtual void Resume(const std::string& record);  // a run that he had left because of a wrong date
    // A run is over: what he has earned in it and not taken goes to KeptGifts, or is given. That of its quests does.
    virtual void End();

    const ListedEvent* Running() const;  // or none
    bool HasEnded() const { return m_run.empty(); }
    int64_t LastVisit() const { return m_lastDay; }  // on which he was there, in days of GameClock

private:
    // A run that has ended is kept as he left it: when only the date was wrong, he finds it again.
    std::string PlaceOf(const std::string& run) const { return "left/" + key + "/" + run; }
    void PutAway();
    void TakeUp(const std::string& run);

    EventType m_type;
    std::string m_run;  // the server's name for it
    int64_t m_end = 0;
    int64_t m_lastDay = -1;
    int64_t m_leftAtBattle = 0;  // seconds, when the present or last one began
    bool m_isSeen = false;
};
