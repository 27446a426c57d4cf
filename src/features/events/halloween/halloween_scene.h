#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/pack_page_ui.h"
#include "features/events/sign_in_page_ui.h"

// A gift for each day of play, and packs at a discount.
class HalloweenScene : public LiveEventScene {
public:
    Ref<SignInPageUI> gifts;
    Ref<PackPageUI> packs;
    FIELDS(LiveEventScene, gifts, packs)

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;

private:
    void Take(int index);
};
