#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/pack_page_ui.h"

// A gift for each day of return, and packs at a discount.
class HalloweenScene : public LiveEventScene {
public:
    Ref<Node> days, dayCell;  // dayCell: a template
    Ref<PackPageUI> packs;
    Ref<TimeRemainUI> untilNext;
    FIELDS(LiveEventScene, days, dayCell, packs, untilNext)

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;

private:
    void ShowDays();
    void Take(int day);  // from 1
    void BeginDay();
};
