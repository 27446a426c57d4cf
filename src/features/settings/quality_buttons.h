#pragma once
#include "ui/button.h"

// One of the qualities. The present one cannot be pressed, but is lit, not grey.
class QualityButton : public Button {
public:
    FIELDS(Button)
    void Dress(Frame& frame) override {
        if (interactable) Button::Dress(frame);
    }
};

// How fine the picture is drawn.
class QualityButtons : public Component {
public:
    std::vector<Ref<Button>> quality;  // low, medium, high
    std::string chosen, idle;          // their pictures
    FIELDS(Component, quality, chosen, idle)
    OPERATIONS(Component, OnQualitySettingsChanged)
    void OnQualitySettingsChanged(int value);

protected:
    void OnEnable() override { Refresh(); }

private:
    void Refresh();
};
