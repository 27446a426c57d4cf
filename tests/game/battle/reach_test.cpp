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
#include "hud/aim.h"
#include "hud/range_circle.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/camera.h"
#include "picture/effect.h"
#include "picture/ground.h"
#include "player/progress.h"

#include <gtest/gtest.h>

// Every circle that is drawn tells the truth: whoever stands just inside is hit, healed or caught, and whoever stands
// just outside is not. Circles are measured on the screen, and the others are the game's own goblins.
namespace {

constexpr float kHair = 0.1f;  // an edge is soft, and pixels are wide

struct Circle {
    Vec2 middle;
    float radius = 0;
};

class ReachBattle {
public:
    Settings settings;
    BattleRun run;

    explicit ReachBattle(int hero = 0, int map = 5, int other = -1)
        : run(map, 0.05f, 7, {640, 360}, [hero, other](BattleSetup& battle) {
              constexpr int kLevel = 3;
              battle.heroes = {hero};
              if (other >= 0) battle.heroes.push_back(other);
              HeroItem* item = Profile<Progress>().GetHeroItem(hero);
              for (int skill = 0; skill < 4; ++skill) item->GetSkill(skill)->level = kLevel;
              for (auto& upgrade : Profile<Progress>().powerUpUpgrades) upgrade.level = kLevel;
          }) {}
    ~ReachBattle() { PlayerProfile::Forget(); }

