#pragma once
#include "battle/battle_setup.h"
#include "screens/screen.h"

// The screen "GamePlay": starts the battle, sets its speed, and pauses it while a popup is open or the window has no
// focus.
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
    void OnUpdate() override;  // test builds: the keys V and L end the battle, C adds gold

private:
    void AskToQuit();
    bool m_isPausing = false;
    int m_heldKey = 0;
    void HandleFocus(bool hasFocus);
    void HandlePause(bool isPaused) { HandleFocus(!isPaused); }
};
