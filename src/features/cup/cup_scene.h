#pragma once
#include "battle/battle_setup.h"
#include "cup_access_check.h"
#include "cup_leaderboard_view.h"
#include "screens/connection_overlay.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/badge.h"
#include "ui/progress_bar.h"

// The main screen of the cup: rank, leaderboards, boosted heroes, and the button to play. It closes with a message if
// CupAccessCheck refuses the player.
class CupScene : public Screen {
public:
    Ref<Image> rank;
    Ref<Text> rankName, season;
    Ref<Node> energy;  // with a counter
    Ref<TimeRemainUI> clock;
    Ref<ProgressBar> seasonLeft;
    std::vector<Ref<Image>> boostedHeroes;
    Ref<Image> boostedStat, bannedHero;
    Ref<Badge> canTrain;
    std::vector<Ref<CupLeaderboardView>> leaderboards;
    Ref<ConnectionOverlay> connection;
    FIELDS(Screen, rank, rankName, season, energy, clock, seasonLeft, boostedHeroes, boostedStat, bannedHero, canTrain,
           leaderboards, connection)
    OPERATIONS(Screen, Play, OpenGifts, OpenComments, OpenHeroBoost, ExplainBannedHero)

    void OnShow() override;
    void Refresh() override;
    std::string ExpiredMessage() const override;
    void Play();
    void OpenGifts();
    void OpenComments();  // players' comments about the map
    void OpenHeroBoost();
    void ExplainBannedHero();

protected:
    void OnCreate() override;

private:
    void OnTime();
    void ShowSeason();
    void ReloadLeaderboards();
    bool IsSeasonOn() const;
    bool RequireSeason() const;  // tells the player if the server has not answered yet
    void ChooseHeroes();
    void StartBattle(BattleSetup battle);
    void CloseWithReason(const std::string& reasonKey);
    CupAccessCheck m_accessCheck;
    int m_season = 0;
};
