#pragma once
#include "battle/battle_news.h"
#include "battle/bosses/cursed_one.h"
#include "battle/items/power_item.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/scenery/charged_scenery.h"
#include "battle/statuses/afflict.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/space_hole.h"
#include "battle/towers/tower_spawner.h"
#include "design/upgrades/upgrade_tables.h"
#include "grown_hero.h"
#include "hero_fixture.h"
#include "ids/bullet_id.h"

// Whatever can befall those who fight, one thing after the other, as its dice say.
class Mischief {
public:
    Mischief(HeroField& field, unsigned seed, std::vector<Ref<TowerPointController>> slots)
        : m_field(field), m_slots(std::move(slots)), m_chance(seed) {}

    int Draw(int below) { return int(m_chance() % unsigned(below)); }
    template<class T>
    static std::vector<T*> Living() {
        std::vector<T*> all;
        World::Get().Root().GetAll(all);
        std::erase_if(all, [](const T* one) { return !one->IsActive() || one->isDead; });
        return all;
    }

    // What a player may have made of his heroes, towers and power items.
    void Train() {
        Progress& progress = Profile<Progress>();
        for (HeroItem* hero : progress.GetListHero()) {
            GrowUp(hero->id, m_chance);
            for (auto* skills : {&hero->passives, &hero->actives})
                for (Skill& skill : *skills) skill.level = Draw(BuildSettings::Instance().limitMaxSkillHero + 1);
            hero->actives[0].level = std::max(hero->actives[0].level, 1);  // everybody knows it
        }
        for (auto* tree : {&progress.towerUpgrades, &progress.towerUpgradesStarPurple, &progress.powerUpUpgrades})
            for (Upgrade& line : *tree) line.level = Draw(Upgrade::MAX_LEVEL + 1);
    }

    // What some maps have, here on the road.
    void SetUpScenery(Vec2 from, Vec2 to) {
        for (const char* name : {"frost_flower", "pine_pod", "burning", "toxic", "catapult", "griffin"}) {
            if (Draw(4)) continue;
            Node& one = Instantiate(*World::Get().templates.Get("Environments/" + std::string(name)), nullptr);
            one.SetPosition(from + (to - from) * (0.1f * float(Draw(11))));
            if (auto* tower = one.Get<BaseTower>()) tower->InitData(), tower->InitTower(nullptr);
            m_scenery.emplace_back(&one);
        }
        m_field.Pass(0.1f);
        BattleNews::NewWaveStarted.Raise(0);
    }
    void ClearScenery() {
        for (BaseEnemy* enemy : Living<BaseEnemy>())
            if (!enemy->path) HeroField::Hit(*enemy, 1e9f);  // it is in the griffin's claws
        for (Node* one : std::exchange(m_scenery, {})) one->Destroy();
    }

    void Do(const Vec3& place) {
        std::vector<BaseUnit*> units = Living<BaseUnit>();
        std::erase_if(units, [](const BaseUnit* one) { return one->As<BaseTower>(); });
        const int kind = Draw(12);
        if (units.empty() || kind < 4) return Build(*m_slots[size_t(Draw(int(m_slots.size())))], place);
        BaseUnit& unit = *units[size_t(Draw(int(units.size())))];
        switch (kind) {
            case 4:
                return UseItem(Draw(int(PowerType::None)), unit.Position());
            case 5:
                return UseScenery();
            case 6:
                return CastAllAt(unit.Position());
            case 7:
                return Strike(unit, *units[size_t(Draw(int(units.size())))]);
            case 8:
            case 9:
                if (BaseHero* hero = unit.As<BaseHero>())
                    return Draw(2) ? hero->Skill(place) : hero->HandleOnSelectPosition(place);
                [[fallthrough]];
            default:
                return Befall(unit, 0.03f + 0.5f * float(Draw(8)));
        }
    }

