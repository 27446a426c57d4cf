#include "../played_screens.h"
#include "base/layer_constants.h"
#include "battle/camera_controller.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/missiles/areas/shock_wave.h"
#include "battle/missiles/big_fire_ball.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/explode_arrow.h"
#include "battle/missiles/meteor.h"
#include "battle/missiles/rock_throw.h"
#include "battle/scenery/charged_scenery.h"
#include "battle/scenery/harmful_ground.h"
#include "battle/scenery/meteor_caller.h"
#include "battle/statuses/lava_effect.h"
#include "battle/towers/barrack_tower.h"
#include "battle_run.h"
#include "hud/aim_indicator.h"
#include "hud/range_circle.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/camera.h"
#include "picture/effect.h"
#include "picture/ground.h"
#include "player/progress.h"

#include <gtest/gtest.h>

// Every circle that the game draws must match its effect: a unit just inside is hit, healed or caught, and a unit just
// outside is not. The tests measure the drawn circles in pixels and place goblins around them.
namespace {

constexpr float kTolerance = 0.1f;  // for soft edges and whole pixels

struct Circle {
    Vec2 centre;
    float radius = 0;
};

class ReachBattle {
public:
    LocalStorage settings;
    BattleRun run;

    explicit ReachBattle(int hero = 0, int map = 5, int other = -1)
        : run(map, 0.05f, 7, {640, 360}, [hero, other](BattleSetup& battle) {
              constexpr int kLevel = 3;
              battle.heroes = {hero};
              if (other >= 0) battle.heroes.push_back(other);
              HeroItem* item = Profile<Progress>().GetHeroItem(hero);
              for (int skill = 0; skill < 4; ++skill) item->GetSkill(skill)->level = kLevel;
              for (auto& upgrade : Profile<Progress>().powerItemUpgrades) upgrade.level = kLevel;
          }) {}
    ~ReachBattle() { PlayerProfile::Unload(); }

    // Draws only this object, and returns half of its width, measured where it has at least half of its full strength.
    float DrawnRadius(Drawable& one, void (Drawable::*draw)(Painter&)) {
        constexpr float kScale = 60;  // pixels per unit
        Painter& painter = run.program.painter;
        const Vec2 at = one.GetNode().Position();
        int width = 0, height = 0;
        const auto row = [&] {
            const std::vector<uint32_t> pixels = painter.ReadScreen(width, height);
            const auto from = pixels.begin() + ptrdiff_t(width) * (height / 2);
            return std::vector<uint32_t>(from, from + width);
        };
        painter.SetView({{kScale, -kScale}, Vec2{320, 180} - Vec2{at.x * kScale, -at.y * kScale}});
        painter.Fill(at - Vec2{9, 9}, at + Vec2{9, 9}, {110, 110, 110, 255});
        const std::vector<uint32_t> before = row();
        (one.*draw)(painter);
        const std::vector<uint32_t> after = row();
        std::vector<int> change(after.size());
        for (size_t i = 0; i < after.size(); ++i)
            for (int shift : {0, 8, 16})
                change[i] += std::abs(int(after[i] >> shift & 255) - int(before[i] >> shift & 255));
        const int half = *std::ranges::max_element(change) / 2;
        if (half < 12) return 0;
        const auto isSeen = [half](int strength) { return strength > half; };
        const auto left = std::ranges::find_if(change, isSeen) - change.begin();
        const auto right = change.rend() - std::find_if(change.rbegin(), change.rend(), isSeen);
        return float(right - left) / 2 / kScale;
    }

    void IgnoreExisting() { m_ignored.assign(Drawable::All().begin(), Drawable::All().end()); }
    // The widest effect on the ground near this place, among those that are new since IgnoreExisting.
    Circle WidestGroundCircle(Vec2 place, float near = 3) {
        Circle widest;
        for (Drawable* one : Drawable::All()) {
            if (std::find(m_ignored.begin(), m_ignored.end(), one) != m_ignored.end()) continue;
            auto* effect = dynamic_cast<Effect*>(one);
            if (!effect || (Vec2(effect->GetNode().Position()) - place).Length() > near) continue;
            if (const float radius = DrawnRadius(*effect, &Drawable::DrawBelowUnits); radius > widest.radius)
                widest = {effect->GetNode().Position(), radius};
        }
        return widest;
    }

