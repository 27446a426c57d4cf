#pragma once
#include "ui/button.h"

// The button of a quality level. The current level's button is disabled, but not drawn grey.
class QualityButton : public Button {
public:
    FIELDS(Button)
    void AdjustFrame(LayoutFrame& frame) override {
        if (interactable) Button::AdjustFrame(frame);
    }
};

class QualityButtons : public Component {
public:
    std::vector<Ref<Button>> buttons;  // low, medium, high
    std::string selectedPicture, idlePicture;
    FIELDS(Component, buttons, selectedPicture, idlePicture)
    OPERATIONS(Component, OnQualitySettingsChanged)
    void OnQualitySettingsChanged(int value);

protected:
    void OnEnable() override { Refresh(); }

private:
    void Refresh();
};
