#pragma once
#include "cup_result.h"
#include "screens/screen.h"
#include "ui/text.h"

// The result of a cup battle. The player already has the gems. A result that cannot be sent now is sent on the next
// visit to the cup.
class CupResultScene : public ScreenWithData<CupResult> {
public:
    Ref<Text> wave, kills, score, best, gem;
    FIELDS(Screen, wave, kills, score, best, gem)

    void OnOpenWith(const CupResult& result) override;
    void OnBackKeyPressed() override { GoHome(); }

private:
    void Send();
};
