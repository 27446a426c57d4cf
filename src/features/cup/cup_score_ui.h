#pragma once
#include "ui/text.h"

// The score during a cup battle. Hidden in all other battles.
class CupScoreUI : public Component {
public:
    Ref<Text> number;
    FIELDS(Component, number)

protected:
    void OnStart() override;

private:
    void Show(int score) { number->SetPlainText(std::to_string(score)); }
};
