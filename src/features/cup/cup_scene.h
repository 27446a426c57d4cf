#pragma once
#include "battle/battle_setup.h"
#include "cup_board_view.h"
#include "cup_gate.h"
#include "screens/connection_cover.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/badge.h"

// The cup's arena: where the player stands, who is in form, and the way into the battle. It opens for those who have a
// name and an answer from the server; everybody else reads why not.
class CupScene : public Screen {
public:
    Ref<Image> rank;
    Ref<Text> rankName, season;
    Ref<Node> energy;  // a counter
    Ref<TimeRemainUI> clock;
    std::vector<Ref<Image>> inForm;
    Ref<Image> resting;
    Ref<Badge> canTrain;
    std::vector<Ref<CupBoardView>> boards;
    Ref<ConnectionCover> connection;
    FIELDS(Screen, rank, rankName, season, energy, clock, inForm, resting, canTrain, boards, connection)
    OPERATIONS(Screen, Play, OpenGifts, OpenNotes, TellWhoRests)

    void OnShow() override;
    void Refresh() override;
    std::string Ended() const override;
    void Play();
    void OpenGifts();
    void OpenNotes();  // what players have written about this map
    void TellWhoRests();

protected:
    void OnCreate() override;

private:
    void OnTime();
    void Fill();
    void RenewBoards();
    bool IsSeasonOn() const;
    void ChooseHeroes();
    void Begin(BattleSetup battle);
    void Leave(const std::string& why);  // a key
    CupGate m_gate;
    int m_season = 0;
};
