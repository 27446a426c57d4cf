#include "scripted_player.h"

#include "base/types/tower_type.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/conduct/orders.h"
#include "battle/conduct/spoils.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/base_hero.h"
#include "design/game_tables.h"
#include "features/cup/cup_battle.h"
#include "hud/hero_button.h"
#include "hud/inventory_button.h"
#include "hud/skill_button.h"
#include "hud/tower_ring.h"
#include "picture/camera.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"

#include <cmath>
#include <iostream>

namespace {

constexpr float kStep = 0.25f;   // between two points of a road
constexpr int kFlyerWeight = 8;  // nobody can hold them

std::vector<BaseEnemy*> Living() {
    std::vector<BaseEnemy*> all;
    EnemySpawner::Instance->GetNode().GetAll(all);
    std::erase_if(all, [](const BaseEnemy* enemy) { return !enemy->IsActive() || enemy->HasFallen(); });
    return all;
}

float Damage(const BaseUnit& unit) { return (unit.minRangedDamage + unit.maxRangedDamage) / 2; }

}  // namespace

std::vector<int> Belongings::Heroes(int mapsWon) {
    std::vector<int> heroes{0};
    if (mapsWon >= 1) heroes.push_back(2);
    if (mapsWon >= 7) heroes.push_back(3);
    return heroes;
}

void Belongings::Grant(int mapsWon, const std::vector<int>& heroes, int starsSpent) {
    Progress& info = Profile<Progress>();
    for (int map = 0; map < mapsWon; ++map) info.GetMap(map)->star = 3;
    Profile<Money>().RefreshData();
    for (int id : heroes) {
        HeroItem* hero = info.GetHeroItem(id);
        hero->SetUnlock(true);
        if (starsSpent == 0) continue;
        hero->level = std::min(20, 1 + mapsWon / 2);
        for (int point = hero->FreeSkillPoints(), skill = 1; point > 0; --point, skill = (skill + 1) % 4)
            if (Skill* learnt = hero->GetSkill(skill); learnt->level < 5) ++learnt->level;
    }
    // always the cheapest next step
    const auto price = [&](UpgradeType line) {
        const int level = info.GetTowerUpgradeLevel(line);
        constexpr int kPrices[] = {1, 2, 4, 6, 9, 1000};
        return kPrices[level];
    };
    for (int stars = starsSpent * mapsWon;;) {
        const std::array order{UpgradeType::Mage, UpgradeType::Archer, UpgradeType::Hero, UpgradeType::Barrack,
                               UpgradeType::Golem};
        const UpgradeType line = *std::ranges::min_element(order, {}, price);
        if (price(line) > stars) break;
        stars -= price(line);
        ++info.towerUpgrades[size_t(line)].level;
    }
}

ScriptedPlayer::ScriptedPlayer(BattleRun& run, Care care, uint64_t seed)
    : usesItems(care == Care::CAREFUL), m_run(run), m_care(care), m_chance(seed) {
    Learn();
}

// Who comes on which road, and how much gold there will be: what a player knows who has seen the map once.
void ScriptedPlayer::Learn() {
    for (const Path& path : Battle::Now().map->Paths()) {
        const WayPoint& lane = *path.wayPoint[0];
        auto& road = m_roads.emplace_back();
        for (float at = 0; at < lane.length; at += kStep)
            road.emplace_back(Vec2(lane.GetPositionByPercent(at / lane.length)));
    }
    Battle& data = m_run.Data();
    float income = float(data.purse.Gold());
    for (const auto& wave : data.table.waves)
        for (const EnemySpawnInfo& spawn : wave) {
            const BaseEnemy* enemy = EnemySpawner::Instance->Peek(spawn.id);
            if (!enemy) continue;
            std::vector<float>& traffic = m_traffic[spawn.id];
            traffic.resize(m_roads.size());
            traffic[std::min(size_t(spawn.gate), m_roads.size() - 1)] +=
                enemy->maxHealth * float(enemy->IsType(UnitType::FLY) ? kFlyerWeight : 1);
            ++m_kinds[spawn.id];
            income += float(enemy->goldDrop);
        }
    m_rent = 0.15f * income / float(Battle::Now().map->Slots().size());
}

