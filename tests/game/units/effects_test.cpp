#include "battle/statuses/afflict.h"
#include "battle/statuses/berserk_effect.h"
#include "battle/statuses/cold_tint_effect.h"
#include "battle/statuses/damage_taken_effect.h"
#include "battle/statuses/frozen_effect.h"
#include "battle/statuses/immortal_effect.h"
#include "battle/statuses/silence_effect.h"
#include "unit_fixture.h"

#include <random>
#include "battle/statuses/affect_stat_effect.h"
#include "battle/statuses/anti_debuff_effect.h"
#include "battle/statuses/armor_circle.h"
#include "battle/statuses/armor_up_effect.h"
#include "battle/statuses/bleed_effect.h"
#include "battle/statuses/bonus_damage_effect.h"
#include "battle/statuses/cleanse_effect.h"
#include "battle/statuses/death_mark_effect.h"
#include "battle/statuses/golem_haste_effect.h"
#include "battle/statuses/healing_effect.h"
#include "battle/statuses/lava_effect.h"
#include "battle/statuses/poison_effect.h"
#include "battle/statuses/rope_effect.h"
#include "battle/statuses/slow_effect.h"
#include "battle/statuses/weaken_effect.h"
#include "battle/towers/trueshot_aura.h"
#include "ui/colour.h"

struct EffectTest : UnitTest {
    BaseUnit& unit = MakeUnit(1000);
    BaseUnit& boss = MakeUnit(1000);
    EffectTest() { boss.myType = {UnitType::GROUND, UnitType::BOSS}; }

    template<class T>
    T& ApplyEffect(int id, float time, BaseUnit& on, int priority = 0) {
        T* effect = EffectSpawner::GetEffect<T>(id);
        effect->priority = priority;
        effect->SetData(&on, time);
        effect->Init();
        return *effect;
    }
};

TEST_F(EffectTest, EffectsOfOneTypeReplaceEachOtherByPriority) {
    auto& first = ApplyEffect<StunEffect>(12, 2, unit);
    auto& second = ApplyEffect<StunEffect>(38, 4, unit);
    EXPECT_FALSE(first.IsOnUnit()) << "of equal effects the newer one stays";
    EXPECT_TRUE(unit.IsStunned());
    EXPECT_FALSE(ApplyEffect<StunEffect>(54, 9, unit, -1).isAccepted);
    EXPECT_EQ(unit.myEffects.size(), 1u);
    RunSeconds(3.9);
    EXPECT_TRUE(unit.IsStunned());
    RunSeconds(0.2);
    EXPECT_FALSE(unit.IsStunned());
    EXPECT_TRUE(second.IsPooled());
    EXPECT_EQ(EffectSpawner::Instance->activeCount, 0);
}

// For example, a hero with Celandine's blessing eats soup, which protects for a shorter time.
TEST_F(EffectTest, TheLongerImmortalityStays) {
    ApplyEffect<ImmortalEffect>(112, 5, unit);
    ApplyEffect<ImmortalEffect>(112, 1, unit);
    RunSeconds(4);
    EXPECT_TRUE(unit.isImmortal);
    ApplyEffect<ImmortalEffect>(112, 3, unit);
    RunSeconds(2);
    EXPECT_TRUE(unit.isImmortal);
    RunSeconds(2);
    EXPECT_FALSE(unit.isImmortal);
}

TEST_F(EffectTest, TheStrongerAndLongerDebuffStays) {
    const auto poison = [&](float damage, float time) {
        auto* effect = EffectSpawner::GetEffect<PoisonEffect>(21);
        effect->SetPoisonData(&unit, damage, time);
        effect->Init();
    };
    ApplyEffect<FrozenEffect>(4, 5, unit);
    Afflict::Slow(unit, 50, 5);
    poison(10, 5);
    RunSeconds(1);
    ApplyEffect<StunEffect>(12, 1, unit);
    Afflict::Slow(unit, 10, 9);
    poison(10, 1);
    EXPECT_FLOAT_EQ(unit.moveSpeed, 1);
    RunSeconds(2);
    EXPECT_TRUE(unit.IsStunned()) << "a short stun does not end a longer freeze";
    Afflict::Slow(unit, 75, 1);
    EXPECT_FLOAT_EQ(unit.moveSpeed, 0.5f);
    RunSeconds(5);
    EXPECT_EQ(unit.health, 950);
    EXPECT_TRUE(unit.myEffects.empty());
}

