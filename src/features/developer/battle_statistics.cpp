#include "battle_statistics.h"

#include "base/build_settings.h"
#include "battle/battle_news.h"
#include "battle/enemies/base_enemy.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/archer.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/mage.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/units/damage_news.h"
#include "hud/unit_picture.h"
#include "screens/screen_stack.h"

static ItemType KindOf(BaseUnit& unit) {
    if (unit.As<BaseTower>() || unit.As<Mage>() || unit.As<Archer>() || unit.As<Soldier>()) return ItemType::Tower;
    return unit.As<BaseHero>() ? ItemType::Hero : unit.As<BaseEnemy>() ? ItemType::Enemy : ItemType::None;
}

namespace {
struct Watch : Engine::Tracked {
    std::map<std::string, BattleStatistics::Record> records;

    Watch() { BattleNews::StartGame.Add<&Watch::Begin>(this); }
    void Begin() {
        records.clear();
        DamageNews::Taken.Remove<&Watch::CountHit>(this);
        DamageNews::Healed.Remove<&Watch::CountHealing>(this);
        if (!BuildSettings::Instance().isTest) return;
        DamageNews::Taken.Add<&Watch::CountHit>(this);
        DamageNews::Healed.Add<&Watch::CountHealing>(this);
    }
    BattleStatistics::Record& Of(BaseUnit& unit) {
        const std::string name = unit.MyName(), kind(unit.GetType().name);
        BattleStatistics::Record& record = records[name + "_" + kind];
        if (record.name.empty()) record = {name.empty() ? kind : name, PictureOf(unit), KindOf(unit), 0, 0, 0};
        return record;
    }
    void CountHit(const Hit& hit) {
        Of(*hit.victim).lost += hit.damage;
        if (hit.attacker) Of(*hit.attacker).damage += hit.damage;
    }
    void CountHealing(BaseUnit* unit, float amount) { Of(*unit).healed += amount; }
} watch;
}  // namespace

std::vector<BattleStatistics::Record> BattleStatistics::All() {
    std::vector<Record> all;
    for (const auto& [name, record] : watch.records) all.push_back(record);
    std::ranges::stable_sort(all, std::greater<>(), &Record::damage);
    return all;
}
