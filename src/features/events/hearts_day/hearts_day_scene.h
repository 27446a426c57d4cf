#pragma once
#include "features/events/live_event_scene.h"

class ExchangePageUI;
class PackPageUI;
class SignInPageUI;

// A sign-in calendar with hearts, goods in exchange for them, and packs.
class HeartsDayScene : public LiveEventScene {
public:
    Ref<SignInPageUI> gifts;
    Ref<ExchangePageUI> offers;
    Ref<PackPageUI> packs;
    FIELDS(LiveEventScene, gifts, offers, packs)

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;

private:
    void Take(int index);
    void OnExchanged(int offer);
};