// Changes of one stat from different sources must combine, and each must end on its own.
TEST_F(EffectTest, StatChangesOfDifferentSourcesAreIndependent) {
    const auto affect = [&](EFFECT_TYPE type, StatType stat, AffectStatEffect::Change change) {
        AffectStatEffect::ChangeStat(unit, type, stat, change, 1);
    };
    std::vector<std::function<void()>> all{
        [=] { affect(EFFECT_TYPE::ATTACK_DAMAGE, StatType::DAMAGE, {.fraction = 0.5f}); },
        [=] { affect(EFFECT_TYPE::ATTACK_DAMAGE, StatType::CRIT_DAMAGE, {.amount = 27}); },
        [=] { affect(EFFECT_TYPE::ATTACK_DAMAGE, StatType::DAMAGE, {.fraction = -0.2f}); },
        [=] { affect(EFFECT_TYPE::ATTACK_SPEED, StatType::ATTACK_SPEED, {.fraction = 0.6f}); },
        [=] { affect(EFFECT_TYPE::ARMOR, StatType::ARMOR, {.amount = -8}); },
        [&] {
            auto* haste = EffectSpawner::GetEffect<GolemHasteEffect>(142);
            haste->SetHasteData(&unit, 1, 0.25f, 1);
            haste->Init();
        },
        [&] {
            auto* shield = EffectSpawner::GetEffect<ArmorUpEffect>(240);
            shield->SetArmorUpData(&unit, 40, 0, 1);
            shield->Init();
        }};
    for (int order = 0; order < 2; ++order, std::ranges::reverse(all)) {
        for (const auto& applyEffect : all) applyEffect();
        EXPECT_FLOAT_EQ(unit.maxDamage, 20 * 1.5f * 0.8f);
        EXPECT_FLOAT_EQ(unit.critDamage, 27);
        EXPECT_FLOAT_EQ(unit.attackInterval, 1 / 1.25f / 1.6f);
        EXPECT_FLOAT_EQ(unit.armor, 32);
        RunSeconds(1.1);
        EXPECT_TRUE(unit.myEffects.empty());
    }
}

// An effect must not end because a weaker one of its kind, or one of another kind, comes later.
TEST_F(EffectTest, LaterEffectsEndNeitherStrongerNorDifferentOnes) {
    for (const float part : {0.4f, 0.2f}) {
        auto* weaken = EffectSpawner::GetEffect<WeakenEffect>(244);
        weaken->SetWeakenData(&unit, part, 4);
        weaken->Init();
    }
    EXPECT_FLOAT_EQ(unit.maxDamage, 20 * 0.6f);
    auto* rage = EffectSpawner::GetEffect<BerserkEffect>(26);
    rage->SetBerserkData(&boss, 0.5f, 0.5f, 0, 4);
    rage->Init();
    auto* shield = EffectSpawner::GetEffect<DamageTakenEffect>(119);
    shield->SetDamageTakenChange(&boss, -0.5f, 4);
    shield->Init();
    EXPECT_GT(boss.maxDamage, 20);
    EXPECT_EQ(boss.DamageTaken(100, DamageType::PHYSICS), 50);
}

TEST_F(EffectTest, SpeedBuffsThatEndDuringASlowLeaveNoTrace) {
    AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::BUFF, StatType::MOVE_SPEED, {.fraction = 0.5f}, 1);
    Afflict::Slow(unit, 30, 2);
    EXPECT_FLOAT_EQ(unit.moveSpeed, 2 * 1.5f * 0.7f);
    RunSeconds(1.5);
    EXPECT_FLOAT_EQ(unit.moveSpeed, 2 * 0.7f);
    RunSeconds(1);
    EXPECT_FLOAT_EQ(unit.moveSpeed, 2);
}

