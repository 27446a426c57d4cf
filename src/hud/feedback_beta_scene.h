#pragma once
#include "screens/screen.h"
#include "ui/text.h"

// After the campaign's battles in a test build: which build this is, and who plays, for those who report something.
class FeedbackBetaScene : public Screen {
public:
    Ref<Text> versionLabel, userIdLabel;
    FIELDS(Screen, versionLabel, userIdLabel)
    void OnOpen() override;
};
