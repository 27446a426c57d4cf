#include "quality_buttons.h"

#include "player/profile.h"
#include "player/setting.h"
#include "ui/image.h"

REGISTER_COMPONENT(QualityButton)
REGISTER_COMPONENT(QualityButtons)

void QualityButtons::Refresh() {
    const int now = Profile<Setting>().QualityLevel();
    for (size_t i = 0; i < quality.size(); ++i) {
        const bool isNow = int(i) == now;
        quality[i]->interactable = !isNow;
        quality[i]->Get<Image>()->sprite = isNow ? chosen : idle;
    }
}

void QualityButtons::OnQualitySettingsChanged(int value) {
    Profile<Setting>().SetQualityLevel(value);
    Refresh();
}