// The tint of a cold effect must not replace that of rage, whichever comes first.
TEST_F(EffectTest, ColdEffectsKeepTheTintOfRage) {
    constexpr Tint kRed{255, 150, 120};
    UnitAnimation& anim = unit.GetNode().Add<UnitAnimation>();
    unit.myAnim = &anim;
    for (const bool isAngryBefore : {true, false}) {
        anim.tint = isAngryBefore ? kRed : Tint();
        ApplyEffect<ColdTintEffect>(157, 1, unit);
        EXPECT_EQ(anim.tint == kRed, isAngryBefore);
        anim.tint = kRed;
        RunSeconds(1.1f);
        EXPECT_TRUE(anim.tint == kRed);
    }
}

TEST_F(EffectTest, StackableEffectsAreCountedByTheirId) {
    const auto addEffect = [&](int id) {
        auto* effect = EffectSpawner::GetEffect<StatusEffect>(id);
        effect->myType = EFFECT_TYPE::BUFF, effect->isStackable = true, effect->target = &unit;
        effect->Init();
    };
    addEffect(900), addEffect(901), addEffect(900);
    EXPECT_EQ(unit.myEffects.size(), 2u);
    RunSeconds(100);
    EXPECT_EQ(unit.myEffects.size(), 2u) << "effects without a duration stay";
    unit.RemoveAllEffects();
    EXPECT_TRUE(unit.myEffects.empty());
}

TEST_F(EffectTest, DebuffsLastHalfAsLongOnBosses) {
    ApplyEffect<StunEffect>(12, 4, boss);
    ApplyEffect<AntiDebuffEffect>(161, 4, boss);
    AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::SLOW, StatType::MOVE_SPEED, {.fraction = -0.5f}, 4);
    RunSeconds(2.1);
    EXPECT_FALSE(boss.IsStunned());
    EXPECT_TRUE(boss.HasEffect<AntiDebuffEffect>());
    EXPECT_FLOAT_EQ(unit.moveSpeed, 1);
    RunSeconds(2);
    EXPECT_TRUE(boss.myEffects.empty());
    EXPECT_FLOAT_EQ(unit.moveSpeed, 2);
}

TEST_F(EffectTest, EffectsEndWithTheirUnit) {
    auto& stun = ApplyEffect<StunEffect>(12, 9, unit);
    unit.GetNode().Recycle();
    EXPECT_TRUE(stun.IsPooled());
    EXPECT_FALSE(unit.IsStunned()) << "the recycled unit starts without effects";
    auto& poison = ApplyEffect<PoisonEffect>(21, 9, boss);
    DealDamage(boss, 5000);
    EXPECT_TRUE(poison.IsPooled());
    EXPECT_FALSE(ApplyEffect<StunEffect>(12, 9, boss).isAccepted) << "dead units accept no effects";
}

TEST_F(EffectTest, StatsAreRestoredExactly) {
    struct Case {
        StatType stat;
        Stat BaseUnit::*number;
        float before;
        AffectStatEffect::Change change;
        float during;
    };
    for (const Case& c : std::initializer_list<Case>{
             {StatType::DAMAGE, &BaseUnit::maxDamage, 20, {.fraction = 0.5f}, 30},
             {StatType::DAMAGE, &BaseUnit::maxDamage, 20, {.amount = -50}, 1},
             {StatType::DAMAGE, &BaseUnit::maxRangedDamage, 0, {.fraction = 0.5f}, 0},
             {StatType::ATTACK_SPEED, &BaseUnit::attackInterval, 1, {.fraction = 1}, 0.5f},
             {StatType::ATTACK_SPEED, &BaseUnit::attackInterval, 0.2f, {.fraction = 1}, 0.125f},
             {StatType::MOVE_SPEED, &BaseUnit::moveSpeed, 2, {.amount = -5}, 0.1f},
             {StatType::ARMOR, &BaseUnit::armor, 40, {.fraction = -0.25f}, 30},
         }) {
        unit.*c.number = c.before;
        AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::BUFF, c.stat, c.change, 1);
        EXPECT_FLOAT_EQ(unit.*c.number, c.during) << int(c.stat);
        RunSeconds(1.1);
        EXPECT_FLOAT_EQ(unit.*c.number, c.before) << int(c.stat);
    }
    AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::BUFF, StatType::CRIT_RATE, {.fraction = 0.125f}, 1);
    EXPECT_EQ(unit.critChance, 12);
    unit.health = 500;
    AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::BUFF, StatType::HEALTH, {.amount = -5000}, 1);
    EXPECT_EQ(unit.health, 1);
    RunSeconds(1.1);
    EXPECT_EQ(unit.health, 500);
    AffectStatEffect::ChangeStat(boss, EFFECT_TYPE::BUFF, StatType::HEALTH, {.amount = 300}, 1);
    DealDamage(boss, 1100);
    RunSeconds(1.1);
    EXPECT_EQ(boss.health, 1) << "the end of a health bonus does not kill";
}

