#pragma once
#include "battle/battle_events.h"
#include "battle/bosses/cursed_skeleton.h"
#include "battle/items/power_item.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/scenery/charged_scenery.h"
#include "battle/statuses/afflict.h"
#include "battle/tower_slot.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/space_hole.h"
#include "battle/towers/tower_spawner.h"
#include "design/config_statics.h"
#include "design/upgrades/upgrade_tables.h"
#include "ids/bullet_id.h"
#include "random_hero.h"
#include "test_battlefield.h"

// Random events for the units of a battle: damage, effects, orders, skills, power items, changes of towers.
class RandomBattleActions {
public:
    // `run` plays the battle for some seconds.
    RandomBattleActions(std::function<void(float seconds)> run, unsigned seed, std::vector<Ref<TowerSlot>> slots)
        : m_run(std::move(run)), m_slots(std::move(slots)), m_random(seed) {}

    int Roll(int below) { return int(m_random() % unsigned(below)); }
    template<class T>
    static std::vector<T*> FindLiving() {
        std::vector<T*> all;
        World::Get().Root().GetAll(all);
        std::erase_if(all, [](const T* one) { return !one->IsActive() || one->isDead; });
        return all;
    }

    void RandomiseUpgrades() { RandomiseProgress(m_random); }

    // Places random scenery of the game's maps along the road.
    void SetUpScenery(Vec2 from, Vec2 to) {
        for (const char* name : {"frost_flower", "pine_pod", "burning", "toxic", "catapult", "griffin"}) {
            if (Roll(4)) continue;
            Node& one = Instantiate(*World::Get().templates.Get("Environments/" + std::string(name)), nullptr);
            one.SetPosition(from + (to - from) * (0.1f * float(Roll(11))));
            if (auto* tower = one.Get<BaseTower>()) tower->InitData(), tower->InitTower(nullptr);
            m_scenery.emplace_back(&one);
        }
        m_run(0.1f);
        BattleEvents::NewWaveStarted.Raise(0);
    }
    void ClearScenery() {
        for (BaseEnemy* enemy : FindLiving<BaseEnemy>())
            if (!enemy->lane) TestBattlefield::DealDamage(*enemy, 1e9f);  // carried by the griffin
        for (Node* one : std::exchange(m_scenery, {})) one->Destroy();
    }

    void ActAt(const Vec3& place) {
        std::vector<BaseUnit*> units = FindLiving<BaseUnit>();
        std::erase_if(units, [](const BaseUnit* one) { return one->As<BaseTower>(); });
        const int kind = Roll(12);
        if (units.empty() || kind < 4) return BuildOrChangeTower(*m_slots[size_t(Roll(int(m_slots.size())))], place);
        BaseUnit& unit = *units[size_t(Roll(int(units.size())))];
        switch (kind) {
            case 4:
                return UseItem(Roll(int(PowerType::None)), unit.Position());
            case 5:
                return UseScenery();
            case 6:
                return CastAllSkills(unit.Position());
            case 7:
                return DealRandomDamage(unit, *units[size_t(Roll(int(units.size())))]);
            case 8:
            case 9:
                if (BaseHero* hero = unit.As<BaseHero>())
                    return Roll(2) ? hero->OrderSkill(place) : hero->OrderMove(place);
                [[fallthrough]];
            default:
                return ApplyRandomEffect(unit, 0.03f + 0.5f * float(Roll(8)));
        }
    }

    void UseItem(int which, const Vec3& place) {
        static constexpr const char* kNames[] = {"MeteorItem", "FrozenItem", "HealingWardItem", "CobbleItem",
                                                 "LandMineItem"};
        Ref<PowerItem>& item = m_items[which];
        if (!item) {
            item = Node::Make(kNames[which]).Add(*Engine::Type::Find(kNames[which])).As<PowerItem>();
            const auto type = PowerType(which);
            item->SetData(Tables::UpgradedPowerItem(type, Profile<Progress>().GetPowerItemUpgradeLevel(type)));
        }
        if (which != int(PowerType::Cobble) || !HeroSpawner::FindActiveHero(ConfigStatics::SUMMONED_HERO_ID))
            item->Use(place);
    }

