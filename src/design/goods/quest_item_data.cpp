#include "quest_item_data.h"

#include "design/table.h"

bool QuestItemData::HasGoal(std::string_view what) const {
    return goal.starts_with(what) && (goal.size() == what.size() || goal[what.size()] == ' ');
}

void QuestItemData::ParseData(const Row& row) {
    row.ReadIfFilled("item_id", itemId);
    row.ReadIfFilled("quantity", quantity);
    row.ReadIfFilled("order", order);
    row.ReadIfFilled("loop", loop);
    row.Read("description", description);
    goal = std::string(row.Cell("type")) + " " + std::string(row.Cell("target"));
    row.ReadList("victim", targetIds, '@', true);
}

// "0_20_0@0_5_9": id, quantity and type of each gift
static Gifts ReadReward(const Row& row) {
    Gifts gifts;
    std::string_view rest = row.Cell("reward");
    for (bool more = !rest.empty(); more;) {
        const std::string part(rest.substr(0, rest.find('@')));
        int id = 0, quantity = 0, type = 0, end = 0;
        if (std::sscanf(part.c_str(), "%d_%d_%d%n", &id, &quantity, &type, &end) != 3 || size_t(end) != part.size())
            row.ThrowError("reward", "gifts like 0_20_0@0_5_9");
        gifts.push_back(std::make_shared<BaseItem>(id, quantity, type));
        more = part.size() < rest.size();
        rest.remove_prefix(std::min(part.size() + 1, rest.size()));
    }
    return gifts;
}

void QuestItemData::AddData(const Row& row) {
    int step = 0;
    row.ReadIfFilled("id", step);
    if (step != int(counts.size()))
        row.ThrowError("id", "the next step of " + std::to_string(itemId) + ": " + std::to_string(counts.size()));
    counts.push_back(row.ReadRequired<int>("count"));
    stepRewards.push_back(ReadReward(row));
    row.ReadIfFilled("limit", limit);
}

void SevenDayQuestItemData::ParseData(const Row& row) {
    QuestItemData::ParseData(row);
    row.Read("day_id", dayIndex);
    if (dayIndex < 0) row.ThrowError("day_id", "a day, counted from 0");
}

void PassQuestItemData::ParseData(const Row& row) {
    QuestItemData::ParseData(row);
    row.ReadIfFilled("weekly_id", weeklyIndex);
}
