#pragma once
#include "quest.h"

class Section;

// The quests of one list: of the day, of an event, of a pass. A feature registers each in its own source file, and
// calls Read when its rows or rewards change; PeriodicQuests does so on a new day or week:
//
//     static QuestSet daily({
//         .rows = [] { return dailyQuests.All(); },
//         .record = [](int id) -> QuestProgress& { return GetOrAddProgress(Profile<DailyQuestData>().quests, id); },
//         .section = []() -> Section& { return Profile<DailyQuestData>(); }});
//
// All are read when the profile is, and each when it has opened or closed.
class QuestSet {
public:
    struct Source {
        Rows<QuestItemData> (*rows)();
        QuestProgress& (*progress)(int questId);  // the player's, begun when there is none
        Section& (*section)();                    // saved when a quest moves on
        bool (*isOpen)() = nullptr;               // none: always. A closed set has no quests, so nothing is counted
        bool (*isPaused)() = nullptr;             // nothing is counted, or not yet, but what is done can be taken
        Gifts (*reward)(size_t index) = nullptr;  // of the quest in this place of the table, where another one tells it
    };
    explicit QuestSet(const Source& source);
    QuestSet(const QuestSet&) = delete;

    void Reload();        // the quests anew, each with what the player had reached before
    void CreateQuests();  // the quests alone, though the set has closed
    void CatchUp();       // with what can only be seen by looking; a set that has opened or closed is read
    // What is finished and not taken, which then counts as taken: also of a set that has closed meanwhile.
    Gifts TakeUnclaimed() { return TakeUnclaimed({this}); }
    static Gifts TakeUnclaimedOf(const Section& section);  // of all its sets: one may count what another has brought
    static void ReloadAll();
    static void CatchUpAll();
    static const std::vector<QuestSet*>& All();

    bool IsPaused() const { return m_isPaused; }
    const std::vector<std::unique_ptr<Quest>>& Quests() const { return m_quests; }  // in the table's order
    Quest* Find(int id) const;                                                      // or none
    int CountUnclaimed() const;
    // As screens show them: what waits to be taken first, then what is going on or still to come, then what is done.
    std::vector<Quest*> Sorted(const std::vector<std::shared_ptr<Quest>>& upcoming = {}) const;

    QuestProgress& ProgressOf(int questId) const { return m_source.progress(questId); }
    void Save() const;

private:
    bool IsOpen() const { return !m_source.isOpen || m_source.isOpen(); }
    static Gifts TakeUnclaimed(const std::vector<QuestSet*>& sets);
    Source m_source;
    std::vector<std::unique_ptr<Quest>> m_quests;
    // When he was last on the map: a battle counts for the day on which it began.
    bool m_wasOpen = false, m_isPaused = false;
};
