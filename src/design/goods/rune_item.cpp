#include "rune_item.h"

#include "base/build_settings.h"
#include "design/table.h"
#include "gift_item_data.h"

RuneItem::RuneItem() { Type = int(::ItemType::Rune); }
RuneItem::RuneItem(::RuneType type, int star, int level, int quantity)
    : BaseItem(int(type), quantity, int(::ItemType::Rune)), Star(star), Level(level) {}

void RuneItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("0", Star), saved("1", Level), saved("4", EnhanceRatioBonus), saved("5", UId), saved("6", showNewRune);
}

void RuneItem::Enhance(bool isSuccess) {
    if (isSuccess) {
        Level = std::clamp(Level + 1, 0, BuildSettings::Instance().LimitMaxEnhanceRune);
        EnhanceRatioBonus = 0;
    } else {
        EnhanceRatioBonus += 0.5f;
    }
}

void RuneItem::Reset() {
    EnhanceRatioBonus = 0;
    Star = std::clamp(Star, 0, BuildSettings::Instance().LimitMaxStarRune);
    Level = std::clamp(Level, 0, BuildSettings::Instance().LimitMaxEnhanceRune);
}

void RuneItem::CheckHack() {
    const BuildSettings& build = BuildSettings::Instance();
    if (Star > build.LimitMaxStarRune) LogError("Rune star is exceed max star, star=" + std::to_string(Star));
    if (Level > build.LimitMaxEnhanceRune) LogError("Rune level is exceed max level, level=" + std::to_string(Level));
    Star = std::min(Star, build.LimitMaxStarRune);
    Level = std::min(Level, build.LimitMaxEnhanceRune);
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
