#pragma once
#include "features/events/live_event_scene.h"
#include "features/events/pack_page_ui.h"
#include "ui/button.h"

class ExchangePageUI;
class LadderUI;

// A row of lanterns to light, a ladder for all that were lit, mooncakes to swap, and packs.
class MoonFestivalScene : public LiveEventScene {
public:
    Ref<Node> row, lanternCell;  // lanternCell: a template
    Ref<Node> cakes;             // counts them
    Ref<Button> light;
    Ref<LadderUI> ladder;
    Ref<ExchangePageUI> offers;
    Ref<PackPageUI> packs;
    FIELDS(LiveEventScene, row, lanternCell, cakes, light, ladder, offers, packs)
    OPERATIONS(LiveEventScene, Light)
    void Light();

protected:
    LiveEventData& Data() const override;
    void Show() override;
    void OnCreate() override;

private:
    void ShowRow(int lit);
    void TakeStep(int place);
    void GivePack(const EventPackUI::Pack& pack);
    double m_glowsUntil = 0;  // of the lantern that was lit last
};
