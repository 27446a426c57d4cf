#pragma once
#include "base/types/item_type.h"
#include "design/rows.h"

// A row that names a thing: an item, a cost, a reward, an offer, a quest. Readers that gather several lines into one
// record call ParseData on the first and AddData on every line, the first included.
class BaseItemData : public IParseData {
public:
    BaseItemData() = default;
    BaseItemData(int id, int quantity, int type) : id(id), quantity(quantity), type(type) {}

    std::string displayName;  // as players read it
    int id = 0, quantity = 0;
    int Type() const { return type; }
    ::ItemType ItemType() const { return ::ItemType(type); }
    void SetId(int id) { this->id = id; }
    void SetType(int type) { this->type = type; }
    void SetItemType(::ItemType type) { this->type = int(type); }
    void SetData(int id, int quantity, int type) { this->id = id, this->quantity = quantity, this->type = type; }

    void ParseData(const Row& row) override;
    virtual void AddData(const Row&) {}

protected:
    int type = 0;
};

// A plain reward or cost.
class RewardItemData : public BaseItemData {
public:
    using BaseItemData::BaseItemData;
};

// A cell that names one thing, as id, quantity and type: "5@100@0". An empty one, or none, names nothing.
void ReadItem(const Row& row, std::string_view column, BaseItemData& item);
