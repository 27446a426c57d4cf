#pragma once
#include "cup_result.h"
#include "screens/screen.h"
#include "ui/text.h"

// What a battle of the cup has brought. The battle stands still behind it; its gems are the player's before he sees
// them. A result that cannot be sent now goes with the next visit to the cup.
class CupResultScene : public ScreenOf<CupResult> {
public:
    Ref<Text> wave, beaten, score, best, gem;
    FIELDS(Screen, wave, beaten, score, best, gem)

    void OnSet(const CupResult& result) override;

private:
    void Send();
};
