#include "quality_buttons.h"

#include "player/player_settings.h"
#include "player/profile.h"
#include "ui/image.h"

REGISTER_COMPONENT(QualityButton)
REGISTER_COMPONENT(QualityButtons)

void QualityButtons::Refresh() {
    const int current = Profile<PlayerSettings>().QualityLevel();
    for (size_t i = 0; i < buttons.size(); ++i) {
        const bool isCurrent = int(i) == current;
        buttons[i]->interactable = !isCurrent;
        buttons[i]->Get<Image>()->sprite = isCurrent ? selectedPicture : idlePicture;
    }
}

void QualityButtons::OnQualitySettingsChanged(int value) {
    Profile<PlayerSettings>().SetQualityLevel(value);
    Refresh();
}
