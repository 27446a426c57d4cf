#include "base/content_check.h"
#include "design/table.h"
#include "quest_kind.h"

// Quests of an unknown kind would be missing from their lists.
static const ContentCheck quests("quests", [](ContentCheck::Faults& faults) {
    for (const std::string& name : Table::Names()) {
        const Table table = Table::Open(name);
        const auto has = [&](const char* column) { return std::ranges::count(table.Columns(), column) > 0; };
        if (!has("target") || !has("reward")) continue;
        for (const Row row : table) {
            if (row.Cell("type").empty()) continue;  // a further step of the quest above
            const std::string goal =
                row.ReadRequired<std::string>("type") + " " + row.ReadRequired<std::string>("target");
            const QuestKind* kind = QuestKind::Find(goal);
            if (!kind) faults.Add(row.Location(), "nobody counts " + goal + ": it has no QuestKind");
            else if (const std::string key = kind->GetDescription().KeyOf(row.ReadRequired<int>("item_id"));
                     !key.empty() && !Ui::Get().texts.Has(key))
                faults.Add(row.Location(), "no text \"" + key + "\" for " + goal);
        }
    }
});
