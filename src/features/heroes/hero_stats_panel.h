#pragma once
#include "ui/text.h"

// A hero's numbers; in green what he has beyond those of his level.
class HeroStatsPanel : public Component {
public:
    Ref<Text> lbHp, lbAtkMax, lbDef, lbRes, lbAtkSpd, lbAtkRange, lbCritRate, lbCritDamage, lbHpRegen, lbLifeSteal,
        lbMoveSpd, lbRespawnTime, lbCooldownReduction;
    FIELDS(Component, lbHp, lbAtkMax, lbDef, lbRes, lbAtkSpd, lbAtkRange, lbCritRate, lbCritDamage, lbHpRegen,
           lbLifeSteal, lbMoveSpd, lbRespawnTime, lbCooldownReduction)

    void Refresh(int heroId);
};
