#pragma once
#include "features/events/live_event_scene.h"

class PackPageUI;
class QuestPageUI;
class SignInPageUI;

// Daily gifts, daily and weekly quests, packs, and a button that opens the rune screen.
class RuneWeekScene : public LiveEventScene {
public:
    Ref<SignInPageUI> gifts;
    Ref<QuestPageUI> daily, weekly;
    Ref<PackPageUI> packs;
    Ref<Node> goldDust;  // the second counter, beside `balance`
    FIELDS(LiveEventScene, gifts, daily, weekly, packs, goldDust)

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;

private:
    void Take(int index);
};
