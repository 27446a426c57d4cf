#include "base/layer_constants.h"
#include "base/types/upgrade_type.h"
#include "battle/battle.h"
#include "battle/bosses/cursed_skeleton.h"
#include "battle/effects/close_up.h"
#include "battle/effects/text_effect.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/missiles/areas/fling_area.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/rules/battle_rewards.h"
#include "battle/scenery/meteor_caller.h"
#include "battle/statuses/afflict.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/mage_dragon.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle_run.h"
#include "hud/battle_hud.h"
#include "hud/boss_card.h"
#include "hud/unit_picture.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"
#include "picture/effect.h"
#include "picture/scene_assets.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/popups.h"
#include "skill_target.h"

#include <gtest/gtest.h>

namespace {

BaseEnemy& SpawnOnLane(int id) {
    BaseEnemy& enemy = *EnemySpawner::Instance->GetEnemy(id);
    enemy.Init(Battle::Current().map->GateLane(0, LANE::RIGHT));
    enemy.NotifySpawned();
    return enemy;
}
void KillUnit(BaseUnit& unit, BaseUnit* by = nullptr) {
    unit.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::MELEE, by});
}
bool IsSpeechBubbleShown() {
    std::vector<DialogEffect*> bubbles;
    World::Get().Root().GetAll(bubbles);
    return std::ranges::any_of(bubbles, &Component::IsActive);
}

int CountEffects(int id) {
    std::vector<Effect*> effects;
    World::Get().Root().GetAll(effects);
    return int(std::ranges::count_if(
        effects, [id](const Effect* effect) { return effect->IsActive() && !effect->isMissile && effect->id == id; }));
}

// Kills its victim during the battle's update pass, before units that were registered later are updated.
struct UpdateKiller : IUpdatable {
    UpdateKiller() { UpdateManager::Instance().Register(*this); }
    Ref<BaseUnit> victim;
    void UpdateManually() override {
        if (victim) KillUnit(*victim);
    }
};

struct Bosses : testing::Test {
    ~Bosses() override { PlayerProfile::Unload(); }
};

TEST_F(Bosses, TwoFormBossesWearSeasonalHeadwear) {
    const auto usual = std::exchange(EnemySpawner::seasonalHeadwear, [] { return std::string("pumpkin"); });
    BattleRun run(7);
    EXPECT_TRUE(SpawnOnLane(EnemyId::SNUFFER_GOBLIN).myAnim->figure.ends_with("+pumpkin"));
    for (int id : {EnemyId::WARCHIEF_HOBNAIL, EnemyId::QUEEN_WILLOWMERE}) {
        BaseEnemy& boss = SpawnOnLane(id);
        const std::string first = boss.myAnim->figure;
        EXPECT_TRUE(first.ends_with("+pumpkin")) << id;
        run.Run(1);
        KillUnit(boss);
        run.Run(6);
        EXPECT_NE(boss.myAnim->figure, first);
        EXPECT_GE(SceneAssets::Get()->FindFigure(boss.myAnim->figure)->FindPart("hat"), 0) << id;
    }
    EnemySpawner::seasonalHeadwear = usual;
}

// The guide's pictures of heads include a background, so that cards need portraits of their own.
TEST_F(Bosses, HaveAPortraitForTheirCards) {
    BattleRun run(7);
    for (int id = 0; const auto* unit = World::Get().templates.Get<BaseUnit>("Enemies/enemy_" + std::to_string(id));
         ++id) {
        if (!unit->IsType(UnitType::BOSS)) continue;
        const std::string head = PictureOf(*unit);
        EXPECT_TRUE(Ui::Get().pictures.Has("World/portraits/" + head.substr(head.rfind('/') + 1))) << head;
    }
}

TEST_F(Bosses, SummonedEnemiesAppearBesideTheirBoss) {
    for (int map : {12, 24}) {
        BattleRun run(map);
        BaseEnemy& boss = SpawnOnLane(2);
        boss.SetImmortal(true);
        for (int i = 0; i < 5; ++i) {
            run.Run(6);
            for (int orc = 0; orc < 6; ++orc) {
                BaseEnemy* called = EnemySpawner::Instance->SummonBeside(3, boss);
                EXPECT_LT((called->Position() - boss.Position()).Length(), 2.2f) << map;  // lanes lie apart
                EXPECT_NEAR(called->LaneProgress(), boss.LaneProgress(), 0.06f) << map;
            }
        }
    }
}

