#pragma once
#include "engine/vec.h"

class BaseHero;
class TowerSlot;
class PowerItem;

// The orders that a player can give in a battle. The UI, tutorials and scripted players all use them. An order is
// carried out completely, or refused without any change. BattleRules charges the gold for towers and their skills.
namespace Orders {
enum class Result {
    DONE,
    NOT_HERE,  // the place or slot does not allow it
    LOCKED,    // not available in this battle, or not bought yet
    TOO_EXPENSIVE,
    NOT_NOW  // dead, on cooldown or used up
};

Result Build(TowerSlot& slot, int towerId);  // one of the basic towers, see TowerSpawner
Result Upgrade(TowerSlot& slot, int branch);
Result UpgradeSkill(TowerSlot& slot, int skill);
Result Sell(TowerSlot& slot);
Result SetRallyPoint(TowerSlot& slot, const Engine::Vec3& place, bool isSecondTroop = false);

Result MoveHero(BaseHero& hero, const Engine::Vec3& place);
Result CastSkill(BaseHero& hero, const Engine::Vec3& place);
Result BuyBack(BaseHero& hero);  // revives a dead hero at once; only in the cup
float BuyBackPrice(const BaseHero& hero);
Result UseItem(PowerItem& item, const Engine::Vec3& place);
Result CallWave();
}  // namespace Orders
