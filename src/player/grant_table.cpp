#include "grant_table.h"

#include "base/kest_analytics.h"
#include "record.h"
#include "rewards.h"

static std::map<ItemType, GrantTable::Give>& Kinds() {
    static std::map<ItemType, GrantTable::Give> kinds;
    return kinds;
}

GrantTable::GrantTable(ItemType type, Give give) { Kinds()[type] = give; }

GrantTable::Give GrantTable::Find(ItemType type) {
    const auto kind = Kinds().find(type);
    return kind == Kinds().end() ? nullptr : kind->second;
}

void Grant::Log(int quantity) const {
    KestAnalytics::LogResource(Rewards::GetAnalyticsCategory(item), NameOf(item.ItemType()), std::to_string(item.id),
                               quantity, source, sourceId, isPurchase);
}

void Grant::Save(Record& data) const {
    if (isSaveData) data.SaveSoon();
}

void Grant::AddAll(const std::vector<std::shared_ptr<BaseItem>>& items) const {
    Rewards::AddData(items, isSaveData, source, sourceId, isPurchase);
}
