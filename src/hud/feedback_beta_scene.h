#pragma once
#include "screens/screen.h"
#include "ui/text.h"

// Shows the version and the player's id, for bug reports. Opens after campaign battles in test builds.
class FeedbackBetaScene : public Screen {
public:
    Ref<Text> versionLabel, userIdLabel;
    FIELDS(Screen, versionLabel, userIdLabel)
    void OnOpen() override;
};
