#pragma once
#include "engine/engine.h"

class BaseUnit;

// The numbers of a unit, one row each: a child named as the number, with a Text named "Value". A panel has the rows
// that it wants; those that do not fit the unit are hidden.
class StatRows : public Component {
public:
    void ShowUnit(const BaseUnit& unit);
    void ShowTower(const BaseUnit& tower);  // also a template: what it will be
    // What a tower has or, with the one that it would become, only what changes.
    void ShowChange(const BaseUnit& tower, const BaseUnit* upgrade);
    void Show(const char* row, const std::string& value);
    void Hide(const char* row);

private:
    struct Number {
        std::string text;
        float worth;  // more is better
    };
    using Numbers = std::map<std::string, Number>;  // by row
    static Numbers OfTower(const BaseUnit& tower);
    void Show(const Numbers& numbers);  // and no others
};