TEST_F(Bosses, PauseTheBattleForTheirNameAndAreReportedWhenTheyEscape) {
    BattleRun run(5);
    BaseEnemy& boss = SpawnOnLane(EnemyId::MARSHAL_GRUMBLEGUT);
    const double began = World::Get().clock.now;
    run.RunScreens(2);
    EXPECT_NEAR(World::Get().clock.now, began, 0.1);
    run.RunScreens(2);
    EXPECT_GT(World::Get().clock.now, began + 1);
    struct EscapeListener : Engine::Tracked {
        int escaped = -1;
        void OnGranted(const BattleResult& result) { escaped = result.escapedBoss; }
    } listener;
    BattleRewards::Granted.Add<&EscapeListener::OnGranted>(&listener);
    BattleEvents::EnemyEscaped.Raise(&boss);
    Battle::Current().Decide(true);
    run.RunScreens(0.5f);
    EXPECT_EQ(listener.escaped, EnemyId::MARSHAL_GRUMBLEGUT);
}

TEST_F(Bosses, CastNothingBeforeTheyAreVisible) {
    for (auto [map, id] : {std::pair{14, EnemyId::MARSHAL_GRUMBLEGUT}, {28, EnemyId::LADY_ASHGRIN}}) {
        BattleRun run(map);
        const BaseEnemy& boss = SpawnOnLane(id);
        for (int i = 0; i < 200 && !boss.IsCasting(); ++i) run.Run(0.1f);
        EXPECT_TRUE(boss.IsCasting());
        EXPECT_EQ(boss.myAnim->opacity, 1);
        EXPECT_LT(std::abs(boss.Position().x), Battle::Current().heroLimitX);
    }
}

// While the pause menu or a message is open, a boss's name card, speech and animation must wait.
struct StoryOf : Bosses, testing::WithParamInterface<std::string> {};
TEST_P(StoryOf, ABossContinuesAfterAScreenAboveCloses) {
    const ScreenTarget window = GetParam() == "Message" ? ScreenTarget(Message{GetParam()}) : ScreenTarget(GetParam());
    BattleRun run(36);
    const int& pauses = World::Get().clock.pauseCount;
    BaseEnemy& gloam = SpawnOnLane(EnemyId::MOTHER_GLOAM);
    for (const std::string moment : {"her name", "her words", "her last words"}) {
        gloam.SetImmortal(moment != "her last words");
        if (!gloam.isImmortal) KillUnit(gloam);
        for (int i = 0; i < 600 && pauses == 0; ++i) run.RunScreens(0.1f);
        run.RunScreens(1);
        ScreenStack::Instance().PopUp(window);
        run.RunScreens(1);
        const float stood = gloam.myAnim->ClipProgress();
        run.RunScreens(19.3f);
        EXPECT_EQ(gloam.myAnim->ClipProgress(), stood) << "the boss moves behind the window, " << moment;
        ScreenStack::Instance().Close();
        run.RunScreens(0.5f);
        EXPECT_EQ(pauses, 1) << moment;
        for (int i = 0; i < 120 && pauses > 0; ++i) run.RunScreens(0.1f);
        EXPECT_EQ(pauses, 0) << moment;
    }
}
INSTANTIATE_TEST_SUITE_P(Bosses, StoryOf, testing::Values("PausePopupScene", "Message"));

TEST_F(Bosses, ComicWordsDoNotStayDuringASpeech) {
    BattleRun run(36);
    TimeFreeze freeze;
    freeze.SetFrozen(true);
    TextEffect::Show(TEXT_TYPE::EXPLODE, {});
    EXPECT_EQ(CountEffects(EffectId::DEAD_VOICE_EFFECT), 1);
    run.RunScreens(1);
    EXPECT_EQ(CountEffects(EffectId::DEAD_VOICE_EFFECT), 0);
    freeze.SetFrozen(false);
}

TEST_F(Bosses, HeroesAreVisibleAgainAfterBeingFlungAway) {
    BattleRun run(14);
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    BulletSpawner::GetBullet<FlingArea>(BulletId::BLOW_UP, hero.Position())->Init(1, 1);
    run.Run(1);
    ASSERT_TRUE(hero.isDead);
    hero.Revive();
    EXPECT_EQ(hero.myAnim->opacity, 1);
}

