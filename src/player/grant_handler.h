#pragma once
#include "base/types/item_type.h"
#include "design/goods/base_item.h"

class Record;

// An item that is being added to the player's profile, or removed if its quantity is negative.
class Grant {
public:
    const BaseItem& item;
    bool shouldSave;  // false: the caller saves the changed sections
    const std::string &source, &sourceId;
    bool isPurchase;  // bought for real money

    void Log() const { Log(item.quantity); }
    void Log(int quantity) const;  // reports to analytics; does nothing for 0
    void Save(Record& data) const;
    void LogAndSave(Record& data) const;
    void GrantAll(const std::vector<std::shared_ptr<BaseItem>>& items) const;  // for an item that contains others
};

// Adds one type of item to the profile. The feature that owns the type registers a handler in its source file:
//     static const GrantHandler grant(ItemType::SnowFlakes, [](const Grant& grant) {
//         Midwinter().snowflakes += grant.item.quantity;
//         grant.LogAndSave(Midwinter());
//     });
class GrantHandler {
public:
    using Function = void (*)(const Grant& grant);
    GrantHandler(ItemType type, Function grant);
    static Function Find(ItemType type);  // null if no feature handles the type
};