    // The goblin stands still and does not fight.
    BaseEnemy& PlaceGoblin(Vec2 place, int layer = LayerConstants::ENEMY) {
        constexpr float kHealth = 1e6f;
        BaseEnemy& goblin = *EnemySpawner::Instance->GetEnemy(0);
        goblin.maxHealth = kHealth;
        goblin.Init(LaneRef());
        goblin.aiState = AI_STATE::NONE;
        goblin.GetNode().SetPosition({place.x, place.y, place.y / 10});
        goblin.SetLayer(layer);
        goblin.health = kHealth / 2;
        return goblin;
    }

private:
    std::vector<PooledRef<Drawable>> m_ignored;  // pooled objects may come back as new ones
};

struct EdgeUnit {
    BaseEnemy* unit;
    bool isInside;
    float health, attackInterval;
    bool isAffected = false;
    void Update() {
        isAffected = isAffected || unit->health != health || !unit->myEffects.empty() ||
                     float(unit->attackInterval) != attackInterval;
    }
};

class EdgeUnits {
public:
    // Places pairs of units around a circle: the body of one just touches it, the other stands just outside.
    EdgeUnits(ReachBattle& battle, const Circle& circle, int layer, const std::vector<float>& degrees) {
        for (const float angle : degrees)
            for (const bool isInside : {true, false}) {
                const float turn = angle / 57.29578f;
                BaseEnemy& unit = battle.PlaceGoblin({}, layer);
                const float away =
                    circle.radius + unit.Get<Collider>()->Radius() + (isInside ? -kTolerance : kTolerance);
                const Vec2 at = circle.centre + Vec2{std::cos(turn), std::sin(turn)} * away;
                unit.GetNode().SetPosition({at.x, at.y, at.y / 10});
                m_units.push_back({&unit, isInside, unit.health, unit.attackInterval});
            }
    }
    bool UpdateAffected() {  // returns whether any unit has been affected so far
        for (EdgeUnit& one : m_units) one.Update();
        return std::ranges::any_of(m_units, [](const EdgeUnit& one) { return one.isAffected; });
    }
    // isCertain: false if only some of the units inside are hit.
    void ExpectInsideAffected(bool isCertain = true) const {
        for (const EdgeUnit& one : m_units) {
            if (!isCertain && one.isInside) continue;
            EXPECT_EQ(one.isAffected, one.isInside) << "at " << one.unit->Position().x << " " << one.unit->Position().y;
        }
    }

private:
    std::vector<EdgeUnit> m_units;
};

const std::vector<float> kEdgeDegrees{0, 60, 120, 180, 240, 300};

// ---- The player's skills

struct SkillCase {
    int hero;
    int layer = LayerConstants::ENEMY;
    std::vector<float> degrees = kEdgeDegrees;
    int frames = 3;  // counted after the first hit; later the hero's other attacks would count, too
};

class EachSkill : public testing::TestWithParam<SkillCase> {};

// Casts the player's skill. Returns the circle that is drawn while aiming and the one on the ground. If `edge` is
// given, units stand around it.
std::pair<Circle, Circle> CastSkillAt(const SkillCase& cast, const Circle* edge) {
    PlayerProfile::Unload();
    ReachBattle battle(cast.hero);
    BaseHero& hero = *HeroSpawner::FindActiveHero(cast.hero);
    const auto play = [&](const std::string& script) { return PlayScript(battle.run.program, script); };
    battle.run.CallWave();
    battle.run.Run(1);
    const Vec2 pixel = Camera::Main()->ToScreen(Vec2(hero.Position()) + Vec2{-0.9f, 0.1f});
    Circle ring, ground;
    if (hero.skillModule.PlayerSkill()->needsTargetPosition) {
        EXPECT_EQ(play("tap Hero_0/Skill"), "");
        CameraController::Instance->onAim.Raise(pixel);
        Sprite& circle = *AimIndicator::Instance->circle;
        ring = {circle.GetNode().Position(), battle.DrawnRadius(circle, &Drawable::Draw)};
    }
    std::unique_ptr<EdgeUnits> edgeUnits;
    if (edge) edgeUnits = std::make_unique<EdgeUnits>(battle, *edge, cast.layer, cast.degrees);
    hero.canFight = false;
    if (ring.radius > 0) CameraController::Instance->SimulateTap(pixel);
    else hero.OrderSkill(hero.Position());
    for (int frames = 70, left = cast.frames; frames > 0 && left > 0; --frames) {
        battle.run.Run(0.05f);
        if (const Circle now = battle.WidestGroundCircle(ring.radius > 0 ? ring.centre : Vec2(hero.Position()));
            now.radius > ground.radius)
            ground = now;
        if (edgeUnits && edgeUnits->UpdateAffected()) --left;
    }
    if (edgeUnits) edgeUnits->ExpectInsideAffected();
    return {ring, ground};
}

TEST_P(EachSkill, ReachesAsFarAsItIsDrawn) {
    const auto [ring, ground] = CastSkillAt(GetParam(), nullptr);
    ASSERT_GT(std::max(ring.radius, ground.radius), 0.2f) << "no circle shows the skill's reach";
    if (ring.radius > 0 && ground.radius > 0) {
        EXPECT_NEAR(ring.radius, ground.radius, kTolerance);
        EXPECT_LT((ring.centre - ground.centre).Length(), kTolerance);
    }
    CastSkillAt(GetParam(), ring.radius > 0 ? &ring : &ground);
}
INSTANTIATE_TEST_SUITE_P(Reach, EachSkill,
                         testing::Values(SkillCase{0}, SkillCase{2}, SkillCase{4}, SkillCase{5},
                                         SkillCase{6, LayerConstants::ALLY},
                                         SkillCase{7, LayerConstants::ENEMY, {90, 270}}, SkillCase{8},
                                         SkillCase{9, LayerConstants::ALLY}, SkillCase{12},
                                         SkillCase{13, LayerConstants::ENEMY, {90, 180, 270}, 70}),
                         [](const auto& one) { return "Hero" + std::to_string(one.param.hero); });

// Celandine's skill revives only heroes who have fallen inside its circle.
TEST(Reach, CelandineRevivesHeroesInsideTheDrawnCircle) {
    Circle ring;
    for (const float margin : {0.0f, -kTolerance, kTolerance}) {
        PlayerProfile::Unload();
        ReachBattle battle(9, 5, 0);
        BaseHero &celandine = *HeroSpawner::FindActiveHero(9), &bram = *HeroSpawner::FindActiveHero(0);
        battle.run.CallWave();
        battle.run.Run(1);
        const Vec2 pixel = Camera::Main()->ToScreen(Vec2(celandine.Position()) + Vec2{-0.9f, 0.1f});
        EXPECT_EQ(PlayScript(battle.run.program, "tap Hero_0/Skill"), "");
        CameraController::Instance->onAim.Raise(pixel);
        if (margin == 0) {
            Sprite& circle = *AimIndicator::Instance->circle;
            ring = {circle.GetNode().Position(), battle.DrawnRadius(circle, &Drawable::Draw)};
            continue;
        }
        const Vec2 grave = ring.centre + Vec2{-ring.radius - margin, 0};
        bram.GetNode().SetPosition({grave.x, grave.y, grave.y / 10});
        bram.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
        ASSERT_TRUE(bram.isDead);
        CameraController::Instance->SimulateTap(pixel);
        battle.run.Run(2);
        EXPECT_EQ(bram.isDead, margin > 0);
    }
}

// ---- Automatic skills of heroes

struct OwnSkillCase {
    int hero, skill;
    int layer = LayerConstants::ENEMY;
};

class EachOwnSkill : public testing::TestWithParam<OwnSkillCase> {};

Circle PlayOwnSkill(const OwnSkillCase& own, const Circle* edge) {
    PlayerProfile::Unload();
    ReachBattle battle(own.hero);
    BaseHero& hero = *HeroSpawner::FindActiveHero(own.hero);
    battle.run.Run(0.5f);
    BaseEnemy& aim = battle.PlaceGoblin(Vec2(hero.Position()) + Vec2{-0.6f, 0});
    hero.target = &aim;
    hero.canFight = false;
    std::unique_ptr<EdgeUnits> edgeUnits;
    if (edge) edgeUnits = std::make_unique<EdgeUnits>(battle, *edge, own.layer, kEdgeDegrees);
    battle.IgnoreExisting();
    BaseHeroSkill& skill = *hero.skillModule.GetSkill(own.skill);
    if (skill.autoSkillType == AutoSkillType::ACTIVE) skill.PlaySkill();
    else hero.LaunchAttack({1, DamageType::PHYSICS, AttackType::MELEE, &hero, &aim});
    Circle ground;
    for (int frames = 40; frames > 0; --frames) {
        battle.run.Run(0.05f);
        if (const Circle now = battle.WidestGroundCircle(hero.Position()); now.radius > ground.radius) ground = now;
        if (edgeUnits) edgeUnits->UpdateAffected();
    }
    if (edgeUnits) edgeUnits->ExpectInsideAffected();
    return ground;
}

TEST_P(EachOwnSkill, ReachesAsFarAsItIsDrawn) {
    const Circle ground = PlayOwnSkill(GetParam(), nullptr);
    ASSERT_GT(ground.radius, 0.2f);
    PlayOwnSkill(GetParam(), &ground);
}
INSTANTIATE_TEST_SUITE_P(Reach, EachOwnSkill,
                         testing::Values(OwnSkillCase{0, 1}, OwnSkillCase{0, 3, LayerConstants::ALLY},
                                         OwnSkillCase{2, 3}, OwnSkillCase{3, 1}, OwnSkillCase{3, 3}, OwnSkillCase{4, 2},
                                         OwnSkillCase{5, 1}, OwnSkillCase{6, 1}, OwnSkillCase{8, 3},
                                         OwnSkillCase{9, 1, LayerConstants::ALLY}, OwnSkillCase{9, 3},
                                         OwnSkillCase{10, 1}, OwnSkillCase{11, 1}, OwnSkillCase{11, 3}),
                         [](const auto& one) {
                             return "Hero" + std::to_string(one.param.hero) + "Skill" + std::to_string(one.param.skill);
                         });

// Rory's roar reaches only those ahead of him, and as far as it is drawn. His enemy may stand far above him.
TEST(Reach, RorysRoarReachesOnlyStraightAhead) {
    float length = 0;
    for (const float ahead : {180.0f, 180.0f, 127.0f}) {
        const bool isWatched = length > 0;  // the first roar only measures
        PlayerProfile::Unload();
        ReachBattle battle(7);
        BaseHero& rory = *HeroSpawner::FindActiveHero(7);
        battle.run.Run(0.5f);
        rory.canFight = false;
        const float turn = ahead / 57.29578f;
        rory.movementModule->Face(rory.Position() + Vec2{std::cos(turn), std::sin(turn)});
        std::vector<EdgeUnits> inFront, others;
        if (isWatched) {
            const Circle circle{rory.Position(), length};
            inFront.emplace_back(battle, circle, LayerConstants::ENEMY, std::vector{ahead - 22, ahead, ahead + 22});
            for (const float aside : {-135, -45, 45, 135, 180})
                others.emplace_back(battle, circle, LayerConstants::ENEMY, std::vector{ahead + aside});
        }
        battle.IgnoreExisting();
        rory.skillModule.GetSkill(1)->PlaySkill();
        for (int frames = 30; frames > 0; --frames) {
            battle.run.Run(0.05f);
            // The drawing begins at Rory's feet, so its range is its full width, not half of it.
            if (!isWatched) length = std::max(length, 2 * battle.WidestGroundCircle(rory.Position()).radius);
            for (EdgeUnits& one : inFront) one.UpdateAffected();
            for (EdgeUnits& one : others) EXPECT_FALSE(one.UpdateAffected());
        }
        for (const EdgeUnits& one : inFront) one.ExpectInsideAffected();
        EXPECT_GT(length, 1);
    }
}

TEST(Reach, CelandineEncouragesThoseInHerCircle) {
    PlayerProfile::Unload();
    ReachBattle battle(9);
    const BaseHero& celandine = *HeroSpawner::FindActiveHero(9);
    battle.run.Run(1);
    Circle circle;
    for (Drawable* one : Drawable::All())
        if (auto* effect = dynamic_cast<Effect*>(one); effect && effect->id == EffectId::CELANDINE_ENCOURAGEMENT)
            effect->opacity = 1,
            circle = {celandine.Position(), battle.DrawnRadius(*effect, &Drawable::DrawBelowUnits)};
    ASSERT_GT(circle.radius, 1);
    for (const float margin : {-kTolerance, kTolerance}) {
        BaseEnemy& one = battle.PlaceGoblin({}, LayerConstants::ALLY);
        const float away = circle.radius + one.Get<Collider>()->Radius() + margin;
        one.GetNode().SetPosition(circle.centre + Vec2{-away, 0});
        battle.run.Run(1);
        EXPECT_EQ(one.critChance > 0, margin < 0);
    }
}

// ---- Power items

class EachItem : public testing::TestWithParam<int> {};

std::pair<Circle, Circle> UseItem(int id, const Circle* edge) {
    PlayerProfile::Unload();
    ReachBattle battle;
    const auto play = [&](const std::string& script) { return PlayScript(battle.run.program, script); };
    Profile<Progress>().GetPowerItem(id)->quantity = 1;
    Profile<Progress>().UnlockLandMine();
    battle.run.CallWave();
    battle.run.Run(1);
    BaseHero& hero = *HeroSpawner::FindActiveHero(0);
    hero.canFight = false;  // only the item counts
    const Vec2 place = Vec2(hero.Position()) + Vec2{3, 0.1f}, pixel = Camera::Main()->ToScreen(place);
    EXPECT_EQ(play("tap Item_" + std::to_string(id) + "\nrun 0.2"), "");
    CameraController::Instance->onAim.Raise(pixel);
    Sprite& circle = *AimIndicator::Instance->circle;
    const Circle ring{circle.GetNode().Position(), battle.DrawnRadius(circle, &Drawable::Draw)};
    std::unique_ptr<EdgeUnits> edgeUnits;
    const bool helps = id == int(PowerType::HealingWard);
    if (edge)
        edgeUnits = std::make_unique<EdgeUnits>(battle, *edge, helps ? LayerConstants::ALLY : LayerConstants::ENEMY,
                                                kEdgeDegrees);
    if (edge && id == int(PowerType::LandMine)) battle.PlaceGoblin(edge->centre);
    CameraController::Instance->SimulateTap(pixel);
    Circle ground;
    for (int frames = 60; frames > 0; --frames) {
        battle.run.Run(0.05f);
        if (const Circle now = battle.WidestGroundCircle(ring.centre); now.radius > ground.radius) ground = now;
        if (edgeUnits) edgeUnits->UpdateAffected();
    }
    if (edgeUnits) edgeUnits->ExpectInsideAffected(id != int(PowerType::Meteor));
    return {ring, ground};
}

TEST_P(EachItem, ReachesAsFarAsItIsDrawn) {
    const auto [ring, ground] = UseItem(GetParam(), nullptr);
    if (GetParam() != int(PowerType::Meteor)) {
        EXPECT_NEAR(ring.radius, ground.radius, kTolerance);
    }
    UseItem(GetParam(), &ring);
}
INSTANTIATE_TEST_SUITE_P(Reach, EachItem, testing::Values(0, 1, 2, 3, 4), testing::PrintToStringParamName());

// ---- Towers

TEST(Reach, TowersShootAsFarAsTheirCircleIsDrawn) {
    PlayerProfile::Unload();
    ReachBattle battle;
    HeroSpawner::FindActiveHero(0)->GetNode().SetActive(false);
    std::vector<RangeCircle*> circles;
    Battle::Current().GetNode().GetAll(circles);
    const auto primary = std::ranges::find_if(circles, [](const RangeCircle* one) { return one->isPrimary; });
    ASSERT_NE(primary, circles.end());
    int seen = 0;
    for (const int id : {0, 2, 3})
        for (int kind = 0; kind < 6; ++kind) {  // three levels, then three branches
            const int level = std::min(kind, 3), branch = std::max(kind - 3, 0);
            const std::string name = std::to_string(id) + "_" + std::to_string(level) + "_" + std::to_string(branch);
            if (!World::Get().templates.Has("Towers/tower_" + name)) continue;
            SCOPED_TRACE(name);
            BaseTower& tower = *BattleRun::BuildTower(0, id, level, branch);
            battle.run.Run(0.2f);
            BattleEvents::SelectUnit.Raise(&tower);
            const float radius = battle.DrawnRadius(*(*primary)->circle, &Drawable::Draw);
            EXPECT_GT(radius, 1);

            BaseEnemy& goblin = battle.PlaceGoblin({});
            const float edge = radius + goblin.Get<Collider>()->Radius();
            const auto isShotAt = [&](float away) {
                const Vec2 at = Vec2(tower.Position()) + Vec2{away, 0};
                goblin.GetNode().SetPosition({at.x, at.y, at.y / 10});
                EdgeUnit probe{&goblin, true, goblin.health, goblin.attackInterval};
                for (int frames = 80; frames > 0 && !probe.isAffected; --frames) battle.run.Run(0.05f), probe.Update();
                return probe.isAffected;
            };
            EXPECT_FALSE(isShotAt(edge + kTolerance));
            EXPECT_TRUE(isShotAt(edge - kTolerance));
            ++seen;
            goblin.ReturnToPool();
            TowerSpawner::ReturnTower(&tower);
            battle.run.Run(1);  // until its last missile is gone
        }
    EXPECT_GE(seen, 12);
}

TEST(Reach, RallyPointsStayInTheDrawnCircle) {
    PlayerProfile::Unload();
    ReachBattle battle;
    const auto& barracks = *BattleRun::BuildTower(0, 1)->As<BarrackTower>();
    battle.run.Run(1);
    for (const float margin : {-kTolerance, kTolerance}) {
        EXPECT_EQ(PlayScript(battle.run.program, "tap TowerPoint_0\ntap Option_3\nrun 0.2"), "");
        Sprite& circle = *Battle::RootNode()->Find("RallyCircle")->Get<RangeCircle>()->circle;
        const float radius = battle.DrawnRadius(circle, &Drawable::Draw), away = radius + margin;
        ASSERT_GT(radius, 1);
        constexpr float kToRoad = 1.7f;  // the road lies this far above the tower
        const Vec2 place = Vec2(barracks.Position()) + Vec2{std::sqrt(away * away - kToRoad * kToRoad), kToRoad};
        CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(place));
        battle.run.Run(0.2f);
        const float taken = (Vec2(barracks.barrackRallyModule.rallyPoint) - Vec2(barracks.Position())).Length();
        EXPECT_NEAR(taken, std::min(away, radius), kTolerance);
    }
}

