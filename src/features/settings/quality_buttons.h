#pragma once
#include "ui/button.h"

// One of the qualities. The present one cannot be pressed, but is lit, not grey.
class QualityButton : public Button {
public:
    FIELDS(Button)
    void AdjustFrame(LayoutFrame& frame) override {
        if (interactable) Button::AdjustFrame(frame);
    }
};

// How fine the picture is drawn.
class QualityButtons : public Component {
public:
    std::vector<Ref<Button>> buttons;          // low, medium, high
    std::string selectedPicture, idlePicture;  // their pictures
    FIELDS(Component, buttons, selectedPicture, idlePicture)
    OPERATIONS(Component, OnQualitySettingsChanged)
    void OnQualitySettingsChanged(int value);

protected:
    void OnEnable() override { Refresh(); }

private:
    void Refresh();
};
