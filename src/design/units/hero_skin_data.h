#pragma once
#include "design/rows.h"

class BaseItem;

// A hero's look and what it gives him. Fractions where the table has percents.
class HeroSkinData : public IParseData {
public:
    int id = 0, heroId = 0, skinId = 0;
    float health = 0, damage = 0, armor = 0, magicResistance = 0, healthRegen = 0;
    float attackSpeed = 0, range = 0, critRate = 0, critDamage = 0, lifeSteal = 0, movementSpeed = 0, skillCooldown = 0;
    float respawnTime = 0;  // seconds, negative: sooner; in the table hundredths, positive
    void ParseData(const Row& row) override;
};

// A look that can be won or bought: all but the first of each hero.
struct UnlockableSkin : DesignRow {
    UnlockableSkin(int hero, int skin) : heroId(hero), skinId(skin) {}
    const int heroId, skinId;
    std::shared_ptr<BaseItem> MakeItem() const;
};
