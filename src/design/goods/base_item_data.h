#pragma once
#include "base/types/item_type.h"
#include "design/rows.h"

// Base class of rows with id, quantity and item type: items, prices, rewards, offers, quests. If several lines make one
// row, the reader calls ParseData for the first line and AddData for every line, including the first.
class BaseItemData : public IParseData {
public:
    BaseItemData() = default;
    BaseItemData(int id, int quantity, int type) : id(id), quantity(quantity), type(type) {}

    std::string displayName;  // shown to players
    int id = 0, quantity = 0;
    int Type() const { return type; }
    ::ItemType ItemType() const { return ::ItemType(type); }
    void SetId(int id) { this->id = id; }
    void SetType(int type) { this->type = type; }
    void SetItemType(::ItemType type) { this->type = int(type); }
    void SetData(int id, int quantity, int type) {
        this->id = id;
        this->quantity = quantity;
        this->type = type;
    }

    void ParseData(const Row& row) override;
    virtual void AddData(const Row&) {}

protected:
    int type = 0;
};

// A simple reward or price.
class RewardItemData : public BaseItemData {
public:
    using BaseItemData::BaseItemData;
};

// Reads an item from a cell with id, quantity and type: "5@100@0". A missing or empty cell leaves `item` unchanged.
void ReadItem(const Row& row, std::string_view column, BaseItemData& item);
