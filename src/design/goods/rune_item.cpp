#include "rune_item.h"

#include "base/build_settings.h"
#include "design/table.h"
#include "gift_list_data.h"

RuneItem::RuneItem() { type = int(::ItemType::Rune); }
RuneItem::RuneItem(::RuneType type, int star, int level, int quantity)
    : BaseItem(int(type), quantity, int(::ItemType::Rune)), star(star), level(level) {}

void RuneItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("0", star), saved("1", level), saved("4", enhanceChanceBonus), saved("5", uid), saved("6", newMark);
}

void RuneItem::ApplyEnhancement(bool isSuccess) {
    if (isSuccess) {
        level = std::clamp(level + 1, 0, BuildSettings::Instance().limitMaxEnhanceRune);
        enhanceChanceBonus = 0;
    } else {
        enhanceChanceBonus += 0.5f;
    }
}

void RuneItem::Reset() {
    enhanceChanceBonus = 0;
    star = std::clamp(star, 0, BuildSettings::Instance().limitMaxStarRune);
    level = std::clamp(level, 0, BuildSettings::Instance().limitMaxEnhanceRune);
}

void RuneItem::ClampStored() {
    const BuildSettings& build = BuildSettings::Instance();
    if (star > build.limitMaxStarRune) LogError("Rune star is exceed max star, star=" + std::to_string(star));
    if (level > build.limitMaxEnhanceRune) LogError("Rune level is exceed max level, level=" + std::to_string(level));
    star = std::min(star, build.limitMaxStarRune);
    level = std::min(level, build.limitMaxEnhanceRune);
}

void RuneItem::CopyFromData(const BaseItemData& row) {
    BaseItem::CopyFromData(row);
    if (const auto* gift = dynamic_cast<const RuneGiftListData*>(&row)) {
        star = gift->star;
        level = gift->level;
    }
}

void RuneItem::ParseData(const Row& row) {
    BaseItem::ParseData(row);
    row.Read("star", star);
    row.Read("level", level);
}

bool RuneItem::IsSameItem(const BaseItem& other) const {
    const auto* rune = dynamic_cast<const RuneItem*>(&other);
    return rune && BaseItem::IsSameItem(other) && rune->star == star;
}

std::string RuneItem::SameItemKey() const {
    return BaseItem::SameItemKey() + "_" + std::to_string(star) + "_" + std::to_string(level);
}