// An upgrade that is still locked shows its own range, too, not that of the option pressed before.
TEST(Reach, TheCircleBelongsToTheUpgradePressedLast) {
    PlayerProfile::Unload();
    ReachBattle battle;
    const BaseTower& tower = *BattleRun::BuildTower(0, 0, 2, 0);
    battle.run.Run(1);
    EXPECT_EQ(PlayScript(battle.run.program, "tap TowerPoint_0\nrun 0.5\n"), "");
    for (const auto& [option, branch] : {std::pair{0, 0}, {6, 2}}) {
        EXPECT_EQ(PlayScript(battle.run.program, "tap Option_" + std::to_string(option) + "\nrun 0.2\n"), "");
        Sprite& circle = *Battle::RootNode()->Find("RallyCircle")->Get<RangeCircle>()->circle;
        EXPECT_NEAR(battle.DrawnRadius(circle, &Drawable::Draw), tower.nextLevelTowers[size_t(branch)]->maxAttackRange,
                    kTolerance);
    }
}

// Heroes shoot without walking towards the enemy.
TEST(Reach, HeroesShootAsFarAsTheirCircleIsDrawn) {
    for (const int id : {2, 5, 8, 9, 10, 11, 12, 13}) {
        SCOPED_TRACE(id);
        PlayerProfile::Unload();
        ReachBattle battle(id);
        BaseHero& hero = *HeroSpawner::FindActiveHero(id);
        battle.run.Run(0.5f);
        BattleEvents::SelectUnit.Raise(&hero);
        const float radius =
            battle.DrawnRadius(*Battle::RootNode()->Find("RangeCircle")->Get<RangeCircle>()->circle, &Drawable::Draw);
        EXPECT_GT(radius, 1);
        BaseEnemy& goblin = battle.PlaceGoblin({});
        const float edge = radius + goblin.Get<Collider>()->Radius();
        for (const float margin : {kTolerance, -kTolerance}) {
            const Vec2 at = Vec2(hero.Position()) + Vec2{-edge - margin, 0};
            goblin.GetNode().SetPosition({at.x, at.y, at.y / 10});
            EdgeUnit probe{&goblin, true, goblin.health, goblin.attackInterval};
            for (int frames = 60; frames > 0 && !probe.isAffected; --frames) battle.run.Run(0.05f), probe.Update();
            EXPECT_EQ(probe.isAffected, margin < 0);
        }
    }
}

