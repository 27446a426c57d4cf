#pragma once
#include "features/events/live_event_scene.h"

class PackPageUI;
class QuestPageUI;
class SignInPageUI;

// Gifts of the day, quests of the day and of the week, packs, and the way to the anvil.
class RuneWeekScene : public LiveEventScene {
public:
    Ref<SignInPageUI> gifts;
    Ref<QuestPageUI> daily, weekly;
    Ref<PackPageUI> packs;
    Ref<Node> goldDust;  // the second counter
    FIELDS(LiveEventScene, gifts, daily, weekly, packs, goldDust)

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;

private:
    void Take(int index);
};
