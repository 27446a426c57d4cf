#include "base/app_version.h"
#include "base/badges.h"
#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/random.h"

#include <gtest/gtest.h>

#include <fstream>

TEST(Chance, WeightedDrawsAreExact) {
    Random::Seed(1);
    std::vector<int> drawn(4);
    for (int i = 0; i < 40000; ++i) ++drawn[size_t(Random::PickWeighted({0, 3, 0, 1}))];
    EXPECT_EQ(drawn[0] + drawn[2], 0);
    EXPECT_NEAR(drawn[1], 30000, 300);
    EXPECT_EQ(Random::PickWeighted({0, 0}), -1);
}

TEST(Chance, RangesKeepTheirBounds) {
    Random::Seed(7);
    std::vector<int> drawn(3);
    for (int i = 0; i < 3000; ++i) ++drawn[size_t(Random::Range(5, 8) - 5)];
    for (const int count : drawn) EXPECT_NEAR(count, 1000, 120);
    EXPECT_EQ(Random::Range(5, 3), 5);
    EXPECT_EQ(Random::Range(5.0f, 3.0f), 5);
    for (int i = 0; i < 1000; ++i) EXPECT_TRUE(!Random::Roll(0) && Random::Roll(1));
    auto list = Random::ShuffledIndexes(4);
    EXPECT_TRUE(std::ranges::is_permutation(list, std::vector{0, 1, 2, 3}));
}

TEST(GameClock, FollowsTheServerAndEndsDaysAtMidnight) {
    using namespace std::chrono;
    const auto wednesday = sys_days(2024y / January / 31) + 12h;
    GameClock::Reset();
    auto& time = GameClock::Instance();
    time.SetServerTime(wednesday, false);
    EXPECT_FALSE(time.IsSynced());
    time.SetServerTime(wednesday, true);
    time.SetServerTime(wednesday + 48h, true);  // only the first answer counts
    const int64_t now = time.NowInSeconds(), noon = GameClock::ToSeconds(wednesday);
    EXPECT_NEAR(now, noon, 2);
    EXPECT_EQ(time.EndOfGameDay(), noon + 43199);
    EXPECT_EQ(time.EndOfGameWeek(), noon + 43200 + 4 * 86400);
    BuildSettings::Instance().timeOfDaySeconds = 600;
    EXPECT_NEAR(time.SecondsToEndOfGameDay(), 300, 1);
    BuildSettings::Reset();
    GameClock::Reset();
}

TEST(GameClock, WritesAndReadsDates) {
    using namespace std::chrono;
    const DateTime evening = sys_days(2024y / January / 31) + 13h + 5min + 9s;
    EXPECT_EQ(GameClock::ToDateNumber(evening), 20240131);
    EXPECT_EQ(GameClock::ToDateTimeNumber(evening), 20240131010509);
    EXPECT_EQ(GameClock::Instance().ParseDateTime("20240131010509"), evening - 12h);
    for (const char* broken : {"", "20240231010509", "2024013101050x", "20240131130509"})
        EXPECT_NEAR(GameClock::ToSeconds(GameClock::Instance().ParseDateTime(broken)),
                    GameClock::Instance().NowInSeconds(), 2)
            << broken;
    EXPECT_EQ(GameClock::FormatSecondsToHHMMSS(360000), "100:00:00");
    EXPECT_EQ(GameClock::FormatSecondsToHHMMSS(-3), "00:00:00");
}

TEST(BuildSettings, TakeTheLanguageOfOtherPrograms) {
    struct Case {
        const char *variable, *value;
        LanguageType language;
    };
    for (const char* variable : {"LANGUAGE", "LC_ALL", "LC_MESSAGES"}) unsetenv(variable);
    for (const auto& [variable, value, language] :
         {Case{"LANG", "de_DE.UTF-8", LanguageType::de}, Case{"LC_MESSAGES", "it_IT", LanguageType::it},
          Case{"LC_ALL", "tr_TR.UTF-8", LanguageType::tr}, Case{"LANGUAGE", "fr:en", LanguageType::fr}}) {
        setenv(variable, value, 1);
        BuildSettings::Instance().SetDefaultLanguageFromDevice();
        EXPECT_EQ(BuildSettings::Instance().defaultLanguage, language) << variable;
    }
    BuildSettings::Reset();
}

TEST(BuildSettings, RefusesWrongSettingsByFileAndLine) {
    const auto refusal = [](const std::string& from, const std::string& to) -> std::string {
        std::ostringstream text;
        text << std::ifstream("content/settings.xml").rdbuf();
        std::string settings = text.str();
        settings.replace(settings.find(from), from.size(), to);
        BuildSettings::file = testing::TempDir() + "settings_" + std::to_string(getpid()) + ".xml";
        std::ofstream(BuildSettings::file) << settings;
        BuildSettings::Reset();
        try {
            BuildSettings::Instance();
        } catch (const std::runtime_error& error) {
            return error.what() + BuildSettings::file.size();
        }
        return "";
    };
    EXPECT_EQ(refusal("<isTest>false</isTest>", ""), ":1: isTest is missing");
    EXPECT_EQ(refusal("<isTest>false", "<isTest>no"), ":3: isTest cannot be 'no'");
    EXPECT_EQ(refusal("<isTest>false</isTest>", "<isTest>false</isTest><istest/>"), ":3: there is no setting istest");
    EXPECT_NE(refusal("<timeOfDaySeconds>86400", "<timeOfDaySeconds>0").find("cannot be below 1"), std::string::npos);
    EXPECT_EQ(refusal("", ""), "");
    std::remove(BuildSettings::file.c_str());
    BuildSettings::file = "content/settings.xml";
    BuildSettings::Reset();
}

TEST(AppVersion, IsComparedPartByPart) {
    EXPECT_TRUE(IsNewerVersion("2.0.0", "1.10.2"));
    EXPECT_TRUE(IsNewerVersion("1.10", "1.9.9"));
    EXPECT_TRUE(IsNewerVersion("1.2.1", "1.2"));
    EXPECT_FALSE(IsNewerVersion("1.2", "1.2.0") || IsNewerVersion("1.2", "1.2.1") || IsNewerVersion("", "1"));
}
