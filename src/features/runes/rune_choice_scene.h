#pragma once
#include "screens/rewards/choice_scene.h"

// Runes to choose from, and what the chosen ones do together.
class RuneChoiceScene : public ChoiceScene {
public:
    Ref<Node> sums, sum;  // sum: a template with a RuneSumUI
    FIELDS(ChoiceScene, sums, sum)

protected:
    std::string Details(int chosen) const override;
    void ShowChosen() override;
};
