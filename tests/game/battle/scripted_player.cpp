#include "scripted_player.h"

#include "base/types/tower_type.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/base_hero.h"
#include "battle/rules/battle_rewards.h"
#include "battle/rules/orders.h"
#include "design/game_tables.h"
#include "features/cup/cup_score_tracker.h"
#include "hud/hero_button.h"
#include "hud/inventory_button.h"
#include "hud/skill_button.h"
#include "hud/tower_ring.h"
#include "picture/camera.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "skill_target.h"

#include <cmath>
#include <iostream>

namespace {

constexpr float kPointDistance = 0.25f;  // between two points of a road
constexpr int kFlyerWeight = 8;          // no unit can block flyers

float MeanDamage(const BaseUnit& unit) { return (unit.minRangedDamage + unit.maxRangedDamage) / 2; }

}  // namespace

std::vector<int> TypicalProgress::Heroes(int mapsWon) {
    std::vector<int> heroes{0};
    if (mapsWon >= 1) heroes.push_back(2);
    if (mapsWon >= 7) heroes.push_back(3);
    return heroes;
}

void TypicalProgress::Grant(int mapsWon, const std::vector<int>& heroes, int starsSpent) {
    Progress& info = Profile<Progress>();
    for (int map = 0; map < mapsWon; ++map) info.GetMap(map)->stars = 3;
    Profile<Money>().RefreshData();
    for (int id : heroes) {
        HeroItem* hero = info.GetHeroItem(id);
        hero->SetUnlocked(true);
        if (starsSpent == 0) continue;
        hero->level = std::min(20, 1 + mapsWon / 2);
        for (int point = hero->FreeSkillPoints(), skill = 1; point > 0; --point, skill = (skill + 1) % 4)
            if (Skill* learnt = hero->GetSkill(skill); learnt->level < 5) ++learnt->level;
    }
    // buy the cheapest upgrade, as long as the stars last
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

ScriptedPlayer::ScriptedPlayer(BattleRun& run, PlayStyle style, uint64_t seed)
    : usesItems(style == PlayStyle::CAREFUL), m_run(run), m_style(style), m_random(seed) {
    StudyMap();
}

// Collects what a player knows after the first try: which enemies come on which path, and how much gold there will be.
void ScriptedPlayer::StudyMap() {
    for (const GateLanes& path : Battle::Current().map->AllLanes()) {
        const Lane& lane = *path.lanes[0];
        auto& road = m_paths.emplace_back();
        for (float at = 0; at < lane.length; at += kPointDistance)
            road.emplace_back(Vec2(lane.PositionAt(at / lane.length)));
    }
    Battle& data = m_run.CurrentBattle();
    float income = float(data.resources.Gold());
    for (const auto& wave : data.mapWaves.waves)
        for (const EnemySpawnInfo& spawn : wave) {
            const BaseEnemy* enemy = EnemySpawner::Instance->FindTemplate(spawn.id);
            if (!enemy) continue;
            std::vector<float>& traffic = m_enemyHealth[spawn.id];
            traffic.resize(m_paths.size());
            traffic[std::min(size_t(spawn.gate), m_paths.size() - 1)] +=
                enemy->maxHealth * float(enemy->IsType(UnitType::FLY) ? kFlyerWeight : 1);
            ++m_enemyCounts[spawn.id];
            income += float(enemy->goldDrop);
        }
    m_slotCost = 0.15f * income / float(Battle::Current().map->Slots().size());
}

BattleReport ScriptedPlayer::Play(float longest) {
    constexpr float kTurnSeconds = 0.2f;
    if (m_style == PlayStyle::CAREFUL) {
        for (int i = 0; i < 40; ++i) TakeTurn(0), m_run.Run(0.3f);
    } else if (m_style != PlayStyle::CARELESS) {
        for (int i = 0; i < 3; ++i) Buy(RandomPurchase()), m_run.Run(0.3f);
    }
    CallWave();
    float calm = 0, alone = 0;
    bool hasSeen = false;
    const auto& data = m_run.CurrentBattle();
    while (!Battle::Current().IsDecided() && m_time < longest) {
        m_run.Run(kTurnSeconds);
        m_time += kTurnSeconds;
        TakeTurn(m_time);
        hasSeen |= Battle::Current().activeEnemyCount > 0;
        calm = hasSeen && Battle::Current().activeEnemyCount < 1 ? calm + kTurnSeconds : 0;
        m_report.longestCalm = std::max(m_report.longestCalm, calm);
        alone = Battle::Current().activeEnemyCount == 1 ? alone + kTurnSeconds : 0;
        m_report.longestSingleEnemy = std::max(m_report.longestSingleEnemy, alone);
        if (data.resources.Gold() > 500 && m_time - m_lastPurchase > 30) m_report.idleShare += kTurnSeconds;
    }
    m_report.idleShare /= m_time;
    m_report.lives = std::max(data.resources.Lives(), 0);
    m_report.goldLeft = data.resources.Gold();
    m_report.minutes = m_time / 60;
    m_report.waves = data.plan.StartedWaves();
    m_report.points = CupScoreTracker::Instance().Result().score;
    const bool isWon = Battle::Current().IsDecided() && m_report.lives > 0;
    m_report.stars =
        isWon ? BattleRewards::CountStars(m_report.lives, data.mapWaves.livesFor2Stars, data.mapWaves.livesFor3Stars)
              : 0;
    return m_report;
}

void ScriptedPlayer::TakeTurn(float time) {
    if (const int lives = m_run.CurrentBattle().resources.Lives();
        std::exchange(m_lives, lives) > lives && printsActions)
        std::cout << "  " << int(time) << " s: " << lives << " lights left\n";
    if (time >= m_nextPurchase) {
        switch (m_style) {
            case PlayStyle::CAREFUL:
                m_nextPurchase = time + 0.6f;
                Buy(BestPurchase());
                break;
            case PlayStyle::ORDINARY:
                m_nextPurchase = time + float(Roll(4, 12));
                Buy(RandomPurchase());
                break;
            case PlayStyle::CARELESS:
                m_nextPurchase = time + float(Roll(25, 45));
                if (time > 10) Buy(RandomPurchase());
                break;
            case PlayStyle::BEGINNER:
                m_nextPurchase = time + 1;
                if (m_report.purchases < 3) Buy(RandomPurchase());
                break;
            case PlayStyle::RANDOM:
                m_nextPurchase = time + float(Roll(2, 6));
                Buy(RandomPurchase());
                break;
            case PlayStyle::NEWCOMER:
                m_nextPurchase = time + 2;
                Buy(RandomPurchase());
        }
    }
    const bool givesOrders =
        m_style == PlayStyle::ORDINARY || m_style == PlayStyle::CAREFUL || m_style == PlayStyle::NEWCOMER;
    if (!givesOrders || time < m_nextOrder || time == 0) return;
    m_nextOrder = time + (m_style == PlayStyle::CAREFUL ? 1.0f : 4.0f);
    CastSkills();
    if (m_style == PlayStyle::NEWCOMER) return;
    SendHeroes();
    UseItems();
    if (m_style == PlayStyle::CAREFUL) CallWave();
}

// ---- The display

bool ScriptedPlayer::PressTowerButton(int slot, int button) {
    Battle::Current().map->Slots().at(size_t(slot))->OnPressed();
    TowerButton* option = TowerRing::Instance->buttons[size_t(button)];
    if (!option->IsActive()) return BattleHud::Instance->ClosePanel(true), false;
    const int gold = m_run.CurrentBattle().resources.Gold();
    option->PressButton();
    option->PressButton();
    BattleHud::Instance->ClosePanel(true);
    return m_run.CurrentBattle().resources.Gold() != gold;
}

void ScriptedPlayer::Tap(Vec2 place) {
    CameraController& camera = *CameraController::Instance;
    camera.SimulateTap(camera.myCamera->ToScreen(place));
}

const BaseTower* ScriptedPlayer::FindTower(int slot) const {
    return Battle::Current().map->Slots()[size_t(slot)]->myTower.Get();
}

bool ScriptedPlayer::Buy(const Purchase& purchase) {
    if (purchase.slot < 0 || purchase.price > m_run.CurrentBattle().resources.Gold()) return false;
    const bool isNew = !FindTower(purchase.slot);
    if (!PressTowerButton(purchase.slot, purchase.button)) return false;
    m_lastPurchase = m_time;
    ++m_report.purchases;
    m_report.goldSpent += purchase.price;
    m_goldSpent += float(purchase.price);
    const BaseTower* tower = FindTower(purchase.slot);
    constexpr int kBranchLevel = 3;
    if (tower && tower->level == kBranchLevel && m_report.firstBranchMinutes == 0)
        m_report.firstBranchMinutes = m_time / 60;
    if (printsActions)
        std::cout << "  " << int(m_time) << " s: " << (tower ? tower->GetNode().name : "?") << " at " << purchase.slot
                  << " for " << purchase.price << ", " << m_run.CurrentBattle().resources.Gold() << " gold left\n";
    if (!tower || tower->id != int(TowerType::Barrack)) return true;
    m_soldierGold += float(purchase.price);
    if (!isNew || m_style != PlayStyle::CAREFUL) return true;
    // put the rally point where the other towers shoot
    const Vec2 place = tower->GetNode().Position();
    const auto distance = [&](const std::vector<Vec2>& road) {
        float least = 1e9f;
        for (Vec2 point : road) least = std::min(least, (point - place).Length());
        return least;
    };
    const int gate = int(std::ranges::min_element(m_paths, {}, distance) - m_paths.begin());
    const Vec2 post = BestPosition(gate, place, tower->rallyRange * 0.95f);
    Battle::Current().map->Slots()[size_t(purchase.slot)]->OnPressed();
    TowerRing::Instance->buttons[3]->PressButton();
    Tap(post);
    m_run.Run(0.1f);
    return true;
}

// ---- Purchases

std::vector<ScriptedPlayer::Purchase> ScriptedPlayer::PossiblePurchases() const {
    std::vector<Purchase> offers;
    const Battle& data = Battle::Current();
    const auto offer = [&](int slot, int button, const BaseTower* tower) {
        if (tower && data.CanBuild(tower->id, tower->level, tower->branch))
            offers.push_back({slot, button, tower, tower->cost});
    };
    const int slots = int(Battle::Current().map->Slots().size());
    for (int slot = 0; slot < slots; ++slot) {
        const BaseTower* tower = FindTower(slot);
        if (!tower) {
            for (const char line : towerLines) offer(slot, line - '0', TowerSpawner::BasicTower(line - '0'));
        } else if (tower->nextLevelTowers.size() == 1) {
            offer(slot, 4, tower->nextLevelTowers[0]);
        } else {
            constexpr int kButtons[] = {0, 1, 6};
            for (size_t branch = 0; branch < tower->nextLevelTowers.size(); ++branch)
                offer(slot, kButtons[branch], tower->nextLevelTowers[branch]);
            for (size_t skill = 0; tower->nextLevelTowers.empty() && skill < tower->mySkills.size(); ++skill)
                if (const int next = tower->mySkills[skill].level + 1; next < kSkillLevels)
                    offers.push_back({slot, int(skill), nullptr, tower->mySkills[skill].skill->GetPrice(next)});
        }
    }
    return offers;
}

// Useful damage per second against one kind of enemy: less what its armour absorbs and what the last hit wastes.
float ScriptedPlayer::DamagePerSecond(const BaseTower& tower, int kind) {
    const BaseEnemy& enemy = *EnemySpawner::Instance->FindTemplate(kind);
    if (tower.id == int(TowerType::Barrack)) return 0;
    if (tower.id == int(TowerType::Golem) && enemy.IsType(UnitType::FLY)) return 0;
    const auto [found, isNew] = m_damageCache.try_emplace({&tower, kind});
    if (!isNew) return found->second;
    const float defence = tower.id == int(TowerType::Mage) ? enemy.maxResistance : enemy.maxArmor;
    const float hits = std::ceil(enemy.maxHealth / (MeanDamage(tower) * 100 / (100 + defence)));
    const float crowd = tower.id == int(TowerType::Golem) ? 2.2f : 1;
    return found->second = enemy.maxHealth / hits / tower.maxAttackInterval * crowd;
}

// How much of a path lies within `radius` around `place`.
static float LengthWithin(const std::vector<Vec2>& path, float radius, Vec2 place) {
    const auto isNear = [&](Vec2 point) { return (point - place).Length() <= radius; };
    return kPointDistance * float(std::ranges::count_if(path, isNear));
}

// The damage that a tower can do to each kind of enemy on each path.
std::vector<float> ScriptedPlayer::DamageByPath(const BaseTower& tower, Vec2 place) {
    std::vector<float> worth, seen;
    for (const std::vector<Vec2>& path : m_paths) seen.push_back(LengthWithin(path, tower.maxAttackRange, place));
    for (const auto& [kind, traffic] : m_enemyHealth)
        for (const float length : seen) worth.push_back(length * DamagePerSecond(tower, kind));
    return worth;
}

// Damage counts more against enemies that the existing towers can hardly stop.
float ScriptedPlayer::DefenceGain(const std::vector<float>& after, const std::vector<float>& before) const {
    constexpr float kOthers = 30;  // what soldiers and heroes do against every enemy
    float gain = 0;
    size_t place = 0;
    for (const auto& [kind, traffic] : m_enemyHealth)
        for (const float health : traffic) {
            gain += health * (after[place] - before[place]) / (kOthers + m_towerDamage[place]);
            ++place;
        }
    return gain;
}

// The tower with the most useful damage for its price. A fifth of the gold goes to soldiers.
ScriptedPlayer::Purchase ScriptedPlayer::BestPurchase() {
    const std::vector<Purchase> offers = PossiblePurchases();
    const auto placeOf = [](int slot) {
        return Vec2(Battle::Current().map->Slots()[size_t(slot)]->GetNode().Position());
    };
    const int slots = int(Battle::Current().map->Slots().size());
    std::vector<int> lines(4);
    std::vector<const BaseTower*> barracks;
    m_towerDamage.assign(m_enemyHealth.size() * m_paths.size(), 0);
    for (int slot = 0; slot < slots; ++slot) {
        const BaseTower* tower = FindTower(slot);
        if (!tower) continue;
        ++lines[size_t(tower->id)];
        if (tower->id == int(TowerType::Barrack)) barracks.push_back(tower);
        const std::vector<float> worth = DamageByPath(*tower, placeOf(slot));
        for (size_t i = 0; i < worth.size(); ++i) m_towerDamage[i] += worth[i];
    }

    // soldiers
    if (m_soldierGold <= 0.2f * m_goldSpent && m_goldSpent > 0) {
        const size_t wanted = slots < 9 ? 1 : 2;
        const bool isNew = barracks.size() < wanted && (barracks.empty() || barracks[0]->level >= 1);
        const Vec2 middle = BestPosition(int(barracks.size() % m_paths.size()));
        const Purchase* best = nullptr;
        const auto rank = [&](const Purchase& offer) {
            if (!isNew) return std::pair(false, float(offer.tower->level));
            // leave the best views to towers that shoot, if the flag reaches the middle from elsewhere, too
            const Vec2 place = placeOf(offer.slot);
            const float distance = (place - middle).Length(), reach = offer.tower->maxRallyRange;
            if (distance > reach) return std::pair(true, distance);
            float view = 0;
            for (const std::vector<Vec2>& path : m_paths) view += LengthWithin(path, reach, place);
            return std::pair(false, view);
        };
        for (const Purchase& offer : offers)
            if (offer.tower && offer.tower->id == int(TowerType::Barrack) && isNew == !FindTower(offer.slot))
                if (!best || rank(offer) < rank(*best)) best = &offer;
        if (best) return *best;
    }

    Purchase best;
    float most = 0;
    const bool hasFlyers = std::ranges::any_of(m_enemyCounts, [](const auto& kind) {
        return EnemySpawner::Instance->FindTemplate(kind.first)->IsType(UnitType::FLY);
    });
    const float shares[] = {0.5f, 0, 0.5f, hasFlyers ? 0.2f : 0.35f};
    for (const Purchase& offer : offers) {
        if (!offer.tower || offer.tower->id == int(TowerType::Barrack)) continue;
        const BaseTower* old = FindTower(offer.slot);
        const int line = offer.tower->id;
        if (!old && lines[size_t(line)] >= int(std::ceil(float(slots) * shares[line]))) continue;
        const Vec2 place = placeOf(offer.slot);
        const std::vector<float> before = old ? DamageByPath(*old, place) : std::vector<float>(m_towerDamage.size());
        const float rate =
            DefenceGain(DamageByPath(*offer.tower, place), before) / (float(offer.price) + (old ? 0 : m_slotCost));
        if (rate > most) best = offer, most = rate;
    }
    if (best.slot >= 0) return best;
    // only skills are left to buy
    const auto cheapest = std::ranges::min_element(offers, {}, &Purchase::price);
    return cheapest != offers.end() ? *cheapest : best;
}

// Builds one tower of each kind. From then on upgrades the lowest tower as often as it builds a new one.
ScriptedPlayer::Purchase ScriptedPlayer::NextKindInTurn() {
    std::vector<Purchase> offers = PossiblePurchases();
    int built = 0;
    for (int slot = 0; slot < int(Battle::Current().map->Slots().size()); ++slot) built += FindTower(slot) != nullptr;
    const bool wantsNew = built < 4 || Roll(0, 2) == 0;
    std::erase_if(offers, [&](const Purchase& offer) {
        return !offer.tower || !FindTower(offer.slot) != wantsNew || (wantsNew && offer.button != built % 4);
    });
    if (offers.empty()) return {};
    if (wantsNew) return offers[size_t(Roll(0, int(offers.size())))];
    return *std::ranges::min_element(offers, {}, [](const Purchase& offer) { return offer.tower->level; });
}

ScriptedPlayer::Purchase ScriptedPlayer::RandomPurchase() {
    if (m_style == PlayStyle::NEWCOMER) return NextKindInTurn();
    std::vector<Purchase> offers = PossiblePurchases();
    if (m_style == PlayStyle::RANDOM) {
        const int gold = m_run.CurrentBattle().resources.Gold();
        std::erase_if(offers, [&](const Purchase& offer) { return !offer.tower || offer.price > gold; });
        return offers.empty() ? Purchase{} : offers[size_t(Roll(0, int(offers.size())))];
    }
    const bool wantsNew = m_style != PlayStyle::ORDINARY || Roll(0, 10) < 7;
    std::vector<Purchase> wanted = offers;
    std::erase_if(wanted, [&](const Purchase& offer) { return !FindTower(offer.slot) != wantsNew; });
    if (wanted.empty() && m_style == PlayStyle::ORDINARY) wanted = offers;
    return wanted.empty() ? Purchase{} : wanted[size_t(Roll(0, int(wanted.size())))];
}

// The point of a path that most towers can reach, rather near its end. If `within` is set, at most this far from
// `about`.
Vec2 ScriptedPlayer::BestPosition(int gate, Vec2 about, float within) {
    const std::vector<Vec2>& road = m_paths[size_t(gate)];
    Vec2 best = within > 0 ? about : road[road.size() / 2];
    float most = -1, nearest = 1e9f;
    for (size_t i = road.size() / 5; i + 20 < road.size(); i += 2) {
        const float distance = (road[i] - about).Length();
        if (within > 0 && distance > within) {
            if (most < 0 && distance < nearest) nearest = distance, best = road[i];
            continue;
        }
        float value = float(i) / float(road.size());
        for (int slot = 0; slot < int(Battle::Current().map->Slots().size()); ++slot)
            if (const BaseTower* tower = FindTower(slot))
                if ((road[i] - Vec2(tower->GetNode().Position())).Length() < 2.6f)
                    value += MeanDamage(*tower) / tower->maxAttackInterval;
        if (value > most) most = value, best = road[i];
    }
    return best;
}

// ---- Heroes, items, waves

void ScriptedPlayer::SendHeroes() {
    std::vector<HeroButton*> buttons;
    Battle::Current().GetNode().GetAll(buttons);
    int number = 0;
    for (HeroButton* button : buttons) {
        BaseHero* hero = button->MyHero();
        if (!hero) continue;
        const int gate = number++ % int(m_paths.size());
        if (hero->IsDeadOrDying() || hero->myState == HeroState::ATTACK || hero->myState == HeroState::SKILL) continue;
        const std::vector<BaseEnemy*> enemies = LivingEnemies();
        // a player who only waits for the last enemy's defeat sends all heroes there
        const BaseEnemy* last = Battle::Current().hasSpawnedAll && enemies.size() == 1 ? enemies[0] : nullptr;
        Vec2 post = last ? Vec2(last->GetFuturePosition(1)) : BestPosition(gate);
        if (m_style == PlayStyle::CAREFUL && !last) {
            // stop the enemy that is closest to the exit
            const BaseEnemy* first = nullptr;
            for (const BaseEnemy* enemy : enemies)
                if (!enemy->IsType(UnitType::FLY) && enemy->LaneProgress() > 0.75f &&
                    (!first || enemy->LaneProgress() > first->LaneProgress()))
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
    Battle::Current().GetNode().GetAll(buttons);
    for (HeroButton* button : buttons) {
        BaseHero* hero = button->MyHero();
        const std::optional<Vec2> place = hero ? FindSkillTarget(*hero) : std::nullopt;
        if (!place) continue;
        button->skillButton->OnPressed();
        if (hero->skillModule.PlayerSkill()->needsTargetPosition) Tap(*place);
        m_run.Run(0.1f);
    }
}

// Uses stars or frost against enemies that are close to the exit.
void ScriptedPlayer::UseItems() {
    if (!usesItems) return;
    Vec2 best;
    int most = 0;
    const auto enemies = LivingEnemies();
    for (const BaseEnemy* enemy : enemies) {
        if (enemy->LaneProgress() < 0.8f) continue;
        int livesLost = 0;
        for (const BaseEnemy* other : enemies)
            if ((other->Position() - enemy->Position()).Length() < 1) livesLost += other->livesLost;
        if (livesLost > most) most = livesLost, best = enemy->Position();
    }
    if (most < 3) return;
    for (ItemButton* item : InventoryButton::Instance->itemButtons) {
        if (item->myItem->id > int(PowerType::Frozen) || item->myImage->grey) continue;
        item->OnPressed();
        if (BattleHud::Instance->UIState() != UI_STATE::TARGET) continue;
        Tap(best);
        m_run.Run(0.1f);
        return;
    }
}

// Calls the first wave at once, and the others when few enemies are left.
void ScriptedPlayer::CallWave() {
    if (m_run.CurrentBattle().plan.StartedWaves() > 0) {
        float left = 0, farthest = 0;
        for (const BaseEnemy* enemy : LivingEnemies())
            left += enemy->health, farthest = std::max(farthest, enemy->LaneProgress());
        const float strength =
            std::accumulate(m_towerDamage.begin(), m_towerDamage.end(), 0.0f) / float(m_towerDamage.size());
        if (farthest > 0.5f || left > 0.15f * strength ||
            m_run.CurrentBattle().resources.Lives() < m_run.CurrentBattle().mapWaves.livesFor3Stars)
            return;
    }
    Orders::CallWave();
}