TEST_F(EffectTest, PoisonTicksForEachSecondThatBegins) {
    for (BaseUnit* victim : {&unit, &boss}) {
        auto* poison = EffectSpawner::GetEffect<PoisonEffect>(21);
        poison->SetPoisonData(victim, 10, 3, nullptr, 0.3f);
        poison->Init();
    }
    EXPECT_FLOAT_EQ(unit.moveSpeed, 1.4f);
    RunSeconds(0.4);
    EXPECT_EQ(unit.health, 1000);
    RunSeconds(1.8);
    EXPECT_FLOAT_EQ(boss.moveSpeed, 1.4f) << "the slow lasts as long as the poison";
    RunSeconds(5);
    EXPECT_EQ(unit.health, 970);
    EXPECT_EQ(boss.health, 980);
    EXPECT_FLOAT_EQ(unit.moveSpeed, 2);
}

TEST_F(EffectTest, HealingAndBleedingCountTheirLastSecond) {
    DealDamage(unit, 500);
    auto* heal = EffectSpawner::GetEffect<HealingEffect>(118);
    heal->SetHealingData(&unit, 10, 5);
    heal->Init();
    auto* bleed = EffectSpawner::GetEffect<BleedEffect>(36);
    bleed->SetBleedData(&boss, 7, 4, nullptr, 0);
    bleed->Init();
    RunSeconds(10);
    EXPECT_EQ(unit.health, 550);
    EXPECT_EQ(boss.health, 1000 - 2 * 7) << "bosses bleed half as long";
}

TEST_F(EffectTest, RefreshedPoisonLastsLonger) {
    auto* poison = EffectSpawner::GetEffect<PoisonEffect>(21);
    poison->SetPoisonData(&unit, 10, 3);
    poison->Init();
    RunSeconds(2);
    poison->RestartDuration();
    RunSeconds(3.4);
    EXPECT_TRUE(poison->IsOnUnit());
    RunSeconds(0.2);
    EXPECT_FALSE(poison->IsOnUnit());
}

TEST_F(EffectTest, CleansingAndImmunityKeepDebuffsAway) {
    ApplyEffect<PoisonEffect>(21, 9, unit);
    ApplyEffect<StunEffect>(12, 9, unit);
    const auto slow = [&] {
        AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::MOVE_SPEED, StatType::MOVE_SPEED, {.fraction = -0.5f}, 9);
    };
    slow();
    ApplyEffect<CleanseEffect>(800, 2, unit);
    slow();
    EXPECT_EQ(unit.moveSpeed, 2) << "the slow of a poison is removed, too";
    EXPECT_EQ(unit.myEffects.size(), 1u);
    EXPECT_FALSE(ApplyEffect<PoisonEffect>(21, 9, unit).isAccepted);
    RunSeconds(2.1);
    EXPECT_TRUE(ApplyEffect<PoisonEffect>(21, 1, unit).isAccepted);
    unit.AddDebuffImmunity();
    ApplyEffect<PoisonEffect>(21, 9, unit);
    EXPECT_TRUE(unit.HasEffect(21)) << "a refused effect does not replace the old one";

    ApplyEffect<StunEffect>(12, 8, boss);
    ApplyEffect<AntiDebuffEffect>(161, 9, boss);
    ApplyEffect<StunEffect>(12, 9, boss);
    EXPECT_TRUE(boss.IsStunned());
    AffectStatEffect::ChangeStat(boss, EFFECT_TYPE::MOVE_SPEED, StatType::MOVE_SPEED, {.fraction = -1}, 9);
    EXPECT_EQ(boss.moveSpeed, 2) << "a lowered stat is no buff, whatever its type";
    auto* weaken = EffectSpawner::GetEffect<WeakenEffect>(243);
    weaken->SetWeakenData(&boss, 0.5f, 9);
    weaken->Init();
    EXPECT_EQ(boss.maxDamage, 10);
}

