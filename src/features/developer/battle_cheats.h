#pragma once
#include "ui/input_field.h"

// Developer tools, only in test builds: change a running battle, or build all towers at once.
class BattleCheats : public Component {
public:
    Ref<Node> panel;
    Ref<InputField> towerId, branchId, health;  // if a tower or branch field is empty, the choice is random
    FIELDS(Component, panel, towerId, branchId, health)
    OPERATIONS(Component, TogglePanel, DisableCheats, SkipWave, AddGold, Heal, SetHealth, Win, Lose, LimitFrameRate,
               ToggleSpeed, BuildAllTowers, ShowStatistics)

    void TogglePanel() { panel->SetActive(!panel->IsActiveSelf()); }
    void DisableCheats();  // removes the developer tools until the next start of the game
    void SkipWave();
    void AddGold();
    void Heal();
    void SetHealth();
    void Win() { EndBattle(true); }
    void Lose() { EndBattle(false); }
    void LimitFrameRate();
    void ToggleSpeed();
    void ShowStatistics();
    void BuildAllTowers();  // fills all free slots with towers at the highest level, even without enough gold

protected:
    void OnUpdate() override;  // the A key opens the statistics

private:
    void EndBattle(bool isVictory);
    float m_normalSpeed = 0;  // the speed before it was raised; 0: it is not raised
    bool m_isKeyDown = false;
};
