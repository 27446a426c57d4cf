#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/pack_page_ui.h"
#include "ui/button.h"

class ExchangePageUI;
class MilestoneBarUI;

// A row of lanterns to light, a milestone bar, mooncakes to exchange, and packs.
class MoonFestivalScene : public LiveEventScene {
public:
    Ref<Node> lanternRow, lanternCell;  // lanternCell: a template
    Ref<Node> mooncakeCounter;
    Ref<Button> light;
    Ref<MilestoneBarUI> milestoneBar;
    Ref<ExchangePageUI> offers;
    Ref<PackPageUI> packs;
    FIELDS(LiveEventScene, lanternRow, lanternCell, mooncakeCounter, light, milestoneBar, offers, packs)
    OPERATIONS(LiveEventScene, Light)
    void Light();

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;

private:
    void ShowRow(int lit);
    void TakeMilestone(int index);
    void GivePack(const EventPackUI::Pack& pack);
    double m_glowEnd = 0;  // end of the last lantern's animation, in real time
};
