#pragma once
#include "ui/text.h"

// A hero's stats. Green numbers show what runes, skins and the like add to the stats of the hero's level.
class HeroStatsPanel : public Component {
public:
    Ref<Text> lbHp, lbAtkMax, lbDef, lbRes, lbAtkSpd, lbAtkRange, lbCritRate, lbCritDamage, lbHpRegen, lbLifeSteal,
        lbMoveSpd, lbRespawnTime, lbCooldownReduction;
    FIELDS(Component, lbHp, lbAtkMax, lbDef, lbRes, lbAtkSpd, lbAtkRange, lbCritRate, lbCritDamage, lbHpRegen,
           lbLifeSteal, lbMoveSpd, lbRespawnTime, lbCooldownReduction)

    void Refresh(int heroId);
};