BattleReport ScriptedPlayer::Play(float longest) {
    constexpr float kThink = 0.2f;
    if (m_care == Care::CAREFUL) {
        for (int i = 0; i < 40; ++i) Think(0), m_run.Run(0.3f);
    } else if (m_care != Care::CARELESS) {
        for (int i = 0; i < 3; ++i) Buy(Whim()), m_run.Run(0.3f);
    }
    CallWave();
    float calm = 0, alone = 0;
    bool hasSeen = false;
    const auto& data = m_run.Data();
    while (!Battle::Now().IsDecided() && m_time < longest) {
        m_run.Run(kThink);
        m_time += kThink;
        Think(m_time);
        hasSeen |= Battle::Now().activeEnemy > 0;
        calm = hasSeen && Battle::Now().activeEnemy < 1 ? calm + kThink : 0;
        m_report.calm = std::max(m_report.calm, calm);
        alone = Battle::Now().activeEnemy == 1 ? alone + kThink : 0;
        m_report.alone = std::max(m_report.alone, alone);
        if (data.purse.Gold() > 500 && m_time - m_lastPurchase > 30) m_report.idle += kThink;
    }
    m_report.idle /= m_time;
    m_report.lives = std::max(data.purse.CurrentHealth(), 0);
    m_report.left = data.purse.Gold();
    m_report.minutes = m_time / 60;
    m_report.waves = data.plan.CurrentWave();
    m_report.points = CupBattle::Instance().Result().score;
    const bool isWon = Battle::Now().IsDecided() && m_report.lives > 0;
    m_report.stars = isWon ? Spoils::CountStars(m_report.lives, data.table.rate2Star, data.table.rate3Star) : 0;
    return m_report;
}

void ScriptedPlayer::Think(float time) {
    if (const int lives = m_run.Data().purse.CurrentHealth(); std::exchange(m_lives, lives) > lives && isTalkative)
        std::cout << "  " << int(time) << " s: " << lives << " lights left\n";
    if (time >= m_nextPurchase) {
        switch (m_care) {
            case Care::CAREFUL:
                m_nextPurchase = time + 0.6f;
                Buy(Best());
                break;
            case Care::ORDINARY:
                m_nextPurchase = time + float(Roll(4, 12));
                Buy(Whim());
                break;
            case Care::CARELESS:
                m_nextPurchase = time + float(Roll(25, 45));
                if (time > 10) Buy(Whim());
                break;
            case Care::BEGINNER:
                m_nextPurchase = time + 1;
                if (m_report.purchases < 3) Buy(Whim());
                break;
            case Care::RANDOM:
                m_nextPurchase = time + float(Roll(2, 6));
                Buy(Whim());
                break;
            case Care::NEWCOMER:
                m_nextPurchase = time + 2;
                Buy(Whim());
        }
    }
    const bool givesOrders = m_care == Care::ORDINARY || m_care == Care::CAREFUL || m_care == Care::NEWCOMER;
    if (!givesOrders || time < m_nextOrder || time == 0) return;
    m_nextOrder = time + (m_care == Care::CAREFUL ? 1.0f : 4.0f);
    CastSkills();
    if (m_care == Care::NEWCOMER) return;
    SendHeroes();
    UseItems();
    if (m_care == Care::CAREFUL) CallWave();
}

// ---- The display

bool ScriptedPlayer::Press(int slot, int button) {
    Battle::Now().map->Slots().at(size_t(slot))->OnPressed();
    TowerButton* option = TowerRing::Instance->myButton[size_t(button)];
    if (!option->IsActive()) return BattleHud::Instance->CloseCurrentUI(true), false;
    const int gold = m_run.Data().purse.Gold();
    option->PressButton();
    option->PressButton();
    BattleHud::Instance->CloseCurrentUI(true);
    return m_run.Data().purse.Gold() != gold;
}

