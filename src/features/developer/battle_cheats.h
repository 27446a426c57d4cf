#pragma once
#include "ui/input_field.h"

// For developers, in builds for tests: changes a battle while it runs, or builds it up at once.
class BattleCheats : public Component {
public:
    Ref<Node> panel;
    Ref<InputField> towerId, branchId, health;  // empty tower or branch: by chance
    FIELDS(Component, panel, towerId, branchId, health)
    OPERATIONS(Component, TogglePanel, TurnOff, SkipWave, AddGold, Heal, SetHealth, Win, Lose, ShowFewFrames,
               ToggleSpeed, BuildAll, CompareUnits)

    void TogglePanel() { panel->SetActive(!panel->IsActiveSelf()); }
    void TurnOff();  // no tools for developers any more
    void SkipWave();
    void AddGold();
    void Heal();
    void SetHealth();
    void Win() { End(true); }
    void Lose() { End(false); }
    void ShowFewFrames();
    void ToggleSpeed();
    void CompareUnits();
    void BuildAll();  // on every free place a tower with all levels and skills, whatever the gold

protected:
    void OnUpdate() override;  // the key A compares the units

private:
    void End(bool isVictory);
    float m_speed = 0;  // before it was raised; 0: it is not
    bool m_isKeyDown = false;
};
