#pragma once
#include "screens/screen.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

// The first screen. A progress bar shows how many StartSteps are done. Then the screen asks the cloud once for a newer
// saved game, and the player can go to the world map.
class MainMenuScene : public Screen {
public:
    static constexpr float CLOUD_TIMEOUT = 10;  // seconds; the world map handles a later answer

    Ref<ProgressBar> progressBar;
    Ref<Node> playButton, tip, errorGo, buttons, newsButton;
    Ref<Text> versionLb;
    FIELDS(Screen, progressBar, playButton, tip, errorGo, buttons, newsButton, versionLb)
    OPERATIONS(Screen, PlayGame, OpenPrivacy)

    void OnOpen() override;
    void PlayGame();
    void OpenPrivacy();
    void OnBackKeyPressed() override { AskToQuit(); }
    static void AskToQuit();

private:
    void OpenWorldMap();
    Routine Loading();
    void ShowError(const std::string& reason);
    void LoadNewerGame();
};
