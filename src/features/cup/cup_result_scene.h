#pragma once
#include "cup_result.h"
#include "screens/screen.h"
#include "ui/text.h"

// What a battle of the cup has brought. The battle stands still behind it; its gems are the player's before he sees
// them. A result that cannot be sent now goes with the next visit to the cup.
class CupResultScene : public ScreenWithData<CupResult> {
public:
    Ref<Text> wave, kills, score, best, gem;
    FIELDS(Screen, wave, kills, score, best, gem)

    void OnOpenWith(const CupResult& result) override;

private:
    void Send();
};