TEST_F(EffectTest, BleedingAndBonusDamageApplyToAttacks) {
    auto* bleed = EffectSpawner::GetEffect<BleedEffect>(36);
    bleed->SetBleedData(&unit, 7, 9, &boss, 0);
    bleed->Init();
    auto& bonus = ApplyEffect<BonusDamageEffect>(801, 0, unit);
    bonus.SetBonusDamage(5, DamageType::DIRECT, 0.01f);
    unit.minDamage = unit.maxDamage = 0;
    unit.target = &boss;
    for (int i = 0; i < 3; ++i) unit.Attack();
    EXPECT_EQ(unit.health, 1000 - 3 * 7);
    EXPECT_EQ(boss.health, 1000 - 3 * 15);
    RunSeconds(2.5);
    EXPECT_EQ(unit.health, 1000 - 5 * 7) << "a unit that does not attack bleeds, too";
}

TEST_F(EffectTest, DeathMarksExplodeAtTheirLastStack) {
    const auto mark = [&](int id) {
        auto* effect = EffectSpawner::GetEffect<DeathMarkEffect>(id);
        effect->SetData(&unit, 9);
        effect->SetDeathMarkData(100, DamageType::DIRECT, 3);
        effect->Init();
    };
    mark(802), mark(803), mark(802);
    EXPECT_EQ(unit.health, 1000);
    mark(802);
    EXPECT_EQ(unit.health, 900);
    EXPECT_EQ(unit.myEffects.size(), 1u);
}

TEST_F(EffectTest, RopesEndWhenTheirHolderIsDisturbed) {
    for (const bool isDisturbed : {true, false}) {
        auto* rope = EffectSpawner::GetEffect<RopeEffect>(99);
        rope->SetData(&unit, 3, &boss);
        rope->Init();
        RunSeconds(1);
        if (isDisturbed) ApplyEffect<StunEffect>(12, 1, boss);
        RunSeconds(0.3);
        EXPECT_EQ(unit.IsStunned(), !isDisturbed);
        RunSeconds(1);
    }
}

TEST_F(EffectTest, AFullSlowStopsTheUnitAndRestoresItsSpeed) {
    auto* slow = EffectSpawner::GetEffect<SlowEffect>(19);
    slow->SetSlowData(&unit, 100, 1);
    slow->Init();
    EXPECT_EQ(unit.moveSpeed, 0);
    RunSeconds(1.1);
    EXPECT_EQ(unit.moveSpeed, 2);
}

TEST_F(EffectTest, HealingStopsAtFullHealth) {
    DealDamage(unit, 15);
    auto* heal = EffectSpawner::GetEffect<HealingEffect>(118);
    heal->SetHealingData(&unit, 10, 9);
    heal->Init();
    RunSeconds(1.1);
    EXPECT_EQ(unit.health, 995);
    RunSeconds(3);
    EXPECT_EQ(unit.health, 1000);
}

TEST_F(EffectTest, LavaBurnsWalkersInIt) {
    BaseUnit& flyer = MakeUnit();
    flyer.myType = {UnitType::FLY};
    EffectSpawner::GetEffect<LavaEffect>(149)->Init(0.02f, 0, 3, 10, 1, {});
    RunSeconds(5.9);
    EXPECT_EQ(unit.health, 1000 - 6 * 20) << "one tick a second while the lava lasts";
    EXPECT_EQ(flyer.health, 100);
    unit.GetNode().SetPosition({5, 0, 0});
    RunSeconds(10);
    EXPECT_LT(unit.health, 1000 - 6 * 20) << "the burning goes on outside the lava";
    EXPECT_GE(unit.health, 1000 - 10 * 20);
}