    // How far something is drawn to both sides of its middle, alone, where it has at least half of its strength.
    float Drawn(Drawable& one, void (Drawable::*draw)(Painter&)) {
        constexpr float kScale = 60;  // pixels for a unit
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

    // The widest that lies on the ground near a place at this moment, of those that have come since.
    void ForgetWhatIsThere() { m_old.assign(Drawable::All().begin(), Drawable::All().end()); }
    Circle OnGround(Vec2 place, float near = 3) {
        Circle widest;
        for (Drawable* one : Drawable::All()) {
            if (std::find(m_old.begin(), m_old.end(), one) != m_old.end()) continue;
            auto* effect = dynamic_cast<Effect*>(one);
            if (!effect || (Vec2(effect->GetNode().Position()) - place).Length() > near) continue;
            if (const float radius = Drawn(*effect, &Drawable::DrawUnder); radius > widest.radius)
                widest = {effect->GetNode().Position(), radius};
        }
        return widest;
    }

    // Stands where it is put and does nothing.
    BaseEnemy& Put(Vec2 place, int layer = LayerConstants::ENEMY) {
        constexpr float kHealth = 1e6f;
        BaseEnemy& goblin = *EnemySpawner::Instance->GetEnemy(0);
        goblin.maxHealth = kHealth;
        goblin.Init(WayPointRef());
        goblin.aiState = AI_STATE::NONE;
        goblin.GetNode().SetPosition({place.x, place.y, place.y / 10});
        goblin.SetLayer(layer);
        goblin.health = kHealth / 2;
        return goblin;
    }

private:
    std::vector<LifeRef<Drawable>> m_old;  // they come from pools, and go back
};

struct Probe {
    BaseEnemy* unit;
    bool isInside;
    float health, pace;
    bool isMet = false;
    void Look() {
        isMet = isMet || unit->health != health || !unit->myEffects.empty() || float(unit->attackSpeed) != pace;
    }
};

class Witnesses {
public:
    // In pairs around a circle, their feet a hair nearer and farther than where their bodies touch it.
    Witnesses(ReachBattle& battle, const Circle& circle, int layer, const std::vector<float>& degrees) {
        for (const float angle : degrees)
            for (const bool isInside : {true, false}) {
                const float turn = angle / 57.29578f;
                BaseEnemy& unit = battle.Put({}, layer);
                const float away = circle.radius + unit.Get<Collider>()->Radius() + (isInside ? -kHair : kHair);
                const Vec2 at = circle.middle + Vec2{std::cos(turn), std::sin(turn)} * away;
                unit.GetNode().SetPosition({at.x, at.y, at.y / 10});
                m_all.push_back({&unit, isInside, unit.health, unit.attackSpeed});
            }
    }
    bool HaveMet() {  // until now
        for (Probe& one : m_all) one.Look();
        return std::ranges::any_of(m_all, [](const Probe& one) { return one.isMet; });
    }
    void Tell(bool isCertain = true) const {  // else chance decides who inside is met
        for (const Probe& one : m_all) {
            if (!isCertain && one.isInside) continue;
            EXPECT_EQ(one.isMet, one.isInside) << "at " << one.unit->Position().x << " " << one.unit->Position().y;
        }
    }

private:
    std::vector<Probe> m_all;
};

const std::vector<float> kAround{0, 60, 120, 180, 240, 300};

// ---- The player's skills

struct Cast {
    int hero;
    int layer = LayerConstants::ENEMY;
    std::vector<float> degrees = kAround;
    int frames = 3;  // from the first who is met: what a hero does after his skill is his own affair
};

class EachSkill : public testing::TestWithParam<Cast> {};

// Casts it; what was drawn under the finger, and on the ground. If a circle is given, somebody stands around it.
std::pair<Circle, Circle> CastAt(const Cast& cast, const Circle* edge) {
    PlayerProfile::Forget();
    ReachBattle battle(cast.hero);
    BaseHero& hero = *HeroSpawner::GetHeroActive(cast.hero);
    const auto play = [&](const std::string& script) { return PlayScript(battle.run.program, script); };
    battle.run.CallWave();
    battle.run.Run(1);
    const Vec2 pixel = Camera::Main()->ToScreen(Vec2(hero.Position()) + Vec2{-0.9f, 0.1f});
    Circle ring, ground;
    if (hero.skillModule.GetSkillCurrent()->moveToUse) {
        EXPECT_EQ(play("tap Hero_0/Skill"), "");
        CameraController::Instance->onAim.Raise(pixel);
        Sprite& circle = *Aim::Instance->circle;
        ring = {circle.GetNode().Position(), battle.Drawn(circle, &Drawable::Draw)};
    }
    std::unique_ptr<Witnesses> witnesses;
    if (edge) witnesses = std::make_unique<Witnesses>(battle, *edge, cast.layer, cast.degrees);
    hero.canAttack = false;
    if (ring.radius > 0) CameraController::Instance->SelectPointTutorial(pixel);
    else hero.Skill(hero.Position());
    for (int frames = 70, left = cast.frames; frames > 0 && left > 0; --frames) {
        battle.run.Run(0.05f);
        hero.canAttack = false;
        if (const Circle now = battle.OnGround(ring.radius > 0 ? ring.middle : Vec2(hero.Position()));
            now.radius > ground.radius)
            ground = now;
        if (witnesses && witnesses->HaveMet()) --left;
    }
    if (witnesses) witnesses->Tell();
    return {ring, ground};
}

TEST_P(EachSkill, ReachesAsFarAsItIsDrawn) {
    const auto [ring, ground] = CastAt(GetParam(), nullptr);
    ASSERT_GT(std::max(ring.radius, ground.radius), 0.2f) << "nothing tells how far it reaches";
    if (ring.radius > 0 && ground.radius > 0) {
        EXPECT_NEAR(ring.radius, ground.radius, kHair);
        EXPECT_LT((ring.middle - ground.middle).Length(), kHair);
    }
    CastAt(GetParam(), ring.radius > 0 ? &ring : &ground);
}
INSTANTIATE_TEST_SUITE_P(Reach, EachSkill,
                         testing::Values(Cast{0}, Cast{2}, Cast{4}, Cast{5}, Cast{6, LayerConstants::ALLY},
                                         Cast{7, LayerConstants::ENEMY, {90, 270}}, Cast{8},
                                         Cast{9, LayerConstants::ALLY}, Cast{12},
                                         Cast{13, LayerConstants::ENEMY, {90, 180, 270}, 70}),
                         [](const auto& one) { return "Hero" + std::to_string(one.param.hero); });

// Celandine's blessing: only who lies inside is back at once.
TEST(Reach, TheFallenRiseInTheCircleThatIsDrawn) {
    Circle ring;
    for (const float hair : {0.0f, -kHair, kHair}) {
        PlayerProfile::Forget();
        ReachBattle battle(9, 5, 0);
        BaseHero &celandine = *HeroSpawner::GetHeroActive(9), &bram = *HeroSpawner::GetHeroActive(0);
        battle.run.CallWave();
        battle.run.Run(1);
        const Vec2 pixel = Camera::Main()->ToScreen(Vec2(celandine.Position()) + Vec2{-0.9f, 0.1f});
        EXPECT_EQ(PlayScript(battle.run.program, "tap Hero_0/Skill"), "");
        CameraController::Instance->onAim.Raise(pixel);
        if (hair == 0) {
            Sprite& circle = *Aim::Instance->circle;
            ring = {circle.GetNode().Position(), battle.Drawn(circle, &Drawable::Draw)};
            continue;
        }
        const Vec2 grave = ring.middle + Vec2{-ring.radius - hair, 0};
        bram.GetNode().SetPosition({grave.x, grave.y, grave.y / 10});
        bram.EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::AOE});
        ASSERT_TRUE(bram.isDead);
        CameraController::Instance->SelectPointTutorial(pixel);
        battle.run.Run(2);
        EXPECT_EQ(bram.isDead, hair > 0);
    }
}

