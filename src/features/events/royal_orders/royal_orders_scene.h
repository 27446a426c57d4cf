#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/quest_page_ui.h"
#include "features/passes/track_ui.h"

// Daily and advanced orders, the gifts for badges, and the Elite Order.
class RoyalOrdersScene : public LiveEventScene {
public:
    Ref<TrackUI> track;
    std::vector<Ref<QuestPageUI>> orders;  // indexed by RoyalOrdersData::List
    FIELDS(LiveEventScene, track, orders)

protected:
    LiveEventData& Data() const override;
    void OnCreate() override;
    void Show() override;

private:
    void OfferElite();
};
