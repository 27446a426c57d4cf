#include "purchase.h"

#include "base/build_settings.h"
#include "battle/towers/tower_spawner.h"
#include "design/goods/rune_tables.h"
#include "design/goods/shop_item_data.h"
#include "design/goods/shop_tables.h"
#include "design/texts/phrases.h"
#include "design/units/hero_tables.h"
#include "design/upgrades/upgrade_tables.h"
#include "features/heroes/hero_shop.h"
#include "features/heroes/skin_offers.h"
#include "player/runes/rune_bag.h"

namespace {

constexpr int kArcher = int(UpgradeType::Archer), kMage = int(UpgradeType::Mage), kBarracks = int(UpgradeType::Barrack);
constexpr int kCopies = 3;  // the same purchase in several towers or heroes is felt more clearly

std::string Text(const std::string& key) { return Phrases::GetText(key); }
std::string Numbered(const std::string& name, int number) { return name + " " + std::to_string(number); }

// A hero who has spent a skill point for each level.
Defence::Hero TrainedHero(int id, int level) {
    Defence::Hero hero{.id = id, .level = level};
    for (int point = 0; point < level; ++point) ++hero.skills[size_t(point % kHeroSkills)];
    return hero;
}

// What stands around the purchase in question. Together they stop about three quarters of the enemies.
const std::vector<Defence::Tower> kOtherTowers{{kArcher, 2}, {kMage, 2}, {kBarracks, 2}, {kArcher, 2}};

const std::vector<Defence::Hero> kHeroTeam{TrainedHero(0, 10), TrainedHero(2, 10), TrainedHero(3, 10)};

// ---- Towers

Defence WithTowers(const Defence::Tower& tower) {
    Defence defence{.heroes = {TrainedHero(0, 6)}, .upgrades = {3, 3, 3, 3, 3}};
    defence.towers.assign(kCopies, tower);
    defence.towers.insert(defence.towers.end(), kOtherTowers.begin(), kOtherTowers.end());
    return defence;
}

void AddTowers(std::vector<Purchase>& all) {
    for (const BaseTower* tower : TowerSpawner::Templates()) {
        const Defence::Tower plan{tower->id, tower->level, tower->branch};
        const std::string row = std::to_string(tower->id) + "_" + std::to_string(tower->TableRow());
        Defence::Tower before{.line = Defence::kNoTower};
        if (tower->level > 0) before = {tower->id, tower->level - 1};
        if (tower->cost > 0)
            all.push_back({Numbered("tower level", tower->level + 1), tower->MyName(), tower->cost, "gold",
                           WithTowers(before), WithTowers(plan)});
        Defence::Tower complete = plan;
        int priceOfSkills = 0;
        for (size_t skill = 0; skill < tower->mySkills.size(); ++skill) {
            const std::string name = Text("tower/tower_skill_name_" + row + "_" + std::to_string(skill));
            Defence::Tower taught = plan;
            int price = 0;
            for (int level = 0; level < kSkillLevels; ++level) {
                ++taught.skills[skill];
                price += tower->mySkills[skill].skill->GetPrice(level);
                all.push_back(
                    {"tower skill", Numbered(name, level + 1), price, "gold", WithTowers(plan), WithTowers(taught)});
            }
            complete.skills[skill] = kSkillLevels;
            priceOfSkills += price;
        }
        constexpr int kBranchLevel = 3;
        if (tower->level == kBranchLevel)
            all.push_back({"branch of " + TowerSpawner::BasicTower(tower->id)->MyName(),
                           tower->MyName() + " with skills", tower->cost + priceOfSkills, "gold", WithTowers(before),
                           WithTowers(complete), true});
    }
}

// ---- Upgrades

void AddUpgrades(std::vector<Purchase>& all) {
    struct Tree {
        std::string kind, names;
        Defence::Upgrades Defence::*levels;
        const DesignTable<UpgradeCostData>& prices;
    };
    for (const Tree& tree :
         {Tree{"star upgrade", "upgrade", &Defence::upgrades, Tables::silverUpgradeCosts},
          Tree{"violet upgrade", "tower_upgrade_purple", &Defence::violetUpgrades, Tables::purpleUpgradeCosts}})
        for (int line = 0; line < tree.prices.Size(); ++line) {
            Defence defence{.gold = 3000, .heroes = {TrainedHero(0, 10)}};
            if (line == int(UpgradeType::Hero)) {
                defence = {.towers = kOtherTowers, .heroes = kHeroTeam};
            } else {
                for (int branch = 0; branch < 2 * kCopies; ++branch) {
                    defence.towers.push_back({line, 3, branch % 2});
                    defence.towers.push_back(kOtherTowers[size_t(branch) % kOtherTowers.size()]);
                }
            }
            for (int step = 0; step < Upgrade::MAX_LEVEL; ++step) {
                Defence better = defence;
                ++(better.*tree.levels)[size_t(line)];
                const std::string key =
                    tree.names + "/upgrade_name_" + std::to_string(line) + "_" + std::to_string(step);
                all.push_back({Numbered(tree.kind, step + 1), Text(key), tree.prices[line]->StarCost(step), "stars",
                               defence, better});
                defence = better;
            }
        }
}

// ---- Power items

void AddPowerItems(std::vector<Purchase>& all) {
    for (int id = 0; id < Tables::powerItems.Size(); ++id) {
        Defence defence{.towers = {{kArcher, 2}, {kMage, 2}, {kBarracks, 2}}, .heroes = kHeroTeam};
        Defence better = defence;
        better.powerItem = id;
        const std::string name = Phrases::GetItemName({id, 1, int(ItemType::Power)});
        all.push_back({"power item", name, Tables::itemPrices[id]->currencyPrice, "gems", defence, better});
        for (int step = 0; step < Upgrade::MAX_LEVEL; ++step) {
            defence = better;
            ++better.itemUpgrades[size_t(id)];
            const std::string key = "power_up_upgrade/upgrade_name_" + std::to_string(id) + "_" + std::to_string(step);
            all.push_back({Numbered("power item upgrade", step + 1), Text(key),
                           Tables::goldUpgradeCosts[id]->StarCost(step), "stars", defence, better});
        }
    }
}

// ---- Heroes

int PriceOfLevels(int from, int to) {
    int price = 0;
    HeroItem hero(0, 0);
    hero.SetUnlocked(true);
    for (hero.level = from; hero.level < to; ++hero.level) price += HeroShop::LevelUpPrice(hero).quantity;
    return price;
}

void AddHeroes(std::vector<Purchase>& all) {
    for (const auto& row : Tables::heroes) {
        const auto offer = row->id == int(HeroType::Cobble) ? nullptr : HeroShop::OfferOf(row->id);
        if (!offer) continue;
        const std::string name = Text("hero/hero_name" + std::to_string(row->id));
        std::vector<Defence::Hero> companions;
        for (const Defence::Hero& hero : kHeroTeam)
            if (hero.id != row->id && companions.size() < 2) companions.push_back(hero);
        // levels
        for (const bool isAlone : {true, false}) {
            Defence before{.towers = kOtherTowers};
            if (!isAlone) before.heroes = companions;
            const std::string kind = isAlone ? "hero alone" : "third hero";
            const Defence team = before;
            for (int last = 0; const int level : {1, 5, 10, 15, 20}) {
                Defence after = team;
                after.heroes.push_back(TrainedHero(row->id, level));
                all.push_back({kind + ", level " + std::to_string(level), name + " " + std::to_string(level),
                               last == 0 ? offer->currencyPrice : PriceOfLevels(last, level), "gems", before, after});
                before = after, last = level;
            }
        }
        // Skills. The hero has learnt the others, since some only add to those, such as Sable's Loose Ends to her
        // Signature. Everybody knows the first level of the skill that the player casts.
        for (int skill = 0; skill < kHeroSkills; ++skill) {
            Defence untaught{.towers = kOtherTowers, .heroes = {{.id = row->id, .level = 10, .skills = {2, 2, 2, 2}}}};
            untaught.heroes[0].skills[size_t(skill)] = skill == 0;
            Defence taught = untaught;
            int& level = taught.heroes[0].skills[size_t(skill)];
            const int first = level;
            while (level < BuildSettings::Instance().limitMaxSkillHero) {
                ++level;
                const std::string key = std::to_string(row->id) + "_" + std::to_string(skill);
                all.push_back({Numbered(skill == 0 ? "cast hero skill" : "automatic hero skill", level),
                               name + ", " + Numbered(Text("hero/hero_nameskill" + key), level), level - first,
                               "points", untaught, taught, false, companions});
            }
        }
    }
}

// ---- Equipment

void AddEquipment(std::vector<Purchase>& all) {
    Defence plain{.towers = kOtherTowers, .heroes = kHeroTeam};
    constexpr int kStars = 4, kSlots = RuneBag::kSlots;
    for (int type = 0; type < Tables::runes.Size(); ++type)
        for (const int count : {1, kSlots}) {
            Defence equipped = plain;
            for (Defence::Hero& hero : equipped.heroes) hero.runes.assign(size_t(count), {type, kStars});
            all.push_back({count > 1 ? "rune sets" : "rune", Tables::runes[type]->displayName,
                           count * Tables::runeChests[0]->currencyPrice, "gems", plain, equipped});
        }
    for (const auto& skin : Tables::heroSkins) {
        if (skin->skinId == 0) continue;  // what heroes wear at first
        Defence usual{.towers = kOtherTowers, .heroes = {TrainedHero(skin->heroId, 10)}};
        Defence dressed = usual;
        dressed.heroes[0].skin = skin->skinId;
        const std::string name =
            Text("hero/hero_skin_" + std::to_string(skin->heroId) + "_" + std::to_string(skin->skinId));
        const auto offer = SkinOffers::Find(*skin);
        all.push_back({"clothes", name, offer ? offer->currencyPrice : 0, "gems", usual, dressed});
    }
}

}  // namespace

std::vector<Purchase> ListPurchases() {
    std::vector<Purchase> all;
    for (const auto add : {AddTowers, AddUpgrades, AddPowerItems, AddHeroes, AddEquipment}) add(all);
    return all;
}
