#pragma once
#include "screens/screen.h"
#include "ui/text.h"

// What a player recognises a saved game by, read from its document. Nothing is loaded or stored by that.
struct SavedGameSummary {
    explicit SavedGameSummary(const std::string& document);  // all 0 when it is none
    int64_t time = 0;                                        // seconds
    std::string device;
    float gems = 0, crystals = 0, runeKeys = 0, vipPoints = 0;
    int ancientCoins = 0, stars = 0, starsHard = 0, starsHell = 0;
};

// One of the two games in the choice below.
class SavedGameItemUI : public Component {
public:
    Ref<Text> lbLastTimeSaved, lbDeviceInfo, lbGem, crystalLb, runeKeyLb, lbStar, lbStarHard, starHellLb, vipPointLb,
        ancientCoinLb;
    FIELDS(Component, lbLastTimeSaved, lbDeviceInfo, lbGem, crystalLb, runeKeyLb, lbStar, lbStarHard, starHellLb,
           vipPointLb, ancientCoinLb)
    void ShowGame(const SavedGameSummary& game);
};

struct NewerCloudSave {
    std::string document;  // the cloud's
    static constexpr const char* scene = "ChooseFileSaveScene";
};

// The cloud has a newer game than this device: the player says which one he keeps. Until then neither is touched.
class ChooseFileSaveScene : public ScreenWithData<NewerCloudSave> {
public:
    Ref<SavedGameItemUI> cloudItemUI, localItemUI;
    FIELDS(Screen, cloudItemUI, localItemUI)
    OPERATIONS(Screen, KeepLocalGame, OnClickBtnUseCloudData)

    void OnOpenWith(const NewerCloudSave& game) override;
    void KeepLocalGame();
    void OnClickBtnUseCloudData();

private:
    std::string m_cloudSave;
};
