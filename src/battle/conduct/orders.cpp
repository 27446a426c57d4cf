#include "orders.h"

#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/enemies/wave_controller.h"
#include "battle/heroes/base_hero.h"
#include "battle/items/power_item.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/tower_spawner.h"
#include "battle/towers/two_troop_leader.h"
#include "player/profile.h"
#include "player/progress.h"

namespace Orders {

static bool IsOver() { return Battle::Now().IsDecided(); }

static BaseTower* Built(const TowerPointController& slot) {
    BaseTower* tower = slot.myTower;
    return tower && tower->IsBuilt() ? tower : nullptr;
}

static Answer CanBuy(const BaseTower& kind) {
    const Battle& battle = Battle::Now();
    if (!battle.MayBuild(kind.id, kind.level, kind.branch)) return Answer::LOCKED;
    return battle.purse.Gold() < kind.GetCost() ? Answer::TOO_DEAR : Answer::DONE;
}

Answer Build(TowerPointController& slot, int line) {
    const BaseTower* kind = TowerSpawner::BasicTower(line);
    if (IsOver() || Built(slot) || !kind) return Answer::NOT_HERE;
    if (const Answer answer = CanBuy(*kind); answer != Answer::DONE) return answer;
    TowerSpawner::RemovePreview(slot);
    BaseTower* tower = TowerSpawner::GetTower(line, 0, 0);
    slot.SetPictureVisible(false);
    tower->GetNode().SetPosition(slot.GetNode().Position());
    slot.myTower = tower;
    tower->InitTower(&slot);
    BattleNews::NewTowerBuilt.Raise(tower);
    return Answer::DONE;
}

Answer Upgrade(TowerPointController& slot, int branch) {
    BaseTower* tower = Built(slot);
    if (IsOver() || !tower || branch < 0 || size_t(branch) >= tower->nextLevelTower.size()) return Answer::NOT_HERE;
    if (const Answer answer = CanBuy(*tower->nextLevelTower[size_t(branch)]); answer != Answer::DONE) return answer;
    BattleNews::UpgradeTower.Raise(tower);
    tower->OnUpgrade(branch);
    BattleNews::NewTowerBuilt.Raise(slot.myTower);
    return Answer::DONE;
}

Answer Learn(TowerPointController& slot, int skill) {
    BaseTower* tower = Built(slot);
    if (IsOver() || !tower || skill < 0 || size_t(skill) >= tower->mySkills.size()) return Answer::NOT_HERE;
    const LearntSkill& skills = tower->mySkills[size_t(skill)];
    if (skills.level + 1 >= kSkillLevels) return Answer::NOT_NOW;
    if (Battle::Now().purse.Gold() < skills.skill->GetPrice(skills.level + 1)) return Answer::TOO_DEAR;
    tower->OnUpgradeSkill(skill);
    BattleNews::UpgradeSkill.Raise(skills.skill, skills.level);
    return Answer::DONE;
}

Answer Sell(TowerPointController& slot) {
    BaseTower* tower = Built(slot);
    if (IsOver() || !tower) return Answer::NOT_HERE;
    if (tower->unsellable) return Answer::LOCKED;
    BattleNews::SellTower.Raise(tower);
    BattleNews::DeselectUnit.Raise(tower);
    tower->OnSell();
    slot.myTower = nullptr;
    slot.SetPictureVisible(true);
    return Answer::DONE;
}

Answer Gather(TowerPointController& slot, const Vec3& place, bool isSecondTroop) {
    BaseTower* tower = Built(slot);
    if (!tower) return Answer::NOT_HERE;
    const float reach = isSecondTroop ? tower->rallyRange2 : tower->rallyRange;
    if (!Battle::Now().map->IsWalkable(place) || Vec2(place - tower->Position()).Length() > reach)
        return Answer::NOT_HERE;
    TroopLeader* troop = tower->As<TroopLeader>();
    TwoTroopLeader* second = tower->As<TwoTroopLeader>();
    if (isSecondTroop ? !second : !troop) return Answer::NOT_HERE;
    if (isSecondTroop) second->HandleOnRally2Done(place, true);
    else troop->HandleOnRallyDone(place, true);
    return Answer::DONE;
}

Answer Send(BaseHero& hero, const Vec3& place) {
    if (hero.isDead) return Answer::NOT_NOW;
    if (!Battle::Now().map->IsWalkable(place)) return Answer::NOT_HERE;
    hero.HandleOnSelectPosition(place);
    return Answer::DONE;
}

Answer Cast(BaseHero& hero, const Vec3& place) {
    const BaseHeroSkill* skill = hero.skillModule.GetSkillCurrent();
    if (!skill || !skill->isReady) return Answer::LOCKED;
    if (hero.isDead || !hero.skillModule.canSkill || !hero.skillModule.charges.IsReady()) return Answer::NOT_NOW;
    hero.Skill(place);
    return Answer::DONE;
}

float BuyBackPrice(const BaseHero& hero) {
    return std::max(hero.timeReviveCurrent, 0.f) * 100 + float(hero.level * Battle::Now().buyBacks * 50);
}

Answer BuyBack(BaseHero& hero) {
    Battle& battle = Battle::Now();
    if (battle.setup.mode != GameMode::TOURNAMENT) return Answer::LOCKED;
    if (IsOver() || !hero.isDead || hero.timeReviveCurrent <= 0) return Answer::NOT_NOW;
    const float price = BuyBackPrice(hero);
    if (float(battle.purse.Gold()) <= price) return Answer::TOO_DEAR;
    hero.Revive();
    battle.purse.AddGold(-int(price));
    ++battle.buyBacks;
    return Answer::DONE;
}

Answer Use(PowerItem& item, const Vec3& place) {
    Progress& info = Profile<Progress>();
    Battle& battle = Battle::Now();
    BaseItem* stock = info.GetItem(item.id);
    if (IsOver() || !stock || stock->quantity < 1 || battle.purse.ItemUses() < 1 || item.SecondsLeft() > 0)
        return Answer::NOT_NOW;
    if (!battle.map->IsLand(place)) return Answer::NOT_HERE;
    item.Use(OnGround(place));
    --stock->quantity;
    info.SaveSoon();
    battle.purse.SpendItemUse();
    BattleNews::UseItem.Raise(item.id, 1);
    return Answer::DONE;
}

Answer CallWave() {
    WaveController& waves = *Battle::Now().waveController;
    if (IsOver() || !waves.CanCall()) return Answer::NOT_NOW;
    const int gold = waves.EarlyGold(), seconds = std::max(waves.timeRemain, 0);
    waves.StopCountdown();
    Battle::Now().purse.AddGold(gold);
    waves.CallNextWave(seconds);
    return Answer::DONE;
}

}  // namespace Orders
