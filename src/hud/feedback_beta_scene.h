#pragma once
#include "screens/screen.h"
#include "ui/text.h"

// After a battle of a test build: which build this is, for those who report something. However it closes, the game
// goes on as after any battle.
class FeedbackBetaScene : public Screen {
public:
    Ref<Text> versionLabel;
    FIELDS(Screen, versionLabel)
    void OnOpen() override;

protected:
    void OnDisable() override;
};
