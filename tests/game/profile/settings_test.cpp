#include "base/local_storage.h"

#include <gtest/gtest.h>

#include <sqlite3.h>

#include <ctime>
#include <filesystem>

static std::string NewFolder() {
    std::string folder = (std::filesystem::temp_directory_path() / "valdric-XXXXXX").string();
    return mkdtemp(folder.data());
}

TEST(Settings, SurviveARestart) {
    const std::string folder = NewFolder();
    {
        LocalStorage settings(folder);
        settings.SetString("name", "Duvi");
        settings.SetLong("seconds", 5'000'000'000);
        settings.SetInt("level", -7);
        settings.SetFloat("volume", 0.3f);
        settings.SetInt("gone", 1);
        settings.Delete("gone");
    }
    const LocalStorage settings(folder);
    EXPECT_EQ(settings.GetString("name"), "Duvi");
    EXPECT_EQ(settings.GetLong("seconds"), 5'000'000'000);
    EXPECT_EQ(settings.GetInt("seconds", 3), 3) << "too large for an int";
    EXPECT_EQ(settings.GetInt("level"), -7);
    EXPECT_EQ(settings.GetFloat("volume"), 0.3f);
    EXPECT_FALSE(settings.Has("gone"));
    EXPECT_EQ(settings.GetInt("name", 4), 4) << "another kind of value";
    std::filesystem::remove_all(folder);
}

// A copy of the folder holds what the next start would find if the game ended at that moment.
TEST(Settings, TransactionsAreStoredAsAWhole) {
    const std::string folder = NewFolder(), ended = folder + "_ended";
    {
        LocalStorage settings(folder);
        settings.SetString("request", "7f");
        {
            const LocalStorage::Transaction atOnce;
            settings.Delete("request");
            std::filesystem::copy(folder, ended);
            settings.SetInt("gems", 20);
            EXPECT_EQ(settings.GetInt("gems"), 20);
        }
        EXPECT_EQ(LocalStorage(ended).GetString("request"), "7f");
    }
    const LocalStorage settings(folder);
    EXPECT_EQ(settings.GetInt("gems"), 20);
    EXPECT_FALSE(settings.Has("request"));
    std::filesystem::remove_all(folder);
    std::filesystem::remove_all(ended);
}

TEST(Settings, ChangesThatCouldNotBeStoredDoNotPileUp) {
    const std::string folder = NewFolder();
    {
        LocalStorage settings(folder);
        const auto setCost = [&] {  // in seconds of processor time
            const clock_t begin = clock();
            settings.SetString("progress", std::string(1000, 'x'));
            return double(clock() - begin) / CLOCKS_PER_SEC;
        };
        Engine::onError = [](const std::string&) {};
        sqlite3_hard_heap_limit64(1);  // lets each write fail
        for (int i = 0; i < 20000; ++i) setCost();
        EXPECT_TRUE(settings.HasWriteFailed());
        sqlite3_hard_heap_limit64(0);
        Engine::onError = nullptr;
        EXPECT_LT(setCost(), 0.02);
        EXPECT_FALSE(settings.HasWriteFailed());
    }
    EXPECT_EQ(LocalStorage(folder).GetString("progress").size(), 1000u);
    std::filesystem::remove_all(folder);
}

TEST(Settings, OnlyOneGameCanUseAFolder) {
    const std::string folder = NewFolder();
    const LocalStorage first(folder);
    try {
        const LocalStorage second(folder);
        FAIL() << "a second game on one folder";
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("another game"), std::string::npos) << error.what();
    }
    std::filesystem::remove_all(folder);
}

TEST(Settings, FilesOfTheFirstVersionsAreRead) {
    const std::string folder = NewFolder();
    sqlite3* old = nullptr;
    sqlite3_open((folder + "/settings.db").c_str(), &old);
    sqlite3_exec(old,
                 "CREATE TABLE settings (key TEXT PRIMARY KEY, value) WITHOUT ROWID;"
                 "INSERT INTO settings VALUES ('name', 'Duvi'), ('level', 7)",
                 nullptr, nullptr, nullptr);
    sqlite3_close(old);
    for (int start = 0; start < 3; ++start) {
        LocalStorage settings(folder);
        EXPECT_EQ(settings.GetString("name"), "Duvi");
        EXPECT_EQ(settings.GetInt("level"), 7 + start);
        EXPECT_TRUE(settings.DamagedFile().empty());
        settings.SetInt("level", 8 + start);
    }
    std::filesystem::remove_all(folder);
}
