#include "../played_screens.h"
#include "base/game_clock.h"
#include "design/goods/vip_service.h"
#include "features/cup/cup_data.h"
#include "features/cup/cup_service.h"
#include "toy_server.h"

namespace {
class CupOnline : public PlayedScreens {
protected:
    CupOnline() { ToyServer::Open(answers); }
    ~CupOnline() override { GameClient::Close(); }
    int Fetch() {
        int energy = -1;
        CupService::Instance().FetchPlayer([&](int) { energy = CupService::Instance().Player().energy; });
        for (int i = 0; i < 3; ++i) GameClient::DeliverAll(std::chrono::seconds(5));
        return energy;
    }
    std::shared_ptr<Answers> answers = std::make_shared<Answers>();
};
}  // namespace

TEST_F(CupOnline, AVipHasFreeBattlesOnceADayAndTheServerKnowsHim) {
    (*answers)["tournament/get-player-data"] = {200, R"({"1":"Ann","5":3})"};
    Profile<Money>().SetVip(8);
    const int free = int(VipService::GetValueBonus(0, VipBuffType::BonusTournamentEnergyNewDay));
    ASSERT_GT(free, 0);
    EXPECT_EQ(Fetch(), 3) << "the server has not heard of it";
    EXPECT_EQ(CupService::Instance().Player().vip, 0);
    (*answers)["tournament/buy-energy"] = (*answers)["tournament/set-vip"] = {200, ""};
    EXPECT_EQ(Fetch(), 3 + free);
    EXPECT_EQ(CupService::Instance().Player().vip, 8);
    EXPECT_EQ(Fetch(), 3) << "once a day";
    GameClock::deviceIsAhead = std::chrono::days(1);
    EXPECT_EQ(Fetch(), 3 + free);
    GameClock::deviceIsAhead = {};
    EXPECT_EQ(Fetch(), 3) << "once in a life";
}

TEST_F(CupOnline, AVipLevelFromAnotherDeviceCountsHereToo) {
    Money& money = Profile<Money>();
    (*answers)["tournament/get-player-data"] = {200, R"({"1":"Ann","8":5})"};
    Fetch();
    EXPECT_EQ(money.VipCurrent(), 5);
    money.SetVip(2);  // taken back here, and the server cannot be told
    Fetch();
    EXPECT_EQ(money.VipCurrent(), 2);
    (*answers)["tournament/set-vip"] = {200, ""};
    Fetch();
    EXPECT_EQ(money.VipCurrent(), 2);
    EXPECT_EQ(CupService::Instance().Player().vip, 2);
}