// ---- What heroes do by themselves

struct Own {
    int hero, skill;
    int layer = LayerConstants::ENEMY;
};

class EachOwnSkill : public testing::TestWithParam<Own> {};

Circle PlayOwn(const Own& own, const Circle* edge) {
    PlayerProfile::Forget();
    ReachBattle battle(own.hero);
    BaseHero& hero = *HeroSpawner::GetHeroActive(own.hero);
    battle.run.Run(0.5f);
    BaseEnemy& aim = battle.Put(Vec2(hero.Position()) + Vec2{-0.6f, 0});
    hero.target = &aim;
    hero.canAttack = false;
    std::unique_ptr<Witnesses> witnesses;
    if (edge) witnesses = std::make_unique<Witnesses>(battle, *edge, own.layer, kAround);
    battle.ForgetWhatIsThere();
    BaseHeroSkill& skill = *hero.skillModule.GetSkill(own.skill);
    if (skill.myType == AutoSkillType::ACTIVE) skill.PlaySkill();
    else hero.EventAttack({1, DamageType::PHYSICS, AttackType::MELEE, &hero, &aim});
    Circle ground;
    for (int frames = 40; frames > 0; --frames) {
        battle.run.Run(0.05f);
        hero.canAttack = false;
        if (const Circle now = battle.OnGround(hero.Position()); now.radius > ground.radius) ground = now;
        if (witnesses) witnesses->HaveMet();
    }
    if (witnesses) witnesses->Tell();
    return ground;
}

TEST_P(EachOwnSkill, ReachesAsFarAsItIsDrawn) {
    const Circle ground = PlayOwn(GetParam(), nullptr);
    ASSERT_GT(ground.radius, 0.2f);
    PlayOwn(GetParam(), &ground);
}
INSTANTIATE_TEST_SUITE_P(Reach, EachOwnSkill,
                         testing::Values(Own{0, 1}, Own{0, 3, LayerConstants::ALLY}, Own{2, 3}, Own{3, 1}, Own{3, 3},
                                         Own{4, 2}, Own{5, 1}, Own{6, 1}, Own{8, 3}, Own{9, 1, LayerConstants::ALLY},
                                         Own{9, 3}, Own{10, 1}, Own{11, 1}, Own{11, 3}),
                         [](const auto& one) {
                             return "Hero" + std::to_string(one.param.hero) + "Skill" + std::to_string(one.param.skill);
                         });