TEST_F(EffectTest, LavaSlowsUnitsForItsFullDuration) {
    unit.moveSpeed.Reset(1);
    EffectSpawner::GetEffect<LavaEffect>(149)->Init(0.01f, 0.2f, 1, 4, 1, {});
    RunSeconds(0.1);
    for (int i = 0; i < 38; ++i, RunSeconds(0.1)) ASSERT_LT(unit.moveSpeed, 1) << i;
}

TEST_F(EffectTest, ReturningToThePoolTwiceDoesNoHarm) {
    BattleEffect* effect = EffectSpawner::GetEffect(7);
    effect->Init({});
    effect->ReturnToPool();
    effect->ReturnToPool();
    EXPECT_EQ(EffectSpawner::GetEffect(7), effect);
    EXPECT_NE(EffectSpawner::GetEffect(7), effect);
}

TEST_F(EffectTest, ArmorCirclesRemoveOnlyTheirOwnBonus) {
    unit.armor = unit.maxArmor = 10;
    auto* circle = EffectSpawner::GetEffect<ArmorCircle>(254);
    circle->SetBuff(2, 1, 5, 0, 11, {});
    circle->Init();
    EXPECT_EQ(unit.armor, 15);
    EXPECT_EQ(boss.armor, 5);
    AffectStatEffect::ChangeStat(unit, EFFECT_TYPE::DEBUFF, StatType::ARMOR, {.amount = -8}, 4);
    EXPECT_EQ(unit.armor, 7);
    RunSeconds(2.1);
    EXPECT_EQ(unit.armor, 10);
    EXPECT_EQ(boss.armor, 0);
    RunSeconds(2);
    EXPECT_EQ(unit.armor, 10) << "no change outlasts its effect";
    EXPECT_TRUE(unit.myEffects.empty());
}

TEST_F(EffectTest, ArmorCirclesReportTheirEndOnce) {
    struct EndCounter : Component {
        int count = 0;
        void OnEnd() { ++count; }
    };
    EndCounter& counter = Node::Make("counter").Add<EndCounter>();
    for (const bool isCutShort : {true, false}) {
        auto* circle = EffectSpawner::GetEffect<ArmorCircle>(254);
        circle->SetBuff(2, 1, 5, 0, 11, {});
        if (isCutShort) circle->onEnd.Add<&EndCounter::OnEnd>(&counter);
        circle->Init();
        if (isCutShort) circle->Remove();
        RunSeconds(2.1);
        EXPECT_EQ(counter.count, 1);
    }
}

TEST_F(EffectTest, OneAuraAtATime) {
    BaseUnit& tower = MakeUnit<BaseUnit>(100, 9);
    tower.maxAttackRange = tower.attackRange = 5;
    const auto place = [&](int level, int crit) {
        Node& node = Node::Make("aura");
        node.SetActive(false);
        node.Add<Collider>();
        TrueshotAura& aura = node.Add<TrueshotAura>();
        aura.myLayer = 12, aura.auraEffectId = EffectId::Value(290);
        node.SetActive(true);
        aura.Init(2, level, crit, 20);
        return &aura;
    };
    TrueshotAura *weak = place(0, 10), *strong = place(1, 15);
    RunSeconds(0.2);
    EXPECT_EQ(tower.critChance, 15);
    EXPECT_FLOAT_EQ(tower.attackRange, 6);
    EXPECT_EQ(tower.myEffects.size(), 1u);
    strong->DestroyAura();
    RunSeconds(0.2);
    EXPECT_EQ(tower.critChance, 10) << "the weaker aura takes over";
    weak->GetNode().SetPosition({9, 0, 0});
    RunSeconds(0.2);
    EXPECT_EQ(tower.critChance, 0);
    EXPECT_FLOAT_EQ(tower.attackRange, 5);
}

