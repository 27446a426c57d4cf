#pragma once
#include "screens/screen.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

// The first screen. Its bar shows how many of the StartSteps are done; then it asks once whether there is a newer game
// in the cloud, and the player may go to the world map.
class MainMenuScene : public Screen {
public:
    static constexpr float CLOUD_TIME = 10;  // seconds; what comes later waits on the world map

    Ref<ProgressBar> bar;
    Ref<Node> play, tip, fault, news;
    Ref<Text> versionLb;
    FIELDS(Screen, bar, play, tip, fault, news, versionLb)
    OPERATIONS(Screen, PlayGame)

    void OnOpen() override;
    void PlayGame();
    void OnBackKeyPressed() override { AskToQuit(); }
    static void AskToQuit();

private:
    void Enter();
    Routine Loading();
    void Refuse(const std::string& reason);
    void AskCloud();
    void TakeNewerGame();
    bool m_isWaiting = false;
    double m_waitsUntil = 0;
};