// Rory's: straight ahead, and as long as it is drawn.
TEST(Reach, ABigVoiceIsHeardInFrontOfItAlone) {
    float length = 0;
    for (const bool isWatched : {false, true}) {
        PlayerProfile::Forget();
        ReachBattle battle(7);
        BaseHero& rory = *HeroSpawner::GetHeroActive(7);
        battle.run.Run(0.5f);
        rory.canAttack = false;
        const float ahead = rory.IsFacingRight() ? 0 : 180;
        std::vector<Witnesses> heard, others;
        if (isWatched) {
            const Circle circle{rory.Position(), length};
            heard.emplace_back(battle, circle, LayerConstants::ENEMY, std::vector{ahead - 22, ahead, ahead + 22});
            for (const float turn : {-135, -45, 45, 135, 180})
                others.emplace_back(battle, circle, LayerConstants::ENEMY, std::vector{ahead + turn});
        }
        battle.ForgetWhatIsThere();
        rory.skillModule.GetSkill(1)->PlaySkill();
        for (int frames = 30; frames > 0; --frames) {
            battle.run.Run(0.05f);
            rory.canAttack = false;
            // It begins at his feet, so half of it lies to each side of its middle.
            if (!isWatched) length = std::max(length, 2 * battle.OnGround(rory.Position()).radius);
            for (Witnesses& one : heard) one.HaveMet();
            for (Witnesses& one : others) EXPECT_FALSE(one.HaveMet());
        }
        for (const Witnesses& one : heard) one.Tell();
        EXPECT_GT(length, 1);
    }
}

TEST(Reach, CelandineEncouragesThoseInHerCircle) {
    PlayerProfile::Forget();
    ReachBattle battle(9);
    const BaseHero& celandine = *HeroSpawner::GetHeroActive(9);
    battle.run.Run(1);
    Circle circle;
    for (Drawable* one : Drawable::All())
        if (auto* effect = dynamic_cast<Effect*>(one); effect && effect->number == EffectId::CELANDINE_ENCOURAGEMENT)
            effect->opacity = 1, circle = {celandine.Position(), battle.Drawn(*effect, &Drawable::DrawUnder)};
    ASSERT_GT(circle.radius, 1);
    for (const float hair : {-kHair, kHair}) {
        BaseEnemy& one = battle.Put({}, LayerConstants::ALLY);
        const float away = circle.radius + one.Get<Collider>()->Radius() + hair;
        one.GetNode().SetPosition(circle.middle + Vec2{-away, 0});
        battle.run.Run(1);
        EXPECT_EQ(one.critChance > 0, hair < 0);
    }
}

// ---- Power items

class EachItem : public testing::TestWithParam<int> {};

std::pair<Circle, Circle> UseItem(int id, const Circle* edge) {
    PlayerProfile::Forget();
    ReachBattle battle;
    const auto play = [&](const std::string& script) { return PlayScript(battle.run.program, script); };
    Profile<Progress>().GetItem(id)->quantity = 1;
    Profile<Progress>().UnlockLandMine();
    battle.run.CallWave();
    battle.run.Run(1);
    BaseHero& hero = *HeroSpawner::GetHeroActive(0);
    const Vec2 place = Vec2(hero.Position()) + Vec2{3, 0.1f}, pixel = Camera::Main()->ToScreen(place);
    EXPECT_EQ(play("tap Item_" + std::to_string(id) + "\nrun 0.2"), "");
    CameraController::Instance->onAim.Raise(pixel);
    Sprite& circle = *Aim::Instance->circle;
    const Circle ring{circle.GetNode().Position(), battle.Drawn(circle, &Drawable::Draw)};
    std::unique_ptr<Witnesses> witnesses;
    const bool helps = id == int(PowerType::HealingWard);
    if (edge)
        witnesses =
            std::make_unique<Witnesses>(battle, *edge, helps ? LayerConstants::ALLY : LayerConstants::ENEMY, kAround);
    if (edge && id == int(PowerType::LandMine)) battle.Put(edge->middle);
    CameraController::Instance->SelectPointTutorial(pixel);
    Circle ground;
    for (int frames = 60; frames > 0; --frames) {
        hero.canAttack = false;  // only the item counts
        battle.run.Run(0.05f);
        if (const Circle now = battle.OnGround(ring.middle); now.radius > ground.radius) ground = now;
        if (witnesses) witnesses->HaveMet();
    }
    if (witnesses) witnesses->Tell(id != int(PowerType::Meteor));
    return {ring, ground};
}

