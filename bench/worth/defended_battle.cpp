#include "defended_battle.h"

#include "../../tests/game/battle/battle_run.h"
#include "../../tests/game/battle/skill_target.h"
#include "battle/enemies/base_enemy.h"
#include "battle/heroes/base_hero.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/items/power_item.h"
#include "battle/rules/orders.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "hud/inventory_button.h"
#include "player/heroes/hero_equipment.h"
#include "player/progress.h"

namespace {

constexpr float kTurnSeconds = 0.5f;
constexpr float kTowerReach = 2.9f;

// Adds up the health of all enemies that the defence has faced, and what was left of those that got through.
struct EnemyHealth : Component {
    double faced = 0, escaped = 0;
    void AddKilled(BaseEnemy* enemy, BaseUnit*) { faced += double(enemy->maxHealth); }
    void AddEscaped(BaseEnemy* enemy) { faced += double(enemy->maxHealth), escaped += double(enemy->health); }
};

}  // namespace

void DefendedBattle::Prepare(const Defence& defence, BattleSetup& setup) {
    Progress& progress = Profile<Progress>();
    for (MapItem& map : progress.maps) map.stars = ConfigMap::MaxHellStars;
    for (size_t i = 0; i < defence.upgrades.size(); ++i) {
        progress.towerUpgrades[i].level = defence.upgrades[i];
        progress.purpleTowerUpgrades[i].level = defence.violetUpgrades[i];
        progress.powerItemUpgrades[i].level = defence.itemUpgrades[i];
    }
    setup.heroes.clear();
    for (const Defence::Hero& plan : defence.heroes) {
        setup.heroes.push_back(plan.id);
        HeroItem& hero = *progress.GetHeroItem(plan.id);
        hero.SetUnlocked(true);
        hero.level = plan.level;
        for (int skill = 0; skill < kHeroSkills; ++skill) hero.GetSkill(skill)->level = plan.skills[size_t(skill)];
        hero.GetSkins().AddSkin(plan.skin);
        hero.SelectSkin(plan.skin);
        RuneBag& bag = Profile<HeroEquipment>().Runes();
        for (int slot = 0; const Defence::Rune& rune : plan.runes)
            bag.EquipRune(bag.AddRune(RuneItem(RuneType(rune.type), rune.star, rune.level)), plan.id, slot++);
    }
    for (BaseItem& item : progress.powerItems) item.quantity = setup.maxItemUses;
}

DefendedBattle::DefendedBattle(BattleRun& run, const Defence& defence) : m_run(run), m_defence(defence) {
    Battle& battle = run.CurrentBattle();
    battle.resources.maxLives = 1'000'000;
    battle.resources.SetLives(battle.resources.maxLives);
    StudyRoad();
}

void DefendedBattle::StudyRoad() {
    constexpr float kStep = 0.25f;
    const MapController& map = *Battle::Current().map;
    for (const GateLanes& gate : map.AllLanes()) {
        const Lane& lane = *gate.lanes[0];
        for (float at = 0; at < lane.length; at += kStep)
            if (const Vec2 place(lane.PositionAt(at / lane.length)); map.IsInPicture(place) && !map.IsInTunnel(place))
                m_road.push_back(place);
    }
    const auto reach = [&](size_t slot) {
        const Vec2 place = map.Slots()[slot]->GetNode().Position();
        return std::ranges::count_if(m_road, [&](Vec2 point) { return (point - place).Length() < kTowerReach; });
    };
    for (size_t slot = 0; slot < map.Slots().size(); ++slot) m_slots.push_back(slot);
    std::ranges::stable_sort(m_slots, std::greater(), reach);
}

bool DefendedBattle::Pay(int price) {
    if (m_defence.gold == 0) return true;
    if (price > m_gold) return false;
    m_gold -= price;
    return true;
}

void DefendedBattle::BuildTower(size_t slot, const Defence::Tower& plan) {
    if (plan.line == Defence::kNoTower) return;
    const TowerSlot& place = *Battle::Current().map->Slots()[slot];
    if (!Pay(TowerSpawner::BasicTower(plan.line)->cost)) return;
    BattleRun::BuildTower(slot, plan.line);
    const auto tower = [&]() -> BaseTower& { return *place.myTower; };  // an upgrade replaces it
    while (tower().level < plan.level) {
        const int branch = tower().nextLevelTowers.size() > 1 ? plan.branch : 0;
        if (!Pay(tower().nextLevelTowers[size_t(branch)]->cost)) break;
        tower().UpgradeTo(branch);
    }
    for (size_t skill = 0; skill < plan.skills.size() && tower().level == plan.level; ++skill)
        for (int level = 0; level < plan.skills[skill]; ++level)
            if (Pay(tower().mySkills[skill].skill->GetPrice(level))) tower().UpgradeSkill(int(skill));
    m_towers.push_back(tower().GetNode().Position());
}

