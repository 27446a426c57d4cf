#include "quality_buttons.h"

#include "profile/base_user.h"
#include "profile/setting.h"

REGISTER_COMPONENT(QualityButtons)

void QualityButtons::Refresh() {
    const int now = Profile<Setting>().QualityLevel();
    for (size_t i = 0; i < quality.size(); ++i) quality[i]->interactable = int(i) != now;
}

void QualityButtons::OnQualitySettingsChanged(int value) {
    Profile<Setting>().SetQualityLevel(value);
    Refresh();
}
