#include "../crash_helpers.h"
#include "../played_screens.h"
#include "base/app_events.h"
#include "base/badges.h"
#include "base/game_clock.h"
#include "features/friends/social_gifts.h"
#include "features/worldmap/hub_hooks.h"

#include <cstdlib>

// Gifts for bringing friends to the game.
class FriendGifts : public PlayedScreens {
protected:
    struct FakeSharing : SharingService {
        Result result = SENT;
        int friends = 1;
        std::string message;
        void Share(const std::string& text, const Callback& callback) override {
            message = text;
            callback(result, friends);
        }
        void Invite(const std::string& text, const Callback& callback) override { Share(text, callback); }
    };
    FriendGifts() {
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        SharingService::current.reset(sharing = new FakeSharing);
        BuildSettings::Instance().fanPageLink = BuildSettings::Instance().groupLink = "https://example.org/";
        std::ofstream(browser.path + "/xdg-open") << "#!/bin/sh\n";
        std::filesystem::permissions(browser.path + "/xdg-open", std::filesystem::perms::owner_all);
        setenv("PATH", browser.path.c_str(), 1);
    }
    // Returns the gems that the action brings, and closes what it opens.
    int GemsFor(SocialAction action) {
        const float before = Profile<Money>().Gems();
        SocialGifts::Begin(action);
        WaitUntilIdle();
        if (ScreenStack::Instance().HasPopup()) ScreenStack::Instance().Close(true), WaitUntilIdle();
        return int(Profile<Money>().Gems() - before);
    }
    static int CountBadge() {
        HubHooks::UpdateBadges();
        return Badges::Count(BadgeType::Social);
    }
    FakeSharing* sharing;
    const TestFolder browser;
};

TEST_F(FriendGifts, ForMessagesEndAtTheLimitOfTheDay) {
    for (const int gems : {1, 1, 2, 0}) EXPECT_EQ(GemsFor(SocialAction::SHARE), gems);
    EXPECT_EQ(GemsFor(SocialAction::INVITE), 2);
    sharing->friends = 5;
    EXPECT_EQ(GemsFor(SocialAction::INVITE), 4) << "two of five friends are within the limit";
    EXPECT_EQ(GemsFor(SocialAction::INVITE), 0);
    Profile<DailyState>().RefreshNewDay();
    EXPECT_EQ(GemsFor(SocialAction::INVITE), 6);
    EXPECT_EQ(CountBadge(), 0);
}

TEST_F(FriendGifts, NeedAMessageThatWasSent) {
    sharing->result = SharingService::CANCELLED;
    SocialGifts::Begin(SocialAction::INVITE);
    EXPECT_EQ(Play("run 0.5\ngone NotifyPopupScene\n"), "");
    sharing->result = SharingService::FAILED;
    SocialGifts::Begin(SocialAction::INVITE);
    EXPECT_EQ(Play("wait NotifyPopupScene\n"), "");
    EXPECT_EQ(SocialGifts::Count(SocialAction::INVITE), 0);
}

TEST_F(FriendGifts, SayWhatToDoWithACopiedMessage) {
    sharing->result = SharingService::COPIED;
    sharing->friends = SocialGifts::Limit(SocialAction::SHARE);
    const std::string text = program.ui.texts.Get("social/message_copied");
    SocialGifts::Begin(SocialAction::SHARE);
    EXPECT_EQ(Play("wait RewardGiftPopupScene\nexpect RewardGiftPopupScene/Details " + text + "\nrun 0.5\nback\n"), "");
    SocialGifts::Begin(SocialAction::SHARE);  // brings no more gifts today
    EXPECT_EQ(Play("wait NotifyPopupScene\nexpect NotifyPopupScene/Text " + text + "\n"), "");
}

TEST_F(FriendGifts, NeedMessagesThatNameTheGame) {
    sharing->result = SharingService::CANCELLED;
    for (const auto& file : std::filesystem::directory_iterator(CONTENT "/texts")) {
        if (!file.is_directory()) continue;
        EXPECT_TRUE(program.ui.texts.SetLanguage(file.path().filename().string()));
        for (const SocialAction action : {SocialAction::INVITE, SocialAction::SHARE}) {
            SocialGifts::Begin(action);
            EXPECT_NE(sharing->message.find("Valdric Kest"), std::string::npos) << sharing->message;
        }
    }
}

TEST_F(FriendGifts, ForThePageWaitUntilThePlayerIsBack) {
    const float before = Profile<Money>().Gems();
    ScreenStack::Instance().PopUp("WorldMapSettingScene");
    EXPECT_EQ(Play("wait WorldMapSettingScene\nrun 0.5\ntap Friends\nwait FriendsScene\nrun 0.5\n"
                   "tap Page/Go\nrun 1\ntap Page/Go\nrun 0.5\ntap Group/Go\nrun 0.5\n"),
              "");
    EXPECT_EQ(CountBadge(), 2);
    EXPECT_EQ(Profile<Money>().Gems(), before);
    Restart();
    AppEvents::focus.Raise(true);
    EXPECT_EQ(Play("wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene\ntap Page/Go\nrun 0.5\n"), "");
    EXPECT_EQ(CountBadge(), 0);
    AppEvents::focus.Raise(true);
    EXPECT_EQ(Profile<Money>().Gems(), before + 10) << "each page brings one gift";
}
