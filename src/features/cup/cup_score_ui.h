#pragma once
#include "ui/text.h"

// The points of a battle of the cup, beside its other counters. In every other battle it is not there.
class CupScoreUI : public Component {
public:
    Ref<Text> number;
    FIELDS(Component, number)

protected:
    void OnStart() override;

private:
    void Show(int score) { number->SetPlainText(std::to_string(score)); }
};
