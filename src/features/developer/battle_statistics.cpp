#include "battle_statistics.h"

#include "base/build_settings.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/archer.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/mage.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/units/health_events.h"
#include "hud/unit_picture.h"
#include "screens/screen_stack.h"

static ItemType KindOf(BaseUnit& unit) {
    if (unit.As<BaseTower>() || unit.As<Mage>() || unit.As<Archer>() || unit.As<Soldier>()) return ItemType::Tower;
    return unit.As<BaseHero>() ? ItemType::Hero : unit.As<BaseEnemy>() ? ItemType::Enemy : ItemType::None;
}

namespace {
struct Listener : Engine::Tracked {
    std::map<std::string, BattleStatistics::Record> records;

    Listener() { BattleEvents::StartGame.Add<&Listener::Reset>(this); }
    void Reset() {
        records.clear();
        HealthEvents::DamageTaken.Remove<&Listener::CountHit>(this);
        HealthEvents::Healed.Remove<&Listener::CountHealing>(this);
        if (!BuildSettings::Instance().isTest) return;
        HealthEvents::DamageTaken.Add<&Listener::CountHit>(this);
        HealthEvents::Healed.Add<&Listener::CountHealing>(this);
    }
    BattleStatistics::Record& RecordOf(BaseUnit& unit) {
        const std::string name = unit.MyName(), kind(unit.GetType().name);
        BattleStatistics::Record& record = records[name + "_" + kind];
        if (record.name.empty()) record = {name.empty() ? kind : name, PictureOf(unit), KindOf(unit), 0, 0, 0};
        return record;
    }
    void CountHit(const Hit& hit) {
        RecordOf(*hit.victim).damageTaken += hit.damage;
        if (hit.attacker) RecordOf(*hit.attacker).damageDealt += hit.damage;
    }
    void CountHealing(BaseUnit* unit, float amount) { RecordOf(*unit).healthRestored += amount; }
} listener;
}  // namespace

std::vector<BattleStatistics::Record> BattleStatistics::All() {
    std::vector<Record> all;
    for (const auto& [name, record] : listener.records) all.push_back(record);
    std::ranges::stable_sort(all, std::greater<>(), &Record::damageDealt);
    return all;
}
