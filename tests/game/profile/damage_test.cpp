// Kills processes, and damages files and documents, at random. SOAK makes each test long. A failure names its round.
#include "../crash_helpers.h"
#include "../random_seeds.h"
#include "profile_fixture.h"

namespace fs = std::filesystem;

TEST(Settings, SurviveRandomKills) {
    const TestFolder folder;
    std::minstd_rand chance(1);
    for (int round = 0, start = 0; round < RoundCount(10, 200); ++round) {
        const int last = KillAfter(int(chance() % 20000), [&](const auto& report) {
            LocalStorage settings(folder.path);
            for (int i = start + 1;; ++i) {
                const std::string text(size_t(i % 5000), 'x');
                if (settings.Write({{"number", int64_t(i)}, {"text", text}, {std::to_string(i % 50), text}})) report(i);
            }
        });
        ASSERT_GT(last, start) << "round " << round;
        const LocalStorage settings(folder.path);
        ASSERT_TRUE(settings.DamagedFile().empty()) << "round " << round;
        start = settings.GetInt("number");
        ASSERT_GE(start, last) << "round " << round << ": reported as stored, and lost";
        ASSERT_EQ(settings.GetString("text").size(), size_t(start % 5000)) << "half of a write, round " << round;
    }
}

// Whatever happens to one of the two files, the player loses nothing, and the damaged file is kept for inspection.
static void CheckDamagedSettings(unsigned seed) {
    const TestFolder folder;
    constexpr int kValues = 300;
    const auto value = [](int i) { return std::string(size_t(i * 7), char('a' + i % 26)); };
    {
        LocalStorage settings(folder.path);
        for (int i = 0; i < kValues; ++i) settings.SetString(std::to_string(i), value(i));
    }
    const std::string files[] = {folder.path + "/settings.db", folder.path + "/settings_copy.db"};
    const std::string good[] = {ReadBytes(files[0]), ReadBytes(files[1])};
    std::minstd_rand chance(seed);
    int damagedFileCount = 0;
    static std::string lastError;
    Engine::onError = [](const std::string& text) { lastError = text; };
    for (int round = 0; round < 100; ++round) {
        for (int i : {0, 1}) std::ofstream(files[i], std::ios::binary) << good[i];
        DamageFile(files[round % 2], chance);
        const std::string damaged = ReadBytes(files[0]);
        std::string damagedFile;
        for (int start : {0, 1}) {
            LocalStorage settings(folder.path);
            for (int i = 0; i < kValues; ++i)
                ASSERT_EQ(settings.GetString(std::to_string(i)), value(i))
                    << "round " << round << ", start " << start << ", " << lastError;
            ASSERT_EQ(settings.GetInt("round", -1), start ? round : -1);
            settings.SetInt("round", round);
            if (damagedFile.empty()) damagedFile = settings.DamagedFile();
        }
        if (damagedFile.empty()) continue;
        ++damagedFileCount;
        ASSERT_TRUE(ReadBytes(damagedFile) == damaged) << "round " << round;
        fs::remove(damagedFile);
    }
    EXPECT_GT(damagedFileCount, 10);  // usually about 30
    Engine::onError = nullptr;
}

TEST(Settings, NothingIsLostWithARandomlyDamagedFile) { RunRandomSeeds(1, CheckDamagedSettings); }

// Everything that the player was shown must be saved when the game is killed 0.3 seconds later.
TEST_F(Profiles, SurviveRandomKills) {
    const TestFolder folder;
    std::minstd_rand chance(1);
    for (int round = 0, start = 0; round < RoundCount(5, 200); ++round) {
        const int last = KillAfter(int(chance() % 60000), [&](const auto& report) {
            const LocalStorage onDisk(folder.path);
            PlayerProfile::Unload();
            for (int i = start + 1;; ++i) {
                Profile<Money>().SetGems(float(i)), Profile<Money>().SaveSoon();
                Profile<Progress>().powerItems[0].quantity = i, Profile<Progress>().SaveSoon();
                world.RunFrame(0.05f);
                report(i);
            }
        });
        ASSERT_GT(last, 0) << "round " << round;
        const LocalStorage onDisk(folder.path);
        PlayerProfile::Unload();
        start = int(Profile<Money>().Gems());
        ASSERT_GE(start, last - 7) << "round " << round;
        ASSERT_EQ(Profile<Progress>().powerItems[0].quantity, start) << "round " << round;
    }
}