// The cursed hero turns into a skeleton that follows move orders but cannot fight. The hero comes back when the curse
// ends, and dies if the skeleton is killed.
TEST_F(Bosses, QueensCurseTurnsHeroesIntoSkeletons) {
    BattleRun run(28);
    UpdateKiller killer;
    const auto skeleton = [] { return World::Get().Root().GetInChildren<CursedSkeleton>(); };
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    for (bool isFelled : {false, true}) {
        BaseEnemy& queen = SpawnOnLane(25);
        queen.SetImmortal(true);
        run.Run(14);  // until the queen is on the map
        hero.GetNode().SetPosition(queen.Position() + Vec3(1, 0));
        for (int i = 0; i < 400 && !skeleton(); ++i) run.Run(0.1f);
        ASSERT_TRUE(skeleton());
        queen.ReturnToPool();
        EXPECT_FALSE(hero.myAnim->IsEnabled());
        const Vec3 place = Battle::Current().map->NearestOnRoad(hero.Position() + Vec3(1, 0));
        hero.OrderMove(place);
        run.Run(2.5f);
        ASSERT_TRUE(skeleton());
        EXPECT_LT((skeleton()->Position() - place).Length(), 0.1f);
        if (isFelled) killer.victim = skeleton();
        run.Run(isFelled ? 0.2f : 12);
        EXPECT_FALSE(skeleton());
        EXPECT_LT((hero.Position() - place).Length(), 0.1f);
        EXPECT_TRUE(hero.myAnim->IsEnabled());
        EXPECT_EQ(hero.isDead, isFelled);
    }
}

// At 120 frames a second, every other frame has no game step.
TEST_F(Bosses, SkeletonsOfSoldiersWalkAtAnyFrameRate) {
    BattleRun run(28, 1 / 120.0f);
    auto& barracks = *BattleRun::BuildTower(0, 1)->As<BarrackTower>();
    run.Run(4);
    const CursedSkeleton& skeleton = *CursedSkeleton::Replace(*barracks.troops.at(0));
    run.Run(2);
    const Vec2 post = skeleton.Position();
    barracks.HandleOnRallyPointChosen(Battle::Current().map->NearestOnRoad(post + Vec2{-1.5f, 0}), true);
    run.Run(0.5f);
    ASSERT_GT((Vec2(skeleton.Position()) - post).Length(), 0.1f);
    for (int frame = 0; frame < 4; ++frame) {
        run.Run(1 / 120.0f);
        EXPECT_EQ(skeleton.myAnim->CurrentClip(), "move");
    }
}

// In a crowd units are drawn beside their real places.
TEST_F(Bosses, UnitsThatReplaceOthersAppearWhereThoseWereDrawn) {
    BattleRun run(28);
    constexpr Vec2 kBeside{0.3f, 0.1f};
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    hero.myAnim->drawOffset = kBeside;
    EXPECT_EQ(CursedSkeleton::Replace(hero)->DrawOffset(), kBeside);
    BaseEnemy& rider = SpawnOnLane(EnemyId::WARG_RIDER);
    rider.myAnim->drawOffset = kBeside;
    KillUnit(rider);
    ASSERT_EQ(LivingEnemies().size(), 1u);
    EXPECT_EQ(LivingEnemies()[0]->DrawOffset(), kBeside);
}

// In her second phase the queen hits all units around her, including heroes that she has turned into skeletons.
TEST_F(Bosses, QueensRootsHitCursedHeroes) {
    BattleRun run(28);
    const auto skeleton = [] { return World::Get().Root().GetInChildren<CursedSkeleton>(); };
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    BaseEnemy& queen = SpawnOnLane(25);
    queen.SetImmortal(true);
    queen.FindSkill(0)->data.time = 20;
    run.Run(14);  // until the queen is on the map
    hero.GetNode().SetPosition(queen.Position() + Vec3(1, 0));
    for (int i = 0; i < 400 && !skeleton(); ++i) run.Run(0.1f);
    queen.SetImmortal(false);
    KillUnit(queen);
    run.Run(8);
    ASSERT_TRUE(skeleton());
    skeleton()->GetNode().SetPosition(queen.Position() + Vec3(1, 0));
    queen.FindSkill(3)->data.value = 1e6f;
    queen.FindSkill(3)->PlaySkill();
    run.Run(2);
    EXPECT_FALSE(skeleton());
    EXPECT_TRUE(hero.isDead);
}

