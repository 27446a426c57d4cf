#include "quality_buttons.h"

#include "player/player_settings.h"
#include "player/profile.h"
#include "ui/image.h"

REGISTER_COMPONENT(QualityButton)
REGISTER_COMPONENT(QualityButtons)

void QualityButtons::Refresh() {
    const int now = Profile<PlayerSettings>().QualityLevel();
    for (size_t i = 0; i < buttons.size(); ++i) {
        const bool isNow = int(i) == now;
        buttons[i]->interactable = !isNow;
        buttons[i]->Get<Image>()->sprite = isNow ? selectedPicture : idlePicture;
    }
}

void QualityButtons::OnQualitySettingsChanged(int value) {
    Profile<PlayerSettings>().SetQualityLevel(value);
    Refresh();
}
