#pragma once
#include "design/rows.h"

class BaseItem;

// A hero's skin and its stat bonuses. Percents are stored as fractions.
class HeroSkinData : public IParseData {
public:
    int id = 0, heroId = 0, skinId = 0;
    float health = 0, damage = 0, armor = 0, magicResistance = 0, healthRegen = 0;
    float attackSpeed = 0, range = 0, critRate = 0, critDamage = 0, lifeSteal = 0, movementSpeed = 0, skillCooldown = 0;
    float respawnTime = 0;  // seconds to add, below 0; the table has hundredths, above 0
    void ParseData(const Row& row) override;
};

// A skin that can be won or bought: every skin except a hero's first.
struct UnlockableSkin : DesignRow {
    UnlockableSkin(int hero, int skin) : heroId(hero), skinId(skin) {}
    const int heroId, skinId;
    std::shared_ptr<BaseItem> MakeItem() const;
};
