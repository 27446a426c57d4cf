#pragma once
#include "screens/rewards/choice_scene.h"

// A pack with heroes whom the player chooses among those he lacks.
class HeroChoiceScene : public ChoiceScene {
public:
    Ref<Text> price;
    FIELDS(ChoiceScene, price)
    OPERATIONS(ChoiceScene, Buy)

    void OnOpen() override;
    void Buy();

protected:
    std::string Details(int chosen) const override;
};
