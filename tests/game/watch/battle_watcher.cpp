#include "battle_watcher.h"

#include "../random_seeds.h"
#include "battle/battle.h"
#include "battle/heroes/base_hero.h"
#include "battle/missiles/base_bullet.h"
#include "battle/statuses/stun_effect.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/units/clip_events.h"
#include "battle/units/health_events.h"
#include "ids/effect_id.h"

#include <gtest/gtest.h>

#include <iomanip>
#include <iostream>
#include <sstream>

static float Now() { return float(World::Get().clock.now); }

static std::string KindOf(const BaseUnit* unit) {
    if (!unit) return "";
    std::string kind = unit->MyName() + " (";
    if (const auto* hero = unit->As<BaseHero>(); hero && hero->IsRealHero()) kind += "hero " + std::to_string(unit->id);
    else if (unit->As<BaseEnemy>()) kind += "enemy " + std::to_string(unit->id);
    else if (const auto* tower = unit->As<BaseTower>())
        kind += "tower " + std::to_string(tower->id) + "_" + std::to_string(tower->level) + "_" +
                std::to_string(tower->branch);
    else kind += unit->GetNode().name;
    return kind + ")";
}

static std::string DescribeState(const BaseUnit& unit) {
    std::ostringstream text;
    text << std::setprecision(3) << KindOf(&unit) << " at " << unit.Position().x << "," << unit.Position().y
         << " health " << unit.health << "/" << unit.maxHealth;
    if (unit.myAnim) text << " plays " << unit.myAnim->CurrentClip() << (unit.IsFacingRight() ? " to the right" : "");
    if (const auto* hero = unit.As<BaseHero>())
        text << " state " << int(hero->myState) << (hero->isShooting ? " shoots" : "")
             << (hero->canFight ? "" : " cannot fight") << (hero->canAcquireTarget ? " looks for targets" : "")
             << (hero->skillModule.isSkillFinished ? "" : " casts") << " rally point "
             << hero->movementModule->rallyPoint.x << "," << hero->movementModule->rallyPoint.y;
    if (const auto* soldier = unit.As<Soldier>())
        text << " state " << int(soldier->MyState()) << " post " << soldier->soldierRallyModule.post.x << ","
             << soldier->soldierRallyModule.post.y;
    if (const auto* enemy = unit.As<BaseEnemy>())
        text << " state " << int(enemy->aiState) << " after " << enemy->LaneProgress() << " of its lane";
    if (const auto* melee = unit.As<MeleeUnit>())
        text << (melee->isBlocking ? " blocks" : "") << (melee->isInPosition ? " in position" : "");
    text << (unit.isDead ? " dead" : "") << (unit.IsStunned() ? " stunned" : "") << (unit.isSilenced ? " silenced" : "")
         << (unit.isImmortal ? " immortal" : "") << (unit.canAttack ? "" : " may not attack")
         << (unit.isReadyToAttack ? "" : " reloads") << " layer " << unit.GetNode().Layer();
    for (const StatusEffect* effect : unit.myEffects) text << " effect " << effect->id;
    if (const BaseUnit* opponent = OpponentOf(unit)) text << " fights " << KindOf(opponent);
    return text.str();
}

static std::string KindOf(const BaseBullet& missile) {
    return std::string(missile.GetType().name) + " (missile " + std::to_string(missile.id) + ")";
}

static std::string DescribeState(const BaseBullet& missile) {
    std::ostringstream text;
    const Vec2 place = missile.GetNode().Position();
    text << std::setprecision(3) << KindOf(missile) << " at " << place.x << "," << place.y << " layer "
         << missile.GetNode().Layer() << " of " << KindOf(missile.shooter);
    if (missile.target) text << " at " << DescribeState(*missile.target);
    return text.str();
}

BattleWatcher& BattleWatcher::Start() { return Node::Make("BattleWatcher").Add<BattleWatcher>(); }

void BattleWatcher::OnCreate() { HealthEvents::DamageTaken.Add<&BattleWatcher::OnDamageTaken>(this); }

// Archers, druids and missiles fight for the unit that carries them.
void BattleWatcher::OnDamageTaken(const Hit& hit) {
    for (const Node* one = hit.attacker ? &hit.attacker->GetNode() : nullptr; one; one = one->Parent())
        m_lastHits[one] = Now();
}

