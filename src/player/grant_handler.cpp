#include "grant_handler.h"

#include "base/kest_analytics.h"
#include "record.h"
#include "rewards.h"

static std::map<ItemType, GrantHandler::Function>& Handlers() {
    static std::map<ItemType, GrantHandler::Function> handlers;
    return handlers;
}

GrantHandler::GrantHandler(ItemType type, Function grant) { Handlers()[type] = grant; }

GrantHandler::Function GrantHandler::Find(ItemType type) {
    const auto handler = Handlers().find(type);
    return handler == Handlers().end() ? nullptr : handler->second;
}

void Grant::Log(int quantity) const {
    KestAnalytics::LogResource(Rewards::GetAnalyticsCategory(item), NameOf(item.ItemType()), std::to_string(item.id),
                               quantity, source, sourceId, isPurchase);
}

void Grant::Save(Record& data) const {
    if (shouldSave) data.SaveSoon();
}

void Grant::LogAndSave(Record& data) const {
    Log();
    Save(data);
}

void Grant::GrantAll(const std::vector<std::shared_ptr<BaseItem>>& items) const {
    Rewards::Give(items, shouldSave, source, sourceId, isPurchase);
}
