#include "orders.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/wave_controller.h"
#include "battle/ground_position.h"
#include "battle/heroes/base_hero.h"
#include "battle/items/power_item.h"
#include "battle/map_controller.h"
#include "battle/tower_slot.h"
#include "battle/towers/tower_spawner.h"
#include "battle/towers/two_rally_point_owner.h"
#include "player/profile.h"
#include "player/progress.h"

namespace Orders {

static bool IsOver() { return Battle::Current().IsDecided(); }

static BaseTower* FindBuiltTower(const TowerSlot& slot) {
    BaseTower* tower = slot.myTower;
    return tower && tower->IsBuilt() ? tower : nullptr;
}

static Result CheckPurchase(const BaseTower& tower) {
    const Battle& battle = Battle::Current();
    if (!battle.CanBuild(tower.id, tower.level, tower.branch)) return Result::LOCKED;
    return battle.resources.Gold() < tower.cost ? Result::TOO_EXPENSIVE : Result::DONE;
}

Result Build(TowerSlot& slot, int towerId) {
    const BaseTower* basicTower = TowerSpawner::BasicTower(towerId);
    if (IsOver() || FindBuiltTower(slot) || !basicTower) return Result::NOT_HERE;
    if (const Result result = CheckPurchase(*basicTower); result != Result::DONE) return result;
    TowerSpawner::RemovePreview(slot);
    BaseTower* tower = TowerSpawner::GetTower(towerId, 0, 0);
    slot.SetPictureVisible(false);
    tower->GetNode().SetPosition(slot.GetNode().Position());
    slot.myTower = tower;
    tower->InitTower(&slot);
    BattleEvents::NewTowerBuilt.Raise(tower);
    return Result::DONE;
}

Result Upgrade(TowerSlot& slot, int branch) {
    BaseTower* tower = FindBuiltTower(slot);
    if (IsOver() || !tower || branch < 0 || size_t(branch) >= tower->nextLevelTowers.size()) return Result::NOT_HERE;
    if (const Result result = CheckPurchase(*tower->nextLevelTowers[size_t(branch)]); result != Result::DONE)
        return result;
    BattleEvents::UpgradeTower.Raise(tower);
    tower->UpgradeTo(branch);
    BattleEvents::NewTowerBuilt.Raise(slot.myTower);
    return Result::DONE;
}

Result UpgradeSkill(TowerSlot& slot, int skill) {
    BaseTower* tower = FindBuiltTower(slot);
    if (IsOver() || !tower || skill < 0 || size_t(skill) >= tower->mySkills.size()) return Result::NOT_HERE;
    const UnitSkill& unitSkill = tower->mySkills[size_t(skill)];
    if (unitSkill.level + 1 >= kSkillLevels) return Result::NOT_NOW;
    if (Battle::Current().resources.Gold() < unitSkill.skill->GetPrice(unitSkill.level + 1))
        return Result::TOO_EXPENSIVE;
    tower->UpgradeSkill(skill);
    BattleEvents::UpgradeSkill.Raise(unitSkill.skill, unitSkill.level);
    return Result::DONE;
}

Result Sell(TowerSlot& slot) {
    BaseTower* tower = FindBuiltTower(slot);
    if (IsOver() || !tower) return Result::NOT_HERE;
    if (tower->isUnsellable) return Result::LOCKED;
    BattleEvents::SellTower.Raise(tower);
    BattleEvents::DeselectUnit.Raise(tower);
    tower->OnSell();
    slot.myTower = nullptr;
    slot.SetPictureVisible(true);
    return Result::DONE;
}

Result SetRallyPoint(TowerSlot& slot, const Vec3& place, bool isSecondTroop) {
    BaseTower* tower = FindBuiltTower(slot);
    if (!tower) return Result::NOT_HERE;
    const float reach = isSecondTroop ? tower->rallyRange2 : tower->rallyRange;
    if (!Battle::Current().map->IsWalkable(place) || Vec2(place - tower->Position()).Length() > reach)
        return Result::NOT_HERE;
    RallyPointOwner* owner = tower->As<RallyPointOwner>();
    TwoRallyPointOwner* secondOwner = tower->As<TwoRallyPointOwner>();
    if (isSecondTroop ? !secondOwner : !owner) return Result::NOT_HERE;
    if (isSecondTroop) secondOwner->HandleOnSecondRallyPointChosen(place, true);
    else owner->HandleOnRallyPointChosen(place, true);
    return Result::DONE;
}

Result MoveHero(BaseHero& hero, const Vec3& place) {
    if (hero.isDead) return Result::NOT_NOW;
    if (!Battle::Current().map->IsWalkable(place)) return Result::NOT_HERE;
    hero.OrderMove(place);
    return Result::DONE;
}

Result CastSkill(BaseHero& hero, const Vec3& place) {
    const BaseHeroSkill* skill = hero.skillModule.PlayerSkill();
    if (!skill || !skill->isReady) return Result::LOCKED;
    if (hero.isDead || !hero.skillModule.canCast || !hero.skillModule.charges.IsReady()) return Result::NOT_NOW;
    hero.OrderSkill(place);
    return Result::DONE;
}

float BuyBackPrice(const BaseHero& hero) {
    return std::max(hero.remainingReviveTime, 0.f) * 100 + float(hero.level * Battle::Current().buyBackCount * 50);
}

Result BuyBack(BaseHero& hero) {
    Battle& battle = Battle::Current();
    if (battle.setup.mode != GameMode::TOURNAMENT) return Result::LOCKED;
    if (IsOver() || !hero.isDead || hero.remainingReviveTime <= 0) return Result::NOT_NOW;
    const float price = BuyBackPrice(hero);
    if (float(battle.resources.Gold()) <= price) return Result::TOO_EXPENSIVE;
    hero.Revive();
    battle.resources.AddGold(-int(price));
    ++battle.buyBackCount;
    return Result::DONE;
}

Result UseItem(PowerItem& item, const Vec3& place) {
    Progress& progress = Profile<Progress>();
    Battle& battle = Battle::Current();
    BaseItem* stock = progress.GetPowerItem(item.id);
    if (IsOver() || !stock || stock->quantity < 1 || battle.resources.RemainingItemUses() < 1 || item.SecondsLeft() > 0)
        return Result::NOT_NOW;
    if (!battle.map->CanAimAt(place)) return Result::NOT_HERE;
    item.Use(GroundPosition(place));
    --stock->quantity;
    progress.SaveSoon();
    battle.resources.SpendItemUse();
    BattleEvents::UseItem.Raise(item.id, 1);
    return Result::DONE;
}

Result CallWave() {
    WaveController& waves = *Battle::Current().waveController;
    if (IsOver() || !waves.CanCall()) return Result::NOT_NOW;
    const int gold = waves.EarlyCallGold(), seconds = std::max(waves.remainingSeconds, 0);
    Battle::Current().resources.AddGold(gold);
    waves.CallNextWave(seconds);
    return Result::DONE;
}

}  // namespace Orders