// A short stun or curse begins and ends between two looks.
void BattleWatcher::OnEffectRemoved(BaseUnit* unit, StatusEffect* effect) {
    const bool isCurse = effect->id == EffectId::WILLOWMERE_DYNAMIC_DEBUFF;
    if (isCurse || effect->As<StunEffect>()) HistoryOf(*unit).skillClip.clear();
}

void BattleWatcher::ForgetUnits() { m_histories.clear(); }

void BattleWatcher::OnUpdate() {
    constexpr float kInterval = 0.095f;  // below 0.1, the longest frame of the tests
    const float now = Now();
    if (now - m_lastLook < kInterval || !Battle::Exists() || !Battle::Current().isLoaded) return;
    m_lastLook = now;
    m_units.clear(), m_enemies.clear(), m_attackers.clear(), m_missiles.clear();
    const Node& root = World::Get().Root();
    root.GetAll(m_units), root.GetAll(m_missiles);
    std::erase_if(m_units, [](const BaseUnit* unit) { return !unit->IsActive() || unit->isDead; });
    std::erase_if(m_missiles, [](const BaseBullet* missile) { return !missile->IsActive(); });
    for (BaseUnit* unit : m_units) {
        if (auto* enemy = unit->As<BaseEnemy>()) m_enemies.push_back(enemy);
        unit->onEffectRemoved.Remove<&BattleWatcher::OnEffectRemoved>(this);  // from the previous look
        unit->onEffectRemoved.Add<&BattleWatcher::OnEffectRemoved>(this);
    }
    for (BaseEnemy* enemy : m_enemies) {
        constexpr float kDelay = 0.5f;
        float& lastAttack = HistoryOf(*enemy).lastAttack;
        if (enemy->myAnim->CurrentClip().starts_with("attack")) lastAttack = now;
        if (now - lastAttack < enemy->attackInterval + kDelay) m_attackers.push_back(enemy);
    }
    for (const BaseUnit* unit : m_units) CheckUnit(*unit);
    for (const BaseBullet* missile : m_missiles) {
        if (IsVerbose()) std::cout << now << " " << DescribeState(*missile) << "\n";
        History& history = HistoryOf(*missile);
        CheckLaws(*missile, KindOf(*missile), Observe(*missile, history), history);
    }
    const Battle& battle = Battle::Current();
    History& history = HistoryOf(battle);
    CheckLaws(battle, "The battle", Observe(battle, history), history);
    std::erase_if(m_histories, [&](const auto& one) { return one.second.lastSeen < now; });  // dead or pooled
}

BattleWatcher::History& BattleWatcher::HistoryOf(const Component& subject) {
    const auto [found, isNew] = m_histories.try_emplace(PooledRef<const Component>(&subject).Id());
    History& history = found->second;
    if (isNew) {
        history.firstSeen = history.lastSeen = Now();
        history.place = subject.GetNode().Position();
    }
    return history;
}

// Also remembers the present state for the next look.
Observation BattleWatcher::Observe(const Component& subject, History& history) {
    Observation seen(m_enemies, m_attackers);
    const Vec2 place = subject.GetNode().Position();
    seen.step = place - std::exchange(history.place, place);
    seen.delta = Now() - std::exchange(history.lastSeen, Now());
    seen.age = Now() - history.firstSeen;
    const auto lastHit = m_lastHits.find(&subject.GetNode());
    if (lastHit != m_lastHits.end()) seen.sinceHit = Now() - lastHit->second;
    return seen;
}

// Also remembers the present clip for the next look.
bool BattleWatcher::HasLostSkill(const BaseUnit& unit, History& history) {
    const std::string before = std::exchange(history.skillClip, "");
    if (!unit.myAnim || !unit.myAnim->IsEnabled()) return false;  // replaced by a cursed skeleton
    const std::string& clip = unit.myAnim->CurrentClip();
    constexpr float kRounding = 0.01f;
    const bool isLost = !before.empty() && before != clip && Now() + kRounding < history.lastEvent;
    const float remaining = unit.myAnim->IsTag("skill") ? SecondsUntilLastEvent(*unit.myAnim) : 0;
    if (remaining <= 0) return isLost;
    history.skillClip = clip;
    history.lastEvent = Now() + remaining;
    return isLost;
}