// In her second phase the queen has no ranged attack, not even against a dragon right above her path.
TEST_F(Bosses, QueenHasNoRangedAttackInHerSecondPhase) {
    BattleRun run(28);
    BaseEnemy& queen = SpawnOnLane(EnemyId::QUEEN_WILLOWMERE);
    run.Run(6);
    KillUnit(queen);
    run.Run(20);
    auto& dragon = Instantiate(*World::Get().templates.Get<MageDragon>("Towers/Hatchling"), Battle::RootNode());
    dragon.maxHealth = 1e6f;
    dragon.Init();
    dragon.SetLayer(LayerConstants::ALLY);
    dragon.GetNode().SetPosition(queen.GetFuturePosition(2));
    run.Run(10);
    EXPECT_EQ(dragon.health, dragon.maxHealth);
    EXPECT_GT((queen.Position() - dragon.Position()).Length(), 1);
}

// Another boss's death makes her flee, and the order to stop comes while she lies on the ground.
TEST_F(Bosses, QueenNoLongerFleesInHerSecondPhase) {
    BattleRun run(28);
    BaseEnemy& queen = SpawnOnLane(EnemyId::QUEEN_WILLOWMERE);
    run.Run(6);
    queen.SetFleeing(true);
    KillUnit(queen);
    run.Run(6);
    EXPECT_FALSE(queen.isDead);
    const float progress = queen.LaneProgress();
    run.Run(2);
    EXPECT_GT(queen.LaneProgress(), progress);
}

// Of two heroes in the beam, the one whose debuff is removed in time survives, and the other dies.
TEST_F(Bosses, CleansedHeroesSurviveLadyAshgrinsBeam) {
    BattleRun run(9, 0.1f, 7, {160, 90}, [](BattleSetup& setup) {
        setup.heroes = {0, 2};
        Profile<Progress>().purpleTowerUpgrades.at(size_t(UpgradeType::Hero)).level = 3;  // debuffs end sooner
    });
    const std::vector<BaseHero*> heroes = HeroSpawner::LivingHeroes();
    ASSERT_EQ(heroes.size(), 2u);
    BaseEnemy& lady = SpawnOnLane(EnemyId::LADY_ASHGRIN);
    lady.SetImmortal(true);
    run.Run(6);
    for (BaseHero* hero : heroes) {
        hero->health = 1e6f;
        hero->GetNode().SetPosition(lady.Position() + Vec3(hero == heroes[0] ? 0.7f : -0.7f, 0));
    }
    run.Run(0.2f);
    lady.FindSkill(1)->PlaySkill();
    run.Run(1);
    for (const BaseHero* hero : heroes) ASSERT_TRUE(hero->HasEffect(EffectId::LADY_ASHGRIN_SOUL_BIND));
    heroes[0]->RemoveDebuffs();
    for (int i = 0; i < 80 && !heroes[1]->isDead; ++i) {
        ASSERT_TRUE(heroes[1]->IsStunned()) << "the stun lasts until death";
        run.Run(0.1f);
    }
    EXPECT_FALSE(heroes[0]->isDead);
    EXPECT_TRUE(heroes[1]->isDead);
}

// On this map Lady Ashgrin has no last words, which would end all effects anyway.
TEST_F(Bosses, LadyAshgrinsBindEndsWithHerDeath) {
    BattleRun run(19);
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    BaseEnemy& lady = SpawnOnLane(EnemyId::LADY_ASHGRIN);
    run.Run(6);
    hero.health = 1e6f;
    hero.GetNode().SetPosition(lady.Position() + Vec3(0.7f, 0));
    run.Run(0.2f);
    lady.FindSkill(1)->PlaySkill();
    run.Run(1);
    ASSERT_TRUE(hero.HasEffect(EffectId::LADY_ASHGRIN_SOUL_BIND));
    KillUnit(lady);
    EXPECT_FALSE(hero.IsStunned());
}

// Lady Ashgrin's effects must end with her death, before she speaks her last words.
TEST_F(Bosses, LadyAshgrinsEffectsEndBeforeHerLastWords) {
    BattleRun run(9);
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    BaseEnemy& lady = SpawnOnLane(EnemyId::LADY_ASHGRIN);
    run.Run(1);
    Afflict::Slow(hero, 30, 60);
    ASSERT_FALSE(hero.myEffects.empty());
    KillUnit(lady);
    run.Run(0.5f);
    EXPECT_TRUE(hero.myEffects.empty());
}