TEST_P(EachItem, ReachesAsFarAsItIsDrawn) {
    const auto [ring, ground] = UseItem(GetParam(), nullptr);
    if (GetParam() != int(PowerType::Meteor)) {
        EXPECT_NEAR(ring.radius, ground.radius, kHair);
    }
    UseItem(GetParam(), &ring);
}
INSTANTIATE_TEST_SUITE_P(Reach, EachItem, testing::Values(0, 1, 2, 3, 4), testing::PrintToStringParamName());

// ---- Towers

TEST(Reach, TowersShootAsFarAsTheirCircleIsDrawn) {
    PlayerProfile::Forget();
    ReachBattle battle;
    HeroSpawner::GetHeroActive(0)->GetNode().SetActive(false);
    std::vector<RangeCircle*> circles;
    Battle::Now().GetNode().GetAll(circles);
    const auto primary = std::ranges::find_if(circles, [](const RangeCircle* one) { return one->isPrimary; });
    ASSERT_NE(primary, circles.end());
    int seen = 0;
    for (const int id : {0, 2, 3})
        for (int kind = 0; kind < 6; ++kind) {  // three storeys, and then the branches
            const int level = std::min(kind, 3), branch = std::max(kind - 3, 0);
            const std::string name = std::to_string(id) + "_" + std::to_string(level) + "_" + std::to_string(branch);
            if (!World::Get().templates.Has("Towers/tower_" + name)) continue;
            SCOPED_TRACE(name);
            BaseTower& tower = *BattleRun::Build(0, id, level, branch);
            battle.run.Run(0.2f);
            BattleNews::SelectUnit.Raise(&tower);
            const float radius = battle.Drawn(*(*primary)->myRenderer, &Drawable::Draw);
            EXPECT_GT(radius, 1);

            BaseEnemy& goblin = battle.Put({});
            const float edge = radius + goblin.Get<Collider>()->Radius();
            const auto isShotAt = [&](float away) {
                const Vec2 at = Vec2(tower.Position()) + Vec2{away, 0};
                goblin.GetNode().SetPosition({at.x, at.y, at.y / 10});
                Probe probe{&goblin, true, goblin.health, goblin.attackSpeed};
                for (int frames = 80; frames > 0 && !probe.isMet; --frames) battle.run.Run(0.05f), probe.Look();
                return probe.isMet;
            };
            EXPECT_FALSE(isShotAt(edge + kHair));
            EXPECT_TRUE(isShotAt(edge - kHair));
            ++seen;
            goblin.PushEnemy();
            TowerSpawner::PushTower(&tower);
            battle.run.Run(0.2f);
        }
    EXPECT_GE(seen, 12);
}

TEST(Reach, TroopsGatherInTheCircleThatIsDrawn) {
    PlayerProfile::Forget();
    ReachBattle battle;
    const auto& barracks = *BattleRun::Build(0, 1)->As<BarrackTower>();
    battle.run.Run(1);
    for (const float hair : {-kHair, kHair}) {
        EXPECT_EQ(PlayScript(battle.run.program, "tap TowerPoint_0\ntap Option_3\nrun 0.2"), "");
        Sprite& circle = *Battle::Scene()->Find("RallyCircle")->Get<RangeCircle>()->myRenderer;
        const float radius = battle.Drawn(circle, &Drawable::Draw), away = radius + hair;
        ASSERT_GT(radius, 1);
        constexpr float kToRoad = 1.7f;  // above the tower
        const Vec2 place = Vec2(barracks.Position()) + Vec2{std::sqrt(away * away - kToRoad * kToRoad), kToRoad};
        CameraController::Instance->SelectPointTutorial(Camera::Main()->ToScreen(place));
        battle.run.Run(0.2f);
        const float taken = (Vec2(barracks.barrackRallyModule.rallyPoint) - Vec2(barracks.Position())).Length();
        EXPECT_NEAR(taken, std::min(away, radius), kHair);
    }
}

