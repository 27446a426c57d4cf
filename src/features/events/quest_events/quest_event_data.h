#pragma once
#include "design/design_table.h"
#include "design/goods/gift_item_data.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_data.h"
#include "features/quests/quest_set.h"

// A small event of nothing but quests: new ones every day, or some that wait until its end. An event becomes one by
// deriving its section from this, with a KIND, and adding a QuestEvent.
class QuestEventData : public LiveEventData {
public:
    struct Kind {
        EventType event;
        const char *section, *page;
        const DesignTable<QuestItemData>* quests = nullptr;  // none: see QuestRows()
        bool isDaily = false;                                // new ones every day
        Gifts (*reward)(int quest) = nullptr;                // where its own row does not tell it
    };
    static void Raise(BaseItem& gift, float part);  // VIPs and spenders get more
    const Kind& GetKind() const { return *m_kind; }
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    QuestSet& Quests() const;
    virtual Rows<QuestItemData> QuestRows() const;
    QuestItem& Record(int id) { return RecordOf(m_quests.quests, id); }
    virtual int CountWaiting() const { return Quests().CountCanReceive(); }
    virtual void Refresh();  // a new run, a new day

protected:
    explicit QuestEventData(const Kind& kind) : LiveEventData(kind.section, kind.event), m_kind(&kind) {}
    static Gifts GiftsIn(const DesignTable<GiftItemData>& table, int quest);
    std::vector<std::shared_ptr<Quest>> ToRead(const Rows<QuestItemData>& rows) const;  // nobody counts them

private:
    template<class Data>
    friend struct QuestEvent;
    static std::map<EventType, QuestSet*>& Sets();
    const Kind* m_kind;
    QuestPeriod m_quests;
};
