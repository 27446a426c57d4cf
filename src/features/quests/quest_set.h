#pragma once
#include "quest.h"

class Section;

// The quests of one list, such as those of a day, an event or a pass. A feature registers each set in its own source
// file, and calls Reload when its rows or rewards change. PeriodicQuests also calls it, on a new day or week.
//
//     static QuestSet daily({
//         .rows = [] { return dailyQuests.All(); },
//         .progress = [](int id) -> QuestProgress& { return GetOrAddProgress(Profile<DailyQuestData>().quests, id); },
//         .section = []() -> Section& { return Profile<DailyQuestData>(); }});
//
// All sets are loaded with the profile. A set is reloaded when it opens or closes.
class QuestSet {
public:
    struct Source {
        Rows<QuestItemData> (*rows)();
        QuestProgress& (*progress)(int questId);  // the player's record, added if there is none
        Section& (*section)();                    // saved when the progress changes
        bool (*isOpen)() = nullptr;               // null: always. A closed set has no quests and counts nothing
        bool (*isPaused)() = nullptr;             // a paused set counts nothing, but its rewards can be claimed
        Gifts (*reward)(size_t index) = nullptr;  // by index in the table; null: the rows have the rewards
    };
    explicit QuestSet(const Source& source);
    QuestSet(const QuestSet&) = delete;

    void Reload();        // creates the quests and calls CatchUp
    void CreateQuests();  // also if the set is closed
    void CatchUp();       // counts what the player has already reached; reloads a set that has opened or closed
    // Marks all completed quests as claimed and returns their rewards. Also works if the set has closed.
    Gifts TakeUnclaimed();
    static Gifts TakeUnclaimedOf(const Section& section);  // all its sets, since one claim may complete another quest
    static void ReloadAll();
    static void CatchUpAll();
    static const std::vector<QuestSet*>& All();

    bool IsPaused() const { return m_isPaused; }
    const std::vector<std::unique_ptr<Quest>>& Quests() const { return m_quests; }  // in the table's order
    Quest* Find(int id) const;                                                      // or null
    int CountUnclaimed() const;
    // In the order of display: quests to claim, then open and upcoming ones, then finished ones.
    std::vector<Quest*> Sorted(const std::vector<std::shared_ptr<Quest>>& upcoming = {}) const;

    QuestProgress& ProgressOf(int questId) const { return m_source.progress(questId); }
    void Save() const;

private:
    bool IsOpen() const { return !m_source.isOpen || m_source.isOpen(); }
    bool IsPausedNow() const { return m_source.isPaused && m_source.isPaused(); }
    static Gifts TakeUnclaimed(const std::vector<QuestSet*>& sets);
    Source m_source;
    std::vector<std::unique_ptr<Quest>> m_quests;
    // As of the last HubHooks::PeriodicRefresh, which never runs in a battle: a battle counts for the day on which it
    // began.
    bool m_wasOpen = false, m_isPaused = false;
};
