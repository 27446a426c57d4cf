#pragma once

class BaseUnit;
class BaseUnitData;

// The unit's "max" numbers and its id from its row, with the player's levels in the upgrade trees.
void SetTotalStats(BaseUnit& unit, const BaseUnitData& data, int levelUpgrade, int levelUpgradeStarPurple);
