#pragma once
#include "screens/newer_cloud_save.h"
#include "screens/screen.h"
#include "ui/text.h"

// The details by which the player recognises a saved game. The constructor reads the document without loading the game.
struct SavedGameSummary {
    explicit SavedGameSummary(const std::string& document);  // all 0 if the document is not a saved game
    int64_t time = 0;                                        // of the last save, in seconds since 1970
    std::string device;
    float gems = 0, crystals = 0, runeKeys = 0, vipPoints = 0;
    int ancientCoins = 0, stars = 0, starsHard = 0, starsHell = 0;
};

// Shows one of the two games of a ChooseFileSaveScene.
class SavedGameItemUI : public Component {
public:
    Ref<Text> lbLastTimeSaved, lbDeviceInfo, lbGem, crystalLb, runeKeyLb, lbStar, lbStarHard, starHellLb, vipPointLb,
        ancientCoinLb;
    FIELDS(Component, lbLastTimeSaved, lbDeviceInfo, lbGem, crystalLb, runeKeyLb, lbStar, lbStarHard, starHellLb,
           vipPointLb, ancientCoinLb)
    void ShowGame(const SavedGameSummary& game);
};

// Asks the player which game to keep, if the cloud has a newer game than this device. Neither game changes before the
// player has answered. If the cloud answers after the start, the question waits for the world map.
class ChooseFileSaveScene : public ScreenWithData<NewerCloudSave> {
public:
    Ref<SavedGameItemUI> cloudItemUI, localItemUI;
    FIELDS(Screen, cloudItemUI, localItemUI)
    OPERATIONS(Screen, KeepLocalGame, OnClickBtnUseCloudData)

    static bool OpenIfNeeded();  // false: the cloud has no newer game
    void OnOpenWith(const NewerCloudSave& game) override;
    void KeepLocalGame();
    void OnClickBtnUseCloudData();

private:
    void ShowNewest();
    NewerCloudSave m_question;
};
