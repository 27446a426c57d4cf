#include "app/program.h"
#include "base/app_events.h"
#include "base/local_storage.h"
#include "base/sound/sound_manager.h"
#include "battle/battle_events.h"
#include "battle/battle_result.h"
#include "battle/battle_run.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/rules/battle_rules.h"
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

// Plays sounds on a dummy sound card.
class Sounds : public testing::Test {
protected:
    static constexpr int AMBIENCE_CHANNEL = 0, VOICE_CHANNEL = 1, EFFECT_CHANNEL = 2;
    Sounds() : program(MakeHeadlessRenderer(64, 64), CONTENT) {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        manager = &Node::Make("Services", nullptr).Add<SoundManager>();
        manager->effectChannels = 4;
        manager->OpenSoundCard();
    }
    template<class F>
    bool WaitFor(const F& isTrue) {
        for (int i = 0; i < 500 && !isTrue(); ++i) SDL_Delay(10), program.RunFrame(0.01f);
        return isTrue();
    }
    static int CountPlayingEffects() {
        int count = 0;
        for (int i = 0; i < 4; ++i) count += Mix_Playing(EFFECT_CHANNEL + i);
        return count;
    }

    LocalStorage settings;
    Program program;
    SoundManager* manager;
};

TEST_F(Sounds, EffectsTakeTheChannelsInTurn) {
    ASSERT_TRUE(WaitFor([] { return SoundManager::PlaySound("home/chest_open"), CountPlayingEffects() > 0; }))
        << "nothing is read";
    Mix_HaltChannel(-1);
    for (int i = 0; i < 3; ++i) SDL_Delay(60), SoundManager::PlaySound("home/rune_success");
    EXPECT_EQ(CountPlayingEffects(), 3);
    for (int i = 0; i < 2; ++i) SDL_Delay(60), SoundManager::PlaySound("home/rune_success");
    EXPECT_EQ(CountPlayingEffects(), 4);

    SoundManager::SetSoundOn(false);
    EXPECT_EQ(Mix_Volume(EFFECT_CHANNEL, -1) + Mix_Volume(VOICE_CHANNEL, -1) + Mix_Volume(AMBIENCE_CHANNEL, -1), 0);
    EXPECT_GT(Mix_VolumeMusic(-1), 0);
}

TEST_F(Sounds, LoopsContinueBetweenEffectsUntilTheyAreStopped) {
    int loop = 0;
    ASSERT_TRUE(WaitFor([&] { return loop || (loop = SoundManager::PlayLoop("home/chest_open")); }));
    for (int i = 0; i < 4; ++i) SDL_Delay(60), SoundManager::PlaySound("home/rune_success");
    EXPECT_EQ(CountPlayingEffects(), 4);
    EXPECT_TRUE(WaitFor([] { return CountPlayingEffects() == 1; }));
    SDL_Delay(1000);
    EXPECT_EQ(CountPlayingEffects(), 1);
    SoundManager::StopLoop(loop);
    EXPECT_EQ(CountPlayingEffects(), 0);
}

TEST_F(Sounds, MusicAndPlaceFollowTheGame) {
    SoundManager::PlayMusic("battle_calm");
    SoundManager::PlayAmbience("meadow");
    ASSERT_TRUE(WaitFor([] { return Mix_PlayingMusic() && Mix_Playing(AMBIENCE_CHANNEL); }));
    SoundManager::PlayMusic("boss");
    ASSERT_TRUE(WaitFor([] { return Mix_FadingMusic() == MIX_FADING_OUT; }));
    SoundManager::PlayMusic("battle_calm");
    EXPECT_TRUE(WaitFor([] { return Mix_PlayingMusic() && Mix_FadingMusic() == MIX_NO_FADING; }))
        << "what is wanted again while it fades out stays silent";
    SoundManager::PlayMenuMusic();
    EXPECT_TRUE(WaitFor([] { return !Mix_Playing(AMBIENCE_CHANNEL); })) << "a battle that was left is still heard";
    SoundManager::PlayAmbience("meadow");
    ASSERT_TRUE(WaitFor([] { return Mix_Playing(AMBIENCE_CHANNEL); }));
    SoundManager::PlayResultMusic(true);
    EXPECT_TRUE(WaitFor([] { return !Mix_Playing(AMBIENCE_CHANNEL); }));
    EXPECT_TRUE(WaitFor([] { return Mix_PlayingMusic() && Mix_FadingMusic() == MIX_NO_FADING; }));
}

TEST_F(Sounds, MusicBeginsWithoutAClick) {
    static std::atomic<int> firstSample = 0;
    const auto listen = [](void*, Uint8* stream, int bytes) {
        const auto* samples = reinterpret_cast<const int16_t*>(stream);
        for (int i = 0; i < bytes / 2 && firstSample == 0; ++i) firstSample = std::abs(samples[i]);
    };
    Mix_SetPostMix(listen, nullptr);
    SoundManager::PlayMusic("battle_dry");
    ASSERT_TRUE(WaitFor([] { return firstSample != 0; }));
    EXPECT_LT(firstSample, 1000);  // of 32767
}

