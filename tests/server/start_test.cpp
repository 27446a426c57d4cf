// What the server makes of its owner's files and options.
#include "server_fixture.h"
#include "services/server/database.h"

#include <gtest/gtest.h>

// The server was killed, and its owner put a copy in the place of server.db, but left the old server.db-wal there.
TEST(Start, RefusesACopyWithTheChangesOfAnotherFile) {
    const TemporaryFolder folder;
    const std::string killed = folder.path + "/killed.db", file = folder.path + "/server.db";
    DatabaseConnection data(killed);
    data.Execute("CREATE TABLE copy(player INTEGER PRIMARY KEY, packed TEXT)");
    data.Execute("PRAGMA wal_checkpoint(TRUNCATE)");
    std::filesystem::copy_file(killed, file);
    data.Execute(
        "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 99)"
        " INSERT INTO copy SELECT i, hex(zeroblob(999)) FROM n");
    data.Execute("PRAGMA wal_checkpoint(TRUNCATE)");
    data.Execute("INSERT INTO copy VALUES(100, hex(zeroblob(9999)))");
    std::filesystem::copy_file(killed + "-wal", file + "-wal");
    const std::string error = GetStartError(folder.path, "");
    EXPECT_NE(error.find("server.db is damaged"), std::string::npos) << error;
}
