#include "grant_handler.h"

#include "base/kest_analytics.h"
#include "record.h"
#include "rewards.h"

static std::map<ItemType, GrantHandler::Function>& Kinds() {
    static std::map<ItemType, GrantHandler::Function> kinds;
    return kinds;
}

GrantHandler::GrantHandler(ItemType type, Function give) { Kinds()[type] = give; }

GrantHandler::Function GrantHandler::Find(ItemType type) {
    const auto kind = Kinds().find(type);
    return kind == Kinds().end() ? nullptr : kind->second;
}

void Grant::Log(int quantity) const {
    KestAnalytics::LogResource(Rewards::GetAnalyticsCategory(item), NameOf(item.ItemType()), std::to_string(item.id),
                               quantity, source, sourceId, isPurchase);
}

void Grant::Save(Record& data) const {
    if (shouldSave) data.SaveSoon();
}

void Grant::GrantAll(const std::vector<std::shared_ptr<BaseItem>>& items) const {
    Rewards::Give(items, shouldSave, source, sourceId, isPurchase);
}
