// Concurrent writers share the write to the disk. If one of them fails, the others must still succeed.
#include "services/server/database.h"
#include "server_fixture.h"

#include <gtest/gtest.h>

#include <thread>

TEST(Database, KeepsWhatItHasConfirmedAndNothingElse) {
    const TemporaryFolder folder;
    Database database(folder.path + "/server.db");
    database.Write([](DatabaseConnection& data) { return data.Number("PRAGMA max_page_count = 500"); });
    constexpr int kWriters = 16, kTimes = 60;
    std::atomic<int> kept = 0;
    const auto write = [&](int writer) {
        for (int id = writer * kTimes + 1; id <= (writer + 1) * kTimes; id++) {
            bool isKept = true;
            try {
                database.Write([id](DatabaseConnection& data) {
                    data.Execute("INSERT INTO copy VALUES(?, '')", id);
                    if (id % 3 == 0) throw std::runtime_error("refused");
                    if (id % 50 == 1)
                        data.Execute("UPDATE copy SET packed = zeroblob(10000000) WHERE player = ?", id);  // too large
                    return true;
                });
            } catch (const std::exception&) {
                isKept = false;
            }
            kept += isKept;
            EXPECT_EQ(database.Read([id](DatabaseConnection& data) {
                return data.Number("SELECT COUNT(*) FROM copy WHERE player = ?", id);
            }),
                      isKept);
        }
    };
    {
        std::vector<std::jthread> writers;
        for (int writer = 0; writer < kWriters; writer++) writers.emplace_back(write, writer);
    }
    EXPECT_GT(kept, kWriters * kTimes / 4);
}

TEST(Database, CountsTheLikesAndUsedGiftCodesOfAnOlderFile) {
    const TemporaryFolder folder;
    const std::string file = folder.path + "/server.db";
    {
        DatabaseConnection old(file);
        old.Execute("CREATE TABLE liked(comment INT, player INT, PRIMARY KEY(comment, player)) WITHOUT ROWID");
        old.Execute("CREATE TABLE claimed(what TEXT, player INT, PRIMARY KEY(what, player)) WITHOUT ROWID");
        for (const int player : {1, 2, 3}) {
            old.Execute("INSERT INTO liked VALUES(7, ?)", player);
            for (const char* what : {"gift CALM", "cup 1"})
                old.Execute("INSERT INTO claimed VALUES(?, ?)", what, player);
        }
    }
    Database database(file);
    for (const char* count : {"SELECT count FROM likes WHERE comment = 7", "SELECT SUM(count) FROM uses"})
        EXPECT_EQ(database.Read([count](DatabaseConnection& data) { return data.Number(count); }), 3) << count;
}
