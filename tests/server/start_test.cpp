// What the server makes of its owner's files and options.
#include "server_fixture.h"
#include "services/server/database.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <fstream>

using nlohmann::json;

TEST(Start, NeedsOnlyTheSettingsThatTheOwnerChanges) {
    const TemporaryFolder folder;
    const std::string own = folder.path + "/own.json";
    std::ofstream(own) << R"({"remote": {"enable_gift_code": false}, "version": {"storeUrl": "https://play.example"}})";
    const ServerProcess server(folder.path, {"--settings", own});
    httplib::Client client(server.address.substr(0, server.address.size() - 1));
    const json expected = TestSettings(), remote = json::parse(client.Get("/config")->body).at("remote");
    EXPECT_EQ(remote.at("enable_gift_code"), false);
    EXPECT_EQ(remote.size(), expected.at("remote").size() + 1);
    EXPECT_NE(client.Get("/check-version?version=1")->body.find("https://play.example"), std::string::npos);
}

TEST(Start, SaysWhatIsWrong) {
    const TemporaryFolder folder;
    std::ofstream(folder.path + "/cut.json") << "{\n\"remote\": {";
    std::ofstream(folder.path + "/short.json")
        << R"({"giftCodes": [{"code": "tea", "until": 0, "uses": 1, "items": []}], "version": {"lowset": 1}})";
    std::ofstream(folder.path + "/text.json") << R"({"version": {"lowest": "one"}})";
    const std::pair<const char*, const char*> mistakes[] = {
        {"--settings missing.json", "missing.json cannot be read"},
        {"--settings cut.json", "cut.json: [json.exception.parse_error.101] parse error at line 2"},
        {"--settings text.json", "text.json: [json.exception.type_error.302] type must be number"},
        {"--settings short.json", "gift code TEA: expected 4 to 32 characters"},
        {"--settings short.json", "short.json: the server has no setting lowset"},
        {"--port 65536", "--port N"},
    };
    for (const auto& [options, message] : mistakes) {
        const std::string error = GetStartError(folder.path, options);
        EXPECT_NE(error.find(message), std::string::npos) << error;
    }
}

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
