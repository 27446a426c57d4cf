#include "features/gift_code/gift_code.h"

#include "base/build_settings.h"
#include "base/local_storage.h"
#include "design/goods/rune_item.h"
#include "fake_server.h"

#include <gtest/gtest.h>

TEST(GiftCode, GivesOnlyAllowedItems) {
    const auto read = [](const std::string& item) { return GiftCode::ReadGifts(R"({"items":[)" + item + "]}"); };
    const auto gems = read(R"({"id":0,"number":20,"type":0,"star":0,"level":0})");
    ASSERT_TRUE(gems && gems->size() == 1);
    EXPECT_EQ((*gems)[0]->quantity, 20);
    const auto rune = read(R"({"id":3,"number":1,"type":12,"star":2,"level":5})");
    ASSERT_TRUE(rune && rune->size() == 1);
    EXPECT_EQ(std::dynamic_pointer_cast<RuneItem>((*rune)[0])->level, 5);
    EXPECT_TRUE(read("") && read("")->empty());

    for (const char* wrong :
         {R"({"id":0,"number":-20,"type":0})", R"({"id":0,"number":2000000000,"type":0})",
          R"({"id":0,"number":1,"type":28})", R"({"id":0,"number":1,"type":29})", R"({"id":99,"number":1,"type":12})",
          R"({"id":0,"number":1,"type":0},{"id":0,"number":1,"type":37})", "7", "{"})
        EXPECT_FALSE(read(wrong)) << wrong;
    EXPECT_FALSE(GiftCode::ReadGifts(""));
}

// Players must never receive such items, since they can change any part of the save.
TEST(GiftCode, BringsDeveloperToolsOnlyInTestBuilds) {
    for (const bool isTest : {true, false}) {
        BuildSettings::Instance().isTest = isTest;
        for (const char* item : {R"({"id":9,"number":9,"type":16})", R"({"id":0,"number":1,"type":24})"})
            EXPECT_EQ(GiftCode::ReadGifts(R"({"items":[)" + std::string(item) + "]}").has_value(), isTest) << item;
        EXPECT_FALSE(GiftCode::ReadGifts(R"({"items":[{"id":0,"number":1,"type":5}]})")) << "nobody can own an enemy";
    }
}

// An error status must not grant the gift: the request keeps its id, and the next try brings the same gift.
TEST(GiftCode, ADamagedSuccessGivesNothingYet) {
    LocalStorage settings;
    const auto answers = std::make_shared<CannedResponses>();
    FakeServer::Connect(answers);
    std::vector<int> results;
    for (const int status : {500, 200}) {
        (*answers)["giftcode/claim"] = {status, R"({"code":0,"data":"{}"})"};
        GiftCode::Claim("CALM", [&](int result, const std::string&) { results.push_back(result); });
        GameClient::WaitForReplies(std::chrono::seconds(5));
        EXPECT_EQ(settings.KeysWithPrefix("unanswered/").size(), status == 500 ? 1 : 0);
    }
    GameClient::Close();
    EXPECT_EQ(results, (std::vector<int>{GiftCode::FAIL, GiftCode::SUCCESS}));
}
