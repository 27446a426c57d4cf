#pragma once
#include "base/types/item_type.h"
#include "design/goods/base_item.h"

// The player's saved progress in one quest.
class QuestProgress : public BaseItem {
public:
    int step = 0;  // the current step, from 0
    int count = 0;
    int completed = 0;      // 1 if the step is done
    int received = 0;       // 1 if its reward was given
    int timesReceived = 0;  // rewards given so far

    QuestProgress() = default;
    explicit QuestProgress(int id) : BaseItem(id, 0, int(ItemType::Quest)) {}
    void DescribeSaved(SavedFields& saved) override {
        BaseItem::DescribeSaved(saved);
        saved("c", count), saved("l", step), saved("r", received), saved("00", completed), saved("nr", timesReceived);
    }
};

// Returns the record of a quest, and adds it if there is none.
template<class T>
T& GetOrAddProgress(std::map<int, T>& records, int questId) {
    return records.try_emplace(questId, questId).first->second;
}
