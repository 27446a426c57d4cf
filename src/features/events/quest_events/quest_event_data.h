#pragma once
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

// A small event that consists only of quests: new quests every day, or the same until the event ends. To add an event,
// derive its section from this class with a CONFIG, and register it with a QuestEvent.
class QuestEventData : public LiveEventData {
public:
    struct Config {
        EventType event;
        const char *section, *page;
        const DesignTable<QuestItemData>* quests = nullptr;  // null: a subclass overrides QuestRows
        bool isDaily = false;                                // new quests every day
        Gifts (*reward)(int quest) = nullptr;                // null: the quest's own row has the reward
    };
    static void AddBonus(BaseItem& gift, float part);  // part: 0.5 adds half of the quantity
    const Config& GetConfig() const { return *m_config; }
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    QuestSet& Quests() const;
    virtual Rows<QuestItemData> QuestRows() const;
    QuestProgress& ProgressOf(int id) { return GetOrAddProgress(m_quests.quests, id); }
    virtual int CountUnclaimed() const { return Quests().CountUnclaimed(); }
    virtual void Refresh();  // begins a new run or day if due

protected:
    explicit QuestEventData(const Config& config) : LiveEventData(config.section, config.event), m_config(&config) {}
    static Gifts GiftsIn(const DesignTable<RuneGiftListData>& table, int quest);
    // Creates quests for display only, which do not count anything.
    std::vector<std::shared_ptr<Quest>> PreviewQuests(const Rows<QuestItemData>& rows) const;

private:
    template<class Data>
    friend struct QuestEvent;
    static std::map<EventType, QuestSet*>& QuestSets();
    const Config* m_config;
    PeriodicQuests m_quests;
};
