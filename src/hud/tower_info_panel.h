#pragma once
#include "stat_rows.h"
#include "tower_button.h"

class BaseTower;
class BaseUnit;

// Shows beside the ring what the tower can do, and what the pressed option offers: a new tower with its stats, the
// changes by an upgrade, or a skill at its next level.
class TowerInfoPanel : public Component {
public:
    Ref<Text> title, body;
    Ref<StatRows> stats, changes;  // rows with names; rows with icons only
    FIELDS(Component, title, body, stats, changes)

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    using ACTION = TowerButton::ACTION;
    void HandleOnPress(TowerButton* button, ACTION action);
    void HandleOnHide();
    void HandleOnSelectUnit(BaseUnit* unit);
    void ShowNew(const BaseTower& tower);
    void ShowChange(const BaseTower& tower, const BaseTower* next);
    void ShowHowToUnlock(const BaseTower& tower);
    void ShowText(const std::string& text, std::vector<TextValue> values = {});
    void Open(const BaseTower& tower);
    void ShowSkill(const TowerButton& button);
    void PlaceBesideRing();
    bool m_isRightOfRing = true;
};