TEST(Reach, TowerMissilesHitTheAreaThatIsDrawn) {
    constexpr float kFlight = 0.3f;
    using Fire = std::function<void(BaseUnit&)>;
    const std::pair<const char*, Fire> shots[] = {
        {"rock",
         [](BaseUnit& aim) {
             BulletSpawner::GetBullet<RockThrow>(BulletId::GOLEM_ROCK)->Init(5, 0.9f, kFlight, nullptr, &aim);
         }},
        {"arrow",
         [](BaseUnit& aim) {
             BulletSpawner::GetBullet<ExplodeArrow>(BulletId::ARROW_EXPLOSION)->Init(5, 0.8f, kFlight, nullptr, &aim);
         }},
        {"pot",
         [](BaseUnit& aim) {
             BulletSpawner::GetBullet<BigFireBall>(BulletId::BIG_POT)
                 ->Init(5, 1.2f, 1, 20, 1, kFlight, nullptr, aim.Position());
         }},
        {"lava",
         [](BaseUnit& aim) {
             EffectSpawner::GetEffect<LavaEffect>(EffectId::LAVA_EFFECT)->Init(0.01f, 0.2f, 2, 1, 0.9f, aim.Position());
         }},
        {"slam",
         [](BaseUnit& aim) {
             BulletSpawner::GetBullet<ShockWave>(BulletId::COLOSSUS_SHOCK_WAVE, aim.Position())->Init(5, 1.5f, nullptr);
         }},
        {"star", [](BaseUnit& aim) {
             BulletSpawner::GetBullet<Meteor>(BulletId::METEOR)
                 ->Init(aim.Position(), {0, 5}, 5, 1, LayerConstants::ENEMY_ONLY);
         }}};
    PlayerProfile::Unload();
    ReachBattle battle;
    HeroSpawner::FindActiveHero(0)->GetNode().SetActive(false);
    for (const auto& [name, fire] : shots) {
        SCOPED_TRACE(name);
        Circle ground;
        for (const bool isWatched : {false, true}) {
            BaseEnemy& aim = battle.PlaceGoblin({2, 0.3f});
            std::unique_ptr<EdgeUnits> edgeUnits;
            if (isWatched) edgeUnits = std::make_unique<EdgeUnits>(battle, ground, LayerConstants::ENEMY, kEdgeDegrees);
            fire(aim);
            for (int frames = 24; frames > 0; --frames) {
                battle.run.Run(0.05f);
                if (const Circle now = battle.WidestGroundCircle(aim.Position());
                    !isWatched && now.radius > ground.radius)
                    ground = now;
                if (edgeUnits) edgeUnits->UpdateAffected();
            }
            if (edgeUnits) edgeUnits->ExpectInsideAffected();
            else EXPECT_GT(ground.radius, 0.5f);
            std::vector<BaseEnemy*> all;
            Battle::RootNode()->GetAll(all);
            for (BaseEnemy* one : all)
                if (one->IsActive()) one->ReturnToPool();
            battle.run.Run(0.5f);
        }
    }
}