// Heroes who shoot do not move for it.
TEST(Reach, HeroesShootAsFarAsTheirCircleIsDrawn) {
    for (const int id : {2, 5, 8, 9, 10, 11, 12, 13}) {
        SCOPED_TRACE(id);
        PlayerProfile::Forget();
        ReachBattle battle(id);
        BaseHero& hero = *HeroSpawner::GetHeroActive(id);
        battle.run.Run(0.5f);
        BattleNews::SelectUnit.Raise(&hero);
        const float radius =
            battle.Drawn(*Battle::Scene()->Find("RangeCircle")->Get<RangeCircle>()->myRenderer, &Drawable::Draw);
        EXPECT_GT(radius, 1);
        BaseEnemy& goblin = battle.Put({});
        const float edge = radius + goblin.Get<Collider>()->Radius();
        for (const float hair : {kHair, -kHair}) {
            const Vec2 at = Vec2(hero.Position()) + Vec2{-edge - hair, 0};
            goblin.GetNode().SetPosition({at.x, at.y, at.y / 10});
            Probe probe{&goblin, true, goblin.health, goblin.attackSpeed};
            for (int frames = 60; frames > 0 && !probe.isMet; --frames) battle.run.Run(0.05f), probe.Look();
            EXPECT_EQ(probe.isMet, hair < 0);
        }
    }
}