TEST_F(Bosses, MotherGloamRaisesHeroesOnlyAfterHerSpeech) {
    BattleRun run(36);
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    BaseEnemy& gloam = SpawnOnLane(EnemyId::MOTHER_GLOAM);
    BaseEnemySkill& raising = *gloam.FindSkill(2);
    raising.data.ratio = 100;
    const auto enemiesAfterHeroDeath = [&] {
        hero.Revive();
        hero.GetNode().SetPosition(gloam.Position() + Vec3(1, 0));
        run.Run(0.2f);
        KillUnit(hero);
        run.Run(3);
        return LivingEnemies().size();
    };
    run.Run(4);  // until Mother Gloam's name card has closed
    EXPECT_EQ(enemiesAfterHeroDeath(), 1u);
    for (int i = 0; i < 300 && !raising.isReady; ++i) run.Run(0.5f);
    run.Run(CloseUp::kZoomTime + 1);
    EXPECT_EQ(enemiesAfterHeroDeath(), 2u);
}

TEST_F(Bosses, BattleContinuesAfterTwoBossesSpeakAtOnce) {
    BattleRun run(36);
    for (int i = 0; i < 2; ++i) SpawnOnLane(EnemyId::MOTHER_GLOAM), run.RunScreens(0.5f);
    const float& hudAlpha = BattleHud::Instance->Get<Rect>()->alpha;
    bool haveSpoken = false;
    for (int i = 0; i < 80; ++i) {
        run.RunScreens(1);
        if (!IsSpeechBubbleShown()) continue;
        haveSpoken = true;
        EXPECT_EQ(hudAlpha, 0) << "the HUD is hidden while a boss speaks";
    }
    EXPECT_TRUE(haveSpoken);
    EXPECT_EQ(World::Get().clock.pauseCount, 0);
    EXPECT_EQ(hudAlpha, 1);
}

TEST_F(Bosses, LadyAshgrinsCirclesDisappearWhenSheJumpsDown) {
    BattleRun run(9);
    run.CallWave();
    MeteorCaller& caller = *Battle::RootNode()->GetInChildren<MeteorCaller>();
    for (int i = 0; i < 600 && !CountEffects(caller.mark); ++i) {
        HeroSpawner::LivingHeroes().at(0)->GetNode().SetPosition(caller.GetNode().Position() - Vec3(0, 2));
        run.Run(0.1f);
    }
    ASSERT_GT(CountEffects(caller.mark), 0);
    caller.Stop();
    run.Run(3);
    EXPECT_EQ(CountEffects(caller.mark), 0);
}

// Large pictures take long to paint, and the battle stands still while the player waits for the card.
TEST_F(Bosses, TheirNameCardsNeedNoLargePictures) {
    constexpr Vec2 kScreen{1280, 720};
    BattleRun run(19, 0.1f, 7, kScreen);
    run.RunScreens(1);
    const Pictures& pictures = run.program.ui.pictures;
    const float before = pictures.PixelsInMemory();
    SpawnOnLane(EnemyId::WARCHIEF_HOBNAIL);
    run.RunScreens(1);
    ASSERT_TRUE(World::Get().Root().GetInChildren<BossCard>());
    EXPECT_LT(pictures.PixelsInMemory() - before, 2 * kScreen.x * kScreen.y);
}

TEST_F(Bosses, KingDormundArrivesInAColumnOfLight) {
    BattleRun run(39);
    run.CallWave();
    const Animator& king = *World::Get().Root().Find("Throne")->GetInChildren<Animator>();
    for (int i = 0; i < 60 && king.opacity < 1; ++i) run.RunScreens(0.1f);
    EXPECT_EQ(CountEffects(EffectId::DORMUND_INIT_SPAWN_TELEPORT), 1);
}

TEST_F(Bosses, KingDormundSpeaksAfterHisNameCard) {
    BattleRun run(39);
    run.CallWave();
    run.RunScreens(9);
    run.CurrentBattle().resources.SetLives(100000);
    run.CurrentBattle().plan.SetStartedWaves(13);
    run.CallWave();
    bool hasCome = false;
    for (int i = 0; i < 6000 && !(hasCome && IsSpeechBubbleShown()); ++i) {
        for (BaseEnemy* enemy : LivingEnemies())
            if (enemy->id == 33) hasCome = true;
            else KillUnit(*enemy);
        run.RunScreens(0.05f);
    }
    ASSERT_TRUE(hasCome && IsSpeechBubbleShown());
    EXPECT_FALSE(World::Get().Root().GetInChildren<BossCard>());
}

