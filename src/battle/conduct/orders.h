#pragma once
#include "engine/vec.h"

class BaseHero;
class TowerPointController;
class PowerItem;

// All that a player can order in a battle. The display, lessons and scripted players give the same orders. Each is
// carried out whole, or refused with nothing changed. BattleRules takes the gold for towers and their skills.
namespace Orders {
enum class Answer {
    DONE,
    NOT_HERE,  // nobody can go there, or nothing can be built
    LOCKED,    // not in this battle, or not yet bought
    TOO_DEAR,
    NOT_NOW  // he has fallen, it has to be waited for, or there is no more
};

Answer Build(TowerPointController& slot, int line);  // the line's first tower
Answer Upgrade(TowerPointController& slot, int branch);
Answer Learn(TowerPointController& slot, int skill);
Answer Sell(TowerPointController& slot);
Answer Gather(TowerPointController& slot, const Engine::Vec3& place, bool isSecondTroop = false);

Answer Send(BaseHero& hero, const Engine::Vec3& place);
Answer Cast(BaseHero& hero, const Engine::Vec3& place);
Answer BuyBack(BaseHero& hero);  // a fallen one gets up at once, in the cup
float BuyBackPrice(const BaseHero& hero);
Answer Use(PowerItem& item, const Engine::Vec3& place);
Answer CallWave();
}  // namespace Orders
