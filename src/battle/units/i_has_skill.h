#pragma once

// A shooter who has skills of his own: his tower passes on what is bought.
class IHasSkill {
public:
    virtual void OnUpgrade(int id) = 0;

protected:
    ~IHasSkill() = default;
};
