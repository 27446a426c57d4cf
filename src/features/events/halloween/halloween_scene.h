#pragma once
#include "features/events/live_event_scene.h"

// A gift for each day of return, and packs at a discount.
class HalloweenScene : public LiveEventScene {
public:
    Ref<Node> days, dayCell, packs, packCell, packTab;  // the cells are templates
    Ref<TimeRemainUI> untilNext;
    std::vector<std::string> pictures;  // of the packs, in turn
    FIELDS(LiveEventScene, days, dayCell, packs, packCell, packTab, untilNext, pictures)

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;

private:
    void ShowDays();
    void ShowPacks();
    void Take(int day);  // from 1
    void BeginDay();
};