// Random effects in random order must leave no trace when they have ended.
TEST_F(EffectTest, EndedEffectsLeaveNoTrace) {
    std::mt19937 random(11);
    const auto pick = [&](size_t count) { return size_t(random() % count); };
    std::vector<BaseUnit*> units;
    for (int i = 0; i < 6; ++i) units.push_back(&MakeUnit(1e6f));
    for (BaseUnit* one : units) {
        one->maxArmor = 20, one->maxResistance = 10, one->maxRangedDamage = one->minRangedDamage = 5;
        one->maxCritChance = 5, one->maxCritDamage = 50;
        one->Init();
    }
    units[0]->myType = {UnitType::BOSS};
    const auto state = [](const BaseUnit& u) {
        return std::vector<float>{u.moveSpeed,
                                  u.attackInterval,
                                  u.armor,
                                  u.resistance,
                                  u.minDamage,
                                  u.maxDamage,
                                  u.minRangedDamage,
                                  u.maxRangedDamage,
                                  u.critChance,
                                  u.critDamage,
                                  u.lifeSteal,
                                  float(u.IsStunned()),
                                  float(u.isSilenced),
                                  float(u.isImmortal),
                                  u.DamageTaken(100, DamageType::PHYSICS),
                                  u.DamageTaken(100, DamageType::MAGIC)};
    };
    const std::vector<float> fresh = state(*units[1]);
    for (int round = 0; round < 4000; ++round) {
        BaseUnit &on = *units[pick(units.size())], &by = *units[pick(units.size())];
        const float time = float(1 + pick(30)) / 10;
        switch (pick(18)) {
            case 0:
                ApplyEffect<StunEffect>(12, time, on, int(pick(3)));
                break;
            case 1:
                ApplyEffect<FrozenEffect>(4, time, on);
                break;
            case 2:
                ApplyEffect<ColdTintEffect>(157, time, on);
                break;
            case 3:
                ApplyEffect<ImmortalEffect>(112, time, on);
                break;
            case 4:
                ApplyEffect<CleanseEffect>(800, time, on);
                break;
            case 5:
                ApplyEffect<AntiDebuffEffect>(161, time, on);
                break;
            case 6:
                Afflict::Slow(on, 40, time);
                break;
            case 7: {
                auto* poison = EffectSpawner::GetEffect<PoisonEffect>(21);
                poison->SetPoisonData(&on, 5, time, &by, 0.3f, 0.2f);
                poison->Init();
                break;
            }
            case 8:
                AffectStatEffect::ChangeStat(on, EFFECT_TYPE(pick(32)), StatType(1 + pick(8)),
                                             {.fraction = pick(2) ? 0.4f : -0.4f}, time);
                break;
            case 9: {
                auto* silence = EffectSpawner::GetEffect<SilenceEffect>(243);
                silence->SetSilenceData(&on, 50, 50, time);
                silence->Init();
                break;
            }
            case 10: {
                auto* rage = EffectSpawner::GetEffect<BerserkEffect>(26);
                rage->SetBerserkData(&on, 0.5f, 0.5f, 0.5f, time);
                rage->Init();
                break;
            }
            case 11: {
                auto* vulnerability = EffectSpawner::GetEffect<DamageTakenEffect>(119);
                vulnerability->SetDamageTakenChange(&on, pick(2) ? 0.5f : -0.5f, time, DamageChangeType(pick(3)));
                vulnerability->Init();
                break;
            }
            case 12: {
                auto* circle = EffectSpawner::GetEffect<ArmorCircle>(254);
                circle->SetBuff(time, 1, 7, 3, 11, {});
                circle->Init();
                break;
            }
            case 13:
                on.target = &by;
                on.Attack();
                break;
            case 14:
                if (pick(6) == 0) DealDamage(on, BaseUnit::kKnockOutDamage, DamageType::KO);
                break;
            case 15:
                if (pick(6) == 0) on.GetNode().Recycle();
                break;
            case 16:
                on.RemoveDebuffs();
                break;
            default:
                RunSeconds(0.1);
        }
        if (on.isDead || !on.GetNode().IsActive()) on.GetNode().SetActive(true), on.Init();
    }
    RunSeconds(10);
    for (BaseUnit* one : units) {
        EXPECT_TRUE(one->myEffects.empty());
        const std::vector<float> now = state(*one);
        for (size_t i = 0; i < now.size(); ++i) EXPECT_EQ(now[i], fresh[i]) << "number " << i;
    }
    EXPECT_EQ(EffectSpawner::Instance->activeCount, 0);
}
