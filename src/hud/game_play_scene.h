#pragma once
#include "battle/battle_setup.h"
#include "screens/screen.h"

// The screen "GamePlay": begins the battle, sets its speed, and stops it while a popup lies above it or the player
// turns away.
class GamePlayScene : public ScreenWithData<BattleSetup> {
public:
    static inline Ref<GamePlayScene> Instance;
    OPERATIONS(Screen, OnClickPause, OnClickBtnSpeed)

    void OnClickPause();
    void OnClickBtnSpeed();
    void OnOpen() override { OnOpenWith({}); }
    void OnOpenWith(const BattleSetup& setup) override;
    void OnBackKeyPressed() override;

protected:
    void OnCreate() override;
    void OnUpdate() override;  // developers end a battle or earn gold by a key: V, L, C

private:
    void AskToQuit();
    bool m_isPausing = false;
    int m_heldKey = 0;
    void HandleFocus(bool hasFocus);
    void HandlePause(bool isPaused) { HandleFocus(!isPaused); }
};
