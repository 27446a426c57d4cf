#pragma once
#include "ui/button.h"

// How fine the picture is drawn. The button of the present choice cannot be pressed.
class QualityButtons : public Component {
public:
    std::vector<Ref<Button>> quality;  // low, medium, high
    FIELDS(Component, quality)
    OPERATIONS(Component, OnQualitySettingsChanged)
    void OnQualitySettingsChanged(int value);

protected:
    void OnEnable() override { Refresh(); }

private:
    void Refresh();
};
