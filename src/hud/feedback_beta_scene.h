#pragma once
#include "screens/screen.h"
#include "ui/text.h"

// Shows the version and the player's id after campaign battles in test builds, for bug reports.
class FeedbackBetaScene : public Screen {
public:
    Ref<Text> versionLabel, userIdLabel;
    FIELDS(Screen, versionLabel, userIdLabel)
    void OnOpen() override;
};