void BattleWatcher::CheckUnit(const BaseUnit& unit) {
    constexpr float kTurnMemory = 3;
    const float now = Now();
    History& history = HistoryOf(unit);
    const BaseUnit* target = OpponentOf(unit);
    Observation seen = Observe(unit, history);
    if (seen.age <= 0) {
        history.targetSince = now;
        history.target = target;
        history.wasFacingRight = unit.IsFacingRight();
    }
    if (std::exchange(history.target, target) != target) history.targetSince = now;
    if (std::exchange(history.wasFacingRight, unit.IsFacingRight()) != unit.IsFacingRight())
        history.turns.push_back(now);
    // A stun, a flight, an order, another opponent or another part in the fight is a good reason to turn.
    const bool hasNewOpponent = target && std::exchange(history.lastOpponent, target) != target;
    const float shortest = unit.As<BaseHero>() ? 0.001f : 0.3f;  // a hero may be sent to a place close by
    const bool hasNewPost = (std::exchange(history.post, PostOf(unit)) - PostOf(unit)).Length() > shortest;
    const bool isOrdered = !unit.canAttack;  // perhaps to the same place again
    const auto* melee = unit.As<MeleeUnit>();
    const bool isBlocking = melee && melee->isBlocking;
    const bool hasNewPart = std::exchange(history.wasBlocking, isBlocking) != isBlocking;
    const auto* enemy = unit.As<BaseEnemy>();
    const bool isFleeing = enemy && enemy->isFleeing;  // and turns to shoot meanwhile
    if (unit.IsStunned() || isFleeing || hasNewOpponent || hasNewPost || isOrdered || hasNewPart) history.turns.clear();
    while (!history.turns.empty() && history.turns.front() < now - kTurnMemory) history.turns.pop_front();
    seen.sinceNewTarget = now - history.targetSince;
    seen.turns = int(history.turns.size());
    seen.hasNewPost = hasNewPost;
    seen.hasLostSkill = HasLostSkill(unit, history);
    for (const BaseEnemy* one : m_enemies)
        if (one == history.lastOpponent) seen.lastOpponent = one;
    if (IsVerbose()) std::cout << now << " " << DescribeState(unit) << "\n";
    CheckLaws(unit, KindOf(&unit), seen, history);
}

void BattleWatcher::CheckLaws(const Component& subject, const std::string& name, const Observation& now,
                              History& history) {
    if (now.age <= 0) return;
    const std::vector<const AnyLaw*>& laws = AnyLaw::All();
    history.breachSeconds.resize(laws.size());
    for (size_t i = 0; i < laws.size(); ++i) {
        const Breach breach = laws[i]->Check(subject, now);
        float& seconds = history.breachSeconds[i];
        const float before = std::exchange(seconds, breach.isBroken ? seconds + now.delta : 0);
        if (!breach.isBroken) continue;
        const float limit = laws[i]->Seconds(subject);
        if (seconds < limit) continue;
        Finding& finding = FindingFor(name + " " + laws[i]->breach, subject, breach.other);
        finding.longest = std::max(finding.longest, seconds);
        if (before < limit || before <= 0) ++finding.count;
    }
}

BattleWatcher::Finding& BattleWatcher::FindingFor(const std::string& breach, const Component& subject,
                                                  const BaseUnit* other) {
    Finding& finding = m_findings[breach + (other ? ": " + KindOf(other) : "")];
    if (finding.count > 0) return finding;
    std::ostringstream first;
    first << situation << " after " << Now() << " s";
    if (const auto* unit = subject.As<BaseUnit>()) first << "\n      " << DescribeState(*unit);
    if (const auto* missile = subject.As<BaseBullet>()) first << "\n      " << DescribeState(*missile);
    if (other) first << "\n      " << DescribeState(*other);
    finding.first = first.str();
    return finding;
}

void BattleWatcher::Report(const BaseUnit& unit, const std::string& breach) {
    ++FindingFor(KindOf(&unit) + " " + breach, unit, nullptr).count;
}

void BattleWatcher::OnDestroy() {
    std::ostringstream report;
    for (const auto& [text, finding] : m_findings)
        report << text << "\n    " << finding.count << " times, for up to " << finding.longest << " s, first "
               << finding.first << "\n";
    if (!m_findings.empty()) ADD_FAILURE() << report.str();
}
