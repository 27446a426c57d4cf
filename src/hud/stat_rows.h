#pragma once
#include "engine/engine.h"

class BaseUnit;

// The numbers of a unit, one row each: a child named as the number, with a Text named "Value". A panel has the rows
// that it wants; those that do not fit the unit are hidden.
class StatRows : public Component {
public:
    void ShowUnit(const BaseUnit& unit);
    void ShowTower(const BaseUnit& tower);  // also a template: what it will be
    void Show(const char* row, const std::string& value);
    void Hide(const char* row);

private:
    void ShowTroop(const BaseUnit& soldier);
};
