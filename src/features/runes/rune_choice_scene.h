#pragma once
#include "screens/rewards/choice_scene.h"

// Runes to choose from, and what the chosen ones do together.
class RuneChoiceScene : public ChoiceScene {
public:
    Ref<Node> summaries, summaryCell;  // sum: a template with a RuneSummaryUI
    FIELDS(ChoiceScene, summaries, summaryCell)

protected:
    std::string Details(int chosen) const override;
    void ShowChosen() override;
};