void ScriptedPlayer::Tap(Vec2 place) {
    CameraController& camera = *CameraController::Instance;
    camera.SelectPointTutorial(camera.myCamera->ToScreen(place));
}

const BaseTower* ScriptedPlayer::TowerAt(int slot) const {
    return Battle::Now().map->Slots()[size_t(slot)]->myTower.Get();
}

bool ScriptedPlayer::Buy(const Purchase& wish) {
    if (wish.slot < 0 || wish.price > m_run.Data().purse.Gold()) return false;
    const bool isNew = !TowerAt(wish.slot);
    if (!Press(wish.slot, wish.button)) return false;
    m_lastPurchase = m_time;
    ++m_report.purchases;
    m_report.spent += wish.price;
    m_spent += float(wish.price);
    const BaseTower* tower = TowerAt(wish.slot);
    constexpr int kBranchLevel = 3;
    if (tower && tower->level == kBranchLevel && m_report.firstBranch == 0) m_report.firstBranch = m_time / 60;
    if (isTalkative)
        std::cout << "  " << int(m_time) << " s: " << (tower ? tower->GetNode().name : "?") << " at " << wish.slot
                  << " for " << wish.price << ", " << m_run.Data().purse.Gold() << " gold left\n";
    if (!tower || tower->id != int(TowerType::Barrack)) return true;
    m_soldiers += float(wish.price);
    if (!isNew || m_care != Care::CAREFUL) return true;
    // the flag goes where the other towers shoot
    const Vec2 place = tower->GetNode().Position();
    const auto distance = [&](const std::vector<Vec2>& road) {
        float least = 1e9f;
        for (Vec2 point : road) least = std::min(least, (point - place).Length());
        return least;
    };
    const int gate = int(std::ranges::min_element(m_roads, {}, distance) - m_roads.begin());
    const Vec2 post = BestPost(gate, place, tower->rallyRange * 0.95f);
    Battle::Now().map->Slots()[size_t(wish.slot)]->OnPressed();
    TowerRing::Instance->myButton[3]->PressButton();
    Tap(post);
    m_run.Run(0.1f);
    return true;
}

// ---- Purchases

std::vector<ScriptedPlayer::Purchase> ScriptedPlayer::Offers() const {
    std::vector<Purchase> offers;
    const Battle& data = Battle::Now();
    const auto offer = [&](int slot, int button, const BaseTower* tower) {
        if (tower && data.MayBuild(tower->id, tower->level, tower->branch))
            offers.push_back({slot, button, tower, tower->GetCost()});
    };
    const int slots = int(Battle::Now().map->Slots().size());
    for (int slot = 0; slot < slots; ++slot) {
        const BaseTower* tower = TowerAt(slot);
        if (!tower) {
            for (const char line : lines) offer(slot, line - '0', TowerSpawner::BasicTower(line - '0'));
        } else if (tower->nextLevelTower.size() == 1) {
            offer(slot, 4, tower->nextLevelTower[0]);
        } else {
            constexpr int kButtons[] = {0, 1, 6};
            for (size_t branch = 0; branch < tower->nextLevelTower.size(); ++branch)
                offer(slot, kButtons[branch], tower->nextLevelTower[branch]);
            for (size_t skill = 0; tower->nextLevelTower.empty() && skill < tower->mySkills.size(); ++skill)
                if (const int next = tower->mySkills[skill].level + 1; next < kSkillLevels)
                    offers.push_back({slot, int(skill), nullptr, tower->mySkills[skill].skill->GetPrice(next)});
        }
    }
    return offers;
}