TEST_F(Sounds, TheSoundCardIsClosedInTheBackground) {
    SoundManager::PlayMusic("battle_calm");
    SoundManager::PlayAmbience("meadow");
    ASSERT_TRUE(WaitFor([] { return Mix_GetMusicPosition(nullptr) > 1 && Mix_Playing(AMBIENCE_CHANNEL); }));
    const double before = Mix_GetMusicPosition(nullptr);
    AppEvents::pause.Raise(true);
    EXPECT_EQ(Mix_QuerySpec(nullptr, nullptr, nullptr), 0) << "it is still open";
    AppEvents::pause.Raise(false);
    EXPECT_NEAR(Mix_GetMusicPosition(nullptr), before, 0.5);
    EXPECT_TRUE(WaitFor([] { return Mix_PlayingMusic() && Mix_Playing(AMBIENCE_CHANNEL); }));
    SoundManager::PlayMusic("boss");
    EXPECT_TRUE(WaitFor([&] { return Mix_GetMusicPosition(nullptr) < before; })) << "other music starts from the front";
    AppEvents::pause.Raise(true);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    EXPECT_FALSE(SDL_WasInit(SDL_INIT_AUDIO)) << "SDL's counter would overflow after 255 visits";
}

TEST_F(Sounds, AmbienceAlsoStopsWhileMuted) {
    SoundManager::SetSoundOn(false);
    SoundManager::PlayAmbience("meadow");
    ASSERT_TRUE(WaitFor([] { return Mix_Playing(AMBIENCE_CHANNEL); }));
    SoundManager::PlayMenuMusic();
    EXPECT_TRUE(WaitFor([] { return !Mix_Playing(AMBIENCE_CHANNEL); }))
        << "it would be heard as soon as sounds are on again";
    SoundManager::SetSoundOn(true);
}

TEST_F(Sounds, ShotsSoundWhenTheMissileLeaves) {
    const auto pass = [&](int frames) {
        for (; frames > 0; --frames) program.RunFrame(1 / 60.0f);
    };
    const auto shoot = [&]<class Shooter>(Shooter* shooter, const char* sound) {
        ASSERT_TRUE(WaitFor([&] { return SoundManager::PlaySound(sound), CountPlayingEffects() > 0; }));
        Mix_HaltChannel(-1);
        SDL_Delay(60);
        shooter->BeginAttack(Node::Make("enemy").Add<BaseUnit>());
        pass(18);
        EXPECT_EQ(CountPlayingEffects(), 0) << "the shooter still raises the arm";
        int heard = 0;  // on a busy computer the sound may be over before the last frame
        for (int frame = 0; frame < 9; ++frame) pass(1), heard = std::max(heard, CountPlayingEffects());
        EXPECT_EQ(heard, 1);
    };
    Templates& templates = program.world.templates;
    shoot(Instantiate(*templates.Get("Towers/WoodElf"), nullptr).Get<Archer>(), "battle/bow_shot");
    shoot(Instantiate(*templates.Get("Towers/Mage"), nullptr).Get<Mage>(), "battle/mage_cast");
}

TEST_F(Sounds, OnlySuccessfulPaymentsPlayASound) {
    ASSERT_TRUE(WaitFor([] { return SoundManager::PlayUISound(UiSound::BUY), CountPlayingEffects() > 0; }));
    LoadTables();
    PlayerProfile::Unload();
    Money& money = Profile<Money>();
    money.SetGems(10);
    const auto isHeard = [&](int price) {
        Mix_HaltChannel(-1);
        SDL_Delay(60);
        money.Pay({0, price, int(ItemType::Gem)}, "test");
        return CountPlayingEffects() > 0;
    };
    EXPECT_TRUE(isHeard(8));
    EXPECT_FALSE(isHeard(8)) << "the player has only two left";
}

TEST_F(Sounds, EachSkillLevelOfATowerPlaysASound) {
    ASSERT_TRUE(WaitFor([] { return SoundManager::PlayUISound(UiSound::BUY), CountPlayingEffects() > 0; }));
    Node::Make("rules").Add<BattleRules>().AddEventHandlers();
    BaseSkill& skill = Node::Make("skill").Add<BaseSkill>();
    for (int level = 0; level < kSkillLevels; ++level) {
        Mix_HaltChannel(-1);
        SDL_Delay(60);
        BattleEvents::UpgradeSkill.Raise(&skill, level);
        EXPECT_EQ(CountPlayingEffects(), 1) << level;
    }
}

