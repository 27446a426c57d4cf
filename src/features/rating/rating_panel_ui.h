#pragma once
#include "rating_moments.h"

// Asks for a rating, below a popup that reports a success. Visible if RatingMoments allows it.
class RatingPanelUI : public Component {
public:
    RatingMoment moment = RatingMoment::VICTORY;
    FIELDS(Component, moment)
    OPERATIONS(Component, Later, No, Yes)

    void Later() { GetNode().SetActive(false); }
    void No();   // asks again after 24 hours at the earliest
    void Yes();  // opens the store and never asks again

protected:
    void OnCreate() override;
};
