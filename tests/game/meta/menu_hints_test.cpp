#include "../played_screens.h"
#include "player/money.h"
#include "screens/screen_stack.h"

// The hints lead from the world map to a hero's first point, and are shown once.
class FirstHints : public PlayedScreens {
protected:
    void FollowToTheFirstPoint() {
        HeroItem& hero = *Profile<Progress>().GetHeroItem(0);
        Profile<Progress>().GetMap(0)->star = 3;
        hero.level = 2;
        ScreenStack::Instance().OpenMain("WorldMap");
        EXPECT_EQ(Play("wait WorldMap/Hint 5\nrun 0.5\ntap WorldMap/Hint/Words\nwait HeroScene/Hint 5\nrun 0.3\n"
                       "tap HeroScene/Hint/Words\nrun 0.3\ntap HeroScene/Hint/Words\nrun 0.3\n"),
                  "");
        EXPECT_EQ(hero.GetSkill(1)->level, 1);
        EXPECT_FALSE(TutorialData::CanShowHeroRoomTutorial());
    }
};

TEST_F(FirstHints, PointAtNobodyWhomHeCannotHave) {
    FollowToTheFirstPoint();
    EXPECT_EQ(Play("gone HeroScene/Hint\n"), "");
}

TEST_F(FirstHints, ShowHowAHeroJoins) {
    for (const int map : {1, 2}) Profile<Progress>().GetMap(map)->star = 3;
    Profile<Money>().SetGem(100);
    FollowToTheFirstPoint();
    EXPECT_EQ(Play("tap HeroScene/Hint/Words\nrun 0.3\nexpect HeroScene/Hint/Words This is how heroes join your side.\n"
                   "tap HeroScene/Hint/Words\nrun 0.3\ngone HeroScene/Hint\ngone RequirePopupScene\n"),
              "");
}

TEST_F(FirstHints, LetATapOnTheButtonThroughAtOnce) {
    Profile<Money>().SetGem(100);
    FollowToTheFirstPoint();
    EXPECT_EQ(Play("tap HeroScene/Hint/Words\nrun 0.5\ntap HeroScene/Hint\nwait RequirePopupScene 1\n"), "");
}

// The conversation is held once; whoever follows the hints plays.
TEST_F(PlayedScreens, WhoeverHasWonHisWayToTheCupIsInvitedOnce) {
    for (int map = 0; map <= 14; ++map) Profile<Progress>().GetMap(map)->star = 1;
    Settings::Get().SetInt("tut_hero_room", 1);
    for (const char* talk :
         {"wait DialogPopupScene 3\nrun 0.5\ntap DialogPopupScene/Next\nrun 0.4\ntap DialogPopupScene/Next\nrun "
          "0.4\ntap DialogPopupScene/Next\nrun 0.4\ntap DialogPopupScene/Next\ngone DialogPopupScene 3\n",
          ""}) {
        ScreenStack::Instance().OpenMain("WorldMap");
        EXPECT_EQ(Play(talk + std::string("wait WorldMap/Hint 5\nrun 0.3\ngone DialogPopupScene\n")), "");
    }
    EXPECT_EQ(Play("tap WorldMap/Hint/Words\nwait TournamentScene 5\n"), "");
}
