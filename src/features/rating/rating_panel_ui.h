#pragma once
#include "rating_moments.h"

// Below a popup that tells of a success: a question for a rating, when its moment has come.
class RatingPanelUI : public Component {
public:
    RatingMoment moment = RatingMoment::VICTORY;
    FIELDS(Component, moment)
    OPERATIONS(Component, Later, No, Yes)

    void Later() { GetNode().SetActive(false); }
    void No();   // not before tomorrow
    void Yes();  // and never again

protected:
    void OnCreate() override;
};
