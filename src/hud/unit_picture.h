#pragma once
#include "battle/units/base_unit.h"
#include "picture/headwear.h"

// The unit's picture in the HUD: its avatar or icon, otherwise the head of its figure without headwear.
inline std::string PictureOf(const BaseUnit& unit) {
    if (!unit.myAvatar.empty()) return unit.myAvatar;
    if (!unit.myIcon.empty()) return unit.myIcon;
    const UnitAnimation* figure = unit.GetNode().GetInChildren<UnitAnimation>();
    constexpr std::string_view kFigures = "Figures/";
    const bool hasHead = figure && figure->figure.starts_with(kFigures) && !unit.IsType(UnitType::TOWER);
    if (!hasHead) return figure ? figure->figure : "";
    return "Portraits/" + std::string(Headwear::NameWithout(figure->figure).substr(kFigures.size()));
}

inline std::string PictureOfEnemy(int id) {
    const BaseUnit* enemy = World::Get().templates.Get<BaseUnit>("Enemies/enemy_" + std::to_string(id));
    return enemy ? PictureOf(*enemy) : "";
}
