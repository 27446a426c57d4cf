#pragma once
#include "base/saved_fields.h"
enum class ItemType;

class BaseItemData;
class Row;

// A counted thing: a reward, a cost, a stock. A plain value; what holds it saves it.
class BaseItem {
public:
    int Id = 0;  // within its kind: hero, rune, map; 0 for currencies
    int Quantity = 0;
    int Type = 0;

    BaseItem() = default;
    BaseItem(int id, int quantity, int type) : Id(id), Quantity(quantity), Type(type) {}
    explicit BaseItem(const BaseItemData& row);
    virtual ~BaseItem() = default;
    BaseItem(const BaseItem&) = default;
    BaseItem& operator=(const BaseItem&) = default;
    virtual void DescribeSaved(SavedFields& saved) { saved("i", Id), saved("q", Quantity), saved("t", Type); }

    ::ItemType ItemType() const { return ::ItemType(Type); }
    void SetId(int id) { Id = id; }
    void SetQuantity(int quantity) { Quantity = quantity; }
    void SetType(int type) { Type = type; }
    void SetData(const BaseItemData* row);  // none changes nothing

    virtual void ParseFromData(const BaseItemData& row);
    virtual void ParseData(const Row& row);  // columns id, quantity and type, as far as there are any
    virtual void InsertData(const BaseItem* stored);
    virtual void AddData(const BaseItem& item);
    virtual void AddData(const Row& row);
    virtual std::shared_ptr<BaseItem> Clone() const { return std::make_shared<BaseItem>(Id, Quantity, Type); }
    virtual bool CheckSame(const BaseItem& other) const { return Id == other.Id && Type == other.Type; }
    virtual std::string GetKeyCheckSame() const { return std::to_string(Id) + "_" + std::to_string(Type); }
};

// Stored records into the default ones at the same places. What the design no longer has is dropped; what it has added
// since keeps its defaults.
template<class T>
void InsertEach(std::vector<T>& list, const std::vector<T>& stored) {
    for (size_t i = 0; i < std::min(list.size(), stored.size()); ++i) list[i].InsertData(&stored[i]);
}