// ---- Enemies

constexpr int kNormalAttack = -1;  // in place of a skill: some normal attacks hit an area

struct EnemySkillCase {
    int id, skill;
    int layer = LayerConstants::ALLY;
    bool hitsAllInside = true;  // false if only some of them are hit
    bool isMarked = false;      // the circle appears before the hit, anywhere on the map
};

class EachFoe : public testing::TestWithParam<EnemySkillCase> {};

// Plays an enemy's skill and returns the circle on the ground. Units stand around `edge`, if given, or around the mark
// of a marked skill as soon as it is in place.
Circle PlayEnemySkill(const EnemySkillCase& attack, const Circle* edge) {
    constexpr double kMoment = 0.2;  // until a new mark has reached its place
    PlayerProfile::Unload();
    ReachBattle battle;
    Battle::Current().setup.mode = GameMode::TOURNAMENT;  // no boss speaks in this mode
    HeroSpawner::FindActiveHero(0)->GetNode().SetActive(false);
    BaseEnemy& enemy = *EnemySpawner::Instance->GetEnemy(attack.id);
    enemy.Init(Battle::Current().map->GateLane(0, LANE::MID));
    enemy.aiState = AI_STATE::NONE;
    enemy.GetNode().SetPosition({0, 0, 0});
    BaseEnemy& aim = battle.PlaceGoblin({-0.9f, 0}, LayerConstants::ALLY);
    battle.run.Run(0.2f);

    std::unique_ptr<EdgeUnits> edgeUnits;
    const auto watch = [&](const Circle& circle) {
        edgeUnits = std::make_unique<EdgeUnits>(battle, circle, attack.layer, kEdgeDegrees);
    };
    if (edge) watch(*edge);
    battle.IgnoreExisting();
    Random::Seed(7);
    enemy.target = &aim;
    enemy.Face(aim.Position());
    if (BaseEnemySkill* skill = enemy.FindSkill(attack.skill)) {
        if (attack.layer == LayerConstants::ALLY) skill->data.stack = 1;  // one missile instead of several
        if (skill->data.timePerTime > 0) skill->data.time = skill->data.timePerTime;
        skill->PlaySkill();
    } else enemy.myAnim->SetTrigger("attack");
    Circle ground;
    double seen = 0;
    const double& now = World::Get().clock.now;
    for (int frames = 100; frames > 0; --frames) {
        enemy.target = &aim;
        battle.run.Run(0.05f);
        if (edgeUnits) {
            edgeUnits->UpdateAffected();
            continue;
        }
        const Circle found = battle.WidestGroundCircle({}, attack.isMarked ? 30 : 3);
        if (found.radius > 0 && seen == 0) seen = now;
        if (found.radius > ground.radius && now > seen + kMoment) ground = found;
        if (attack.isMarked && ground.radius > 0) watch(ground);
    }
    if (edgeUnits) edgeUnits->ExpectInsideAffected(attack.hitsAllInside);
    return ground;
}