// Damage a second that helps against one kind: less what armor keeps off, and what the last hit has too much.
float ScriptedPlayer::Power(const BaseTower& tower, int kind) {
    const BaseEnemy& enemy = *EnemySpawner::Instance->Peek(kind);
    if (tower.id == int(TowerType::Barrack)) return 0;
    if (tower.id == int(TowerType::Golem) && enemy.IsType(UnitType::FLY)) return 0;
    const auto [found, isNew] = m_powers.try_emplace({&tower, kind});
    if (!isNew) return found->second;
    const float guard = tower.id == int(TowerType::Mage) ? enemy.maxResistance : enemy.maxArmor;
    const float hits = std::ceil(enemy.maxHealth / (Damage(tower) * 100 / (100 + guard)));
    const float crowd = tower.id == int(TowerType::Golem) ? 2.2f : 1;
    return found->second = enemy.maxHealth / hits / tower.maxAttackSpeed * crowd;
}

// Damage that it can do to each kind on each road.
std::vector<float> ScriptedPlayer::Worth(const BaseTower& tower, Vec2 place) {
    std::vector<float> worth, seen;
    for (const std::vector<Vec2>& road : m_roads)
        seen.push_back(kStep * float(std::ranges::count_if(road, [&](Vec2 point) {
                           return (point - place).Length() <= tower.maxAttackRange;
                       })));
    for (const auto& [kind, traffic] : m_traffic)
        for (const float length : seen) worth.push_back(length * Power(tower, kind));
    return worth;
}

// Whoever is hardly held off counts far more than those who are well guarded against.
float ScriptedPlayer::Gain(const std::vector<float>& after, const std::vector<float>& before) const {
    constexpr float kOthers = 30;  // what soldiers and heroes do, who stop everybody a little
    float gain = 0;
    size_t place = 0;
    for (const auto& [kind, traffic] : m_traffic)
        for (const float health : traffic) {
            gain += health * (after[place] - before[place]) / (kOthers + m_guard[place]);
            ++place;
        }
    return gain;
}

// Most damage for the money, a fifth of it for soldiers.
ScriptedPlayer::Purchase ScriptedPlayer::Best() {
    const std::vector<Purchase> offers = Offers();
    const auto placeOf = [](int slot) { return Vec2(Battle::Now().map->Slots()[size_t(slot)]->GetNode().Position()); };
    const int slots = int(Battle::Now().map->Slots().size());
    std::vector<int> lines(4);
    std::vector<const BaseTower*> barracks;
    m_guard.assign(m_traffic.size() * m_roads.size(), 0);
    for (int slot = 0; slot < slots; ++slot) {
        const BaseTower* tower = TowerAt(slot);
        if (!tower) continue;
        ++lines[size_t(tower->id)];
        if (tower->id == int(TowerType::Barrack)) barracks.push_back(tower);
        const std::vector<float> worth = Worth(*tower, placeOf(slot));
        for (size_t i = 0; i < worth.size(); ++i) m_guard[i] += worth[i];
    }

    // soldiers
    if (m_soldiers <= 0.2f * m_spent && m_spent > 0) {
        const size_t wanted = slots < 9 ? 1 : 2;
        const bool isNew = barracks.size() < wanted && (barracks.empty() || barracks[0]->level >= 1);
        const Vec2 middle = BestPost(int(barracks.size() % m_roads.size()));
        const Purchase* best = nullptr;
        const auto rank = [&](const Purchase& offer) {
            return isNew ? (placeOf(offer.slot) - middle).Length() : float(offer.tower->level);
        };
        for (const Purchase& offer : offers)
            if (offer.tower && offer.tower->id == int(TowerType::Barrack) && isNew == !TowerAt(offer.slot))
                if (!best || rank(offer) < rank(*best)) best = &offer;
        if (best) return *best;
    }

    Purchase best;
    float most = 0;
    const bool hasFlyers = std::ranges::any_of(
        m_kinds, [](const auto& kind) { return EnemySpawner::Instance->Peek(kind.first)->IsType(UnitType::FLY); });
    const float shares[] = {0.5f, 0, 0.5f, hasFlyers ? 0.2f : 0.35f};
    for (const Purchase& offer : offers) {
        if (!offer.tower || offer.tower->id == int(TowerType::Barrack)) continue;
        const BaseTower* old = TowerAt(offer.slot);
        const int line = offer.tower->id;
        if (!old && lines[size_t(line)] >= int(std::ceil(float(slots) * shares[line]))) continue;
        const Vec2 place = placeOf(offer.slot);
        const std::vector<float> before = old ? Worth(*old, place) : std::vector<float>(m_guard.size());
        const float rate = Gain(Worth(*offer.tower, place), before) / (float(offer.price) + (old ? 0 : m_rent));
        if (rate > most) best = offer, most = rate;
    }
    if (best.slot >= 0) return best;
    // nothing but skills is left
    const auto cheapest = std::ranges::min_element(offers, {}, &Purchase::price);
    return cheapest != offers.end() ? *cheapest : best;
}