    void UseItem(int which, const Vec3& place) {
        static constexpr const char* kNames[] = {"MeteorItem", "FrozenItem", "HealingWardItem", "CobbleItem",
                                                 "LandMineItem"};
        Ref<PowerItem>& item = m_items[which];
        if (!item) {
            item = Node::Make(kNames[which]).Add(*Engine::Type::Find(kNames[which])).As<PowerItem>();
            const auto type = PowerType(which);
            item->SetData(Tables::PowerItemWith(type, Profile<Progress>().GetPowerUpgradeLevel(type)));
        }
        if (which != int(PowerType::Cobble) || !HeroSpawner::GetHeroActive(CobbleItemData::HeroId)) item->Use(place);
    }

    // At any speed of the game; now and then something holds it.
    void Pass(float seconds) {
        Clock& clock = World::Get().clock;
        if (!Draw(8)) clock.scale = clock.scale > 1 ? 1 : 2;
        if (!Draw(8)) {
            ++clock.pauses;
            m_field.Pass(0.2f);
            --clock.pauses;
        }
        m_field.Pass(seconds);
    }

    static void Sell(TowerPointController& slot) {
        if (BaseTower* tower = slot.myTower) tower->OnSell();
        slot.myTower = nullptr;
    }

private:
    void Befall(BaseUnit& unit, float seconds) {
        switch (Draw(12)) {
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
                return unit.RemoveAllEffectDebuff();
            case 8:
                if (!unit.As<BaseEnemy>()) unit.SetImmortalFor(seconds);  // no enemy is that the griffin takes
                return;
            default:
                BulletSpawner::GetBullet<SpaceHole>(BulletId::THE_LONG_WAY_ROUND, unit.Position())->Init(seconds);
        }
    }

    // In any form; half of the blows are the last.
    void Strike(BaseUnit& victim, BaseUnit& attacker) {
        const DamageType types[] = {DamageType::PHYSICS, DamageType::MAGIC, DamageType::DIRECT, DamageType::KO};
        const AttackType kinds[] = {AttackType::MELEE, AttackType::RANGED, AttackType::AOE,
                                    AttackType::DAMAGE_OVER_TIME};
        const bool isEnemy = bool(victim.As<BaseEnemy>()) != bool(attacker.As<BaseEnemy>());
        victim.EventGetAttacked({Draw(2) ? 1e9f : victim.health / 2, types[Draw(victim.IsType(UnitType::BOSS) ? 3 : 4)],
                                 kinds[Draw(4)], isEnemy ? &attacker : nullptr});
    }

    void CastAllAt(const Vec3& place) {
        for (BaseHero* hero : Living<BaseHero>())
            if (hero->IsRealHero()) hero->Skill(place);
    }

    void UseScenery() {
        for (Node* one : m_scenery)
            if (auto* charged = one->Get<ChargedScenery>()) charged->HandleTap();
    }

    void Build(TowerPointController& slot, const Vec3& place) {
        BaseTower* tower = slot.myTower;
        if (!tower) {
            const int line = Draw(2) ? 1 : Draw(4), level = Draw(4);  // mostly barracks
            slot.myTower = tower = TowerSpawner::GetTower(line, level, level == 3 ? Draw(3) : 0);
            tower->GetNode().SetPosition(slot.GetNode().Position());
            return tower->InitTower(&slot);
        }
        const int kind = Draw(7);
        if (auto* leader = tower->As<TroopLeader>(); kind < 3 && leader) leader->HandleOnRallyDone(place, true);
        else if (kind == 6) Afflict::Freeze(*tower, 3);
        else if (kind == 3) tower->OnUpgradeSkill(Draw(2));
        else if (kind == 4 && tower->level < 3) tower->OnUpgrade(tower->level < 2 ? 0 : Draw(3));
        else Sell(slot);
    }

    HeroField& m_field;
    std::vector<Ref<TowerPointController>> m_slots;
    std::vector<Ref<Node>> m_scenery;
    std::map<int, Ref<PowerItem>> m_items;
    std::mt19937 m_chance;
};