TEST_P(EachFoe, ReachesAsFarAsItIsDrawn) {
    const Circle ground = PlayEnemySkill(GetParam(), nullptr);
    ASSERT_GT(ground.radius, 0.2f);
    if (!GetParam().isMarked) PlayEnemySkill(GetParam(), &ground);
}
INSTANTIATE_TEST_SUITE_P(
    Reach, EachFoe,
    testing::Values(EnemySkillCase{6, 0}, EnemySkillCase{8, kNormalAttack},
                    EnemySkillCase{8, 0, LayerConstants::ENEMY, false}, EnemySkillCase{9, 0}, EnemySkillCase{13, 0},
                    EnemySkillCase{13, 1}, EnemySkillCase{13, 2, LayerConstants::ENEMY},
                    EnemySkillCase{16, 1, LayerConstants::ALLY, false}, EnemySkillCase{21, 0}, EnemySkillCase{22, 0},
                    EnemySkillCase{25, 1, LayerConstants::ENEMY, false}, EnemySkillCase{25, 3}, EnemySkillCase{28, 0},
                    EnemySkillCase{30, 0, LayerConstants::ALLY, true, true}, EnemySkillCase{30, 1},
                    EnemySkillCase{32, 0}, EnemySkillCase{33, 0}, EnemySkillCase{33, 1},
                    EnemySkillCase{33, 4, LayerConstants::ALLY, true, true}),
    [](const auto& one) {
        const std::string skill = one.param.skill == kNormalAttack ? "Blow" : std::to_string(one.param.skill);
        return "Enemy" + std::to_string(one.param.id) + "Skill" + skill;
    });

