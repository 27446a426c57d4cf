#pragma once
#include "stat_rows.h"
#include "tower_button.h"

class BaseTower;
class BaseUnit;

// Tells beside the ring what the tower there can do, and what the pressed option brings: a new tower with its numbers,
// what one storey more changes, or a skill at its next level.
class Instruction : public Component {
public:
    Ref<Text> title, body;
    Ref<StatRows> stats, changes;  // with their names; signs alone
    FIELDS(Component, title, body, stats, changes)

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    using ACTION = TowerButton::ACTION;
    void HandleOnPress(TowerButton* button, ACTION action);
    void HandleOnPressedNotUnlock(TowerButton* button, ACTION action);
    void HandleOnHide();
    void HandleOnSelectUnit(BaseUnit* unit);
    void ShowNew(const BaseTower& tower);
    void ShowChange(const BaseTower& tower, const BaseTower* next);
    void Tell(const std::string& text, std::vector<TextValue> values = {});
    void Open(const BaseTower& tower);
    void ShowSkill(const TowerButton& button);
    void StandBeside();
    bool m_isRight = true;  // of the ring
};
