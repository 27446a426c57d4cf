#pragma once
#include "live_event_scene.h"
#include "pack_page_ui.h"
#include "tower_event_data.h"
#include "tower_floor_ui.h"
#include "ui/progress_bar.h"

// The screen of a TowerEvent: tokens earned in battles, the tower, and packs. The scene's template sets `event`.
class TowerEventScene : public LiveEventScene {
public:
    EventType event = EventType::NONE;
    Ref<Text> uncollected, battles;
    Ref<ProgressBar> battlesBar;
    Ref<Button> collect;
    std::vector<Ref<TowerFloorUI>> floors;  // the lowest first
    Ref<PackPageUI> packs;
    FIELDS(LiveEventScene, event, uncollected, battles, battlesBar, collect, floors, packs)
    OPERATIONS(LiveEventScene, Collect)
    void Collect();

protected:
    TowerEventData& Data() const override;
    void OnCreate() override;
    void Show() override;

private:
    void ShowEarnings();
    void ShowTower();
    void ShowPacks();
    void Exchange(int floor, int index);
    void GivePack(const EventPackUI::Pack& pack);
};
