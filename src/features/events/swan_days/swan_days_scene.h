#pragma once
#include "features/events/tower_event_scene.h"
#include "features/passes/track_ui.h"

class SwanDaysScene : public TowerEventScene {
public:
    Ref<TrackUI> track;
    Ref<Text> level, price;  // level: the hero's; price: of the pass
    FIELDS(TowerEventScene, track, level, price)
    void OnShow() override { track->ScrollToUnclaimed(); }

protected:
    void OnCreate() override;
    void Show() override;

private:
    void BuyPass();
};
