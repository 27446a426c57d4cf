#pragma once
#include "ui/input_field.h"

// For developers, in builds for tests: changes a battle while it runs, or builds it up at once.
class BattleCheats : public Component {
public:
    Ref<Node> panel;
    Ref<InputField> towerId, branchId, health;  // empty tower or branch: by chance
    FIELDS(Component, panel, towerId, branchId, health)
    OPERATIONS(Component, TogglePanel, DisableCheats, SkipWave, AddGold, Heal, SetHealth, Win, Lose, LimitFrameRate,
               ToggleSpeed, BuildAllTowers, ShowStatistics)

    void TogglePanel() { panel->SetActive(!panel->IsActiveSelf()); }
    void DisableCheats();  // no tools for developers any more
    void SkipWave();
    void AddGold();
    void Heal();
    void SetHealth();
    void Win() { EndBattle(true); }
    void Lose() { EndBattle(false); }
    void LimitFrameRate();
    void ToggleSpeed();
    void ShowStatistics();
    void BuildAllTowers();  // on every free place a tower with all levels and skills, whatever the gold

protected:
    void OnUpdate() override;  // the key A compares the units

private:
    void EndBattle(bool isVictory);
    float m_normalSpeed = 0;  // before it was raised; 0: it is not
    bool m_isKeyDown = false;
};
