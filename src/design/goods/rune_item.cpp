#include "rune_item.h"

#include "base/build_settings.h"
#include "design/table.h"
#include "gift_item_data.h"

RuneItem::RuneItem() { type = int(::ItemType::Rune); }
RuneItem::RuneItem(::RuneType type, int star, int level, int quantity)
    : BaseItem(int(type), quantity, int(::ItemType::Rune)), star(star), level(level) {}

void RuneItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("0", star), saved("1", level), saved("4", enhanceRatioBonus), saved("5", uid), saved("6", showNewRune);
}

void RuneItem::Enhance(bool isSuccess) {
    if (isSuccess) {
        level = std::clamp(level + 1, 0, BuildSettings::Instance().limitMaxEnhanceRune);
        enhanceRatioBonus = 0;
    } else {
        enhanceRatioBonus += 0.5f;
    }
}

void RuneItem::Reset() {
    enhanceRatioBonus = 0;
    star = std::clamp(star, 0, BuildSettings::Instance().limitMaxStarRune);
    level = std::clamp(level, 0, BuildSettings::Instance().limitMaxEnhanceRune);
}

void RuneItem::CheckHack() {
    const BuildSettings& build = BuildSettings::Instance();
    if (star > build.limitMaxStarRune) LogError("Rune star is exceed max star, star=" + std::to_string(star));
    if (level > build.limitMaxEnhanceRune) LogError("Rune level is exceed max level, level=" + std::to_string(level));
    star = std::min(star, build.limitMaxStarRune);
    level = std::min(level, build.limitMaxEnhanceRune);
}

void RuneItem::ParseFromData(const BaseItemData& row) {
    BaseItem::ParseFromData(row);
    if (const auto* gift = dynamic_cast<const GiftItemData*>(&row)) star = gift->star, level = gift->level;
}

void RuneItem::ParseData(const Row& row) {
    BaseItem::ParseData(row);
    row.Read("star", star);
    row.Read("level", level);
}

bool RuneItem::CheckSame(const BaseItem& other) const {
    const auto* rune = dynamic_cast<const RuneItem*>(&other);
    return rune && BaseItem::CheckSame(other) && rune->star == star;
}

std::string RuneItem::GetKeyCheckSame() const {
    return BaseItem::GetKeyCheckSame() + "_" + std::to_string(star) + "_" + std::to_string(level);
}
