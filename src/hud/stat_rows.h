#pragma once
#include "engine/engine.h"

class BaseUnit;

// The stats of a unit, one row each: a child named like the stat, with a Text named "Value". A panel contains only the
// rows that it needs. Rows that do not apply to the unit are hidden.
class StatRows : public Component {
public:
    void ShowUnit(const BaseUnit& unit);
    void ShowTower(const BaseUnit& tower);  // `tower` may be a template
    // Shows the stats of a tower or, if `upgrade` is given, only what the upgrade changes.
    void ShowChange(const BaseUnit& tower, const BaseUnit* upgrade);
    void Show(const char* row, const std::string& value);
    void Hide(const char* row);

private:
    struct Number {
        std::string text;
        float worth;  // higher is better
    };
    using Numbers = std::map<std::string, Number>;  // by row
    // `hasBonuses` counts what changes range and attack speed at the moment, such as an aura.
    static Numbers OfTower(const BaseUnit& tower, bool hasBonuses = false);
    void Show(const Numbers& numbers);  // hides all other rows
};
