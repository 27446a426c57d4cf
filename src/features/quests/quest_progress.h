#pragma once
#include "base/types/item_type.h"
#include "design/goods/base_item.h"

// How far the player has come with one quest: what a section keeps of it.
class QuestProgress : public BaseItem {
public:
    int step = 0;  // the step he is at
    int count = 0;
    int completed = 0, received = 0;  // 1: this step is done; its reward is in the profile
    int timesReceived = 0;            // rewards so far

    QuestProgress() = default;
    explicit QuestProgress(int id) : BaseItem(id, 0, int(ItemType::Quest)) {}
    void DescribeSaved(SavedFields& saved) override {
        BaseItem::DescribeSaved(saved);
        saved("c", count), saved("l", step), saved("r", received), saved("00", completed), saved("nr", timesReceived);
    }
};

// The record of a quest, begun when there is none.
template<class T>
T& GetOrAddProgress(std::map<int, T>& records, int questId) {
    return records.try_emplace(questId, questId).first->second;
}
