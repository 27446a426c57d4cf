#pragma once
#include "base/types/item_type.h"
#include "design/goods/base_item.h"

class Record;

// One thing on its way into the profile; with a negative quantity, out of it.
class Grant {
public:
    const BaseItem& item;
    bool shouldSave;  // false: the caller marks the sections itself
    const std::string &source, &sourceId;
    bool isPurchase;  // for real money

    void Log() const { Log(item.quantity); }
    void Log(int quantity) const;  // tells the statistics; nothing for 0
    void Save(Record& data) const;
    void GrantAll(const std::vector<std::shared_ptr<BaseItem>>& items) const;  // what it stands for
};

// How each kind of thing is taken into the profile. The feature that owns it says so in its own source file:
//     static const GrantHandler grant(ItemType::SnowFlakes, [](const Grant& grant) {
//         Midwinter().snowflakes += grant.item.quantity;
//         grant.Log(), grant.Save(Midwinter());
//     });
class GrantHandler {
public:
    using Function = void (*)(const Grant& grant);
    GrantHandler(ItemType type, Function grant);
    static Function Find(ItemType type);  // none for what cannot be given
};
