#include "app/program.h"
#include "base/settings.h"
#include "base/sound/sound_manager.h"
#include "battle/battle_news.h"
#include "battle/battle_result.h"
#include "battle/battle_run.h"
#include "battle/conduct/battle_rules.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/towers/archer.h"
#include "battle/towers/mage.h"
#include "battle/units/base_skill.h"
#include "ids/enemy_id.h"
#include "picture/headless.h"
#include "profile/profile_fixture.h"
#include "screens/screen_stack.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <set>

// A sound card that nobody hears.
class Sounds : public testing::Test {
protected:
    static constexpr int PLACE = 0, VOICE = 1, EFFECT = 2;
    Sounds() : program(MakeHeadlessRenderer(64, 64), CONTENT) {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        manager = &Node::Make("Services", nullptr).Add<SoundManager>();
        manager->effectChannels = 4;
        manager->Open();
    }
    template<class F>
    bool WaitFor(const F& isTrue) {
        for (int i = 0; i < 500 && !isTrue(); ++i) SDL_Delay(10), program.Frame(0.01f);
        return isTrue();
    }
    static int Playing() {
        int count = 0;
        for (int i = 0; i < 4; ++i) count += Mix_Playing(EFFECT + i);
        return count;
    }

    Settings settings;
    Program program;
    SoundManager* manager;
};

TEST_F(Sounds, EffectsTakeTheChannelsInTurn) {
    ASSERT_TRUE(WaitFor([] { return SoundManager::PlaySound("home/chest_open"), Playing() > 0; })) << "nothing is read";
    Mix_HaltChannel(-1);
    for (int i = 0; i < 3; ++i) SDL_Delay(60), SoundManager::PlaySound("home/rune_success");
    EXPECT_EQ(Playing(), 3);
    for (int i = 0; i < 2; ++i) SDL_Delay(60), SoundManager::PlaySound("home/rune_success");
    EXPECT_EQ(Playing(), 4);

    SoundManager::SetCanPlaySound(false);
    EXPECT_EQ(Mix_Volume(EFFECT, -1) + Mix_Volume(VOICE, -1) + Mix_Volume(PLACE, -1), 0);
    EXPECT_GT(Mix_VolumeMusic(-1), 0);
}

TEST_F(Sounds, MusicAndPlaceFollowTheGame) {
    SoundManager::PlayMusicMap("battle_calm");
    SoundManager::PlayEnvironmentSound("meadow");
    ASSERT_TRUE(WaitFor([] { return Mix_PlayingMusic() && Mix_Playing(PLACE); }));
    SoundManager::PlayMusicMap("boss");
    ASSERT_TRUE(WaitFor([] { return Mix_FadingMusic() == MIX_FADING_OUT; }));
    SoundManager::PlayMusicMap("battle_calm");
    EXPECT_TRUE(WaitFor([] { return Mix_PlayingMusic() && Mix_FadingMusic() == MIX_NO_FADING; }))
        << "what is wanted again while it fades out stays silent";
    SoundManager::PlayMusicMenu();
    EXPECT_TRUE(WaitFor([] { return !Mix_Playing(PLACE); })) << "a battle that was left is still heard";
    SoundManager::PlayEnvironmentSound("meadow");
    ASSERT_TRUE(WaitFor([] { return Mix_Playing(PLACE); }));
    SoundManager::PlayMusicResult(true);
    EXPECT_TRUE(WaitFor([] { return !Mix_Playing(PLACE); }));
    EXPECT_TRUE(WaitFor([] { return Mix_PlayingMusic() && Mix_FadingMusic() == MIX_NO_FADING; }));
}

TEST_F(Sounds, APlaceThatNobodyHearsEndsToo) {
    SoundManager::SetCanPlaySound(false);
    SoundManager::PlayEnvironmentSound("meadow");
    ASSERT_TRUE(WaitFor([] { return Mix_Playing(PLACE); }));
    SoundManager::PlayMusicMenu();
    EXPECT_TRUE(WaitFor([] { return !Mix_Playing(PLACE); })) << "it would be heard as soon as sounds are on again";
    SoundManager::SetCanPlaySound(true);
}

TEST_F(Sounds, AShotIsHeardAsItLeaves) {
    const auto pass = [&](int frames) {
        for (; frames > 0; --frames) program.Frame(1 / 60.0f);
    };
    const auto shoot = [&]<class Shooter>(Shooter* shooter, const char* sound) {
        ASSERT_TRUE(WaitFor([&] { return SoundManager::PlaySound(sound), Playing() > 0; }));
        Mix_HaltChannel(-1);
        SDL_Delay(60);
        shooter->BeginAttack(Node::Make("enemy").Add<BaseUnit>());
        pass(18);
        EXPECT_EQ(Playing(), 0) << "his arm still goes up";
        pass(9);
        EXPECT_EQ(Playing(), 1);
    };
    Templates& templates = program.world.templates;
    shoot(Instantiate(*templates.Get("Towers/WoodElf"), nullptr).Get<Archer>(), "battle/bow_shot");
    shoot(Instantiate(*templates.Get("Towers/Mage"), nullptr).Get<Mage>(), "battle/mage_cast");
}

TEST_F(Sounds, WhatIsPaidIsHeardAndARefusalIsNot) {
    ASSERT_TRUE(WaitFor([] { return SoundManager::PlayUISound(UiSound::BUY), Playing() > 0; }));
    LoadTables();
    PlayerProfile::Forget();
    Money& money = Profile<Money>();
    money.SetGem(10);
    const auto isHeard = [&](int price) {
        Mix_HaltChannel(-1);
        SDL_Delay(60);
        money.Pay({0, price, int(ItemType::Gem)}, "test");
        return Playing() > 0;
    };
    EXPECT_TRUE(isHeard(8));
    EXPECT_FALSE(isHeard(8)) << "he has only two left";
}