    // Changes the speed of the game now and then, and pauses it for a moment.
    void RunSeconds(float seconds) {
        Clock& clock = World::Get().clock;
        if (!Roll(8)) clock.scale = clock.scale > 1 ? 1 : 2;
        if (!Roll(8)) {
            ++clock.pauseCount;
            m_run(0.2f);
            --clock.pauseCount;
        }
        m_run(seconds);
    }

    static void SellTower(TowerSlot& slot) {
        if (BaseTower* tower = slot.myTower) tower->OnSell();
        slot.myTower = nullptr;
    }

    void ApplyRandomEffect(BaseUnit& unit, float seconds) {
        switch (Roll(12)) {
            case 0:
                return Afflict::Stun(unit, seconds);
            case 1:
                return Afflict::Freeze(unit, seconds);
            case 2:
                return Afflict::Slow(unit, 50, seconds);
            case 3:
                return Afflict::Sleep(unit, seconds);
            case 4:
                return Afflict::Poison(unit, 1 + 0.2f * unit.health, seconds);
            case 5:
                return Afflict::Bleed(unit, 1 + 0.2f * unit.health, seconds, nullptr);
            case 6:
                return Afflict::Burn(unit, 1 + 0.2f * unit.health, seconds);
            case 7:
                return unit.RemoveDebuffs();
            case 8:
                if (!unit.As<BaseEnemy>()) unit.SetImmortalFor(seconds);  // the griffin must be able to kill enemies
                return;
            default:
                BulletSpawner::GetBullet<SpaceHole>(BulletId::THE_LONG_WAY_ROUND, unit.Position())->Init(seconds);
        }
    }

private:
    // Damage of a random type. Half of the hits are deadly.
    void DealRandomDamage(BaseUnit& victim, BaseUnit& attacker) {
        const DamageType types[] = {DamageType::PHYSICS, DamageType::MAGIC, DamageType::DIRECT, DamageType::KO};
        const AttackType kinds[] = {AttackType::MELEE, AttackType::RANGED, AttackType::AOE,
                                    AttackType::DAMAGE_OVER_TIME};
        const bool isEnemy = bool(victim.As<BaseEnemy>()) != bool(attacker.As<BaseEnemy>());
        victim.ReceiveAttack({Roll(2) ? 1e9f : victim.health / 2, types[Roll(victim.IsType(UnitType::BOSS) ? 3 : 4)],
                              kinds[Roll(4)], isEnemy ? &attacker : nullptr});
    }

    void CastAllSkills(const Vec3& place) {
        for (BaseHero* hero : FindLiving<BaseHero>())
            if (hero->IsRealHero()) hero->OrderSkill(place);
    }

    void UseScenery() {
        for (Node* one : m_scenery)
            if (auto* charged = one->Get<ChargedScenery>()) charged->HandleTap();
    }

    void BuildOrChangeTower(TowerSlot& slot, const Vec3& place) {
        BaseTower* tower = slot.myTower;
        if (!tower) {
            const int line = Roll(2) ? 1 : Roll(4), level = Roll(4);  // mostly barracks
            slot.myTower = tower = TowerSpawner::GetTower(line, level, level == 3 ? Roll(3) : 0);
            tower->GetNode().SetPosition(slot.GetNode().Position());
            return tower->InitTower(&slot);
        }
        const int kind = Roll(7);
        if (auto* leader = tower->As<RallyPointOwner>(); kind < 3 && leader)
            leader->HandleOnRallyPointChosen(place, true);
        else if (kind == 6) Afflict::Freeze(*tower, 3);
        else if (kind == 3) tower->UpgradeSkill(Roll(2));
        else if (kind == 4 && tower->level < 3) tower->UpgradeTo(tower->level < 2 ? 0 : Roll(3));
        else SellTower(slot);
    }

    std::function<void(float)> m_run;
    std::vector<Ref<TowerSlot>> m_slots;
    std::vector<Ref<Node>> m_scenery;
    std::map<int, Ref<PowerItem>> m_items;
    std::mt19937 m_random;
};