TEST_F(Sounds, MusicStaysMutedWhileTheGameStarts) {
    LoadTables();
    PlayerProfile::Unload();
    Profile<PlayerSettings>().SetMusicOn(false);
    Profile<PlayerSettings>().SaveNow();
    PlayerProfile::Unload();
    SoundManager::SetMusicOn(true);  // the default, before the profile is loaded
    ScreenStack::Instance().OpenMain("MainMenu");
    EXPECT_TRUE(WaitFor([] { return Mix_PlayingMusic(); }));
    EXPECT_EQ(Mix_VolumeMusic(-1), 0);
    SoundManager::SetMusicOn(true);
}

TEST_F(Sounds, TheMusicOfAResultFollowsItsFanfare) {
    ASSERT_TRUE(WaitFor([] { return SoundManager::PlayUISound(UiSound::BUY), CountPlayingEffects() > 0; }));
    Mix_HaltChannel(-1);
    LoadTables();
    PlayerProfile::Unload();
    BattleResult victory;
    victory.isVictory = true;
    ScreenStack::Instance().PopUp(victory);
    ASSERT_TRUE(WaitFor([] { return CountPlayingEffects() > 0; }));
    EXPECT_FALSE(Mix_PlayingMusic());
    EXPECT_TRUE(WaitFor([] { return Mix_PlayingMusic(); }));
}

// The most frequent taps in a battle: a place for a tower, and a hero.
TEST(BattleSounds, SelectingAnObjectPlaysASound) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    LocalStorage settings;
    PlayerProfile::Unload();
    BattleRun run(0);
    SoundManager::Instance()->OpenSoundCard();
    const auto isHeard = [] {
        const bool isPlaying = Mix_Playing(-1) > 0;
        Mix_HaltChannel(-1);
        SDL_Delay(60);
        return isPlaying;
    };
    for (int i = 0; i < 500 && !isHeard(); ++i) SoundManager::PlayUISound(UiSound::CLICK);
    Battle::Current().map->Slots()[0]->HandleTap();
    EXPECT_TRUE(isHeard());
    HeroSpawner::FindActiveHero(0)->HandleTap();
    EXPECT_TRUE(isHeard());
    PlayerProfile::Unload();
}

// The boss may still speak after the battle is decided.
TEST(BattleSounds, BossMusicContinuesUntilTheResultIsShown) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    LocalStorage settings;
    for (bool isWon : {false, true}) {
        PlayerProfile::Unload();
        BattleRun run(4);
        BaseEnemy& boss = *EnemySpawner::Instance->GetEnemy(EnemyId::MARSHAL_GRUMBLEGUT);
        boss.Init(Battle::Current().map->GateLane(0, LANE::MID));
        boss.NotifySpawned();
        BaseEnemy& troop = *EnemySpawner::Instance->GetEnemy(EnemyId::ORC);
        troop.Init(Battle::Current().map->GateLane(0, LANE::MID));
        troop.NotifySpawned();
        SoundManager::Instance()->OpenSoundCard();
        run.RunScreens(3);
        ASSERT_TRUE(Mix_PlayingMusic());
        Battle::Current().hasSpawnedAll = true;
        Battle::Current().resources.SetLives(1);
        if (isWon)  // the boss's troops may fall at the same time
            for (BaseEnemy* enemy : {&boss, &troop}) enemy->ReceiveAttack({1e9f, DamageType::DIRECT});
        else boss.isDead = true, BattleEvents::EnemyEscaped.Raise(&boss);
        run.RunScreens(1);
        EXPECT_TRUE(Battle::Current().IsDecided());
        EXPECT_NE(Mix_FadingMusic(), MIX_FADING_OUT) << isWon;
    }
    PlayerProfile::Unload();
}

TEST(SoundBank, Variants) {
    SoundBank bank(CONTENT "/sounds");
    int64_t now = 0;
    const SoundBank::File* last = nullptr;
    std::set<const SoundBank::File*> all;
    for (int i = 0; i < 60; ++i, now += 100) {
        const SoundBank::File* file = bank.PickVariant("battle/bow_shot", now);
        EXPECT_NE(file, last) << "twice in a row";
        all.insert(last = file);
    }
    EXPECT_EQ(all.size(), 3u);

    for (int i = 0; i < 3; ++i) EXPECT_TRUE(bank.PickVariant("battle/sword_swing", now + i));
    EXPECT_FALSE(bank.PickVariant("battle/sword_swing", now + 20)) << "the fourth within 50 ms";
    EXPECT_TRUE(bank.PickVariant("battle/sword_swing", now + 51));
    EXPECT_TRUE(bank.PickVariant("battle/next_wave_bell", now));
    EXPECT_FALSE(bank.PickVariant("battle/next_wave_bell", now))
        << "the same bell at two gates is one bell twice as loud";

    for (const auto& [pause, star] : {std::pair(0, "1"), {500, "2"}, {500, "3"}, {9000, "1"}, {500, "2"}})
        EXPECT_EQ(bank.PickVariant("ui/star", now += pause)->path,
                  std::string(CONTENT "/sounds/ui/star_") + star + ".ogg");
}