// Goods and their price are always stored together, wherever the game ends.
TEST_F(Profiles, RandomKillsDestroyNoGoods) {
    const TestFolder folder;
    std::minstd_rand chance(2);
    constexpr int kPrice = 3, kWealth = 15000000;  // enough for all rounds, and still exact as a float
    for (int round = 0, owned = 0; round < RoundCount(8, 1000); ++round) {
        const int bought = KillAfter(int(chance() % 60000), [&](const auto& report) {
            const LocalStorage onDisk(folder.path);
            PlayerProfile::Unload();
            if (onDisk.GetString("money").empty())
                Profile<Money>().SetCrystals(kWealth), Profile<Progress>().powerItems[1].quantity = 0;
            for (int i = 1;; ++i) {
                const auto item = std::make_shared<BaseItem>(1, 1, int(ItemType::Power));
                if (!Rewards::Buy({0, kPrice, int(ItemType::Crystal)}, {item}, "test")) _exit(1);
                if (chance() % 3 == 0) world.RunFrame(0.11f);
                report(i);
            }
        });
        ASSERT_GT(bought, 0) << "round " << round;
        const LocalStorage onDisk(folder.path);
        PlayerProfile::Unload();
        if (onDisk.GetString("money").empty()) continue;  // killed before the first write
        const int now = Profile<Progress>().powerItems[1].quantity;
        ASSERT_EQ(int(Profile<Money>().Crystals()), kWealth - now * kPrice) << "round " << round;
        ASSERT_GE(now, owned);
        owned = now;
    }
}

// Damages a text as disks, editors and other versions do.
static std::string DamageText(std::string text, std::minstd_rand& chance) {
    const auto place = [&] { return chance() % text.size(); };
    switch (chance() % 5) {
        case 0:
            return text.substr(0, place());
        case 1:
            for (unsigned i = 0; i <= chance() % 4; ++i) text[place()] ^= char(1 << chance() % 8);
            return text;
        case 2:
            return text.erase(place(), chance() % 30);
        default:
            break;
    }
    static const char* const values[] = {"null",
                                         "-1",
                                         "2147483647",
                                         "-2147483648",
                                         "9223372036854775807",
                                         "1e30",
                                         "1e308",
                                         "18446744073709551616",
                                         "0.5",
                                         "true",
                                         "\"x\"",
                                         "[]",
                                         "{}",
                                         "[[[[1]]]]",
                                         ""};
    const size_t colon = text.find(':', place());
    if (colon == text.npos) return "[" + text;
    const size_t end = text.find_first_of(",}]", colon);
    return text.replace(colon + 1, end - colon - 1, values[chance() % std::size(values)]);
}

TEST_F(Profiles, RandomlyDamagedSectionsLeaveOthersIntact) {
    Profile<Money>().SetGems(777);
    Profile<Progress>().maps[0].stars = 3;
    Profile<HeroEquipment>().AddSkin(3, 2);
    Profile<PlayerSettings>().SetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT0, 0);
    PlayerProfile::Instance().LoadData();
    std::map<std::string, std::string> good;
    for (const char* key :
         {"money", "info", "assetsory_data", "setting", "guide", "crystal_mine", "daily_data", "user_info",
          "social_data", "tutorial_data", "analytics_data", "compensation", "notification_config"})
        good[key];
    Profile<Money>().SetGems(777), Profile<Progress>().maps[0].stars = 3, Profile<HeroEquipment>().AddSkin(3, 2);
    const std::string copy = PlayerProfile::Instance().MakeCloudCopy();
    ASSERT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy));
    PlayerProfile::Instance().RefreshData();
    saver->SaveMarked();
    for (auto& [key, document] : good) document = settings.GetString(key);

    std::minstd_rand chance(1);
    const int rounds = RoundCount(1000, 50000);
    for (int round = 0; round < rounds; ++round) {
        for (const auto& [key, document] : good) settings.SetString(key, document);
        const auto& [key, document] = *std::next(good.begin(), long(chance() % good.size()));
        if (document.empty()) continue;
        const std::string damaged = DamageText(document, chance);
        settings.SetString(key, damaged);
        settings.Delete("unreadable/" + key);
        SCOPED_TRACE("round " + std::to_string(round) + ", " + key + ": " + damaged.substr(0, 300));
        PlayerProfile::Unload();
        PlayerProfile::Instance().LoadData();
        PlayerProfile::Instance().RefreshData();
        ASSERT_TRUE(key == "money" || Profile<Money>().Gems() == 777);
        ASSERT_TRUE(key == "info" || Profile<Progress>().maps[0].stars == 3);
        if (!json::accept(damaged) && !damaged.empty()) {
            ASSERT_EQ(settings.GetString("unreadable/" + key), damaged);
        }
        Profile<MineData>().AvailableCrystals(), Profile<MineData>().SecondsToFull();
        PlayerProfile::Instance().MakeCloudCopy();

        if (round % 10 == 0) {  // the same for a copy from the server
            const std::string broken = DamageText(copy, chance);
            const bool isTaken = PlayerProfile::Instance().RestoreCloudCopy(broken);
            ASSERT_TRUE(json::accept(broken) || !isTaken);
        }
    }
}
