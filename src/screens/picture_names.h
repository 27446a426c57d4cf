#pragma once
#include "base/types/item_type.h"
#include "base/types/stat_type.h"

#include <string>

// The names of unit templates.
class TemplateNames {
public:
    static std::string Tower(int id, int level, int branch);
    static std::string Hero(int id, int skinId = 0);
};

// The names of pictures for Image. Units use the figure of their template, so that a new unit needs no extra picture.
// Items without a picture get a question mark.
class PictureNames {
public:
    static std::string GetIcon(ItemType type, int id = 0);
    static std::string GetFrame(ItemType type, int star = 0);      // `star` from 0, only for runes
    static std::string HeroIcon(int heroId, int skinId = 0);       // only the head, with a background
    static std::string HeroLargeIcon(int heroId, int skinId = 0);  // the whole figure
    static std::string HeroSkillIcon(int heroId, int skillIndex);
    static std::string TowerIcon(int id, int level, int branch);
    static std::string RuneIcon(int kind);  // -1 for a random rune
    static std::string RuneRim(int star);   // drawn over the rune's icon
    static std::string StatIcon(StatType stat);
    static std::string MineIcon(int level);
    static std::string CountryFlag(const std::string& country) { return "Countries/" + country; }
    static std::string VipMedal(int level) { return "UI/offers/vip_" + std::to_string(level); }
};
