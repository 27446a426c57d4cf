#include "rune_item.h"

#include "design_data/gift_item_data.h"
#include "design_data/table.h"

namespace Data {

RuneItem::RuneItem() { Type = int(::ItemType::Rune); }
RuneItem::RuneItem(::RuneType type, int star, int level, int quantity)
    : BaseItem(int(type), quantity, int(::ItemType::Rune)), Star(star), Level(level) {}

void RuneItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("0", Star), saved("1", Level), saved("4", EnhanceRatioBonus), saved("5", UId), saved("6", showNewRune);
}

void RuneItem::ParseFromData(const BaseItemData& row) {
    BaseItem::ParseFromData(row);
    if (const auto* gift = dynamic_cast<const GiftItemData*>(&row)) Star = gift->star, Level = gift->level;
}

void RuneItem::ParseData(const Row& row) {
    BaseItem::ParseData(row);
    row.Read("star", Star);
    row.Read("level", Level);
}

bool RuneItem::CheckSame(const BaseItem& other) const {
    const auto* rune = dynamic_cast<const RuneItem*>(&other);
    return rune && BaseItem::CheckSame(other) && rune->Star == Star;
}

std::string RuneItem::GetKeyCheckSame() const {
    return BaseItem::GetKeyCheckSame() + "_" + std::to_string(Star) + "_" + std::to_string(Level);
}

}  // namespace Data