// The next kind, until there is one of each; from then on as often an improvement, of the simplest tower.
ScriptedPlayer::Purchase ScriptedPlayer::NextInTurn() {
    std::vector<Purchase> offers = Offers();
    int built = 0;
    for (int slot = 0; slot < int(Battle::Now().map->Slots().size()); ++slot) built += TowerAt(slot) != nullptr;
    const bool wantsNew = built < 4 || Roll(0, 2) == 0;
    std::erase_if(offers, [&](const Purchase& offer) {
        return !offer.tower || !TowerAt(offer.slot) != wantsNew || (wantsNew && offer.button != built % 4);
    });
    if (offers.empty()) return {};
    if (wantsNew) return offers[size_t(Roll(0, int(offers.size())))];
    return *std::ranges::min_element(offers, {}, [](const Purchase& offer) { return offer.tower->level; });
}

ScriptedPlayer::Purchase ScriptedPlayer::Whim() {
    if (m_care == Care::NEWCOMER) return NextInTurn();
    std::vector<Purchase> offers = Offers();
    if (m_care == Care::RANDOM) {
        const int gold = m_run.Data().purse.Gold();
        std::erase_if(offers, [&](const Purchase& offer) { return !offer.tower || offer.price > gold; });
        return offers.empty() ? Purchase{} : offers[size_t(Roll(0, int(offers.size())))];
    }
    const bool wantsNew = m_care != Care::ORDINARY || Roll(0, 10) < 7;
    std::vector<Purchase> wanted = offers;
    std::erase_if(wanted, [&](const Purchase& offer) { return !TowerAt(offer.slot) != wantsNew; });
    if (wanted.empty() && m_care == Care::ORDINARY) wanted = offers;
    return wanted.empty() ? Purchase{} : wanted[size_t(Roll(0, int(wanted.size())))];
}

// The place on a road that most towers see, rather late than early.
Vec2 ScriptedPlayer::BestPost(int gate, Vec2 about, float within) {
    const std::vector<Vec2>& road = m_roads[size_t(gate)];
    Vec2 best = within > 0 ? about : road[road.size() / 2];
    float most = -1, nearest = 1e9f;
    for (size_t i = road.size() / 5; i + 20 < road.size(); i += 2) {
        const float distance = (road[i] - about).Length();
        if (within > 0 && distance > within) {
            if (most < 0 && distance < nearest) nearest = distance, best = road[i];
            continue;
        }
        float value = float(i) / float(road.size());
        for (int slot = 0; slot < int(Battle::Now().map->Slots().size()); ++slot)
            if (const BaseTower* tower = TowerAt(slot))
                if ((road[i] - Vec2(tower->GetNode().Position())).Length() < 2.6f)
                    value += Damage(*tower) / tower->maxAttackSpeed;
        if (value > most) most = value, best = road[i];
    }
    return best;
}

// ---- Heroes, items, waves

