#pragma once
#include "screens/rewards/choice_scene.h"

// Lets the player choose runes, and shows the combined effect of the chosen ones.
class RuneChoiceScene : public ChoiceScene {
public:
    Ref<Node> summaries, summaryCell;  // summaryCell: a template with a RuneSummaryUI
    Ref<Node> hint;                    // instead of the effect, while no rune is chosen
    FIELDS(ChoiceScene, summaries, summaryCell, hint)

protected:
    std::string Details(int chosen) const override;
    void ShowChosen() override;
};
