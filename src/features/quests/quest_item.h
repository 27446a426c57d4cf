#pragma once
#include "base/types/item_type.h"
#include "design/goods/base_item.h"

// How far the player has come with one quest: what a section keeps of it.
class QuestItem : public BaseItem {
public:
    int level = 0;  // the step he is at
    int count = 0;
    int complete = 0, receive = 0;  // 1: this step is done; its reward is in the profile
    int numberReceive = 0;          // rewards so far

    QuestItem() = default;
    explicit QuestItem(int id) : BaseItem(id, 0, int(ItemType::Quest)) {}
    void DescribeSaved(SavedFields& saved) override {
        BaseItem::DescribeSaved(saved);
        saved("c", count), saved("l", level), saved("r", receive), saved("00", complete), saved("nr", numberReceive);
    }
};

// The record of a quest, begun when there is none.
template<class T>
T& RecordOf(std::map<int, T>& records, int questId) {
    return records.try_emplace(questId, questId).first->second;
}
