#pragma once
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_records.h"
#include "features/quests/quest_set.h"

// A small event of nothing but quests: new ones every day, or some that wait until its end. An event becomes one by
// deriving its section from this, with a KIND, and adding a QuestEvent.
class QuestEventData : public LiveEventData {
public:
    struct Config {
        EventType event;
        const char *section, *page;
        const DesignTable<QuestItemData>* quests = nullptr;  // none: see QuestRows()
        bool isDaily = false;                                // new ones every day
        Gifts (*reward)(int quest) = nullptr;                // where its own row does not tell it
    };
    static void AddBonus(BaseItem& gift, float part);  // VIPs and spenders get more
    const Config& GetConfig() const { return *m_config; }
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    QuestSet& Quests() const;
    virtual Rows<QuestItemData> QuestRows() const;
    QuestProgress& ProgressOf(int id) { return GetOrAddProgress(m_quests.quests, id); }
    virtual int CountUnclaimed() const { return Quests().CountUnclaimed(); }
    virtual void Refresh();  // a new run, a new day

protected:
    explicit QuestEventData(const Config& config) : LiveEventData(config.section, config.event), m_config(&config) {}
    static Gifts GiftsIn(const DesignTable<RuneGiftListData>& table, int quest);
    std::vector<std::shared_ptr<Quest>> PreviewQuests(const Rows<QuestItemData>& rows) const;  // nobody counts them

private:
    template<class Data>
    friend struct QuestEvent;
    static std::map<EventType, QuestSet*>& QuestSets();
    const Config* m_config;
    PeriodicQuests m_quests;
};