void ScriptedPlayer::SendHeroes() {
    std::vector<HeroButton*> buttons;
    Battle::Now().GetNode().GetAll(buttons);
    int number = 0;
    for (HeroButton* button : buttons) {
        BaseHero* hero = button->MyHero();
        if (!hero) continue;
        const int gate = number++ % int(m_roads.size());
        if (hero->HasFallen() || hero->myState == HeroState::ATTACK || hero->myState == HeroState::SKILL) continue;
        Vec2 post = BestPost(gate);
        if (m_care == Care::CAREFUL) {
            // whoever is about to get through comes first
            const BaseEnemy* first = nullptr;
            for (const BaseEnemy* enemy : Living())
                if (!enemy->IsType(UnitType::FLY) && enemy->GetProgress() > 0.75f &&
                    (!first || enemy->GetProgress() > first->GetProgress()))
                    first = enemy;
            if (first && number == 1) post = first->GetFuturePosition(1);
        }
        if ((post - Vec2(hero->movementModule->rallyPoint)).Length() < 1) continue;
        if ((post - Vec2(hero->Position())).Length() < 1) continue;
        button->OnPressed();
        Tap(post);
        m_run.Run(0.1f);
    }
}

void ScriptedPlayer::CastSkills() {
    std::vector<HeroButton*> buttons;
    Battle::Now().GetNode().GetAll(buttons);
    for (HeroButton* button : buttons) {
        BaseHero* hero = button->MyHero();
        if (!hero || hero->HasFallen() || hero->skillModule.charges.SecondsLeft() > 0) continue;
        const BaseHeroSkill* skill = hero->skillModule.GetSkillCurrent();
        if (!skill || !skill->isReady) continue;
        // where most stand together, within a short walk unless it reaches everywhere
        constexpr float kCrowd = 1.2f, kWalk = 2.5f;
        const float way = skill->moveToUse && skill->range == 0 ? 100 : kWalk;
        const auto enemies = Living();
        Vec2 best;
        int most = 0;
        for (const BaseEnemy* enemy : enemies) {
            if (enemy->IsType(UnitType::FLY) || (enemy->Position() - hero->Position()).Length() > way) continue;
            int crowd = enemy->IsType(UnitType::BOSS) ? 3 : 0;
            for (const BaseEnemy* other : enemies)
                crowd += (other->Position() - enemy->Position()).Length() < kCrowd && !other->IsType(UnitType::FLY);
            if (crowd > most) most = crowd, best = enemy->Position();
        }
        if (most < 3) continue;
        button->mySkill->OnPressed();
        if (skill->moveToUse) Tap(best);
        m_run.Run(0.1f);
    }
}

// Stars or frost for those who would get through.
void ScriptedPlayer::UseItems() {
    if (!usesItems) return;
    Vec2 best;
    int most = 0;
    const auto enemies = Living();
    for (const BaseEnemy* enemy : enemies) {
        if (enemy->GetProgress() < 0.8f) continue;
        int cost = 0;
        for (const BaseEnemy* other : enemies)
            if ((other->Position() - enemy->Position()).Length() < 1) cost += other->cost;
        if (cost > most) most = cost, best = enemy->Position();
    }
    if (most < 3) return;
    for (ItemButton* item : InventoryButton::Instance->myItemButton) {
        if (item->myItem->id > int(PowerType::Frozen) || item->myImage->grey) continue;
        item->OnPressed();
        if (BattleHud::Instance->MyUIState() != UI_STATE::TARGET) continue;
        Tap(best);
        m_run.Run(0.1f);
        return;
    }
}

// The first one at once, the others when hardly anybody is left on the roads.
void ScriptedPlayer::CallWave() {
    if (m_run.Data().plan.CurrentWave() > 0) {
        float left = 0, farthest = 0;
        for (const BaseEnemy* enemy : Living())
            left += enemy->health, farthest = std::max(farthest, enemy->GetProgress());
        const float strength = std::accumulate(m_guard.begin(), m_guard.end(), 0.0f) / float(m_guard.size());
        if (farthest > 0.5f || left > 0.15f * strength ||
            m_run.Data().purse.CurrentHealth() < m_run.Data().table.rate3Star)
            return;
    }
    Orders::CallWave();
}
