#include "quest_item_data.h"

#include "design/table.h"

bool QuestItemData::HasGoal(std::string_view what) const {
    return goal.starts_with(what) && (goal.size() == what.size() || goal[what.size()] == ' ');
}

void QuestItemData::ParseData(const Row& row) {
    row.Read("item_id", itemId);
    row.Read("quantity", quantity);
    row.Read("order", order);
    row.Read("loop", loop);
    if (row.HasColumn("description")) description = row.ReadRequired<std::string>("description");
    goal = row.ReadRequired<std::string>("type") + " " + row.ReadRequired<std::string>("target");
    row.ReadList("victim", targetIds, '@', true);  // empty: any victim counts
}

// "0_20_0@0_5_9": id, quantity and type of each gift
static Gifts ReadReward(const Row& row) {
    Gifts gifts;
    std::vector<std::string> parts;
    row.ReadList("reward", parts);
    if (parts.empty()) row.ThrowError("reward", "gifts like 0_20_0@0_5_9");
    for (const std::string& part : parts) {
        int id = 0, quantity = 0, type = 0, end = 0;
        if (std::sscanf(part.c_str(), "%d_%d_%d%n", &id, &quantity, &type, &end) != 3 || size_t(end) != part.size())
            row.ThrowError("reward", "gifts like 0_20_0@0_5_9");
        gifts.push_back(std::make_shared<BaseItem>(id, quantity, type));
    }
    return gifts;
}

void QuestItemData::AddData(const Row& row) {
    int step = 0;
    row.Read("id", step);
    if (step != int(counts.size()))
        row.ThrowError("id", "the next step of " + std::to_string(itemId) + ": " + std::to_string(counts.size()));
    counts.push_back(row.ReadRequired<int>("count"));
    stepRewards.push_back(ReadReward(row));
    row.Read("limit", limit);
}

void SevenDayQuestItemData::ParseData(const Row& row) {
    QuestItemData::ParseData(row);
    row.Read("day_id", dayIndex);
    if (dayIndex < 0) row.ThrowError("day_id", "a day, counted from 0");
}

void PassQuestItemData::ParseData(const Row& row) {
    QuestItemData::ParseData(row);
    weeklyIndex = row.ReadRequired<int>("weekly_id");
}