// ---- Scenery

TEST(Reach, FlowersAndPodsHitTheAreaThatIsDrawn) {
    for (const int map : {6, 10}) {
        SCOPED_TRACE(map);
        Circle ground;
        for (const bool isWatched : {false, true}) {
            PlayerProfile::Unload();
            ReachBattle battle(0, map);
            HeroSpawner::FindActiveHero(0)->GetNode().SetActive(false);
            battle.run.CallWave();
            battle.run.Run(0.3f);
            auto& thing = *Battle::RootNode()->GetInChildren<ChargedScenery>();
            std::unique_ptr<EdgeUnits> edgeUnits;
            if (isWatched) edgeUnits = std::make_unique<EdgeUnits>(battle, ground, LayerConstants::ENEMY, kEdgeDegrees);
            battle.run.Run(0.1f);
            thing.HandleTap();
            for (int frames = 15; frames > 0; --frames) {
                battle.run.Run(0.05f);
                if (const Circle now = battle.WidestGroundCircle(thing.GetNode().Position());
                    now.radius > ground.radius && !isWatched)
                    ground = now;
                if (edgeUnits) edgeUnits->UpdateAffected();
            }
            if (edgeUnits) edgeUnits->ExpectInsideAffected();
            else EXPECT_GT(ground.radius, 0.5f);
        }
    }
}