TEST_F(Sounds, EachLevelOfATowersSkillIsHeard) {
    ASSERT_TRUE(WaitFor([] { return SoundManager::PlayUISound(UiSound::BUY), Playing() > 0; }));
    Node::Make("rules").Add<BattleRules>().RegisterEvent();
    BaseSkill& skill = Node::Make("skill").Add<BaseSkill>();
    for (int level = 0; level < kSkillLevels; ++level) {
        Mix_HaltChannel(-1);
        SDL_Delay(60);
        BattleNews::UpgradeSkill.Raise(&skill, level);
        EXPECT_EQ(Playing(), 1) << level;
    }
}

TEST_F(Sounds, MusicThatIsOffIsNotHeardWhileTheGameStarts) {
    LoadTables();
    PlayerProfile::Forget();
    Profile<Setting>().SetOnMusic(0);
    Profile<Setting>().SaveData();
    PlayerProfile::Forget();
    SoundManager::SetCanPlayMusic(true);  // as before the next start
    ScreenStack::Instance().OpenMain("MainMenu");
    EXPECT_TRUE(WaitFor([] { return Mix_PlayingMusic(); }));
    EXPECT_EQ(Mix_VolumeMusic(-1), 0);
    SoundManager::SetCanPlayMusic(true);
}

TEST_F(Sounds, TheMusicOfAResultFollowsItsFanfare) {
    ASSERT_TRUE(WaitFor([] { return SoundManager::PlayUISound(UiSound::BUY), Playing() > 0; }));
    Mix_HaltChannel(-1);
    LoadTables();
    PlayerProfile::Forget();
    BattleResult victory;
    victory.isVictory = true;
    ScreenStack::Instance().PopUp(victory);
    ASSERT_TRUE(WaitFor([] { return Playing() > 0; }));
    EXPECT_FALSE(Mix_PlayingMusic());
    EXPECT_TRUE(WaitFor([] { return Mix_PlayingMusic(); }));
}

// Where one taps most: a place for a tower, and whoever stands on the road.
TEST(BattleSounds, WhatIsChosenOnTheMapIsHeard) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Settings settings;
    PlayerProfile::Forget();
    BattleRun run(0);
    SoundManager::Instance()->Open();
    const auto isHeard = [] {
        const bool isPlaying = Mix_Playing(-1) > 0;
        Mix_HaltChannel(-1);
        SDL_Delay(60);
        return isPlaying;
    };
    for (int i = 0; i < 500 && !isHeard(); ++i) SoundManager::PlayUISound(UiSound::CLICK);
    Battle::Now().map->Slots()[0]->HandleTap();
    EXPECT_TRUE(isHeard());
    HeroSpawner::GetHeroActive(0)->HandleTap();
    EXPECT_TRUE(isHeard());
    PlayerProfile::Forget();
}

// He may have last words to say.
TEST(BattleSounds, TheMusicOfTheLastBossGoesOnUntilTheResultComes) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Settings settings;
    for (bool isWon : {false, true}) {
        PlayerProfile::Forget();
        BattleRun run(4);
        BaseEnemy& boss = *EnemySpawner::Instance->GetEnemy(EnemyId::MARSHAL_GRUMBLEGUT);
        boss.Init(Battle::Now().map->GetWayPoint(0, LANE::MID));
        boss.Announce();
        BaseEnemy& troop = *EnemySpawner::Instance->GetEnemy(EnemyId::ORC);
        troop.Init(Battle::Now().map->GetWayPoint(0, LANE::MID));
        troop.Announce();
        SoundManager::Instance()->Open();
        run.Show(3);
        ASSERT_TRUE(Mix_PlayingMusic());
        Battle::Now().lastEnemy = true;
        Battle::Now().purse.SetCurrentHealth(1);
        if (isWon)  // his troops may fall with him
            for (BaseEnemy* enemy : {&boss, &troop}) enemy->EventGetAttacked({1e9f, DamageType::DIRECT});
        else boss.isDead = true, BattleNews::EnemyPassGate.Raise(&boss);
        run.Show(1);
        EXPECT_TRUE(Battle::Now().IsDecided());
        EXPECT_EQ(Mix_FadingMusic(), MIX_NO_FADING) << isWon;
    }
    PlayerProfile::Forget();
}

TEST(SoundBank, Variants) {
    SoundBank bank(CONTENT "/sounds");
    int64_t now = 0;
    const SoundBank::File* last = nullptr;
    std::set<const SoundBank::File*> all;
    for (int i = 0; i < 60; ++i, now += 100) {
        const SoundBank::File* file = bank.Choose("battle/bow_shot", now);
        EXPECT_NE(file, last) << "twice in a row";
        all.insert(last = file);
    }
    EXPECT_EQ(all.size(), 3u);

    for (int i = 0; i < 3; ++i) EXPECT_TRUE(bank.Choose("battle/sword_swing", now + i));
    EXPECT_FALSE(bank.Choose("battle/sword_swing", now + 20)) << "the fourth within 50 ms";
    EXPECT_TRUE(bank.Choose("battle/sword_swing", now + 51));
    EXPECT_TRUE(bank.Choose("battle/next_wave_bell", now));
    EXPECT_FALSE(bank.Choose("battle/next_wave_bell", now)) << "the same bell at two gates is one bell twice as loud";

    for (const auto& [pause, star] : {std::pair(0, "1"), {500, "2"}, {500, "3"}, {9000, "1"}, {500, "2"}})
        EXPECT_EQ(bank.Choose("ui/star", now += pause)->path, std::string(CONTENT "/sounds/ui/star_") + star + ".ogg");
}