TEST_F(Bosses, KingDormundStaysSeatedWhenTheBattleIsLost) {
    BattleRun run(39);
    run.CallWave();
    run.RunScreens(9);
    for (int id : {3, 33}) SpawnOnLane(id);
    run.RunScreens(8);  // until the king's name card has closed
    ASSERT_FALSE(IsSpeechBubbleShown());
    const auto& throne = *World::Get().Root().Find("Throne")->Get<BaseEnemy>();
    for (int i = 0; i < 1000 && throne.IsCasting(); ++i) run.RunScreens(0.05f);
    run.CurrentBattle().Decide(false);
    for (int i = 0; i < 100; ++i) {
        for (BaseEnemy* enemy : LivingEnemies())
            if (enemy->id != 33) KillUnit(*enemy);
        run.RunScreens(0.1f);
        ASSERT_FALSE(IsSpeechBubbleShown());
    }
}

// The whole final battle: the king waits until all other enemies are dead, gets up, and calls a wave with each
// teleport. His death ends the battle.
TEST_F(Bosses, KingDormundGetsUpAndTheBattleEndsWithHim) {
    BattleRun run(39);
    Battle& data = run.CurrentBattle();
    run.CallWave();
    run.RunScreens(9);
    Node* throne = World::Get().Root().Find("Throne");
    ASSERT_TRUE(throne);
    EXPECT_FALSE(throne->Get<BaseEnemy>()->CanBeTargeted());
    EXPECT_EQ(World::Get().clock.pauseCount, 0);

    data.resources.SetLives(100000);
    data.plan.SetStartedWaves(13);
    run.CallWave();
    BaseEnemy* king = nullptr;
    for (int i = 0; i < 1000 && !king; ++i) {
        run.Run(0.1f);
        for (BaseEnemy* enemy : LivingEnemies())
            if (enemy->id == 33) king = enemy;
    }
    ASSERT_TRUE(king);
    struct CallCounter : Engine::Tracked {
        int calls = 0;
        CallCounter() { BattleEvents::WaveCalled.Add<&CallCounter::OnCalled>(this); }
        void OnCalled(int) { ++calls; }
    } counter;
    SpawnOnLane(3);
    run.Run(20);
    EXPECT_EQ(data.plan.StartedWaves(), 14) << "no wave comes by itself any more";
    EXPECT_EQ(king->aiState, AI_STATE::NONE);

    for (int i = 0; i < 40 && data.plan.StartedWaves() < 15; ++i) {  // some enemies are still on their way
        for (BaseEnemy* enemy : LivingEnemies())
            if (enemy != king) KillUnit(*enemy);
        run.RunScreens(1);
    }
    run.RunScreens(9);
    EXPECT_EQ(data.plan.StartedWaves(), 15);
    EXPECT_EQ(king->aiState, AI_STATE::MOVE);
    EXPECT_GT(king->LaneProgress(), 0.1f);

    // a guard rises only from heroes that the king has killed
    for (BaseUnit* killer : {static_cast<BaseUnit*>(nullptr), static_cast<BaseUnit*>(king)}) {
        for (BaseEnemy* enemy : LivingEnemies())
            if (enemy != king) KillUnit(*enemy);
        Battle::Current().waveController->StopWaves();
        BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
        hero.GetNode().SetPosition(king->Position());
        for (int i = 0; i < 60; ++i) KillUnit(hero, killer), hero.Revive();
        run.Run(3);
        const auto isGuard = [](const BaseEnemy* one) { return one->id >= 26 && one->id <= 28; };
        EXPECT_EQ(std::ranges::any_of(LivingEnemies(), isGuard), killer != nullptr);
    }

    king->SetImmortal(false);
    king->health = king->maxHealth * 0.7f;
    run.Run(6);
    EXPECT_EQ(data.plan.StartedWaves(), 16);
    EXPECT_EQ(counter.calls, 0) << "quests must not expect the player to call the king's waves";
    run.Run(6);
    KillUnit(*king);
    run.Run(2);
    EXPECT_TRUE(Battle::Current().IsDecided());
    EXPECT_TRUE(LivingEnemies().empty());
}

}  // namespace