TEST(Reach, MissilesOfTowersHurtWhomTheyLightUp) {
    constexpr float kFlight = 0.3f;
    using Fire = std::function<void(BaseUnit&)>;
    const std::pair<const char*, Fire> shots[] = {
        {"rock",
         [](BaseUnit& aim) {
             BulletSpawner::GetBullet<RockThrow>(BulletId::GOLEM_ROCK)->Init(5, 0.9f, kFlight, nullptr, &aim);
         }},
        {"arrow",
         [](BaseUnit& aim) {
             BulletSpawner::GetBullet<ExplodeArrow>(BulletId::ARROW_EXPLOSION)
                 ->Init(5, 0.8f, kFlight, nullptr, &aim, {});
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
    PlayerProfile::Forget();
    ReachBattle battle;
    HeroSpawner::GetHeroActive(0)->GetNode().SetActive(false);
    for (const auto& [name, fire] : shots) {
        SCOPED_TRACE(name);
        Circle ground;
        for (const bool isWatched : {false, true}) {
            BaseEnemy& aim = battle.Put({2, 0.3f});
            std::unique_ptr<Witnesses> witnesses;
            if (isWatched) witnesses = std::make_unique<Witnesses>(battle, ground, LayerConstants::ENEMY, kAround);
            fire(aim);
            for (int frames = 24; frames > 0; --frames) {
                battle.run.Run(0.05f);
                if (const Circle now = battle.OnGround(aim.Position()); !isWatched && now.radius > ground.radius)
                    ground = now;
                if (witnesses) witnesses->HaveMet();
            }
            if (witnesses) witnesses->Tell();
            else EXPECT_GT(ground.radius, 0.5f);
            std::vector<BaseEnemy*> all;
            Battle::Scene()->GetAll(all);
            for (BaseEnemy* one : all)
                if (one->IsActive()) one->PushEnemy();
            battle.run.Run(0.5f);
        }
    }
}

// ---- Enemies

constexpr int kBlow = -1;  // his ordinary one, which some swing at everybody

struct Foe {
    int id, skill;
    int layer = LayerConstants::ALLY;
    bool isCertain = true;  // else he chooses among those inside
    bool isMarked = false;  // long before, somewhere on the map
};

class EachFoe : public testing::TestWithParam<Foe> {};

// Whoever is given a circle is watched there; a marked one is watched as soon as its mark stands.
Circle PlayFoe(const Foe& foe, const Circle* edge) {
    constexpr double kMoment = 0.2;  // marks snap into their place
    PlayerProfile::Forget();
    ReachBattle battle;
    Battle::Now().setup.mode = GameMode::TOURNAMENT;  // without a story
    HeroSpawner::GetHeroActive(0)->GetNode().SetActive(false);
    BaseEnemy& enemy = *EnemySpawner::Instance->GetEnemy(foe.id);
    enemy.Init(Battle::Now().map->GetWayPoint(0, LANE::MID));
    enemy.aiState = AI_STATE::NONE;
    enemy.GetNode().SetPosition({0, 0, 0});
    BaseEnemy& aim = battle.Put({-0.9f, 0}, LayerConstants::ALLY);
    battle.run.Run(0.2f);

    std::unique_ptr<Witnesses> witnesses;
    const auto watch = [&](const Circle& circle) {
        witnesses = std::make_unique<Witnesses>(battle, circle, foe.layer, kAround);
    };
    if (edge) watch(*edge);
    battle.ForgetWhatIsThere();
    Chance::Seed(7);
    enemy.target = &aim;
    enemy.Face(aim.Position());
    if (BaseEnemySkill* skill = enemy.GetSkill(foe.skill)) {
        if (foe.layer == LayerConstants::ALLY) skill->data.stack = 1;  // one at a time, where many fall
        if (skill->data.timePerTime > 0) skill->data.time = skill->data.timePerTime;
        skill->PlaySkill();
    } else enemy.myAnim->SetTrigger("attack");
    Circle ground;
    double seen = 0;
    const double& now = World::Get().clock.now;
    for (int frames = 100; frames > 0; --frames) {
        enemy.target = &aim;
        battle.run.Run(0.05f);
        if (witnesses) {
            witnesses->HaveMet();
            continue;
        }
        const Circle found = battle.OnGround({}, foe.isMarked ? 30 : 3);
        if (found.radius > 0 && seen == 0) seen = now;
        if (found.radius > ground.radius && now > seen + kMoment) ground = found;
        if (foe.isMarked && ground.radius > 0) watch(ground);
    }
    if (witnesses) witnesses->Tell(foe.isCertain);
    return ground;
}

TEST_P(EachFoe, ReachesAsFarAsItIsDrawn) {
    const Circle ground = PlayFoe(GetParam(), nullptr);
    ASSERT_GT(ground.radius, 0.2f);
    if (!GetParam().isMarked) PlayFoe(GetParam(), &ground);
}
INSTANTIATE_TEST_SUITE_P(Reach, EachFoe,
                         testing::Values(Foe{6, 0}, Foe{8, kBlow}, Foe{8, 0, LayerConstants::ENEMY, false}, Foe{9, 0},
                                         Foe{13, 0}, Foe{13, 1}, Foe{13, 2, LayerConstants::ENEMY},
                                         Foe{16, 1, LayerConstants::ALLY, false}, Foe{21, 0}, Foe{22, 0},
                                         Foe{25, 1, LayerConstants::ENEMY, false}, Foe{25, 3}, Foe{28, 0},
                                         Foe{30, 0, LayerConstants::ALLY, true, true}, Foe{30, 1}, Foe{32, 0},
                                         Foe{33, 0}, Foe{33, 1}, Foe{33, 4, LayerConstants::ALLY, true, true}),
                         [](const auto& one) {
                             const std::string skill =
                                 one.param.skill == kBlow ? "Blow" : std::to_string(one.param.skill);
                             return "Enemy" + std::to_string(one.param.id) + "Skill" + skill;
                         });

// ---- What stands on the maps

TEST(Reach, FlowersAndPodsFillWhatTheyLightUp) {
    for (const int map : {6, 10}) {
        SCOPED_TRACE(map);
        Circle ground;
        for (const bool isWatched : {false, true}) {
            PlayerProfile::Forget();
            ReachBattle battle(0, map);
            HeroSpawner::GetHeroActive(0)->GetNode().SetActive(false);
            battle.run.CallWave();
            battle.run.Run(0.3f);
            auto& thing = *Battle::Scene()->GetInChildren<ChargedScenery>();
            std::unique_ptr<Witnesses> witnesses;
            if (isWatched) witnesses = std::make_unique<Witnesses>(battle, ground, LayerConstants::ENEMY, kAround);
            battle.run.Run(0.1f);
            thing.HandleTap();
            for (int frames = 15; frames > 0; --frames) {
                battle.run.Run(0.05f);
                if (const Circle now = battle.OnGround(thing.GetNode().Position());
                    now.radius > ground.radius && !isWatched)
                    ground = now;
                if (witnesses) witnesses->HaveMet();
            }
            if (witnesses) witnesses->Tell();
            else EXPECT_GT(ground.radius, 0.5f);
        }
    }
}

// Lady Ashgrin's, from her wall, and the King's bolts, from his throne.
TEST(Reach, StarsAndBoltsFallOnWhatIsMarked) {
    for (const int map : {9, 39}) {
        SCOPED_TRACE(map);
        PlayerProfile::Forget();
        ReachBattle battle(0, map);
        BaseHero& hero = *HeroSpawner::GetHeroActive(0);
        hero.GetNode().SetActive(false);
        Vec2 place = hero.Position();
        const auto* caller = Battle::Scene()->GetInChildren<MeteorCaller>();
        if (caller) {  // she looks for somebody as the wave comes
            place = Vec2(caller->GetNode().Position()) + Vec2{4, 0};
            battle.Put(place, LayerConstants::ALLY);
        }
        battle.run.CallWave();
        if (const Node* throne = Battle::Scene()->Find("Throne")) {
            constexpr int kBolt = 0;
            constexpr double kArrival = 5;  // he speaks, and time waits for him
            while (World::Get().clock.now < kArrival) battle.run.Run(0.05f);
            battle.ForgetWhatIsThere();
            throne->Get<BaseEnemy>()->canAttack = false;
            throne->Get<BaseEnemy>()->GetSkill(kBolt)->PlaySkill();
        }
        Circle mark;
        for (int frames = 60; frames > 0 && mark.radius < 0.5f; --frames) {
            battle.run.Run(0.05f);
            mark = battle.OnGround(place);
        }
        battle.run.Run(0.3f);  // it grows
        mark = battle.OnGround(place);
        ASSERT_GT(mark.radius, 0.5f);
        Witnesses witnesses(battle, mark, LayerConstants::ALLY, kAround);
        for (int frames = 80; frames > 0; --frames) battle.run.Run(0.05f), witnesses.HaveMet();
        witnesses.Tell();
    }
}

TEST(Reach, TheThroneStrikesWhoeverIsInItsCircle) {
    constexpr double kArrival = 5;
    PlayerProfile::Forget();
    ReachBattle battle(0, 39);
    HeroSpawner::GetHeroActive(0)->GetNode().SetActive(false);
    battle.run.CallWave();
    while (World::Get().clock.now < kArrival) battle.run.Run(0.05f);
    auto& throne = *Battle::Scene()->Find("Throne")->Get<BaseEnemy>();
    battle.ForgetWhatIsThere();
    battle.Put(throne.Position(), LayerConstants::ALLY);
    Circle circle;
    for (int frames = 15; frames > 0; --frames) {
        battle.run.Run(0.05f);
        if (const Circle now = battle.OnGround(throne.Position()); now.radius > circle.radius) circle = now;
    }
    ASSERT_GT(circle.radius, 1);
    Witnesses witnesses(battle, circle, LayerConstants::ALLY, kAround);
    for (int frames = 30; frames > 0; --frames) battle.run.Run(0.05f), witnesses.HaveMet();
    witnesses.Tell();
}

// They are painted as they lie, flatter than wide: their width counts.
TEST(Reach, HarmfulGroundIsAsWideAsItIsPainted) {
    for (const int map : {16, 35}) {
        SCOPED_TRACE(map);
        PlayerProfile::Forget();
        ReachBattle battle(0, map);
        HeroSpawner::GetHeroActive(0)->GetNode().SetActive(false);
        std::vector<HarmfulGround*> all;
        Battle::Scene()->GetAll(all);
        ASSERT_FALSE(all.empty());
        for (const HarmfulGround* ground : all) {
            const Vec2 place = ground->GetNode().Position();
            Sprite* painted = ground->GetNode().GetInParents<Ground>()->PictureAt(place);
            ASSERT_TRUE(painted);
            const Circle circle{place, battle.Drawn(*painted, &Drawable::Draw)};
            Witnesses witnesses(battle, circle, LayerConstants::ENEMY, {0, 180});
            for (int frames = 20; frames > 0; --frames) battle.run.Run(0.05f), witnesses.HaveMet();
            witnesses.Tell();
        }
    }
}

}  // namespace