// Lady Ashgrin throws stars from her wall, and the king sends bolts from his throne.
TEST(Reach, StarsAndBoltsHitTheMarkedArea) {
    for (const int map : {9, 39}) {
        SCOPED_TRACE(map);
        PlayerProfile::Unload();
        ReachBattle battle(0, map);
        BaseHero& hero = *HeroSpawner::FindActiveHero(0);
        hero.GetNode().SetActive(false);
        Vec2 place = hero.Position();
        const auto* caller = Battle::RootNode()->GetInChildren<MeteorCaller>();
        if (caller) {  // Lady Ashgrin needs a target when the wave begins
            place = Vec2(caller->GetNode().Position()) + Vec2{4, 0};
            battle.PlaceGoblin(place, LayerConstants::ALLY);
        }
        battle.run.CallWave();
        if (const Node* throne = Battle::RootNode()->Find("Throne")) {
            constexpr int kBolt = 0;
            constexpr double kArrival = 5;  // in game time, which stops while the king speaks
            while (World::Get().clock.now < kArrival) battle.run.Run(0.05f);
            battle.IgnoreExisting();
            throne->Get<BaseEnemy>()->canAttack = false;
            throne->Get<BaseEnemy>()->FindSkill(kBolt)->PlaySkill();
        }
        Circle mark;
        for (int frames = 60; frames > 0 && mark.radius < 0.5f; --frames) {
            battle.run.Run(0.05f);
            mark = battle.WidestGroundCircle(place);
        }
        battle.run.Run(0.3f);  // until the mark has its full size
        mark = battle.WidestGroundCircle(place);
        ASSERT_GT(mark.radius, 0.5f);
        EdgeUnits edgeUnits(battle, mark, LayerConstants::ALLY, kEdgeDegrees);
        for (int frames = 80; frames > 0; --frames) battle.run.Run(0.05f), edgeUnits.UpdateAffected();
        edgeUnits.ExpectInsideAffected();
    }
}

TEST(Reach, TheThroneHitsUnitsInItsCircle) {
    constexpr double kArrival = 5;
    PlayerProfile::Unload();
    ReachBattle battle(0, 39);
    HeroSpawner::FindActiveHero(0)->GetNode().SetActive(false);
    battle.run.CallWave();
    while (World::Get().clock.now < kArrival) battle.run.Run(0.05f);
    auto& throne = *Battle::RootNode()->Find("Throne")->Get<BaseEnemy>();
    battle.IgnoreExisting();
    battle.PlaceGoblin(throne.Position(), LayerConstants::ALLY);
    Circle circle;
    for (int frames = 15; frames > 0; --frames) {
        battle.run.Run(0.05f);
        if (const Circle now = battle.WidestGroundCircle(throne.Position()); now.radius > circle.radius) circle = now;
    }
    ASSERT_GT(circle.radius, 1);
    EdgeUnits edgeUnits(battle, circle, LayerConstants::ALLY, kEdgeDegrees);
    for (int frames = 30; frames > 0; --frames) battle.run.Run(0.05f), edgeUnits.UpdateAffected();
    edgeUnits.ExpectInsideAffected();
}

// Harmful ground is drawn in perspective, less high than wide. Only its width counts.
TEST(Reach, HarmfulGroundIsAsWideAsItIsPainted) {
    for (const int map : {16, 35}) {
        SCOPED_TRACE(map);
        PlayerProfile::Unload();
        ReachBattle battle(0, map);
        HeroSpawner::FindActiveHero(0)->GetNode().SetActive(false);
        std::vector<HarmfulGround*> all;
        Battle::RootNode()->GetAll(all);
        ASSERT_FALSE(all.empty());
        for (const HarmfulGround* ground : all) {
            const Vec2 place = ground->GetNode().Position();
            Sprite* painted = ground->GetNode().GetInParents<Ground>()->FindSpriteAt(place);
            ASSERT_TRUE(painted);
            const Circle circle{place, battle.DrawnRadius(*painted, &Drawable::Draw)};
            EdgeUnits edgeUnits(battle, circle, LayerConstants::ENEMY, {0, 180});
            for (int frames = 20; frames > 0; --frames) battle.run.Run(0.05f), edgeUnits.UpdateAffected();
            edgeUnits.ExpectInsideAffected();
        }
    }
}

}  // namespace