void DefendedBattle::BuildTowers() {
    m_gold = m_defence.gold + Random::Range(0, 300);  // even the smallest saving buys more in some of the battles
    const size_t count = std::min(m_defence.towers.size(), m_slots.size());
    for (size_t i = 0; i < count; ++i) {
        BuildTower(m_slots[i], m_defence.towers[i]);
        if (i > 0 || m_defence.gold == 0) continue;
        // sell the first tower and build it again, for upgrades that raise the refund
        TowerSlot& slot = *Battle::Current().map->Slots()[m_slots[0]];
        m_gold += slot.myTower->GetSellCost();
        Orders::Sell(slot);
        m_towers.clear();
        BuildTower(m_slots[0], m_defence.towers[0]);
    }
}

// Sends the heroes to the point of the road that most towers reach, rather near the exit.
void DefendedBattle::PlaceHeroes() {
    constexpr float kNear = 2.4f;
    Vec2 post;
    float best = -1;
    for (size_t i = 0; i < m_road.size(); ++i) {
        const auto towers = std::ranges::count_if(m_towers, [&](Vec2 at) { return (m_road[i] - at).Length() < kNear; });
        const float value = float(towers) + 0.5f * float(i) / float(m_road.size());
        if (value > best && Battle::Current().map->IsWalkable(m_road[i])) best = value, post = m_road[i];
    }
    for (const Defence::Hero& plan : m_defence.heroes) {
        m_heroes.push_back(HeroSpawner::FindActiveHero(plan.id));
        Orders::MoveHero(*m_heroes.back(), Vec3(post));
    }
}

// The places where the item would act on somebody: enemies that towers shoot at, or wounded units that it heals.
std::vector<Vec2> DefendedBattle::FindItemTargets() const {
    std::vector<Vec2> places;
    if (m_defence.powerItem == int(PowerType::HealingWard)) {
        const auto addWounded = [&](const BaseUnit* unit) {
            constexpr float kWounded = 0.7f;
            if (unit && !unit->IsDeadOrDying() && unit->health < kWounded * unit->maxHealth)
                places.push_back(unit->Position());
        };
        for (const BaseHero* hero : m_heroes) addWounded(hero);
        for (const TowerSlot* slot : Battle::Current().map->Slots())
            if (const auto* barracks = slot->myTower ? slot->myTower->As<BarrackTower>() : nullptr)
                for (const Soldier* soldier : barracks->troops) addWounded(soldier);
        return places;
    }
    constexpr float kMineDelay = 2.2f, kFallTime = 1;
    float delay = 0;  // seconds until it acts
    if (m_defence.powerItem == int(PowerType::LandMine)) delay = kMineDelay;
    if (m_defence.powerItem == int(PowerType::Meteor)) delay = kFallTime;
    for (const BaseEnemy* enemy : LivingEnemies()) {
        const Vec2 place = enemy->GetFuturePosition(delay);
        const auto isNear = [&](Vec2 tower) { return (place - tower).Length() < kTowerReach; };
        if (!enemy->IsType(UnitType::FLY) && std::ranges::any_of(m_towers, isNear)) places.push_back(place);
    }
    return places;
}

// Aims at the largest group of targets that fits into the circle which the player sees.
void DefendedBattle::UsePowerItem() {
    const bool heals = m_defence.powerItem == int(PowerType::HealingWard);
    const auto& buttons = InventoryButton::Instance->itemButtons;
    PowerItem& item =
        *(*std::ranges::find(buttons, m_defence.powerItem, [](auto& b) { return b->myItem->id; }))->myItem;
    if (item.SecondsLeft() > 0) return;
    const std::vector<Vec2> targets = FindItemTargets();
    Vec2 best;
    const std::ptrdiff_t enough = heals ? 2 : 3;
    std::ptrdiff_t most = enough - 1;
    for (const Vec2 place : targets) {
        if (!Battle::Current().map->CanAimAt(place)) continue;
        const auto isNear = [&](Vec2 target) { return (target - place).Length() < item.Reach(); };
        if (const auto size = std::ranges::count_if(targets, isNear); size > most) most = size, best = place;
    }
    if (most >= enough) Orders::UseItem(item, Vec3(best));
}

float DefendedBattle::Fight() {
    auto& health = Battle::Current().GetNode().Add<EnemyHealth>();
    BattleEvents::EnemyKilled.Add<&EnemyHealth::AddKilled>(&health);
    BattleEvents::EnemyEscaped.Add<&EnemyHealth::AddEscaped>(&health);
    m_run.CallWave();
    BuildTowers();
    PlaceHeroes();
    constexpr float kWalk = 150;  // seconds; some enemies heal as fast as soldiers hurt them, and never get through
    const Battle& state = Battle::Current();
    for (float rest = 0; !state.IsDecided() && rest < kWalk; rest += state.hasSpawnedAll ? kTurnSeconds : 0) {
        m_run.Run(kTurnSeconds);
        for (BaseHero* hero : m_heroes)
            if (const auto place = FindSkillTarget(*hero)) Orders::CastSkill(*hero, Vec3(*place));
        if (m_defence.powerItem >= 0) UsePowerItem();
    }
    for (BaseEnemy* enemy : LivingEnemies()) health.AddEscaped(enemy);
    return health.faced > 0 ? float(1 - health.escaped / health.faced) : 1;
}
