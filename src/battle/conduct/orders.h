#pragma once
#include "engine/vec.h"

class BaseHero;
class TowerSlot;
class PowerItem;

// All that a player can order in a battle. The display, lessons and scripted players give the same orders. Each is
// carried out whole, or refused with nothing changed. BattleRules takes the gold for towers and their skills.
namespace Orders {
enum class Result {
    DONE,
    NOT_HERE,  // nobody can go there, or nothing can be built
    LOCKED,    // not in this battle, or not yet bought
    TOO_EXPENSIVE,
    NOT_NOW  // he has fallen, it has to be waited for, or there is no more
};

Result Build(TowerSlot& slot, int line);  // the line's first tower
Result Upgrade(TowerSlot& slot, int branch);
Result UpgradeSkill(TowerSlot& slot, int skill);
Result Sell(TowerSlot& slot);
Result SetRallyPoint(TowerSlot& slot, const Engine::Vec3& place, bool isSecondTroop = false);

Result MoveHero(BaseHero& hero, const Engine::Vec3& place);
Result CastSkill(BaseHero& hero, const Engine::Vec3& place);
Result BuyBack(BaseHero& hero);  // a fallen one gets up at once, in the cup
float BuyBackPrice(const BaseHero& hero);
Result UseItem(PowerItem& item, const Engine::Vec3& place);
Result CallWave();
}  // namespace Orders
