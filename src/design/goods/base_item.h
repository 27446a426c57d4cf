#pragma once
#include "base/saved_fields.h"
enum class ItemType;

class BaseItemData;
class Row;

// An item with a quantity: a reward, a price or a stock. It is saved with the object that contains it.
class BaseItem {
public:
    int id = 0;  // identifies the item within its type, such as a HeroType; 0 for currencies
    int quantity = 0;
    int type = 0;

    BaseItem() = default;
    BaseItem(int id, int quantity, int type) : id(id), quantity(quantity), type(type) {}
    explicit BaseItem(const BaseItemData& row);
    virtual ~BaseItem() = default;
    BaseItem(const BaseItem&) = default;
    BaseItem& operator=(const BaseItem&) = default;
    virtual void DescribeSaved(SavedFields& saved) { saved("i", id), saved("q", quantity), saved("t", type); }

    ::ItemType ItemType() const { return ::ItemType(type); }

    virtual void CopyFromData(const BaseItemData& row);
    virtual void ParseData(const Row& row);            // reads id, quantity and type, if the table has these columns
    virtual void ApplyStored(const BaseItem* stored);  // copies the saved values; null: nothing is saved
    virtual std::shared_ptr<BaseItem> Clone() const { return std::make_shared<BaseItem>(id, quantity, type); }
    virtual bool IsSameItem(const BaseItem& other) const { return id == other.id && type == other.type; }
    // Equal for items whose quantities can be added.
    virtual std::string SameItemKey() const { return std::to_string(id) + "_" + std::to_string(type); }
};

// Applies stored records to the default records with the same index. Ignores stored records that no longer exist in the
// design. New records keep their defaults.
template<class T>
void ApplyStoredEach(std::vector<T>& list, const std::vector<T>& stored) {
    for (size_t i = 0; i < std::min(list.size(), stored.size()); ++i) list[i].ApplyStored(&stored[i]);
}
