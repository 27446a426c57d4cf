#include "../played_screens.h"
#include "features/cup/cup_data.h"
#include "features/cup/cup_service.h"
#include "toy_server.h"

// The server counts them as given, though its answer got lost on the way: only the same question brings it again.
TEST_F(PlayedScreens, GiftsOfASeasonSurviveAServerThatFails) {
    const auto answers = std::make_shared<Answers>();
    ToyServer::Open(answers);
    (*answers)["tournament/get-unclaimed-ranking"] = {200, "[]"};
    const auto take = [](const std::vector<int>& seasons) {
        size_t gifts = 0;
        CupService::Instance().TakeGifts(seasons, [&](const auto& given) { gifts = given ? given->size() : 0; });
        GameClient::DeliverAll(std::chrono::seconds(5));
        return gifts;
    };
    const auto find = [] {
        std::vector<int> found;
        CupService::Instance().FindGifts([&](const auto& seasons) { found = seasons.value_or(std::vector<int>()); });
        GameClient::DeliverAll(std::chrono::seconds(5));
        return found;
    };
    for (const int status : {500, 502, 503, 504}) {
        (*answers)["tournament/claim-reward"] = {status, "Bad Gateway"};
        EXPECT_EQ(take({7}), 0u);
        Restart();
        EXPECT_EQ(find(), std::vector{7}) << status;
    }
    (*answers)["tournament/claim-reward"] = {200, R"({"7":[{"t":0,"q":30}]})"};
    EXPECT_EQ(take(find()), 1u);
    EXPECT_TRUE(find().empty());
    GameClient::Close();
}
