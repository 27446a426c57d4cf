#pragma once
#include "units/base_unit.h"

// What the display shows for a unit: a portrait of its own, else the figure itself.
inline std::string PictureOf(const BaseUnit& unit) {
    if (!unit.myAvatar.empty()) return unit.myAvatar;
    if (!unit.myIcon.empty()) return unit.myIcon;
    const UnitAnimation* figure = unit.GetNode().GetInChildren<UnitAnimation>();
    return figure ? figure->figure : "";
}

// The picture of a kind of enemy, by its id.
inline std::string PictureOfEnemy(int id) {
    const BaseUnit* enemy = World::Get().templates.Get<BaseUnit>("Enemies/enemy_" + std::to_string(id));
    return enemy ? PictureOf(*enemy) : "";
}
