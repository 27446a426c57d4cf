#pragma once
#include "base/types/local_data_type.h"
#include "design/goods/gift_item_data.h"
#include "features/events/live_event_data.h"
#include "features/quests/quest_data.h"
#include "features/quests/quest_set.h"

// A small event of nothing but quests: new ones every day, or some that wait until its end.
class QuestEventData : public LiveEventData {
public:
    struct Kind {
        EventType event;
        const char *section, *page;
        LocalDataType quests, gifts;  // a list of gifts for each quest
        bool isDaily;
        Gifts (*reward)(const GiftItemData& row);
    };
    static void Raise(BaseItem& gift, float part);  // VIPs and savers get more
    const Kind& GetKind() const { return *m_kind; }
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override;

    virtual QuestSet& Quests() const = 0;
    virtual Rows<QuestItemData> QuestRows() const;
    QuestItem& Record(int id) { return RecordOf(m_quests.quests, id); }
    virtual int CountWaiting() const { return Quests().CountCanReceive(); }
    virtual void Refresh();  // a new run, a new day

protected:
    explicit QuestEventData(const Kind& kind) : LiveEventData(kind.section, kind.event), m_kind(&kind) {}
    void End() override;

private:
    const Kind* m_kind;
    QuestPeriod m_quests;
};
