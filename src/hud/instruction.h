#pragma once
#include "stat_rows.h"
#include "tower_button.h"

class BaseUnit;

// Tells beside the ring what the pressed option is: the tower with its numbers, or the skill at its next level.
class Instruction : public Component {
public:
    Ref<Text> title, body;
    Ref<StatRows> stats;
    FIELDS(Component, title, body, stats)

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    using ACTION = TowerButton::ACTION;
    void HandleOnPress(TowerButton* button, ACTION action);
    void HandleOnPressedNotUnlock(TowerButton* button, ACTION action);
    void HandleOnHide();
    void ShowTower(const BaseUnit& tower, const std::string& description);
    void ShowSkill(const TowerButton& button);
    void StandBeside();
    int m_place = 0;  // of the option, on the ring
};
