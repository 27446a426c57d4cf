#pragma once
#include "base/types/item_type.h"
#include "base/types/stat_type.h"

#include <string>

// The names of templates.
class TemplateNames {
public:
    static std::string Tower(int id, int level, int branch);
    static std::string Hero(int id, int skinId = 0);
};

// The names of pictures, for Image. Units are shown as their templates are drawn, so that a new one needs no picture of
// its own. What has none is the picture of something unknown.
class PictureNames {
public:
    static std::string GetIcon(ItemType type, int id = 0);
    static std::string GetFrame(ItemType type, int star = 0);      // of a reward; runes have stars, from 0
    static std::string HeroIcon(int heroId, int skinId = 0);       // the head, before a ground
    static std::string HeroLargeIcon(int heroId, int skinId = 0);  // the whole figure
    static std::string HeroSkillIcon(int heroId, int skillIndex);
    static std::string GuideTowerIcon(int id, int level, int branch);
    static std::string RuneIcon(int kind);  // -1: not yet known
    static std::string RuneRim(int star);   // laid over the rune
    static std::string StatIcon(StatType stat);
    static std::string MineIcon(int level);
    static std::string CountryFlag(const std::string& country) { return "Countries/" + country; }
};
